#pragma once

namespace marovell {

// Which weekly ranking is to be shown: the body of DIALOG_SHOW_TOP100. A city may also be named by the channel of its
// first round.
struct STop100Request {
    static constexpr int TYPE_FREE = 1, TYPE_RIO = 2, TYPE_LAS = 3, TYPE_SYD = 4, TYPE_MAC = 5, TYPE_SPIN = 6;

    int iType = TYPE_FREE;
    bool bResult = false;  // last week's
    int iLobbyType = -1;   // the lobby that it was opened from
};

}  // namespace marovell
