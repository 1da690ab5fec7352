#pragma once

#include "widgets/CityTile.h"

namespace marovell {

// The tile of the free-bet tables: a button on the home screen, an ornament in their lobby.
class CFreeBetBnt : public CityTile {
public:
    explicit CFreeBetBnt(Task tapped = {})
        : CityTile({"free-bet", "BlackJack_Main_Freebet_Hawaii", "City_Name_Hawaii", "freebetHawaill_Title_Light", 1211,
                    false},
                   std::move(tapped)) {}
};

}  // namespace marovell
