#pragma once

#include <cstdint>

#include "platform/Loop.h"
#include "platform/World.h"

namespace marovell {

// Since 1970, as records and messages have it.
inline std::int64_t dateInSeconds() {
    return World::current().loop().date() / 1s;
}

}  // namespace marovell
