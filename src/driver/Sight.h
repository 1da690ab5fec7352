#pragma once

#include <functional>
#include <optional>
#include <span>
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

// All that is seen of some plain names, in one look. Nothing goes by what it reads here.
std::vector<Node*> findAny(std::span<const std::string_view> names);

void lookAtAll(const std::function<void(Node&)>& look);  // that is not hidden, the lowest first

// Where a finger touches this node and not what covers it; nowhere when it is a disabled button.
std::optional<Point> reach(const Node& node);

// The buttons that a finger can reach, the lowest first.
std::vector<Button*> buttons();

// Whether anything that is seen of a name lies over a node.
bool isCovered(const Node& node, std::string_view by);

Point middleOf(const Node& node);
std::string nameOf(const Node& node);
std::string textOf(const Node& node);  // of all that is seen in it, joined by blanks

// The texts in a node that run over their box, have shrunk too far to stay in it, or fill the picture under them from
// rim to rim; a line for each.
std::string misfitsIn(const Node& node);

// All buttons and texts that are seen. Buttons out of reach stand in round brackets.
std::string describe();

}  // namespace sight
}  // namespace marovell
