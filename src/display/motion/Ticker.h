#pragma once

#include "display/motion/FrameClock.h"
#include "platform/World.h"

namespace marovell {

// The clock for what must go on although the stage's clock stands still, is emptied or has been made anew: it runs with
// the world's loop, from its first use to the end of the world.
class Ticker : public FrameClock {
public:
    static Ticker& current() { return World::current().single<Ticker>(); }

private:
    friend class World;
    Ticker() {
        World::current().loop().everyFrame({*this, [this](Duration time) { advance(time); }});
    }
};

}  // namespace marovell
