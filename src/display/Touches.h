#pragma once

#include <map>
#include <memory>
#include <optional>
#include <vector>

#include "display/TouchEvent.h"
#include "platform/Loop.h"
#include "platform/Owner.h"

namespace marovell {

// Where and when a finger has come down.
struct Tap {
    Point place;
    Duration time{};

    bool isDoubledBy(const Tap& next) const;  // so soon and so near
};

// Leads what fingers and mouse do to the nodes of a stage. A touch belongs to the node on which it began and to that
// node's ancestors of the moment: they are told its moves and its end wherever the finger goes and whatever becomes of
// the tree, as long as they are not disposed. Where there is no node to touch, the stage itself is the target.
//
// A double tap is meant for one button. Where the first tap has made that one go, the second meets nothing of what has
// come in its place.
//
// Places are in stage units. With several stages in one window the one on top is asked first; began(), hover() and
// wheel() tell whether they met a node.
class Touches {
public:
    static constexpr int mouse = 0;  // as a finger

    explicit Touches(Node& stage) : m_stage(stage) {}

    bool began(int finger, Point place);
    void moved(int finger, Point place);
    void ended(int finger, Point place);

    bool hover(Point place);  // the mouse has moved without its button
    bool wheel(Point place, double steps);

private:
    struct Reached {
        Node* node;
        std::shared_ptr<const Life> life;
    };
    using Path = std::vector<Reached>;  // a target and all its ancestors

    Path pathTo(Point place) const;
    bool isMeantForGoneButton(const Tap& tap) const;
    void remember(const Path& path, const Tap& tap);
    bool met(const Path& path) const { return path.size() > 1; }
    static void tell(const Path& path, TouchPhase phase, int finger, Point place, double wheel = 0);

    Node& m_stage;
    std::map<int, Path> m_down;  // by finger
    Path m_hovered;

    std::optional<Reached> m_lastButton;  // if the last tap was on one
    Tap m_lastTap;
};

}  // namespace marovell
