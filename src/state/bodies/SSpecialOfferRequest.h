#pragma once

#include "platform/Owner.h"

namespace marovell {

// The body of DIALOG_SHOW_SPECIALOFFER.
struct SSpecialOfferRequest {
    static constexpr int TYPE_GREETING_PACKAGE = 1, TYPE_SPECIAL_OFFER = 2;

    int type = 0;
    Task func = {};  // when the offer has closed
};

}  // namespace marovell
