#pragma once

#include <memory>
#include <string>

namespace marovell {

struct STableInfo;

// Where the player goes from a table: the body of LOBBY_CHANGEMSG with the type LOBBY_GAMETOHOME or
// LOBBY_GAMETOHOME_BY_LOGINFAIL.
struct STableExit {
    std::string gameid = {};                     // the game to change to; empty to stay with his own
    std::shared_ptr<STableInfo> tableinfo = {};  // the table to change to, or the one that refused him
    int errorcode = 0;                           // why it did
};

}  // namespace marovell
