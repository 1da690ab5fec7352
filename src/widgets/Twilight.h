#pragma once

#include <memory>

#include "display/Container.h"

namespace marovell {

// Darkness and windows over the screens come and go in a moment, so that nothing opens or closes with a flash.

// Darkens all that lies below it.
std::shared_ptr<Node> shadeOfStage(double darkness = 0.7);

// Lets a shade get as dark as it is.
void nightfall(Node& shade);

// Hides a shade that is about to leave the stage. In its place it gets light again, and nothing takes touches.
void daybreak(Node& shade, double darkness);

// Brings the screens below a layer to light, out of the dark.
void daybreak(Container& layer);

// The picture of a window that is about to leave the stage fades where it was, and sinks a little if it is told to.
void fadeAway(const Node& window, double sinking = 0);

}  // namespace marovell
