#pragma once

#include <memory>

namespace marovell {

struct STableInfo;

// The table that was found for the player: the body of LOBBY_PLAYNOW_NETWORK_SUCCESS and of LOBBY_ENTERGAME.
struct STableEntry {
    int seatindex = 0;
    std::shared_ptr<STableInfo> tableinfo;
};

}  // namespace marovell
