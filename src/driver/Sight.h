#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "display/Geometry.h"

namespace marovell {

class Button;
class Node;

// What a player can see and reach on the display of the current world.
//
// Things are named as their nodes are, which in a layout is by their ids. "list/row@2/accept" is the "accept" in the
// second "row" of "list". A button or a text also goes by what it reads.
namespace sight {

// All that is seen of a name, the uppermost first.
std::vector<Node*> find(std::string_view name);

// Where a finger touches this node and not what covers it; nowhere when it is a disabled button.
std::optional<Point> reach(const Node& node);

// The buttons that a finger can reach, the lowest first.
std::vector<Button*> buttons();

Point middleOf(const Node& node);
std::string nameOf(const Node& node);
std::string textOf(const Node& node);  // of all that is seen in it, joined by blanks

// The texts in a node that run over their box, or have shrunk too far to stay in it; a line for each.
std::string misfitsIn(const Node& node);

// All buttons and texts that are seen. Buttons out of reach stand in round brackets.
std::string describe();

}  // namespace sight
}  // namespace marovell
