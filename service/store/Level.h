#pragma once

#include <cstdint>

namespace marovell {

// A level, and the experience at which it begins and ends. The first takes 100, and each one 100 more than the one
// before.
struct Level {
    static Level numbered(int number) { return {number, beginOf(number), beginOf(number + 1)}; }

    static Level at(std::int64_t experience) {
        int number = 1;
        while (experience >= beginOf(number + 1)) ++number;
        return numbered(number);
    }

    int number;
    std::int64_t begin;
    std::int64_t end;

private:
    static std::int64_t beginOf(std::int64_t number) { return 100 * number * (number - 1) / 2; }
};

}  // namespace marovell
