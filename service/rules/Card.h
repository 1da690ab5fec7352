#pragma once

#include <algorithm>
#include <cstdint>
#include <optional>
#include <string_view>
#include <vector>

namespace marovell::rules {

// A playing card. Ids are 1 to 52: spades, diamonds, hearts, clubs, each from ace to king.
struct Card {
    enum Suit { spades, diamonds, hearts, clubs };
    static constexpr int ranks = 13;
    static constexpr int inDeck = 52;

    std::uint8_t id = 0;

    Suit suit() const { return Suit((id - 1) / ranks); }
    int rank() const { return (id - 1) % ranks + 1; }
    int value() const { return std::min(rank(), 10); }  // 1 for an ace
    bool ace() const { return rank() == 1; }
    bool red() const { return suit() == diamonds || suit() == hearts; }

    bool operator==(const Card&) const = default;
};

// The cards of a text such as "H10 S13 D01"; nothing when a word of it is no card.
std::optional<std::vector<Card>> cardsOf(std::string_view text);

}  // namespace marovell::rules
