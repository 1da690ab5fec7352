/*
 * Translates between the rules' decisions, cards and totals and the numbers that clients get or
 * send. The conversions keep no state. Buttons go both ways, and the way back checks its range
 * because the number may come from a request.
 */
#include "service/tables/Codes.h"

namespace marovell::tables {

// The buttons from surrender on are in the order of the decisions.
Button::Code Button::of(rules::Decision decision) {
    return Code(surrender + static_cast<int>(decision));
}

std::optional<rules::Decision> Button::decision(std::int32_t button) {
    // Buttons below surrender, such as evenMoney, are no decisions and give nothing, like unknown
    // numbers. The check also lets the list below dereference each result.
    if (button < surrender || button > change) return {};
    return rules::Decision(button - surrender);
}

std::vector<std::int32_t> Button::of(rules::Choices choices) {
    std::vector<std::int32_t> buttons;
    for (std::int32_t button = surrender; button <= change; ++button) {
        if (choices.has(*decision(button))) buttons.push_back(button);
    }
    return buttons;
}

std::vector<std::int32_t> totalsOf(const rules::Cards& cards, bool blackjack) {
    if (blackjack) return {blackjackTotal};
    // An ace and a six give [17, 7]. A soft 21 gives just [21], as its lower count is of no use.
    if (cards.soft() && cards.total() < rules::bestTotal) return {cards.total(), cards.hardTotal()};
    return {cards.total()};
}

std::vector<std::int32_t> totalsOf(const rules::Hand& hand) {
    return totalsOf(hand.cards, hand.blackjack());
}

std::vector<std::int32_t> totalsOfDealer(const rules::Cards& cards) {
    return totalsOf(cards, cards.twoCard21());
}

std::vector<std::uint32_t> idsOf(const rules::Cards& cards) {
    std::vector<std::uint32_t> ids;
    for (const rules::Card card : cards) ids.push_back(card.id);
    return ids;
}

}  // namespace marovell::tables
