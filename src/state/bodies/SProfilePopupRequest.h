#pragma once

#include <optional>

#include "core/records/SAvataInfo.h"

namespace marovell {

// The body of DIALOG_SHOW_PROFILEPOPUP.
struct SProfilePopupRequest {
    static constexpr int AVATABUY = 1, FACEBOOKSINGIN = 2, ITEMPURCHASED = 3;

    int iType = 0;
    int iAvatarid = 0;
    std::optional<SAvataInfo> info = {};  // the avatar for sale
};

}  // namespace marovell
