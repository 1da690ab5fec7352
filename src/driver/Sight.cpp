/*
 * Searches the node trees of the current display for what a player can see, touch and read, and
 * measures whether texts fit. The searches rest on lookInto, which walks a tree from the lowest
 * node to the uppermost and leaves out hidden branches; find narrows the result part by part,
 * while the others pick, measure or describe what the walk passes. Nothing is kept between calls
 * but the class answers in as, so the right world must be current at each call. The nodes that
 * come back are not owned and last only as long as the display keeps them.
 */
#include "driver/Sight.h"

#include <algorithm>

#include "display/Button.h"
#include "display/Display.h"

namespace marovell::sight {
namespace {

// A dynamic_cast that remembers its answer for each class: a long simulation would spend most of its time in those.
template <class Kind>
const Kind* as(const Node& node) {
    struct Answer {
        const std::type_info* type;
        bool isOfKind;
    };
    // One table for each Kind. An empty slot has a null type, which no node's type equals, so the
    // first look does the cast. Two classes that share a slot push each other out, which costs
    // time but never gives a wrong answer.
    static Answer answers[509] = {};
    const std::type_info* const type = &typeid(node);
    Answer& answer = answers[std::hash<const void*>()(type) % std::size(answers)];
    if (answer.type != type) answer = {type, dynamic_cast<const Kind*>(&node) != nullptr};
    return answer.isOfKind ? static_cast<const Kind*>(&node) : nullptr;
}

// Hands on a parent before its children, and never the node it starts from. A child that is
// invisible or has alpha 0 takes all below it out of the walk.
void lookInto(const Node& node, const auto& look) {
    const auto* const container = as<Container>(node);
    if (!container) return;
    for (const auto& child : container->children()) {
        if (!child->visible() || child->alpha() == 0) continue;
        look(*child);
        lookInto(*child, look);
    }
}

std::vector<Node*> stages() {
    return {&Display::current().stage(), &Display::current().native()};
}

// The node must be on a stage. A box without width or height counts as on it, since its
// intersection could never have an area; any other must share some area with the display, not just
// an edge.
bool isOnStage(const Node& node) {
    const Rect box = node.bounds(*node.stage());
    const Rect common = intersection(box, Display::current().area());
    return box.width == 0 || box.height == 0 || (common.width > 0 && common.height > 0);
}

bool goesBy(const Node& node, std::string_view name) {
    if (node.name() == name) return true;
    if (const auto* const field = as<TextField>(node)) return field->text() == name;
    return as<Button>(node) && textOf(node) == name;
}

// The number after '@' counts from 1 through the matches of all places together, in the order of
// the walk: "row@2" takes found[1]. A number beyond the matches finds nothing, and one that isn't
// a number makes std::stoul throw.
std::vector<Node*> findIn(const std::vector<Node*>& places, std::string_view name) {
    const std::size_t mark = name.find('@');
    std::vector<Node*> found;
    for (const Node* place : places) {
        lookInto(*place, [&](Node& node) {
            if (goesBy(node, name.substr(0, mark)) && isOnStage(node)) found.push_back(&node);
        });
    }
    if (mark == name.npos) return found;
    const std::size_t index = std::stoul(std::string(name.substr(mark + 1))) - 1;
    return index < found.size() ? std::vector{found[index]} : std::vector<Node*>();
}

// What is wrong with the way a text sits in its box, if anything.
std::string misfitOf(const TextField& field) {
    constexpr double leastShare = 0.6;  // of the size that it was given
    constexpr double slack = 0.5;       // in lines
    const Rect box = field.content(), words = field.textBounds();
    const double line = field.caret(0).height;
    if (words.width > box.width + slack * line || words.height > box.height + slack * line) return "runs over its box";

    // A twin with the same box, text, font, size and markup gives the line height to compare with.
    // If its line is 20 high and the field's is 10, the share is 0.5, below 0.6, and the text "has
    // shrunk to 50 %".
    TextField unshrunk(box.width, box.height, field.text(), field.font(), field.size());
    unshrunk.markup(field.markup());
    const double share = line / unshrunk.caret(0).height;
    return share < leastShare ? "has shrunk to " + std::to_string(int(share * 100)) + " %" : "";
}

// A picture on which a text may stand, such as a button's.
struct Plate {
    const Node* home;  // of all that belongs to it
    Rect box;
};

// Begins at the parent, so a button is never its own home. Without a button above, the parent is
// the home.
const Node* homeOf(const Node& node) {
    const Node* button = node.parent();
    while (button && !as<Button>(*button)) button = button->parent();
    return button ? button : node.parent();
}

// Where the words of a text are, in the place of a node around it. Blanks at its begin don't count.
Rect wordsIn(const Node& node, const TextField& field) {
    const Rect box = field.content(), words = field.textBounds(), there = field.bounds(node);
    const std::size_t first = field.text().find_first_not_of(' ');
    // A text of blanks alone gives npos, which is also above 0, so it needs the second test and
    // keeps the left edge of its bounds.
    const double left = first > 0 && first != std::string::npos ? field.caret(first).x : words.x;
    const double scale = there.width / box.width;
    return {there.x + left * scale, there.y + words.y * scale, (words.right() - left) * scale, words.height * scale};
}

// Whether words leave no room at the ends of a picture that is hardly larger than they are.
bool isFilled(const Rect& plate, const Rect& words) {
    // Words 90 wide and 20 high, centred on a plate of 100 by 40, fill it: 40 is below 70, and 90
    // lies between 86 and 105. Much wider words are let pass here, as are plates too high for
    // their lines.
    constexpr double mostOfWidth = 0.86, overhang = 1.05, mostLines = 3.5;
    return plate.contains({words.x + words.width / 2, words.y + words.height / 2}) &&
           plate.height < mostLines * words.height && words.width > mostOfWidth * plate.width &&
           words.width < overhang * plate.width;
}

}  // namespace

std::string misfitsIn(const Node& node) {
    std::string all;
    std::vector<Plate> plates;
    lookInto(node, [&](Node& part) {
        const auto* const field = dynamic_cast<const TextField*>(&part);
        // Every visible part that is neither a text nor a container may be a plate. As the walk
        // goes upwards, a text is compared only with plates that it has already passed, those
        // below it.
        if (!field && !as<Container>(part)) plates.push_back({homeOf(part), part.bounds(node)});
        if (!field || field->text().empty()) return;
        std::string misfit = misfitOf(*field);
        const Rect words = wordsIn(node, *field);
        const auto isUnder = [&](const Plate& plate) {
            return plate.home == homeOf(part) && isFilled(plate.box, words);
        };
        if (std::ranges::any_of(plates, isUnder)) misfit += "fills its plate from rim to rim";
        if (misfit.empty()) return;
        all += nameOf(field->name().empty() ? *field->parent() : part) + " \"" + field->text() + "\" " + misfit + "\n";
    });
    return all;
}

// For "list/row@2/accept" the matches of each part are the places in which the next is sought,
// from both stages on. Since '/' always splits, a text such as "5/10" can't be found by what it
// reads. The walk's order is turned round only at the end, so '@' still counts from the lowest.
std::vector<Node*> find(std::string_view name) {
    std::vector<Node*> found = stages();
    for (std::size_t from = 0; from <= name.size();) {
        const std::size_t to = std::min(name.find('/', from), name.size());
        found = findIn(found, name.substr(from, to - from));
        from = to + 1;
    }
    std::ranges::reverse(found);
    return found;
}

std::vector<Node*> findAny(std::span<const std::string_view> names) {
    std::vector<Node*> found;
    const auto keepIfNamed = [&](Node& node) {
        // Unnamed nodes are dropped first, so an empty entry in names matches nothing.
        if (node.name().empty() || std::ranges::find(names, node.name()) == names.end()) return;
        if (isOnStage(node)) found.push_back(&node);
    };
    for (const Node* stage : stages()) lookInto(*stage, keepIfNamed);
    return found;
}

void lookAtAll(const std::function<void(Node&)>& look) {
    for (const Node* stage : stages()) lookInto(*stage, look);
}

std::optional<Point> reach(const Node& node) {
    // A disabled button anywhere above the node blocks it too, not just the node itself.
    for (const Node* one = &node; one; one = one->parent()) {
        const auto* const button = as<Button>(*one);
        if (button && !button->enabled()) return {};
    }
    return Display::current().placeToTouch(node);
}

std::vector<Button*> buttons() {
    std::vector<Button*> buttons;
    lookAtAll([&](Node& node) {
        if (as<Button>(node) && reach(node)) buttons.push_back(static_cast<Button*>(&node));
    });
    return buttons;
}

// Compares the boxes on the stage alone, not which node is drawn above the other. Boxes that only
// touch don't count.
bool isCovered(const Node& node, std::string_view by) {
    const Rect box = node.bounds(*node.stage());
    return std::ranges::any_of(find(by), [&](const Node* cover) {
        const Rect common = intersection(box, cover->bounds(*cover->stage()));
        return common.width > 0 && common.height > 0;
    });
}

Point middleOf(const Node& node) {
    const Rect box = node.content();
    return node.toStage({box.x + box.width / 2, box.y + box.height / 2});
}

std::string nameOf(const Node& node) {
    return node.name().empty() ? textOf(node) : node.name();
}

std::string textOf(const Node& node) {
    if (const auto* const field = as<TextField>(node)) return field->text();
    std::string text;
    lookInto(node, [&](Node& part) {
        const auto* const field = as<TextField>(part);
        if (field && !field->text().empty()) text += (text.empty() ? "" : " ") + field->text();
    });
    return text;
}

std::string describe() {
    std::string all;
    const auto tell = [&](Node& node) {
        if (as<Button>(node) && isOnStage(node)) {
            all += reach(node) ? "[" + nameOf(node) + "] " : "(" + nameOf(node) + ") ";
        }
        const auto* const field = as<TextField>(node);
        if (field && !field->text().empty() && isOnStage(node)) {
            all += (node.name().empty() ? "" : node.name() + "=") + "\"" + field->text() + "\" ";
        }
    };
    lookAtAll(tell);
    return all;
}

}  // namespace marovell::sight
