#pragma once

#include "display/Container.h"

namespace marovell {

// The moving emoticon of a seat's player, dressed for the season in which the table was built. A new one takes the
// place of one that still moves.
class CEmoticonAni : public Container {
public:
    static constexpr int COUNT = 10;

    CEmoticonAni();

    void Show(int index);  // from 1; 0 shows the first, and any other nothing

private:
    const std::size_t m_season;
};

}  // namespace marovell
