#pragma once

#include <memory>

#include "platform/Owner.h"

namespace marovell {

// Asks the player whether he wants to end the program, and does so when he says yes. It is not asked twice at a time.
class QuitQuestion : public Owner {
public:
    void ask();

private:
    void onDispose() override;

    std::shared_ptr<Owner> m_dialog;
};

}  // namespace marovell
