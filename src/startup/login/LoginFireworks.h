#pragma once

#include <array>

#include "display/Container.h"
#include "display/Image.h"
#include "platform/Timer.h"

namespace marovell {

class CLoad;

// Fireworks that go up one after the other over the sign-in screen, while it is seen.
class LoginFireworks : public Container {
public:
    explicit LoginFireworks(const CLoad& load);

private:
    void launch();

    std::array<std::shared_ptr<Image>, 3> m_bursts;  // one for each colour
    std::size_t m_launched = 0;
    Timer m_next{700ms};
};

}  // namespace marovell
