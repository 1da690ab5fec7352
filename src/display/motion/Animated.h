#pragma once

#include "platform/Loop.h"

namespace marovell {

// Something that moves with the frames of a clock: a clip, a tween, a clock within a clock.
class Animated {
public:
    virtual ~Animated() = default;

    virtual void advance(Duration time) = 0;
};

}  // namespace marovell
