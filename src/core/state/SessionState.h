#pragma once

#include <string>
#include <vector>

#include "base/BigInt.h"
#include "core/Property.h"
#include "core/records/SPromotionInfo2.h"

namespace marovell {

// The part of the global state that every sign-out empties.
struct SessionState {
    // The table that is entered or played.
    Property<std::string> gs_strCurrentGameID;
    Property<int> gs_iCurrentRoomChannel;
    Property<int> gs_iCountOfTryLogin;
    Property<bool> gs_bDirectInputUse;  // connects to gs_strGameServerIP as it stands

    Property<std::string> gs_strNetworkState;  // the last step of the sign-in, or the stage
    Property<std::string> gs_strMyEmail;
    Property<BigInt> gs_llRecentPotMoneyFromServer;  // the player's chips in the last push
    Property<bool> gs_bErrorGotoLoginScene;          // something failed that leads back to the sign-in page
    Property<bool> gs_bErrorDuplicatedLogin;
    Property<bool> gs_bServerDisconnected;  // the game server was lost in the background
    Property<bool> gs_bReloadingDlgOpen;

    // What the player is offered after the sign-in.
    Property<bool> gs_bIsWelcomeBonusRecipient;
    Property<bool> gs_bIsWelcomBackBonuseRecipient;
    Property<BigInt> gs_llWelcomeBonusMoney;
    Property<bool> gs_bIsTodayReceivedDailyBonus;
    Property<int> gs_iConsecutiveVisitsCount;
    Property<int> gs_iSpinCountOfDailyBonus;
    Property<int> gs_iDailyBonusMoney;
    Property<BigInt> gs_llFanPageLikeMoney;
    Property<BigInt> gs_llFanPageLikeEventMoney;
    Property<bool> gs_bIsTodayReceivedDailySecretbox;
    Property<int> gs_iBoxCountOfDailySecretbox;
    Property<int> gs_iTotalBoxCountOfDailySecretbox;
    Property<BigInt> gs_llSecretBonusMoney;
    Property<bool> gs_bSecretboxOpen;
    Property<bool> gs_bFacebookConnectReward;
    Property<bool> gs_bLoginShowInviteFrinend;
    Property<std::vector<SPromotionInfo2>> gs_vPromotionList;

    // Of an outside payment vendor of the web build.
    Property<std::string> gs_strTpId;
    Property<std::string> gs_strThirdpartyId;

protected:
    std::string m_strCurrentStage;
    bool m_bTutorialMode = false;
    bool m_bTutorialInGame = false;
};

}  // namespace marovell
