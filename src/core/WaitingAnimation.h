#pragma once

#include <memory>

namespace marovell {

// What the shell lays over everything while the player waits, so that he can't touch or leave what is below.
struct WaitingAnimation {
    // To be kept until the wait is over. The animation goes with the last one, and doesn't stay for any longer than
    // 15 s: by then the player has his screen back, whatever has happened.
    using Hold = std::shared_ptr<void>;
    [[nodiscard]] static Hold hold();
    [[nodiscard]] static Hold holdUnlessAtTable();  // where the player must be able to take his turn

    static void leaveScreen();  // nobody waits any more on the next one
};

}  // namespace marovell
