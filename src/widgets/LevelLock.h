#pragma once

#include "widgets/LayoutView.h"

namespace marovell {

// A padlock, 110 x 132, with the level from which something is open.
class LevelLock : public LayoutView {
public:
    explicit LevelLock(int level);

    // Shows it while the player is below that level, and tells whether he is. It is hidden until then.
    bool check();

private:
    int m_level;
};

}  // namespace marovell
