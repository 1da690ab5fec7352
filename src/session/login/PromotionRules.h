#pragma once

#include "GDS/Tessaro/Forward.h"

namespace marovell {

// Turns the player's promotions into the flags and values that the popups of the start, the top bar and the store read.
// A list only switches on; but for the two packages, what it doesn't name stays as it was.
struct PromotionRules {
    static void apply(const GDS::Tessaro::PromotionInfoList& promotions);
};

}  // namespace marovell
