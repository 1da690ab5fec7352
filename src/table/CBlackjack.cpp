/*
 * Starts and ends one visit to a blackjack table. StartGame makes the visit, then the mediator on
 * the visit's proxy, and starts the visit last. onDispose takes them down again and then frees the
 * resources. ChangeGame passes the request on only while there is a visit and the game is not
 * disposed.
 */
#include "table/CBlackjack.h"

#include "base/CDebug.h"
#include "core/CApplicationFacade.h"
#include "core/CGlobalInfo.h"
#include "core/SDefine.h"
#include "platform/Platform.h"
#include "platform/sound/Sound.h"
#include "resources/loading/CGameResourceManager.h"
#include "table/CBlackjackMediator.h"
#include "tablemodel/TableVisit.h"

namespace marovell {

namespace {

// An iPhone may have taken the pictures away while the game was in the background.
void releaseTableResources() {
    CGlobalInfo& global = CGlobalInfo::getInstance();
    CGameResourceManager& resources = CGameResourceManager::GetInstance();
    if (global.gs_oMobileAppInfo().gs_bIosType && global.gs_bReloadInGameResource()) {
        global.gs_bResourceLoadCompleted(false);
        for (const char* group : {"blackjack", "cardgamecommon", "gamecommon"}) resources.RemoveGroup(group);
    }
    // Cleared on every platform, so that a request to reload does not last into the next table.
    global.gs_bReloadInGameResource(false);
    resources.RemoveInGame();
}

}  // namespace

void CBlackjack::StartGame(std::uint32_t directSeatId, std::shared_ptr<STableInfo> table) {
    debug("LOG1", "BlackJack StartGame DirectSeatID:", directSeatId);
    CApplicationFacade& facade = CApplicationFacade::getInstance();
    CGlobalInfo::getInstance().gs_oMyInfo().gs_uiMyState = SDefine::MY_STATE_INGAME;
    World::current().platform().sound.stopAll();
    facade.gs_oCurrentGame(shared_from_this());
    m_visit = std::make_shared<TableVisit>(directSeatId, std::move(table));
    m_mediator = std::make_shared<CBlackjackMediator>(m_visit->proxy());
    // Registered before the start, so that notifications sent during it can reach the mediator.
    facade.registerMediator(m_mediator);
    m_visit->start();
}

void CBlackjack::ChangeGame(std::string_view gameId) {
    if (!m_visit || disposed()) return debug("ERROR", "ChangeGame: the table's proxy is missing");
    m_visit->ChangeGame(gameId);
}

void CBlackjack::onDispose() {
    CGlobalInfo::getInstance().gs_oMyInfo().gs_uiMyState = SDefine::MY_STATE_NONGAME;
    // A game disposed before StartGame has no visit, and so nothing to take down but the player's
    // state and the resources.
    if (m_visit) {
        m_mediator->dispose();
        m_visit->dispose();
        CApplicationFacade::getInstance().removeMediator(CBlackjackMediator::NAME);
    }
    m_mediator.reset();
    m_visit.reset();
    releaseTableResources();
    debug("LOG1", "Blackjack dispose");
}

}  // namespace marovell
