#pragma once

#include <array>
#include <string_view>

#include "base/BigInt.h"
#include "pieces/PiecePools.h"

namespace marovell {

// One denomination of the chips on the table.
struct ChipKind {
    std::string_view name;
    std::string_view texture;
};

// From the lowest value to the highest: two for cents, then the one and the five of each decimal place.
inline constexpr std::array<ChipKind, 23> chipKinds{{
    {CPoolChipsSmall::CHIPS_CH5C, "sch_5c"},
    {CPoolChipsSmall::CHIPS_CH25C, "sch_25c"},
    {CPoolChipsSmall::CHIPS_CH1, "sch_1"},
    {CPoolChipsSmall::CHIPS_CH5, "sch_5"},
    {CPoolChipsSmall::CHIPS_CH10, "sch_10"},
    {CPoolChipsSmall::CHIPS_CH50, "sch_50"},
    {CPoolChipsSmall::CHIPS_CH100, "sch_100"},
    {CPoolChipsSmall::CHIPS_CH500, "sch_500"},
    {CPoolChipsSmall::CHIPS_CH1000, "sch_1k"},
    {CPoolChipsSmall::CHIPS_CH5000, "sch_5k"},
    {CPoolChipsSmall::CHIPS_CH10000, "sch_10k"},
    {CPoolChipsSmall::CHIPS_CH50000, "sch_50k"},
    {CPoolChipsSmall::CHIPS_CH100000, "sch_100k"},
    {CPoolChipsSmall::CHIPS_CH500000, "sch_500k"},
    {CPoolChipsSmall::CHIPS_CH1000000, "sch_1m"},
    {CPoolChipsSmall::CHIPS_CH5000000, "sch_5m"},
    {CPoolChipsSmall::CHIPS_CH10000000, "sch_10m"},
    {CPoolChipsSmall::CHIPS_CH50000000, "sch_50m"},
    {CPoolChipsSmall::CHIPS_CH100000000, "sch_100m"},
    {CPoolChipsSmall::CHIPS_CH500000000, "sch_500m"},
    {CPoolChipsSmall::CHIPS_CH1000000000, "sch_1b"},
    {CPoolChipsSmall::CHIPS_CH5000000000, "sch_5b"},
    {CPoolChipsSmall::CHIPS_CH10000000000, "sch_10b"},
}};

// How many chips of each kind.
using ChipCounts = std::array<int, chipKinds.size()>;

// The chips that show an amount, whatever its sign. With more than `most`, those of the lowest value are left out. The
// highest kind stands for all above it, so the very largest amounts don't add up.
ChipCounts pileChips(const BigInt& amount, int most);
ChipCounts looseChips(const BigInt& amount, int most);  // no cents, and no kind above a billion

}  // namespace marovell
