/*
 * Tells whether a registered part can be seen at the moment. Parts are held weakly, so registering
 * one doesn't keep it alive, and the answer is worked out from the tree at each call, with no
 * state to update when something is shown or hidden.
 */
#include "display/Foreground.h"

#include <algorithm>

#include "display/NativeDialog.h"

namespace marovell {

static bool showsAnything(const Node& node) {
    if (!node.visible()) return false;
    const auto* const container = dynamic_cast<const Container*>(&node);
    // A container counts only through what is in it, so an empty one, or one whose children are
    // all hidden, shows nothing.
    return !container ||
           std::ranges::any_of(container->children(), [](const auto& child) { return showsAnything(*child); });
}

static bool isSeen(const Node& node) {
    // One hidden ancestor is enough to hide the node, whatever its own flag says.
    for (const Node* above = node.parent(); above; above = above->parent()) {
        if (!above->visible()) return false;
    }
    return node.stage() && showsAnything(node);
}

static void addTo(std::vector<std::weak_ptr<Node>>& parts, Node& part) {
    // Sweeping at each addition keeps dead entries from piling up. The part must already be owned
    // by a shared pointer, or shared_from_this() throws.
    std::erase_if(parts, [](const auto& earlier) { return earlier.expired(); });
    parts.push_back(std::static_pointer_cast<Node>(part.shared_from_this()));
}

void Foreground::add(Node& part) {
    addTo(m_parts, part);
}

void Foreground::addWindow(Node& part) {
    addTo(m_windows, part);
}

bool Foreground::areSeen(const Parts& parts) {
    return std::ranges::any_of(parts, [](const auto& part) {
        const auto node = part.lock();
        return node && isSeen(*node);
    });
}

bool Foreground::isEmpty() {
    return !NativeDialog::isOpen() && !areSeen(m_parts) && !hasWindow();
}

bool Foreground::hasWindow() {
    return areSeen(m_windows);
}

}  // namespace marovell
