#pragma once

#include <array>
#include <string_view>

#include "base/BigInt.h"

namespace marovell {

// One denomination of the chips on the table.
struct ChipKind {
    std::string_view name;
    std::string_view texture;
};

// From the lowest value to the highest: two for cents, then the one and the five of each decimal place.
inline constexpr std::array<ChipKind, 23> chipKinds{{
    {"ch5c", "sch_5c"},
    {"ch25c", "sch_25c"},
    {"ch1", "sch_1"},
    {"ch5", "sch_5"},
    {"ch10", "sch_10"},
    {"ch50", "sch_50"},
    {"ch100", "sch_100"},
    {"ch500", "sch_500"},
    {"ch1000", "sch_1k"},
    {"ch5000", "sch_5k"},
    {"ch10000", "sch_10k"},
    {"ch50000", "sch_50k"},
    {"ch100000", "sch_100k"},
    {"ch500000", "sch_500k"},
    {"ch1000000", "sch_1m"},
    {"ch5000000", "sch_5m"},
    {"ch10000000", "sch_10m"},
    {"ch50000000", "sch_50m"},
    {"ch100000000", "sch_100m"},
    {"ch500000000", "sch_500m"},
    {"ch1000000000", "sch_1b"},
    {"ch5000000000", "sch_5b"},
    {"ch10000000000", "sch_10b"},
}};

// How many chips of each kind.
using ChipCounts = std::array<int, chipKinds.size()>;

// The chips that show an amount, whatever its sign. With more than `most`, those of the lowest value are left out. The
// highest kind stands for all above it, so the very largest amounts don't add up.
ChipCounts pileChips(const BigInt& amount, int most);
ChipCounts looseChips(const BigInt& amount, int most);  // no cents, and no kind above a billion

}  // namespace marovell
