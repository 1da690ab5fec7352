#pragma once

#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

#include "base/BigInt.h"

namespace marovell {

// What the lobby's proxies tell a screen that lists channels and tables. The game has no such screen.

// The body of LOBBY_CHANGE_TABLELIST.
struct STableListChange {
    std::string_view RefreshSeq;  // of SLobbyState
};

// The body of LOBBY_TABLEINFO_SEND.
struct STableLookup {
    BigInt uid;
    std::uint32_t seq = 0;
};

// The body of the notifications that ask for a recommended table.
struct SRecommendedChannel {
    std::string gameid;
    int channelCode = 0;
};

// The body of LOBBY_SET_CHANNELLIST_ITEM.
struct SChannelItems {
    struct Item {
        std::string itemstring;  // "1K/50K"
        std::uint32_t itemcolor = 0;
        int channelcode = 0;
        bool recommendflag = false;
    };
    std::string gameid;
    std::vector<Item> channellist;
};

// The body of MAIN_TUTORIAL_MESSAGE.
struct STutorialStart {
    std::string_view strKey;
    int iStatus = 0;
};

// A free-bet channel as a row of a list.
struct SChannelListInfo {
    static constexpr int STATE_NORMAL = 3;

    std::string gs_strChannel;  // its bets: "1K~50K"
    int gs_iChannelCode = 0;
    std::string gs_strBuyIn;
    std::uint32_t gs_iTextColor = 0;
    int gs_iState = 0;
};

}  // namespace marovell
