#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "base/BigInt.h"

namespace marovell {

// The player who is signed in. There is one such record, which is filled again and again: whoever keeps a reference to
// one of its amounts sees each new one.
struct SMyInfo {
    SMyInfo() = default;
    SMyInfo(const SMyInfo&) = delete;

    std::string gs_strPlayerId;  // on the game server
    std::string gs_strGameId;    // of the game that is played or chosen; empty outside a game
    std::string gs_strSubGameId;
    std::string gs_strName;
    std::string gs_strNick;
    std::string gs_strLevel;
    std::uint32_t gs_uiLevelId = 1;
    int gs_iRoomId = 1;
    int gs_iChannelCodeOfEnterTables = 0;
    int gs_iChannelId = 0;
    std::uint32_t gs_uiBonusBettingCount = 0;
    std::uint32_t gs_uiMyState = 0;       // SDefine::MY_STATE_...
    std::uint32_t gs_uiConnectState = 0;  // SDefine::MY_SOCKET_STATE_...
    std::string gs_strFirstName;
    std::string gs_strLastName;
    std::string gs_strGender;
    std::string gs_strLocale;
    std::string gs_strBirthday;
    std::string gs_strEmail;
    std::string gs_strLink;
    std::string gs_strUserName;
    int gs_iTimeZone = 0;
    int gs_iVerified = 0;
    std::string gs_strFbid;
    std::string gs_strUpdatedDate;
    int gs_iAccountSite = 0;  // 1 and 4 are accounts of the social network
    int gs_iMaxPlayerCount = 0;
    std::string gs_strMegaGameUid;
    std::vector<int> gs_vHasAvata;
    int gs_iCurrentAvataId = 0;
    std::string gs_strServerName;
    BigInt gs_llTotalMoney;
    BigInt gs_llTotalMoneyInRoom;
    BigInt gs_llLevelExp;
    BigInt gs_llMaxLevelExp;  // where the level ends
    BigInt gs_llMinLevelExp;  // where it began
    BigInt gs_llTableId;

    // Forgets who the player is, but not his avatar, his account site and where he was last.
    void clear();

    // Forgets everything.
    void reset() { *this = SMyInfo(); }

private:
    SMyInfo& operator=(const SMyInfo&) = default;
};

}  // namespace marovell
