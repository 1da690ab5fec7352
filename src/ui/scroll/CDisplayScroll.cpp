/*
 * Scrolls one ready-made node by moving the container that holds it. Touches pass through
 * tellTouch(), which keeps gs_bMove and the measured size up to date before CScrollArea moves the
 * content; show() then copies the content's place to the container. The size is measured anew at
 * each press, since the node may have grown meanwhile.
 */
#include "ui/scroll/CDisplayScroll.h"

#include <cmath>

namespace marovell {

CDisplayScroll::CDisplayScroll(double width, double height, const std::shared_ptr<Node>& oDisplay, bool bStickTouch,
                               Orientation orientation, bool bHideNoScroll)
    : CScrollArea(width, height, orientation, bStickTouch, !bHideNoScroll) {
    m_items->add(oDisplay);
    measure();
    m_scroller.MOUSE_UP.add({*this, [this] { gs_bMove(true); }});  // it flies on, if only for a moment
}

void CDisplayScroll::measure() {
    // The far edges are taken, not the width and height, so an empty margin before the node counts
    // as content: a node from 20 to 500 gives 500.
    const Rect content = m_items->content();
    m_content.width = content.right();
    m_content.height = content.bottom();
}

void CDisplayScroll::setScrollBar(double x, double width, const std::string& strSkinId, double nLastItemPosY) {
    m_wheelEnd = nLastItemPosY;
    const auto bar = std::make_shared<CScrollBar>(width, strSkinId);
    bar->x(x);
    setBar(bar);
}

void CDisplayScroll::onResizeScrollBar() {
    measure();
    onTouchTweenUpdate();
}

void CDisplayScroll::tellTouch(const TouchEvent& touch) {
    if (!obeys(touch)) return;
    if (touch.phase == TouchPhase::began || touch.phase == TouchPhase::wheel) {
        measure();
        gs_bMove(false);
        // Kept to tell a real drag from a move event at the same place, which must not report a
        // scroll.
        m_pressed = touch.place;
    } else if (touch.phase == TouchPhase::moved && !gs_bMove() && touch.place != m_pressed) {
        gs_bMove(true);
        EVENT_SCROLLMOVE();
    }
    CScrollArea::tellTouch(touch);
}

void CDisplayScroll::MoveList(double positionX) {
    measure();
    m_scroller.killTween();
    // Two touches are played to the scroller, a press and a move, and fling() lets go. A tween
    // still running would work against them, so it is stopped first.
    m_scroller.startScroll({m_content.x, m_content.y});
    m_scroller.startScroll({m_content.x + positionX, m_content.y});
    m_scroller.fling();
}

void CDisplayScroll::MoveListLast() {
    measure();
    gs_bMove(false);
    moveTo(-std::trunc(room()));
}

void CDisplayScroll::OnReset() {
    gs_bMove(false);
    moveTo(0);
}

void CDisplayScroll::show() {
    m_items->x(m_content.x);
    m_items->y(m_content.y);
}

void CDisplayScroll::onRest() {
    gs_bMove(false);
    EVENT_SCROLLCOMPLETE();
}

void CDisplayScroll::onDispose() {
    // The container is emptied before the base class disposes, so that the screen's node is no
    // longer among the children.
    m_items->removeAll();
    CScrollArea::onDispose();
}

}  // namespace marovell
