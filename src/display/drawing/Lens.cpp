/*
 * Makes a lens from the one around it: saturations multiply, a tilt is appended to the way to the
 * stage, and a clip narrows the bounds. A mask is added, while there is room, where an upright box
 * can't show the clip's edges.
 */
#include "display/drawing/Lens.h"

#include <algorithm>

#include "display/Node.h"

namespace marovell {

Lens::Lens(const Lens& outer, const Node& node, const Matrix& space, double density) : Lens(outer) {
    saturation *= node.saturation();
    Projection toPlane(space);
    if (node.tilt() != 0) {
        toStage = toStage * toPlane * node.tilted();
        // The tilted way already contains this one, so the clip below must not apply it again.
        toPlane = {};
    }
    if (node.clip()) cut(node, toStage * toPlane, density);
}

void Lens::cut(const Node& node, const Projection& space, double density) {
    const auto [area, softness] = *node.clip();
    const Point middle{area.x + area.width / 2, area.y + area.height / 2};
    const Point half{area.width / 2, area.height / 2};

    Extent box;
    // With a softness of 10, a clip from 0 to 100 reaches from -5 to 105.
    for (const double x : {area.x - softness / 2, area.right() + softness / 2}) {
        for (const double y : {area.y - softness / 2, area.bottom() + softness / 2}) box.add(space * Point{x, y});
    }
    bounds = intersection(bounds, box.rect());

    const bool upright = (space.m[1] == 0 && space.m[3] == 0) || (space.m[0] == 0 && space.m[4] == 0);
    const bool flat = space.m[2] == 0 && space.m[5] == 0;
    if ((softness == 0 && upright && flat) || maskCount == masks.size()) return;

    // Hard edges that run aslant are smoothed over one pixel.
    const Point centre = space * middle;
    const Point right = space * Point{middle.x + 1, middle.y}, down = space * Point{middle.x, middle.y + 1};
    // One pixel in the clip's own units: a unit that is 3 long on the stage covers 6 pixels at a
    // density of 2, which gives 1 / 6.
    const double pixelX = 1 / (density * std::hypot(right.x - centre.x, right.y - centre.y));
    const double pixelY = 1 / (density * std::hypot(down.x - centre.x, down.y - centre.y));
    masks[maskCount++] = {Projection(Matrix{1, 0, 0, 1, -middle.x, -middle.y}) * space.inverse(),
                          half,
                          {std::max(softness, pixelX), std::max(softness, pixelY)}};
}

}  // namespace marovell
