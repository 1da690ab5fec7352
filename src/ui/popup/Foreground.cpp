/*
 * Keeps weak references to display nodes and works out, each time it is asked, whether one of them
 * or a native dialog can be seen. A part is added once and needs to report nothing when it is
 * shown or hidden.
 */
#include "ui/popup/Foreground.h"

#include <algorithm>

#include "display/NativeDialog.h"

namespace marovell {

// A container without a visible descendant shows nothing, so an empty layer that stays on the
// stage doesn't count.
static bool showsAnything(const Node& node) {
    if (!node.visible()) return false;
    const auto* const container = dynamic_cast<const Container*>(&node);
    return !container ||
           std::ranges::any_of(container->children(), [](const auto& child) { return showsAnything(*child); });
}

static bool isSeen(const Node& node) {
    for (const Node* above = node.parent(); above; above = above->parent()) {
        if (!above->visible()) return false;
    }
    return node.stage() && showsAnything(node);
}

void Foreground::add(Node& part) {
    // Parts that no longer exist are dropped here, so the list doesn't grow with each popup that
    // comes and goes.
    std::erase_if(m_parts, [](const auto& earlier) { return earlier.expired(); });
    m_parts.push_back(std::static_pointer_cast<Node>(part.shared_from_this()));
}

bool Foreground::isEmpty() {
    return !NativeDialog::isOpen() && std::ranges::none_of(m_parts, [](const auto& part) {
        const auto node = part.lock();
        return node && isSeen(*node);
    });
}

}  // namespace marovell
