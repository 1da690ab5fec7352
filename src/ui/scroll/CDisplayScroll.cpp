#include "ui/scroll/CDisplayScroll.h"

#include <cmath>

namespace marovell {

CDisplayScroll::CDisplayScroll(double width, double height, const std::shared_ptr<Node>& display, bool bStickTouch,
                               Orientation orientation, bool bHideNoScroll)
    : CScrollArea(width, height, orientation, bStickTouch, !bHideNoScroll) {
    m_items->add(display);
    measure();
}

void CDisplayScroll::measure() {
    const Rect content = m_items->content();
    m_content.width = content.right();
    m_content.height = content.bottom();
}

void CDisplayScroll::setScrollBar(double x, double width, const std::string& skin) {
    const auto bar = std::make_shared<CScrollBar>(width, skin);
    bar->x(x);
    setBar(bar);
}

void CDisplayScroll::onResizeScrollBar() {
    measure();
    update();
}

void CDisplayScroll::tellTouch(const TouchEvent& touch) {
    if (!obeys(touch)) return;
    const bool begins = touch.phase == TouchPhase::began;
    if (begins || touch.phase == TouchPhase::wheel) measure();
    if (begins) {
        m_pressed = touch.place;
        gs_bMove(false);
    } else if (touch.phase == TouchPhase::moved && !gs_bMove() && touch.place != m_pressed) {
        gs_bMove(true);
        event_scrollmove();
    }
    CScrollArea::tellTouch(touch);
}

void CDisplayScroll::MoveList(double positionX) {
    measure();
    m_scroller.killTween();
    m_scroller.startScroll({m_content.x, m_content.y});
    m_scroller.startScroll({m_content.x + positionX, m_content.y});
    gs_bMove(m_scroller.isHoldAreaDone());
    m_scroller.fling();
}

void CDisplayScroll::MoveListLast() {
    measure();
    moveTo(-std::trunc(room()));
}

void CDisplayScroll::show() {
    m_items->x(m_content.x);
    m_items->y(m_content.y);
}

void CDisplayScroll::onRest() {
    gs_bMove(false);
    event_scrollcomplete();
}

void CDisplayScroll::onDispose() {
    m_items->removeAll();
    CScrollArea::onDispose();
}

}  // namespace marovell
