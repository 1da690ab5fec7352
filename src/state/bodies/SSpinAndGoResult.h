#pragma once

#include <optional>
#include <string>

#include "base/BigInt.h"
#include "state/bodies/SRoundResult.h"

namespace marovell {

// What the prize slot of a spin-and-go table has drawn.
struct SSlotPrize {
    std::string code;  // its pay code; that of a ticket is the ticket's product
    BigInt value;
};

// How a spin-and-go has ended for the player: the body of DIALOG_SHOW_SPINANDGORESULT.
struct SSpinAndGoResult {
    int irank = 0;
    std::optional<SSlotPrize> item;
    ResultCallback oCallBackFunc;
};

}  // namespace marovell
