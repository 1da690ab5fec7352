#pragma once

#include <string>

namespace marovell {

// A kind of tournament ticket, and how many of it the player holds.
struct STicketInfo {
    std::string gs_strTicketUid;
    int gs_iChannel = 0;
    std::string gs_strProductName;
    int gs_ihasTicketNum = 0;
    bool gs_bRoundTicektType = false;  // for round tournaments
    int gs_iMaxPlayer = 0;
};

}  // namespace marovell
