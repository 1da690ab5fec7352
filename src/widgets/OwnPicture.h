#pragma once

namespace marovell {

class Container;

// Puts the player's picture into a holder, in place of what it held: his avatar, or else his face in the social
// network.
void showOwnPicture(Container& holder, double side);

}  // namespace marovell
