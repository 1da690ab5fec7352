/*
 * Keeps a node's children in drawing order. The list owns them by shared pointer, while each child
 * has only a plain pointer back to its parent, so both sides of that link must be changed
 * together. A child hears of its new stage only once the list and the link are right. Drawing
 * extent and hit testing go down the same list, each child through its own matrix.
 */
#include "display/Container.h"

#include <stdexcept>

#include "display/Stage.h"
#include "platform/Loop.h"
#include "platform/World.h"

namespace marovell {

Container::~Container() {
    // Whoever else holds a child may keep it longer than this container lives, and its parent
    // pointer would then dangle.
    for (const auto& child : m_children) child->m_parent = nullptr;
}

void Container::add(std::shared_ptr<Node> child, std::size_t index) {
    if (!child || isIn(*child)) throw std::invalid_argument("a container was given nothing, or itself, as a child");
    if (child->m_parent == this) return move(*child, index);
    child->removeFromParent();
    if (child->m_parent || child->disposed()) return;  // whoever was told that it left put it elsewhere, or ended it

    Node& added = *child;
    // Clamped only now, since what ran when the child left its old parent may have changed this
    // list too. With 3 children an index of 9 becomes 3, the end.
    index = std::min(index, m_children.size());
    m_children.insert(m_children.begin() + std::ptrdiff_t(index), std::move(child));
    added.m_parent = this;
    added.changeStage(m_stage);
}

void Container::move(Node& child, std::size_t index) {
    const auto from = m_children.begin() + std::ptrdiff_t(place(child));
    // place() has thrown for a stranger by now, so the list has at least one entry and size() - 1
    // cannot wrap around.
    const auto to = m_children.begin() + std::ptrdiff_t(std::min(index, m_children.size() - 1));
    if (from < to) {
        // Only the stretch between the two places shifts by one: moving A to 2 in A B C D gives B
        // C A D.
        std::rotate(from, from + 1, to + 1);
    } else {
        std::rotate(to, from, from + 1);
    }
    reordered();
}

void Container::swap(Node& one, Node& other) {
    std::swap(m_children[place(one)], m_children[place(other)]);
    reordered();
}

void Container::remove(Node& child) {
    const int index = indexOf(child);
    if (index < 0) return;
    // Holds the node through the erase and the change of stage, even if the list was its last
    // owner.
    auto removed = std::move(m_children[std::size_t(index)]);
    m_children.erase(m_children.begin() + index);
    removed->m_parent = nullptr;
    removed->changeStage(nullptr);
    World::current().loop().releaseLater(std::move(removed));
}

void Container::removeAll() {
    // Works on a copy, since remove() shortens m_children. A child that has already gone by its
    // turn is passed over there.
    const auto children = m_children;
    for (auto child = children.rbegin(); child != children.rend(); ++child) remove(**child);
}

int Container::indexOf(const Node& child) const {
    int index = int(m_children.size()) - 1;
    while (index >= 0 && m_children[std::size_t(index)].get() != &child) --index;
    return index;
}

std::size_t Container::place(const Node& child) const {
    const int index = indexOf(child);
    if (index < 0) throw std::invalid_argument("a node is no child of this container");
    return std::size_t(index);
}

Node* Container::find(std::string_view name) const {
    const auto found =
        std::find_if(m_children.begin(), m_children.end(), [name](const auto& child) { return child->name() == name; });
    return found == m_children.end() ? nullptr : found->get();
}

Rect Container::content() const {
    Extent extent;
    measureContent(extent, {});
    return extent.rect();
}

void Container::measureContent(Extent& extent, const Matrix& toSpace) const {
    // The child's own matrix applies first, then the way from here to the space that is measured
    // in.
    for (const auto& child : m_children) child->measure(extent, toSpace * child->matrix());
}

Node* Container::hitContent(Point point) {
    // From the last child to the first, so that the uppermost one under the point wins.
    for (auto child = m_children.rbegin(); child != m_children.rend(); ++child) {
        if (Node* hit = (*child)->hitTest((*child)->fromParent(point))) return hit;
    }
    return nullptr;
}

void Container::onDispose() {
    Node::onDispose();
    // A copy keeps the walk valid and the children alive, whatever their dispose() does to
    // m_children.
    const auto children = m_children;
    for (auto child = children.rbegin(); child != children.rend(); ++child) (*child)->dispose();
}

}  // namespace marovell
