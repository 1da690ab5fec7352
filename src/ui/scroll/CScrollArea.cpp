/*
 * Turns touches and wheel steps into a place of the content, and has the subclass show it. A
 * finger's touches go to the Scroller, which moves m_content and signals back; moveTo() sets the
 * place directly and uses the same signal. Either way onTouchTweenUpdate() calls show() and then
 * adjusts the bar. When a movement is over, onComplete() fades the bar and calls onRest().
 */
#include "ui/scroll/CScrollArea.h"

#include "display/Quad.h"
#include "display/motion/StageClock.h"

namespace marovell {

CScrollArea::CScrollArea(double width, double height, Orientation orientation, bool isStickTouch, bool hidesBar)
    : m_floor(std::make_shared<Quad>(width, height, 0)), m_hidesBar(hidesBar) {
    m_floor->alpha(0);
    add(m_floor);
    add(m_items);
    clip(Rect{0, 0, width, height});
    m_scroller.importProp(
        {.boundWidth = width, .boundHeight = height, .orientation = orientation, .isStickTouch = isStickTouch});
    m_scroller.MOUSE_DOWN.add(*this, &CScrollArea::onPress);
    m_scroller.MOUSE_MOVE.add(*this, &CScrollArea::onMove);
    m_scroller.TOUCH_TWEEN_UPDATE.add(*this, &CScrollArea::onTouchTweenUpdate);
    m_scroller.TOUCH_TWEEN_COMPLETE.add(*this, &CScrollArea::onComplete);
}

void CScrollArea::setBar(const std::shared_ptr<CScrollBar>& bar) {
    m_bar->dispose();
    m_bar = bar;
    m_bar->alpha(m_hidesBar ? 0 : 1);
    add(m_bar);
    onTouchTweenUpdate();
}

void CScrollArea::resize(double width, double height) {
    ScrollProp prop = m_scroller.exportProp();
    // The bar keeps its distance from the right edge: at 380 in a window of 400, it goes to 480
    // when that becomes 500. This needs the old width, which the next line overwrites.
    m_bar->x(m_bar->x() + width - prop.boundWidth);
    m_floor->width(prop.boundWidth = width);
    m_floor->height(prop.boundHeight = height);
    clip(Rect{0, 0, width, height});
    m_scroller.importProp(prop);
    // room() already uses the new window, while the percentage is from before. Content of 1000
    // seen halfway through a window of 400 stood at -300; with a window of 500 it goes to -250.
    moveTo(-room() * (isHorizontal() ? prop.xPerc : prop.yPerc) / 100);
}

double CScrollArea::room() const {
    const ScrollProp& window = m_scroller.exportProp();
    return std::max(isHorizontal() ? m_content.width - window.boundWidth : m_content.height - window.boundHeight, 0.0);
}

void CScrollArea::tellTouch(const TouchEvent& touch) {
    Container::tellTouch(touch);
    // The wheel is handled before the finger check, as it needs no press and doesn't claim the
    // finger.
    if (touch.phase == TouchPhase::wheel) return onMouseWheel(touch.wheel);
    if (!obeys(touch)) return;
    if (touch.phase == TouchPhase::began) {
        // From here until this finger is lifted, obeys() turns away the others, so a second finger
        // can't make the content jump.
        m_finger = touch.finger;
        m_scroller.startScroll(touch.place);
    } else if (m_finger && touch.phase == TouchPhase::moved) {
        m_scroller.startScroll(touch.place);
    } else if (m_finger && touch.phase == TouchPhase::ended) {
        m_finger.reset();
        // Undoes what onMove() did; otherwise the items would take no more taps after a drag.
        m_items->touchable(true);
        m_scroller.fling();
    }
}

void CScrollArea::onMouseWheel(double steps) {
    constexpr double way = 20;
    const double place = isHorizontal() ? m_content.x : m_content.y;
    // Steps below 0 lead further on. With a room of 600, three of them at -590 would give -650,
    // which is held at -600.
    moveTo(std::clamp(place + steps * way, m_wheelEnd > 0 ? -m_wheelEnd : -room(), 0.0));
}

void CScrollArea::moveTo(double place) {
    // A running tween would overwrite the new place with its next step.
    m_scroller.killTween();
    m_scroller.isHoldAreaDone(true);
    (isHorizontal() ? m_content.x : m_content.y) = place;
    m_scroller.onTweenUpdate();
}

void CScrollArea::onPress() {
    // A fade left from the last movement would go on hiding the bar under the finger.
    m_fade.stop();
    m_bar->alpha(1);
}

void CScrollArea::onMove() {
    m_items->touchable(false);
    onTouchTweenUpdate();
}

void CScrollArea::onTouchTweenUpdate() {
    show();
    posScrollBar();
}

void CScrollArea::posScrollBar() {
    m_bar->show(m_scroller.exportProp().boundHeight, m_content.height, m_content.y);
}

void CScrollArea::onComplete() {
    if (m_hidesBar) m_fade = tween(*m_bar, 1s).alpha(0).ease(Easing::Cubic_easeIn);
    onRest();
}

void CScrollArea::onDispose() {
    m_scroller.dispose();
    Container::onDispose();
}

}  // namespace marovell
