#pragma once

#include "display/motion/FrameClock.h"
#include "platform/World.h"

namespace marovell {

// The clock of what moves on the stage. It is paused while the game rests in the background, and cleared when the stage
// is made anew; what must go on then is put on the Ticker.
class StageClock : public FrameClock {
public:
    static StageClock& current() { return World::current().single<StageClock>(); }

    bool paused() const { return m_paused; }
    void paused(bool paused) { m_paused = paused; }

private:
    friend class World;
    StageClock() {
        World::current().loop().everyFrame({*this, [this](Duration time) {
                                                if (!m_paused) advance(time);
                                            }});
    }

    bool m_paused = false;
};

// Starts a tween on the stage's clock (see Tween.h).
template <std::derived_from<Owner> T>
Tweening<T> tween(T& target, Duration time) {
    return StageClock::current().tween(target, time);
}

}  // namespace marovell
