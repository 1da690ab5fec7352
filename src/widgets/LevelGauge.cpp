/*
 * Sizes a bar by percent and sets a light at its end.
 */
#include "widgets/LevelGauge.h"

#include <algorithm>
#include <cmath>

#include "display/Node.h"

namespace marovell {

void drawLevelGauge(Node& bar, Node& light, int percent, double fullWidth) {
    constexpr int leastThatShows = 13;
    // Clamping to 13 makes 5 percent of 200 come out 26 wide, not 10.
    bar.width(std::trunc(std::clamp(percent, leastThatShows, 100) * fullWidth / 100));
    light.x(bar.x() + bar.width());
    for (Node* const part : {&bar, &light}) part->visible(percent > 0);
}

}  // namespace marovell
