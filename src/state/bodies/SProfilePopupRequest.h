#pragma once

#include <optional>

#include "core/records/SAvataInfo.h"

namespace marovell {

// The body of DIALOG_SHOW_PROFILEPOPUP.
struct SProfilePopupRequest {
    static constexpr int TYPE_BUY_AVATAR = 1, TYPE_SIGN_IN = 2, TYPE_THANKS = 3;

    int iType = 0;
    int iAvatarid = 0;
    std::optional<SAvataInfo> info = {};  // the avatar for sale
};

}  // namespace marovell
