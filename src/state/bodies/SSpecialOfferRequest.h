#pragma once

#include "platform/Owner.h"

namespace marovell {

// The body of DIALOG_SHOW_SPECIALOFFER.
struct SSpecialOfferRequest {
    static constexpr int TYPE_GREETING = 1, TYPE_SPECIALOFFER = 2;

    int type = 0;
    Task func = {};  // when the offer has closed
};

}  // namespace marovell
