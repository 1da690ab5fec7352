/*
 * Chooses a decision by going down a chart to the first line that is offered and fits both the
 * hand and the dealer's up card. Lines higher up therefore win, and a decision that is not open
 * gives way to a later line. Where nothing fits, the hand is hit, or stands if it can't be.
 */
#include "service/rules/Strategy.h"

namespace marovell::rules {
namespace {

// Only the dealer's ace is 11 here; a pair of aces is looked up as 1.
constexpr int elevenForAce = 11;

struct Between {
    int least, most;
    bool has(int number) const { return least <= number && number <= most; }
};

// A line of the chart: for these totals, or pairs of these cards, against these up cards.
struct Advice {
    enum Kind { pair, hard, soft };
    Decision decision;
    Kind kind;
    Between hand;
    Between dealer;
};

constexpr Between anyCard = {2, elevenForAce};

// The first line that fits and is offered counts.
constexpr Advice chart[] = {
    {Decision::split, Advice::pair, {1, 1}, anyCard},
    {Decision::split, Advice::pair, {8, 8}, anyCard},
    {Decision::split, Advice::pair, {2, 3}, {2, 7}},
    {Decision::split, Advice::pair, {7, 7}, {2, 7}},
    {Decision::split, Advice::pair, {4, 4}, {5, 6}},
    {Decision::split, Advice::pair, {6, 6}, {2, 6}},
    {Decision::split, Advice::pair, {9, 9}, {2, 6}},
    {Decision::split, Advice::pair, {9, 9}, {8, 9}},
    {Decision::surrender, Advice::hard, {16, 16}, {9, elevenForAce}},
    {Decision::surrender, Advice::hard, {15, 15}, {10, 10}},
    {Decision::doubleDown, Advice::hard, {9, 9}, {3, 6}},
    {Decision::doubleDown, Advice::hard, {10, 10}, {2, 9}},
    {Decision::doubleDown, Advice::hard, {11, 11}, {2, 10}},
    {Decision::doubleDown, Advice::soft, {13, 14}, {5, 6}},
    {Decision::doubleDown, Advice::soft, {15, 16}, {4, 6}},
    {Decision::doubleDown, Advice::soft, {17, 18}, {3, 6}},
    {Decision::stand, Advice::hard, {12, 12}, {4, 6}},
    {Decision::stand, Advice::hard, {13, 16}, {2, 6}},
    {Decision::stand, Advice::hard, {17, 21}, anyCard},
    {Decision::stand, Advice::soft, {18, 18}, {2, 8}},
    {Decision::stand, Advice::soft, {19, 21}, anyCard},
};

bool fits(const Advice& advice, const Cards& cards) {
    // This reads two cards, which holds because the caller first checks that a split is offered.
    if (advice.kind == Advice::pair) return cards[0].value() == cards[1].value() && advice.hand.has(cards[0].value());
    // An ace that has to count 1 makes the hand hard: ace, 5 and 10 are looked up as hard 16.
    return cards.soft() == (advice.kind == Advice::soft) && advice.hand.has(cards.total());
}

}  // namespace

Decision basicStrategy(const Cards& cards, Card upCard, Choices choices) {
    const int dealer = upCard.ace() ? elevenForAce : upCard.value();
    for (const Advice& advice : chart) {
        // Soft 18 against a 3 doubles when it may, and otherwise reaches the line that stands.
        // Hard 16 against a 10 without surrender finds no line and is hit.
        if (choices.has(advice.decision) && fits(advice, cards) && advice.dealer.has(dealer)) return advice.decision;
    }
    return choices.has(Decision::hit) ? Decision::hit : Decision::stand;
}

}  // namespace marovell::rules
