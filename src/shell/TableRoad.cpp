#include "shell/TableRoad.h"

#include "base/CDebug.h"
#include "core/CGlobalInfo.h"
#include "core/SDefine.h"
#include "core/SFacadeMessage.h"
#include "core/SFileURLDefine.h"
#include "core/pools/GameObjectPoolManager.h"
#include "core/records/STableInfo.h"
#include "core/time/DelayCallManager.h"
#include "pieces/PiecePools.h"
#include "resources/loading/CGameResourceManager.h"
#include "session/TableLoading.h"
#include "session/proxies/CCommonProxy.h"
#include "session/proxies/CLobbyProxy.h"
#include "state/CTableListManager.h"
#include "table/CBlackjack.h"

namespace marovell {
namespace {

constexpr auto pauseBetweenTournaments = 2s;

}  // namespace

void TableRoad::PlayNowSuccess(const STableInfo& table) {
    m_strGameId = table.m_strGameId;
    m_iChannelCode = table.m_iChannelCode;
    CLobbyProxy::find()->ConnectGameServer();
}

void TableRoad::LoadedGameStart() {
    debug("LOG1", "LoadedGameStart");
    if (!CGlobalInfo::getInstance().gs_bTutorialInGame()) {
        sendNotification(SFacadeMessage::MAIN_MESSAGE_OF_REGIST_DISPATCHER_FOR_GAMEPROTOCOL, nullptr,
                         SFacadeMessage::MAIN_ADD_DISPATCHER_FOR_GAMEPROTOCOL);
    }
    GameStartCall();
}

void TableRoad::GameStartCall() {
    CGlobalInfo& global = CGlobalInfo::getInstance();
    sendNotification(SFacadeMessage::MAIN_CHANGEMSG, nullptr, SFacadeMessage::MAIN_ADD_DISPATCHER_FOR_GAMEPROTOCOL);
    global.gs_iCurrentRoomChannel(m_iChannelCode);
    global.gs_strCurrentGameID(m_strGameId);
    if (m_strGameId != SDefine::GAMEID_BLACKJACK && m_strGameId != SDefine::GAMEID_BLACKJACK_ROUNDTOURNAMENT) return;
    std::make_shared<CBlackjack>()->StartGame(0, CTableListManager::getInstance().gs_oCurrentTableInfo());
}

void TableRoad::startNextTournament() {
    playNow(int(CGlobalInfo::getInstance().gs_nCurrentRoundTicket()), {*this, [this] { askForTablesSoon(); }});
}

// They are asked for even when the program goes to the background meanwhile: nothing else would end the loading screen.
void TableRoad::askForTablesSoon() {
    const int channel = int(std::exchange(CGlobalInfo::getInstance().gs_nCurrentRoundTicket(), 0));
    const auto ask = [channel] { CCommonProxy::find()->gs_lobbyModel().onGetTablelist(channel); };
    DelayCallManager::GetInstance().ProtectCallOnce({*this, ask}, pauseBetweenTournaments);
}

void TableRoad::onDispose() {
    if (CPoolChipsManager* const chips = CPoolChipsManager::isInstance()) chips->Destroy();
    CGameResourceManager& resources = CGameResourceManager::GetInstance();
    resources.RemoveGroup(std::string(SFileURLDefine::GROUP_BLACKJACK), true);
    resources.RemoveLoading();
    resources.RemoveInGame();
    GameObjectPoolManager::GetInstance().Clear();
    CGlobalInfo& global = CGlobalInfo::getInstance();
    global.gs_bResourceLoadCompleted(false);
    global.gs_nCurrentRoundTicket(0);
}

}  // namespace marovell
