#include "display/Node.h"

#include <cmath>
#include <limits>
#include <numbers>

#include "display/Container.h"
#include "display/Stage.h"

namespace marovell {

constexpr double pi = std::numbers::pi;

// The same angle between -pi and pi.
static double wrapped(double angle) {
    return std::abs(angle) <= pi ? angle : std::remainder(angle, 2 * pi);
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

void Node::x(double x) {
    m_x = x;
    moved();
}

void Node::y(double y) {
    m_y = y;
    moved();
}

void Node::pivotX(double x) {
    m_pivotX = x;
    moved();
}

void Node::pivotY(double y) {
    m_pivotY = y;
    moved();
}

void Node::scaleX(double scale) {
    m_scaleX = scale;
    m_turned = true;
    moved();
}

void Node::scaleY(double scale) {
    m_scaleY = scale;
    m_turned = true;
    moved();
}

void Node::rotation(double angle) {
    m_rotation = wrapped(angle);
    m_turned = true;
    moved();
}

Matrix Node::matrix() const {
    if (m_turned) {
        const double angleY = m_rotation + m_skew;
        m_axisX = {m_scaleX * std::cos(m_rotation), m_scaleX * std::sin(m_rotation)};
        m_axisY = {-m_scaleY * std::sin(angleY), m_scaleY * std::cos(angleY)};
        m_turned = false;
    }
    return {m_axisX.x,
            m_axisX.y,
            m_axisY.x,
            m_axisY.y,
            m_x - m_axisX.x * m_pivotX - m_axisY.x * m_pivotY,
            m_y - m_axisX.y * m_pivotX - m_axisY.y * m_pivotY};
}

void Node::matrix(const Matrix& matrix) {
    // A mirrored picture has one negative scale: the one that leaves it nearly upright.
    const bool mirrored = matrix.a * matrix.d < matrix.b * matrix.c;
    const double signX = mirrored && matrix.a < 0 ? -1 : 1;
    const double signY = mirrored && matrix.a >= 0 ? -1 : 1;
    m_scaleX = signX * std::hypot(matrix.a, matrix.b);
    m_scaleY = signY * std::hypot(matrix.c, matrix.d);
    m_rotation = std::atan2(signX * matrix.b, signX * matrix.a);
    m_skew = wrapped(std::atan2(-signY * matrix.c, signY * matrix.d) - m_rotation);
    m_axisX = {matrix.a, matrix.b};
    m_axisY = {matrix.c, matrix.d};
    m_turned = false;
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

void Node::alpha(double alpha) {
    m_alpha = alpha;
    moved();
}

void Node::tint(Color color) {
    m_tint = color;
    moved();
}

void Node::visible(bool visible) {
    if (m_visible == visible) return;
    m_visible = visible;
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

void Node::blend(Blend blend) {
    more().blend = blend;
    reordered();
}

void Node::clip(const std::optional<Clip>& clip) {
    more().clip = clip;
    reordered();
}

void Node::saturation(double saturation) {
    more().saturation = saturation;
    reordered();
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

Point Node::fromParent(Point point) const {
    // Nothing can be touched in a node that is scaled to nothing.
    constexpr double nowhere = std::numeric_limits<double>::quiet_NaN();
    const std::optional<Matrix> inverse = matrix().inverse();
    return inverse ? *inverse * point : Point{nowhere, nowhere};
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
    if (m_more) m_more->touched(touch);
}

void Node::moved() {
    if (m_drawList) m_drawList->moved(m_drawItem);
}

void Node::repaint() {
    if (m_drawList) m_drawList->repainted(m_drawItem);
}

void Node::reordered() {
    if (m_stage) m_stage->drawList().reordered();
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
    if (m_drawList) m_drawList->forget(m_drawItem);
    m_drawList = nullptr;
    m_stage = stage;
    if (m_more && !(stage ? m_more->added : m_more->removed).empty()) {
        listening.push_back(std::static_pointer_cast<Node>(shared_from_this()));
    }
}

}  // namespace marovell
