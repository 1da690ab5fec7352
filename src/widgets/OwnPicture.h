#pragma once

#include <string>

namespace marovell {

class Container;

// Puts the player's picture into a holder, in place of what it held: his avatar, or else his face in the social
// network.
void showOwnPicture(Container& holder, double side);

// The picture that frames it while he is in one of the two highest leagues, else empty.
std::string ownLeagueFrame();

}  // namespace marovell
