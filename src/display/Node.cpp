#include "display/Node.h"

#include <algorithm>
#include <cmath>
#include <limits>
#include <numbers>

#include "display/Container.h"
#include "display/Stage.h"
#include "display/TouchEvent.h"

namespace marovell {

using std::numbers::pi;

// The same angle between -pi and pi.
static double wrapped(double angle) {
    constexpr double turn = 2 * pi, rounding = 0x1.8p52;  // a double this large has no digits behind the point
    return angle - turn * (angle * (1 / turn) + rounding - rounding);
}

// Where an angle between -pi and pi points to. Polynomials that are fitted to this range give its sine and cosine side
// by side, exact to seven digits. The library's functions first look for the quadrant, and guess it wrong for most of
// what flies about: `bench/run tree` takes half as long again with them.
static Point direction(double angle) {
    using Two = double __attribute__((vector_size(16)));
    const double square = angle * angle, fourth = square * square;
    const Two series =
        Two{1, 1} + square * Two{-0.1666666569, -0.4999999250} +
        fourth * (Two{8.333317811e-3, 4.166651794e-2} + square * Two{-1.984038141e-4, -1.388790600e-3} +
                  fourth * (Two{2.753292581e-6, 2.477164371e-5} + square * Two{-2.470314e-8, -2.709349e-7} +
                            fourth * Two{1.35285e-10, 1.729062e-9}));
    return {series[1], angle * series[0]};
}

Node::~Node() = default;

void Node::onDispose() {
    removeFromParent();
}

void Node::removeFromParent() {
    if (m_parent) m_parent->remove(*this);
}

bool Node::isIn(const Node& ancestor) const {
    const Node* node = this;
    while (node && node != &ancestor) node = node->m_parent;
    return node;
}

void Node::rotation(double angle) {
    if (m_rotation == angle) return;
    m_rotation = wrapped(angle);
    m_directionX = direction(m_rotation);
    m_directionY =
        m_skew == 0 ? Point{-m_directionX.y, m_directionX.x} : direction(wrapped(m_rotation + m_skew + pi / 2));
    moved();
}

void Node::centrePivot() {
    const Rect shown = content();
    const Point middle{shown.x + shown.width / 2, shown.y + shown.height / 2};
    const Point place = matrix() * middle;
    x(place.x);
    y(place.y);
    pivotX(middle.x);
    pivotY(middle.y);
}

void Node::matrix(const Matrix& matrix) {
    // A mirrored picture has one negative scale: the one that leaves it nearly upright.
    const bool mirrored = matrix.a * matrix.d < matrix.b * matrix.c;
    m_scaleX = std::hypot(matrix.a, matrix.b) * (mirrored && matrix.a < 0 ? -1 : 1);
    m_scaleY = std::hypot(matrix.c, matrix.d) * (mirrored && matrix.a >= 0 ? -1 : 1);
    if (m_scaleX != 0) m_directionX = {matrix.a / m_scaleX, matrix.b / m_scaleX};
    if (m_scaleY != 0) m_directionY = {matrix.c / m_scaleY, matrix.d / m_scaleY};
    m_rotation = std::atan2(m_directionX.y, m_directionX.x);
    m_skew = wrapped(std::atan2(-m_directionY.x, m_directionY.y) - m_rotation);
    const Point pivot = matrix * Point{m_pivotX, m_pivotY};
    m_x = pivot.x;
    m_y = pivot.y;
    moved();
}

void Node::width(double width) {
    if (m_scaleX == 0) scaleX(1);
    const double now = bounds().width;
    if (now > 0) scaleX(m_scaleX * width / now);
}

void Node::height(double height) {
    if (m_scaleY == 0) scaleY(1);
    const double now = bounds().height;
    if (now > 0) scaleY(m_scaleY * height / now);
}

void Node::visible(bool visible) {
    if (m_visible == visible) return;
    m_visible = visible;
    if (!visible) leaveDrawList();
    reordered();
}

Blend Node::blend() const {
    return m_more ? m_more->blend : Blend::inherited;
}

const std::optional<Clip>& Node::clip() const {
    static const std::optional<Clip> none;
    return m_more ? m_more->clip : none;
}

double Node::saturation() const {
    return m_more ? m_more->saturation : 1;
}

double Node::tilt() const {
    return m_more ? m_more->tilt : 0;
}

void Node::tilt(double angle) {
    if ((tilt() == 0) != (angle == 0)) reordered();  // it becomes a plane of its own, or is one no longer
    changeEffect([&] { more().tilt = std::clamp(angle, -pi / 6, pi / 6); });
}

Projection Node::tilted() const {
    constexpr double eye = 1000;  // how far in front of the stage the player is
    return Projection::tilted(tilt(), {m_pivotX, m_pivotY}, eye);
}

void Node::blend(Blend blend) {
    if (this->blend() == blend) return;
    more().blend = blend;
    reordered();
}

void Node::clip(const std::optional<Clip>& clip) {
    changeEffect([&] { more().clip = clip; });
}

void Node::saturation(double saturation) {
    changeEffect([&] { more().saturation = saturation; });
}

// A new effect changes the order of drawing; one that is there already can change freely.
template <class Change>
void Node::changeEffect(Change change) {
    const bool before = hasEffect();
    change();
    if (before != hasEffect()) {
        reordered();
    } else if (m_drawList) {
        m_drawList->effectChanged();
    }
}

Node::More& Node::more() {
    if (!m_more) m_more = std::make_unique<More>();
    return *m_more;
}

void Node::measure(Extent& extent, const Matrix& toSpace) const {
    if (clip()) {
        extent.add(intersection(content(), clip()->area), toSpace);
    } else {
        measureContent(extent, toSpace);
    }
}

Rect Node::bounds() const {
    Extent extent;
    measure(extent, matrix());
    return extent.empty() ? Rect{m_x, m_y, 0, 0} : extent.rect();
}

Rect Node::bounds(const Node& space) const {
    const std::optional<Matrix> fromTop = space.matrixToTop().inverse();
    Extent extent;
    if (fromTop) measure(extent, *fromTop * matrixToTop());
    return extent.rect();
}

Matrix Node::matrixToTop() const {
    return m_parent ? m_parent->matrixToTop() * matrix() : Matrix();
}

Point Node::toStage(Point point) const {
    return m_parent ? m_parent->toStage(toParent(point)) : point;
}

Point Node::fromStage(Point point) const {
    return m_parent ? fromParent(m_parent->fromStage(point)) : point;
}

Point Node::toParent(Point point) const {
    return matrix() * (tilt() == 0 ? point : tilted() * point);
}

Point Node::fromParent(Point point) const {
    const std::optional<Matrix> inverse = matrix().inverse();
    if (!inverse) {  // nothing can be touched in a node that is scaled to nothing
        constexpr double nowhere = std::numeric_limits<double>::quiet_NaN();
        return {nowhere, nowhere};
    }
    return tilt() == 0 ? *inverse * point : tilted().inverse() * (*inverse * point);
}

Node* Node::hitTest(Point point) {
    if (!m_visible || !m_touchable) return nullptr;
    if (clip() && !clip()->area.contains(point)) return nullptr;
    return hitContent(point);
}

Node* Node::hitContent(Point point) {
    return content().contains(point) ? this : nullptr;
}

void Node::tellTouch(const TouchEvent& touch) {
    if (m_more) (touch.isFinger() ? m_more->touched : m_more->pointed)(touch);
}

void Node::repaint() {
    if (m_drawList) m_drawList->repainted(m_drawItem);
}

// What is hidden, or lies in something hidden, has no place in the order.
void Node::reordered() {
    const bool hasPlace = m_drawList || (m_parent ? m_parent->m_drawList != nullptr : m_stage == this);
    if (m_stage && hasPlace) m_stage->drawList().reordered();
}

void Node::changeStage(Stage* stage) {
    if (m_stage == stage) return;
    std::vector<std::shared_ptr<Node>> listening;
    reordered();
    setStage(stage, listening);
    reordered();
    for (const auto& node : listening) {
        if (node->m_stage == stage) (stage ? node->more().added : node->more().removed)();
    }
}

void Node::setStage(Stage* stage, std::vector<std::shared_ptr<Node>>& listening) {
    m_drawList = nullptr;
    m_stage = stage;
    if (m_more && !(stage ? m_more->added : m_more->removed).empty()) {
        listening.push_back(std::static_pointer_cast<Node>(shared_from_this()));
    }
    for (const auto& part : parts()) part->setStage(stage, listening);
}

void Node::leaveDrawList() {
    m_drawList = nullptr;
    for (const auto& part : parts()) part->leaveDrawList();
}

}  // namespace marovell
