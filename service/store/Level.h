#pragma once

#include <cstdint>
#include <utility>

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

// From which level on a channel is open, and a final with its city.
constexpr int levelThatOpens(int channel) {
    constexpr std::pair<int, int> openings[] = {{200, 5},  {300, 10}, {400, 15}, {500, 20},
                                                {600, 25}, {2000, 3}, {3000, 7}, {4000, 12}};
    const int first = channel < 1000 ? channel : channel - channel % 1000;
    for (const auto& [opened, level] : openings) {
        if (opened == first) return level;
    }
    return 0;
}

}  // namespace marovell
