#include "simulation/Habits.h"

#include <algorithm>

namespace marovell {

Habits::Habits(OfArea habits) {
    const auto place = std::ranges::lower_bound(list(), habits.area, {}, &OfArea::area);
    list().insert(place, std::move(habits));
}

std::vector<Habits::OfArea>& Habits::list() {
    static std::vector<OfArea> all;
    return all;
}

}  // namespace marovell
