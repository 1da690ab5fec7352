#pragma once

#include <cstdint>

namespace marovell {

// The level that comes with some experience, and the experience at which it begins and ends. The first takes 100, and
// each one 100 more than the one before.
struct Level {
    static Level at(std::int64_t experience) {
        Level level;
        while (experience >= level.end) {
            ++level.number;
            level.begin = level.end;
            level.end += 100 * level.number;
        }
        return level;
    }

    std::int32_t number = 1;
    std::int64_t begin = 0;
    std::int64_t end = 100;
};

}  // namespace marovell
