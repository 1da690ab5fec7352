#pragma once

#include "display/Container.h"
#include "display/TextField.h"
#include "platform/Timer.h"

namespace marovell {

// A few red words on the felt that go again by themselves. Its middle is at 0,0.
class CErrorTimer : public Container {
public:
    CErrorTimer();

    void Start(const std::string& text);

private:
    std::shared_ptr<TextField> m_oText;
    Timer m_oTimer{1500ms, 1};
};

}  // namespace marovell
