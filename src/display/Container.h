#pragma once

#include "display/Node.h"

namespace marovell {

// A node that holds others, its children. The first one is drawn first, so the last one is on top and is touched first.
class Container : public Node {
public:
    Container() = default;
    ~Container() override;

    const std::vector<std::shared_ptr<Node>>& children() const { return m_children; }

    // On top, or at an index. A child of another parent leaves that one and keeps its x and y; one that is here already
    // only moves. One that is disposed stays out.
    void add(std::shared_ptr<Node> child) { add(std::move(child), m_children.size()); }
    void add(std::shared_ptr<Node> child, std::size_t index);

    void move(Node& child, std::size_t index);
    void swap(Node& one, Node& other);

    // A removed node that nobody else holds lives until the end of the loop's turn.
    void remove(Node& child);
    void removeAll();

    // -1 when it is no child of this container.
    int indexOf(const Node& child) const;

    // The first child of that name, if there is one.
    Node* find(std::string_view name) const;

    Rect content() const override;

protected:
    void onDispose() override;
    Node* hitContent(Point point) override;

private:
    std::size_t place(const Node& child) const;  // its index; an error when it is no child
    void measureContent(Extent& extent, const Matrix& toSpace) const override;
    std::span<const std::shared_ptr<Node>> parts() const override { return m_children; }

    std::vector<std::shared_ptr<Node>> m_children;
};

}  // namespace marovell
