#include "display/drawing/Viewport.h"

#include <algorithm>
#include <cmath>

#include "display/Stage.h"

namespace marovell {

Viewport::Viewport(double width, double height)
    : windowWidth(width),
      windowHeight(height),
      density(std::min(width / Stage::stageWidth, height / Stage::stageHeight)) {
    stage.width = std::round(Stage::stageWidth * density);
    stage.height = std::round(Stage::stageHeight * density);
    stage.x = std::floor((width - stage.width) / 2);
    stage.y = std::floor((height - stage.height) / 2);
}

}  // namespace marovell
