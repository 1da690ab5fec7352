#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "tablemodel/SBlackjackDefine.h"

namespace marovell {

// The totals of a hand as the server sends them: the first, and for a soft hand a smaller second one.
using Rankings = std::vector<std::uint32_t>;

// What a hand counts. The client adds up no cards.
struct HandTotals {
    static constexpr std::uint32_t BEST = 21, DEALER_STANDS = 17, BLACKJACK = SBlackjackDefine::RANK_BLACKJACK;

    std::uint32_t first = 0, second = 0;

    static bool isBust(std::uint32_t total) { return total > BEST && total != BLACKJACK; }

    // An empty list changes nothing.
    void take(const Rankings& rankings) {
        if (!rankings.empty()) *this = {rankings[0], rankings.size() > 1 ? rankings[1] : 0};
    }

    bool isSoft() const { return first > 0 && second > 0; }
    std::uint32_t larger() const { return first < second ? second : first; }
    void resolve() { *this = {larger(), 0}; }

    // "7/17"
    std::string text() const { return (isSoft() ? std::to_string(second) + "/" : "") + std::to_string(first); }
};

}  // namespace marovell
