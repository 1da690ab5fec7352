/*
 * Turns an amount in cents into counts of chips, indexed like chipKinds. wholeChips() splits the
 * whole units digit by digit, pileChips() adds the cents, and mostValuable() cuts the result to
 * the allowed number.
 */
#include "pieces/chips/ChipKinds.h"

#include <algorithm>
#include <ranges>

namespace marovell {

namespace {

constexpr std::size_t fiveCents = 0, quarter = 1, firstWholeKind = 2;
constexpr std::size_t billionKind = 20;
constexpr int centsOfChip = 100;

ChipCounts wholeChips(const BigInt& amount, std::size_t highestKind) {
    ChipCounts counts{};
    const std::string digits = (amount / centsOfChip).toString(true);
    std::size_t one = firstWholeKind;
    for (const char digit : digits | std::views::reverse) {
        // 738 gives three 1s and a 5, three 10s, then two 100s and a 500. Places above highestKind
        // are all counted as that kind.
        counts[std::min(one, highestKind)] += (digit - '0') % 5;
        counts[std::min(one + 1, highestKind)] += (digit - '0') / 5;
        one += 2;
    }
    return counts;
}

ChipCounts mostValuable(ChipCounts counts, int room) {
    for (int& count : counts | std::views::reverse) {
        // Fills the room from the top: of the ten chips for 738, a limit of 5 leaves the 500, two
        // 100s and two 10s.
        count = std::min(count, room);
        room -= count;
    }
    return counts;
}

}  // namespace

ChipCounts pileChips(const BigInt& amount, int most) {
    ChipCounts counts = wholeChips(amount, chipKinds.size() - 1);
    const auto cents = static_cast<int>((amount.positive() % centsOfChip).lowBits());
    // 68 cents give two quarters and three 5-cent chips; the last 3 cents aren't shown.
    counts[quarter] = cents / 25;
    counts[fiveCents] = cents % 25 / 5;
    return mostValuable(counts, most);
}

ChipCounts looseChips(const BigInt& amount, int most) {
    return mostValuable(wholeChips(amount, billionKind), most);
}

}  // namespace marovell
