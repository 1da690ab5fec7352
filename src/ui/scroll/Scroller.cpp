#include "ui/scroll/Scroller.h"

#include <cmath>

#include "core/SDefine.h"
#include "display/motion/Ticker.h"

namespace marovell {

Duration Scroller::now() {
    return World::current().loop().now();
}

void Scroller::importProp(const ScrollProp& prop) {
    const ScrollProp before = std::exchange(m_prop, prop);
    if (before.boundWidth != prop.boundWidth || before.xPerc != prop.xPerc) computeXPerc(true);
    if (before.boundHeight != prop.boundHeight || before.yPerc != prop.yPerc) computeYPerc(true);
}

void Scroller::startScroll(Point point) {
    m_isDown ? drag(point) : press(point);
}

void Scroller::killTween() {
    Ticker::current().stop(*this);
    m_isDown = false;
}

void Scroller::press(Point point) {
    killTween();
    grip(point);
    m_isDown = true;
    MOUSE_DOWN();
}

void Scroller::grip(Point point) {
    const auto take = [](Axis& axis, double finger) {
        axis.grip = finger - axis.offset;
        axis.overlap = axis.room();
        axis.newer = axis.older = axis.offset;
    };
    take(m_x, point.x);
    take(m_y, point.y);
    m_newerTime = m_olderTime = now();
    m_pressed = point;
    isHoldAreaDone(false);
}

double Scroller::pulled(Point point) const {
    const double x = m_prop.orientation == Orientation::VERTICAL ? 0 : point.x - m_pressed.x;
    const double y = m_prop.orientation == Orientation::HORIZONTAL ? 0 : point.y - m_pressed.y;
    return std::hypot(x, y);
}

void Scroller::drag(Point point) {
    if (!isHoldAreaDone() && pulled(point) < m_prop.holdArea) return;
    if (follows(m_y)) drag(m_y, point.y);
    if (follows(m_x)) drag(m_x, point.x);
    if (now() - m_olderTime > 50ms) {
        for (Axis* axis : {&m_x, &m_y}) axis->older = std::exchange(axis->newer, axis->offset);
        m_olderTime = std::exchange(m_newerTime, now());
    }
    isHoldAreaDone(true);
    MOUSE_MOVE();
}

void Scroller::drag(Axis& axis, double finger) {
    const double goal = finger - axis.grip;
    const double inside = std::clamp(goal, -axis.overlap, 0.0);
    axis.offset = m_prop.isStickTouch ? inside : inside + (goal - inside) / 2;
    measure(axis);
}

void Scroller::fling() {
    if (!m_isDown) grip(m_pressed);  // the owner has moved the content under the finger, which is no speed
    m_isDown = false;
    MOUSE_UP();
    const double seconds = std::max(std::chrono::duration<double>(now() - m_olderTime).count(), 0.02);
    const auto thrown = [seconds](const Axis& axis, double upper) {
        const double velocity = (axis.offset - axis.older) / seconds;
        SDefine::s_trace("thrown at", velocity, "with room for", axis.overlap);
        return Thrown{axis.offset, velocity, upper - axis.overlap, upper};
    };
    const bool isRightBound = m_prop.reverse && m_content.width <= m_prop.boundWidth;
    const double right = isRightBound ? std::trunc(m_prop.boundWidth - m_content.width) : 0;
    const Throw rules{.shortest = m_prop.isStickTouch ? 0ms : 300ms,
                      .overshoot = m_prop.isStickTouch ? 0s : 1s,
                      .ease = m_prop.easeType};
    Ticker::current()
        .fling(*this, rules, {thrown(m_x, right), thrown(m_y, 0)})
        .onStep({*this, [this] { onTweenUpdate(); }})
        .onEnd({*this, [this] { onTweenComplete(); }});
}

void Scroller::onTweenUpdate() {
    computeXPerc();
    computeYPerc();
    TOUCH_TWEEN_UPDATE();
}

void Scroller::onTweenComplete() {
    computeXPerc();
    computeYPerc();
    TOUCH_TWEEN_COMPLETE();
}

bool Scroller::follows(const Axis& axis) const {
    return m_prop.orientation != (&axis == &m_x ? Orientation::VERTICAL : Orientation::HORIZONTAL);
}

void Scroller::measure(Axis& axis) {
    if (!follows(axis) || axis.room() == 0) return;
    const double scrolled = -axis.offset;
    axis.percentage = std::clamp(scrolled / axis.room(), 0.0, 1.0) * 100;
    if (&axis == &m_y && scrolled > axis.room()) TOUCH_TWEEN_DIFF_START();
}

void Scroller::moveToPercentage(Axis& axis) {
    if (!follows(axis) || axis.room() == 0) return;
    Ticker::current()
        .tween(*this, m_prop.duration)
        .to(axis.offset, -axis.percentage * axis.room() / 100)
        .ease(m_prop.easeType);
}

}  // namespace marovell
