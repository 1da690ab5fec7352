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
    static Answer answers[509] = {};
    const std::type_info* const type = &typeid(node);
    Answer& answer = answers[std::hash<const void*>()(type) % std::size(answers)];
    if (answer.type != type) answer = {type, dynamic_cast<const Kind*>(&node) != nullptr};
    return answer.isOfKind ? static_cast<const Kind*>(&node) : nullptr;
}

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

Point placeIn(const Node& node, Point share) {
    const Rect box = node.content();
    return node.toStage({box.x + box.width * share.x, box.y + box.height * share.y});
}

bool isTouchedAt(const Node& node, Point place) {
    const Node* const touched = Display::current().touchedAt(place);
    return touched && touched->isIn(node);
}

// What is wrong with the way a text sits in its box, if anything.
std::string misfitOf(const TextField& field) {
    constexpr double leastShare = 0.6;  // of the size that it was given
    constexpr double slack = 0.5;       // in lines
    if (field.text().empty()) return {};
    const Rect box = field.content(), words = field.textBounds();
    const double line = field.caret(0).height;
    if (words.width > box.width + slack * line || words.height > box.height + slack * line) return "runs over its box";

    TextField unshrunk(box.width, box.height, field.text(), field.font(), field.size());
    unshrunk.markup(field.markup());
    const double share = line / unshrunk.caret(0).height;
    return share < leastShare ? "has shrunk to " + std::to_string(int(share * 100)) + " %" : "";
}

}  // namespace

std::string misfitsIn(const Node& node) {
    std::string all;
    lookInto(node, [&](Node& part) {
        const auto* const field = dynamic_cast<const TextField*>(&part);
        const std::string misfit = field ? misfitOf(*field) : "";
        if (misfit.empty()) return;
        all += nameOf(field->name().empty() ? *field->parent() : part) + " \"" + field->text() + "\" " + misfit + "\n";
    });
    return all;
}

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
    for (const Node* one = &node; one; one = one->parent()) {
        const auto* const button = as<Button>(*one);
        if (button && !button->enabled()) return {};
    }
    constexpr Point shares[] = {{.5, .5}, {.25, .5}, {.75, .5}, {.5, .25}, {.5, .75}};
    for (const Point share : shares) {
        if (const Point place = placeIn(node, share); isTouchedAt(node, place)) return place;
    }
    return {};
}

std::vector<Button*> buttons() {
    std::vector<Button*> buttons;
    lookAtAll([&](Node& node) {
        if (as<Button>(node) && reach(node)) buttons.push_back(static_cast<Button*>(&node));
    });
    return buttons;
}

bool isCovered(const Node& node, std::string_view by) {
    const Rect box = node.bounds(*node.stage());
    return std::ranges::any_of(find(by), [&](const Node* cover) {
        const Rect common = intersection(box, cover->bounds(*cover->stage()));
        return common.width > 0 && common.height > 0;
    });
}

Point middleOf(const Node& node) {
    return placeIn(node, {.5, .5});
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
