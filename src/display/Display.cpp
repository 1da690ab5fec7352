/*
 * Leads touches to two stages that lie one above the other: the native stage is asked first, and
 * the engine's gets what that one doesn't take. It also replaces the engine's stage on a restart,
 * while the native one stays.
 */
#include "display/Display.h"

#include "display/motion/StageClock.h"

namespace marovell {

Node* Display::touchedAt(Point place) {
    if (!area().contains(place)) return nullptr;
    Node* const native = m_native->hitTest(place);
    // A hit on the native stage itself means that nothing on it lies there, so the engine's stage
    // is asked.
    return native && native != m_native.get() ? native : m_stage->hitTest(place);
}

std::optional<Point> Display::placeToTouch(const Node& node) {
    // The centre is tried first, then halfway to each side: in a box 100 wide from 0, x is 50, 25
    // or 75.
    constexpr Point shares[] = {{.5, .5}, {.25, .5}, {.75, .5}, {.5, .25}, {.5, .75}};
    const Rect box = node.content();
    for (const Point share : shares) {
        const Point place = node.toStage({box.x + box.width * share.x, box.y + box.height * share.y});
        const Node* const touched = touchedAt(place);
        if (touched && touched->isIn(node)) return place;
    }
    return {};
}

void Display::began(int finger, Point place) {
    if (!m_native->touches().began(finger, place)) m_stage->touches().began(finger, place);
}

void Display::moved(int finger, Point place) {
    // Both stages are told, since which of them took the finger isn't kept here.
    m_native->touches().moved(finger, place);
    m_stage->touches().moved(finger, place);
}

void Display::ended(int finger, Point place) {
    m_native->touches().ended(finger, place);
    m_stage->touches().ended(finger, place);
}

void Display::hover(Point place) {
    const bool met = m_native->touches().hover(place);
    // When the native stage has met the mouse, the engine's gets a place outside the area.
    m_stage->touches().hover(met ? Point{-1, -1} : place);
}

void Display::wheel(Point place, double steps) {
    if (!m_native->touches().wheel(place, steps)) m_stage->touches().wheel(place, steps);
}

void Display::restart() {
    StageClock::current().clear();
    // The new stage is in place before the old one is disposed, so stage() gives the new one to
    // whatever runs meanwhile.
    const auto old = std::exchange(m_stage, std::make_shared<Stage>());
    m_stage->density(old->density());
    old->dispose();
}

void Display::density(double density) {
    m_stage->density(density);
    m_native->density(density);
}

}  // namespace marovell
