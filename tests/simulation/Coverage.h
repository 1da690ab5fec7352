#pragma once

#include <set>
#include <string>

#include "display/Geometry.h"

namespace marovell {

class Census;
class Node;

// Notes which screens and buttons the players get to, on the display of the current world. A screen is what is built
// from a layout, and a button goes by its screen and its name.
struct Coverage {
    static std::set<std::string> allScreens();  // of the resource pack
    static std::string fullName(const Node& button);

    static void noteSight(Census& census);
    static void noteTouch(Census& census, Point place);
};

}  // namespace marovell
