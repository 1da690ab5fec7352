#include "display/Display.h"

#include "display/motion/StageClock.h"

namespace marovell {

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
