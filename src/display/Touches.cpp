/*
 * Finds the path from the node under a place up to the stage and tells each living node on it, the
 * innermost first. began() stores the path by finger, moved() reads it and ended() takes it out,
 * so these two need no new hit test. Hovering has a path of its own, which is compared with the
 * next one to find the nodes that were left.
 */
#include "display/Touches.h"

#include <algorithm>
#include <cmath>

#include "display/Button.h"
#include "platform/Loop.h"
#include "platform/World.h"

namespace marovell {

bool Tap::isDoubledBy(const Tap& next) const {
    constexpr Duration soon = 400ms;  // as desktops measure a double click
    constexpr double near = 40;
    // A tap 250 ms later and 10 units away counts as the second; one after 400 ms or 40 units away
    // does not.
    return next.time - time < soon && std::hypot(next.place.x - place.x, next.place.y - place.y) < near;
}

bool Touches::began(int finger, Point place) {
    ended(finger, place);  // in case its end was lost
    const Tap tap{place, World::current().loop().now()};
    // Neither the path nor the tap is stored here: the moves and the end of this finger find
    // nothing, and a third tap is still measured from the first.
    if (isMeantForGoneButton(tap)) return true;
    const Path path = pathTo(place);
    remember(path, tap);
    m_down[finger] = path;
    tell(path, TouchPhase::began, finger, place);
    return met(path);
}

void Touches::moved(int finger, Point place) {
    const auto touch = m_down.find(finger);
    // The path is copied because a node that is told may start or end touches, which changes
    // m_down.
    if (touch != m_down.end()) tell(Path(touch->second), TouchPhase::moved, finger, place);
}

void Touches::ended(int finger, Point place) {
    // Taken out before anybody is told, so an end that comes twice is told once.
    const auto touch = m_down.extract(finger);
    if (!touch) return;
    tell(touch.mapped(), TouchPhase::ended, finger, place);
}

bool Touches::hover(Point place) {
    const Path path = pathTo(place);
    // When the mouse goes from a button to the panel around it, the panel is in both paths and
    // just the button hears `left`.
    Path left = std::exchange(m_hovered, path);
    std::erase_if(left,
                  [&](const Reached& old) { return std::ranges::find(path, old.node, &Reached::node) != path.end(); });
    tell(left, TouchPhase::left, mouse, place);
    tell(path, TouchPhase::hover, mouse, place);
    return met(path);
}

bool Touches::wheel(Point place, double steps) {
    const Path path = pathTo(place);
    tell(path, TouchPhase::wheel, mouse, place, steps);
    return met(path);
}

Touches::Path Touches::pathTo(Point place) const {
    Node* node = m_stage.hitTest(place);
    Path path;
    // The life is kept beside the bare pointer so that it can be asked before the node is used.
    for (node = node ? node : &m_stage; node; node = node->parent()) path.push_back({node, node->life()});
    return path;
}

bool Touches::isMeantForGoneButton(const Tap& tap) const {
    if (!m_lastButton || !m_lastTap.isDoubledBy(tap)) return false;
    // Looks at the place of the first tap, not of the second, which may have slipped off a button
    // that is still there.
    const Path now = pathTo(m_lastTap.place);
    const bool isStillThere =
        m_lastButton->life->alive && std::ranges::find(now, m_lastButton->node, &Reached::node) != now.end();
    return !isStillThere;
}

void Touches::remember(const Path& path, const Tap& tap) {
    const auto isButton = [](const Reached& reached) { return dynamic_cast<const Button*>(reached.node) != nullptr; };
    const auto button = std::ranges::find_if(path, isButton);
    m_lastButton = button == path.end() ? std::nullopt : std::optional(*button);
    m_lastTap = tap;
}

void Touches::tell(const Path& path, TouchPhase phase, int finger, Point place, double wheel) {
    Loop& loop = World::current().loop();
    Node* target = nullptr;
    for (const auto& [node, life] : path) {
        // Asked for each node in turn, since one told earlier may have disposed of the next. The
        // target is then the innermost node still alive.
        if (!life->alive) continue;
        if (!target) target = node;
        loop.releaseLater(node->weak_from_this().lock());  // its last holder may let go of it while it is told
        // An error in one node does not keep the others waiting for the end of a touch.
        loop.guard([&] { node->tellTouch({phase, finger, place, *target, wheel}); });
    }
}

}  // namespace marovell
