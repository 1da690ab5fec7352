#pragma once

#include "display/Stage.h"

namespace marovell {

// Where the stage lies in a window: as large as the window allows, in its middle. What remains at the sides stays
// empty. Places and sizes in the window are in pixels.
struct Viewport {
    double windowWidth = 0, windowHeight = 0;
    Rect stage;
    double density = 1;  // pixels to one stage unit

    Viewport() = default;
    Viewport(double width, double height, const Rect& whole = {0, 0, Stage::stageWidth, Stage::stageHeight});

    bool operator==(const Viewport&) const = default;
    Point toStage(Point window) const { return {(window.x - stage.x) / density, (window.y - stage.y) / density}; }
};

}  // namespace marovell
