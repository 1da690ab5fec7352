#include "display/Stage.h"

#include "display/Display.h"

namespace marovell {

Stage::Stage() : m_list(*this) {
    m_stage = this;
}

Stage::~Stage() {
    std::vector<std::shared_ptr<Node>> listening;
    for (const auto& child : children()) child->setStage(nullptr, listening);
}

void Stage::density(double density) {
    if (std::exchange(m_density, density) != density) m_list.density(density);
}

// What lies beside the stage is not seen, even where the window has room for it.
Node* Stage::hitContent(Point point) {
    return Display::current().area().contains(point) ? Container::hitContent(point) : nullptr;
}

}  // namespace marovell
