#pragma once

#include "display/Stage.h"

namespace marovell {

// The size of the stage on which every screen is laid out.
struct Constants {
    static constexpr int STAGE_WIDTH = Stage::stageWidth, STAGE_HEIGHT = Stage::stageHeight;
};

}  // namespace marovell
