#include "display/Stage.h"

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

}  // namespace marovell
