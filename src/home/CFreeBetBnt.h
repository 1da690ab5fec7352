#pragma once

#include "widgets/CityTile.h"

namespace marovell {

// The home screen's tile of the free-bet tables.
class CFreeBetBnt : public CityTile {
public:
    explicit CFreeBetBnt(Task tapped)
        : CityTile({"free-bet", "BlackJack_Main_Freebet_Hawaii", "freebetHawaill_Title_Light", 1211, false},
                   std::move(tapped)) {}
};

}  // namespace marovell
