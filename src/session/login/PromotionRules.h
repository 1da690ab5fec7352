#pragma once

#include "GDS/Tessaro/Forward.h"

namespace marovell {

// Turns the player's promotions into the flags and values that the popups of the start, the top bar and the store read.
// What a list doesn't name stays as it was, but for offers that the player may have taken since the last one.
struct PromotionRules {
    static void apply(const GDS::Tessaro::PromotionInfoList& promotions);
};

}  // namespace marovell
