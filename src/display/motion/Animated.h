#pragma once

#include "platform/Loop.h"

namespace marovell {

class FrameClock;

// Something that moves with the frames of a clock: a clip, a tween, a clock within a clock.
class Animated {
public:
    virtual ~Animated() = default;

    virtual void advance(Duration time) = 0;

    // It has been put on a clock that did not hold it yet.
    virtual void onClock(FrameClock&) {}
};

}  // namespace marovell
