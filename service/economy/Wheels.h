#pragma once

#include "service/economy/Area.h"

namespace marovell::economy {

// Where the two rings of a wheel have stopped, and what that has paid.
struct WheelPrize {
    Money amount;
    int multiplier;
    Money paid;
};

// The daily wheel and the mega wheel, whose spins are bought. The client's popups add the prizes.
class Wheels : Area {
public:
    using Area::Area;

    WheelPrize spinDaily(std::int64_t uid);
    WheelPrize spinMega(std::int64_t uid);  // takes one of his spins

    void giveSpins(std::int64_t uid, int count);
    void sellSpin(std::int64_t uid);
    int spins(std::int64_t uid) const;
    int spinsBoughtToday(std::int64_t uid) const;
};

}  // namespace marovell::economy
