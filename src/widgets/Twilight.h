#pragma once

#include <memory>

#include "display/Quad.h"

namespace marovell {

// Darkness and windows over the screens come and go in a moment, so that nothing opens or closes with a flash.

// Darkens all that lies below it.
std::shared_ptr<Quad> shadeOfStage(double darkness = 0.7);

// Lets a shade get as dark as it is, or from what it is to another darkness.
void nightfall(Node& shade);
void nightfall(Node& shade, double darkness);

// The same over a popup, which is hardly seen then: nobody takes its buttons for those of what is above.
void fallOfNight(Quad& shade);

// Hides a shade that is about to leave the stage. In its place it gets light again, and nothing takes touches.
void daybreak(Node& shade, double darkness, Color colour = 0x000000);

// Brings the screens below a layer to light, out of the dark.
void daybreak(Container& layer);

// The picture of a window that is about to leave the stage fades where it was, and sinks a little if it is told to.
void fadeAway(const Node& window, double sinking = 0);

}  // namespace marovell
