#pragma once

#include "base/BigInt.h"

namespace marovell {

// What the daily wheel and the mega wheel are, apart from how they look: an inner ring of twelve amounts, which turns
// counter-clockwise, and an outer one of twelve multipliers, which turns clockwise. The server decides where they stop.
struct Wheel {
    enum class Mode { MODE_DAILY, MODE_MEGA };

    struct Prize {
        Mode mode;
        BigInt amount;
        int multiplier;
        BigInt credit;  // a daily one has the league's factor in it
    };

    // In degrees, clockwise.
    struct Angles {
        double amounts = 0, multipliers = 0;
    };

    static Prize dailyPrize();  // of this sign-in
    static Prize megaPrize(const BigInt& amount, int multiplier);

    // Four turns, and on to the first field that shows it; to the very first field when none does.
    static Angles anglesOf(const Prize& prize);

    static bool hasMegaSpinToOffer();  // one that the player holds, or the one that he may buy each day
};

}  // namespace marovell
