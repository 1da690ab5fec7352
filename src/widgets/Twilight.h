#pragma once

#include <memory>

#include "display/Container.h"

namespace marovell {

// Darkness over the screens comes and goes in a moment, so that nothing opens or closes with a flash.

// Darkens all that lies below it.
std::shared_ptr<Node> shadeOfStage(double darkness = 0.7);

// Lets a shade get as dark as it is.
void nightfall(Node& shade);

// Hides a shade that is about to leave the stage. In its place it gets light again, and nothing takes touches.
void daybreak(Node& shade, double darkness);

}  // namespace marovell
