#include "display/Display.h"

#include "display/StageClock.h"

namespace marovell {

Display::~Display() = default;

void Display::restart() {
    StageClock::current().clear();
    const auto old = std::exchange(m_stage, std::make_shared<Stage>());
    m_stage->density(old->density());
    old->dispose();
}

void Display::prepare(const std::shared_ptr<const Page>& page) {
    std::erase_if(m_coming,
                  [](const auto& earlier) { return earlier.expired(); });  // without a window nobody takes them
    m_coming.push_back(page);
}

void Display::density(double density) {
    m_stage->density(density);
    m_native->density(density);
}

}  // namespace marovell
