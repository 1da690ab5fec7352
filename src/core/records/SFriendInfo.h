#pragma once

#include <optional>
#include <string>

#include "base/BigInt.h"
#include "core/records/SFBUserInfo.h"

namespace marovell {

// A friend in one of the friend lists.
struct SFriendInfo {
    int m_iRank = 0;  // place in the list that is shown, from 1
    std::optional<SFBUserInfo> m_oFBUserInfo;
    int m_iAccountSite = 0;
    int m_iTableCnt = 0;
    std::string m_strName;
    int m_iLevel = 0;
    int m_iLastDateSentSendGift = 0;  // seconds since 1970
    int m_iLastDateSentInvateFriend = 0;
    bool m_bSelectedForSendRequest = false;
    bool m_bSelectedFriendList = false;  // ticked for the next send
    bool m_bOnLine = false;
    bool m_bOffLine = false;
    std::string m_strCurrentGameID;
    bool m_bCurrentOnLine = false;
    bool m_bFacebookFriend = false;
    bool m_bGiftRevecived = false;  // was sent something lately, and can't be sent more yet
    bool m_bInviteUser = false;
    BigInt m_llUID;
    BigInt m_llTotalMoney;
};

}  // namespace marovell
