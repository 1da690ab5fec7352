#pragma once

#include <cstdint>

namespace marovell {

// The codes of the packets that the developers' log server knows. The game sends only the last, and reads none.
struct SHeaderCode {
    // clang-format off
    static constexpr std::uint32_t
        NGameInfo_SN_UserInfo            = 131200,
        NGameInfo_CQ_UserInfo            = 131201,
        NGameInfo_SA_UserInfo            = 131202,
        NGameInfo_SN_OtherUserInfo       = 131203,
        NGameInfo_SA_Blockgage           = 131204,
        NGameInfo_CQ_Blockgage           = 131205,
        NGameInfo_SA_GameEnd             = 131206,
        NGameInfo_CQ_GameEnd             = 131207,
        NGameInfo_SA_PreviewInfo         = 131208,
        NGameInfo_CQ_PreviewInfo         = 131209,
        NGameInfo_SA_BLOCKMOVE           = 131216,
        NGameInfo_CQ_BLOCKMOVE           = 131217,
        NGameInfo_CQ_startgame           = 131218,
        NGameInfo_SA_startgame           = 131219,
        NGameInfo_CQ_gameroomEnter       = 131220,
        NGameInfo_SN_gameroomEnter       = 131221,
        NGameInfo_CQ_gamemsgInfo         = 131222,
        NGameInfo_SN_gamemsgInfo         = 131223,
        NGameInfo_CQ_gameRoomOut         = 131224,
        NGameInfo_SA_gameRoomOut         = 131225,
        NGameInfo_CQ_gameDuelRequisition = 131328,
        NGameInfo_SA_gameDuelRequisition = 131329,
        NGameInfo_SN_gameDuelRequisition = 131330,
        NGameInfo_CQ_gameAccpetToDuel    = 131331,
        NGameInfo_SA_gameAccpetToDuel    = 131332,
        NGameInfo_CQ_gameLogMessage      = 131333;
    // clang-format on
};

}  // namespace marovell
