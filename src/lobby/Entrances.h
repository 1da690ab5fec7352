#pragma once

#include "display/Button.h"
#include "platform/Loop.h"

namespace marovell {

// How things come into a lobby, and what leads from there to a table.

constexpr Duration entranceTime = 300ms;
constexpr Color lockedTint = 0x808080;  // of a place that the player's level doesn't open yet

void slideIn(Node& node, double fromX);  // to x 0, where it is opaque
void slideOut(Node& node, double toX);   // and nearly fades
void popIn(Node& node, Duration delay);  // from nothing

std::string prizeCaption(int place);  // "1st Prize", "2nd Prize"

// Whether arrows still show the player where to join.
bool isBeginner();

// The button sounds as soon as it is touched, and doesn't click.
void soundsLikeJoining(Button& button);
void soundJoining(const TouchEvent& touch);

}  // namespace marovell
