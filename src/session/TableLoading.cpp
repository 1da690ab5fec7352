#include "session/TableLoading.h"

#include "core/CApplicationFacade.h"
#include "core/CGlobalInfo.h"
#include "core/SDefine.h"
#include "core/SFacadeMessage.h"
#include "core/SFileURLDefine.h"
#include "core/records/SLoadingRequest.h"
#include "resources/loading/CGameResourceManager.h"
#include "session/proxies/CCommonProxy.h"
#include "state/CChannelListManager.h"

namespace marovell {
namespace {

// What all tables share is loaded behind the cover, before the first one.
void coverWayToTable(const Task& search) {
    CApplicationFacade& facade = CApplicationFacade::getInstance();
    if (!std::exchange(CGlobalInfo::getInstance().gs_bResourceLoadCompleted(), true)) {
        return facade.sendNotification(SFacadeMessage::TESSARO_LOADING,
                                       SLoadingRequest{std::string(SFileURLDefine::GROUP_BLACKJACK), search});
    }
    facade.sendNotification(SFacadeMessage::TESSARO_LOADING,
                            SLoadingRequest{std::string(SLoadingRequest::DATADOWNLOAD)});
    search();
}

}  // namespace

void playNow(int channel, const Task& search) {
    const std::string_view game =
        CChannelListManager::isFreeBet(channel) ? SDefine::GAMEID_BLACKJACK : SDefine::GAMEID_BLACKJACK_ROUNDTOURNAMENT;
    const auto onGameDataLoading = [game, channel, search] {
        CCommonProxy::find()->gs_bPlayNowClick(true);
        CGlobalInfo& global = CGlobalInfo::getInstance();
        global.gs_oMyInfo().gs_strGameId = game;
        global.gs_uiCurrentMaxPlayer(CChannelListManager::seatsOf(channel));  // a lobby may have opened meanwhile
        CChannelListManager::getInstance().gs_iNowChannelCode(channel);
        coverWayToTable(search);
    };
    const std::string_view look = CChannelListManager::IsSpinAndGo(channel) ? SDefine::GAMEID_BLACKJACK_SPINGO : game;
    CGameResourceManager::GetInstance().LoadInGame(look, channel, {search.binding(), onGameDataLoading});
}

}  // namespace marovell
