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

    bool isTicket() const { return code.find("ticket") != std::string::npos; }

    // The picture with the name of a ticket's city; empty for chips, and for a city that the game doesn't know.
    std::string cityPicture() const {
        for (const auto& [tag, city] :
             {std::pair{"las", "LasVegas"}, {"mac", "Macau"}, {"syd", "Sydney"}, {"tok", "Tokyo"}}) {
            if (isTicket() && code.find(tag) != std::string::npos) return std::string("Table_1stPrize_") + city;
        }
        return {};
    }
};

// How a spin-and-go has ended for the player: the body of DIALOG_SHOW_SPINANDGORESULT.
struct SSpinAndGoResult {
    int irank = 0;
    std::optional<SSlotPrize> item;
    ResultCallback oCallBackFunc;
};

}  // namespace marovell
