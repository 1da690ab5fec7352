/*
 * Reads cards from text: the words are split at white space, and the first one that is no card
 * voids the whole result, while a text without words gives an empty list.
 */
#include "service/rules/Card.h"

#include <charconv>
#include <sstream>
#include <string>

namespace marovell::rules {
namespace {

std::optional<Card> cardOf(std::string_view word) {
    constexpr std::string_view suitLetters = "SDHC";
    const std::size_t suit = suitLetters.find(word.front());
    int rank = 0;
    const bool whole = std::from_chars(word.begin() + 1, word.end(), rank).ptr == word.end();
    if (suit == suitLetters.npos || !whole || rank < 1 || rank > Card::ranks) return {};
    // The letters stand in the order of Card::Suit, so H10 is 2 * 13 + 10 = 36.
    return Card{static_cast<std::uint8_t>(suit * Card::ranks + rank)};
}

}  // namespace

std::optional<std::vector<Card>> cardsOf(std::string_view text) {
    std::vector<Card> cards;
    std::istringstream words{std::string(text)};
    for (std::string word; words >> word;) {
        const auto card = cardOf(word);
        if (!card) return {};
        cards.push_back(*card);
    }
    return cards;
}

}  // namespace marovell::rules
