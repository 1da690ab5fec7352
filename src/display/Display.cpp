#include "display/Display.h"

#include "display/StageClock.h"

namespace marovell {

static Node* findShownIn(Node& node, std::string_view name) {
    if (!node.visible()) return nullptr;
    if (node.name() == name) return &node;
    const auto* const container = dynamic_cast<const Container*>(&node);
    if (!container) return nullptr;
    for (auto child = container->children().rbegin(); child != container->children().rend(); ++child) {
        if (Node* const found = findShownIn(**child, name)) return found;
    }
    return nullptr;
}

Display::~Display() = default;

Node* Display::findShown(std::string_view name) const {
    Node* const found = findShownIn(*m_native, name);
    return found ? found : findShownIn(*m_stage, name);
}

void Display::restart() {
    StageClock::current().clear();
    const auto old = std::exchange(m_stage, std::make_shared<Stage>());
    m_stage->density(old->density());
    old->dispose();
}

void Display::density(double density) {
    m_stage->density(density);
    m_native->density(density);
}

}  // namespace marovell
