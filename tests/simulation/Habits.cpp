/*
 * Keeps one list, sorted by area, that constructors fill and lookups read.
 */
#include "simulation/Habits.h"

#include <algorithm>

namespace marovell {

Habits::Habits(OfArea habits) {
    const auto place = std::ranges::lower_bound(list(), habits.area, {}, &OfArea::area);
    list().insert(place, std::move(habits));
}

const Habits::OfArea& Habits::of(std::string_view area) {
    return *std::ranges::find(all(), area, &OfArea::area);
}

std::vector<Habits::OfArea>& Habits::list() {
    // Local, so that it exists before any global Habits registers itself.
    static std::vector<OfArea> all;
    return all;
}

}  // namespace marovell
