#pragma once

#include <any>
#include <cstdint>
#include <string>
#include <vector>

#include "base/BigInt.h"
#include "core/Property.h"

namespace marovell {

// The part of the global state that a sign-out keeps for the same player, and that begins anew for another one.
struct AccountState {
    Property<std::string> gs_strHurnUID;
    Property<std::vector<std::string>> gs_aFBUserIDList;   // friends who play, by their ids in the social network
    Property<std::vector<std::any>> gs_arrFreeSpinSender;  // who has sent the player a free spin

    // What was chosen in the lobby.
    Property<std::uint32_t> gs_uiCurrentMaxPlayer{3};
    Property<bool> gs_bFreebetPrivate;
    Property<bool> gs_bFreebetNew;
    Property<double> gs_nCurrentRoundTicket;  // channel of the next round that waits for the player; 0 when none does
    Property<std::vector<int>> gs_vRoundTournament2RoundChannelCode;
    Property<std::string> gs_strGameServerIP;
    Property<std::string> gs_strGameServerPort;

    // What the player is offered after the sign-in.
    Property<bool> gs_bWeeklyBouns;
    Property<int> gs_iWeeklyCurrentDay{1};
    Property<double> gs_nWeeklyBonusMoney;
    Property<std::string> gs_strWeeklyBonusCode;
    Property<bool> gs_bAlreadyFanPageLike{true};
    Property<bool> gs_bFanPageLikeEventAccept;
    Property<BigInt> gs_oFacebookConnectRewardMoney;
    Property<bool> gs_bLoginInMissionShow;
    Property<bool> gs_bRateshow;
    Property<bool> gs_bGreetingPackage;
    Property<bool> gs_bSpecialPackage;
};

}  // namespace marovell
