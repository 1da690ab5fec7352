/*
 * Keeps what the model and the screen of one table share, and starts and ends the visit. The
 * constructor links the model to the game socket and to my record, and Init then has the screen
 * built. During play the model adds scores and results here, and the screen fetches them.
 * ExitClear empties this state, and disposal runs it first and then ends the model and the timer.
 */
#include "tablemodel/CBlackjackProxy.h"

#include <algorithm>

#include "core/CApplicationFacade.h"
#include "core/CGlobalInfo.h"
#include "core/records/STableInfo.h"

namespace marovell {

CBlackjackProxy::CBlackjackProxy() : Proxy(NAME) {
    SMyInfo& me = CGlobalInfo::getInstance().gs_oMyInfo();
    m_oGameModel.SetBaseConnector(CApplicationFacade::getInstance().gs_oGameSock());
    m_oGameModel.setMyInfo(me);
    gs_uiCurrentMyLevel(me.gs_uiLevelId);
    gs_oCurrentTableInfo(std::make_shared<STableInfo>());
}

void CBlackjackProxy::Init() {
    sendNotification(BLACKJACK_GAME_INIT);
}

void CBlackjackProxy::ExitClear() {
    killDelayTools();
    m_oGameModel.clear();
    gs_uiDirectSeatId(0);
    m_vPlayerScore.clear();
    gs_bNotEnoughDepositDlgOpen(false);
    // This record is emptied in place, so everyone who shares it sees it empty. The record of the
    // next table is only let go, so a holder such as the lobby keeps its contents.
    if (gs_oCurrentTableInfo()) gs_oCurrentTableInfo()->clear();
    gs_oGameChangeTableInfo(nullptr);
    gs_bTutorialMode(false);
    m_vLevelUpInfo.clear();
}

void CBlackjackProxy::onDispose() {
    // Comes first because it still uses the model and the timer, which are disposed below.
    ExitClear();
    m_oGameModel.GameResultClear();
    m_oGameModel.dispose();
    m_oSitDownLockTimer.dispose();
}

// The results leave their list first, because the screen may ask for them again while it shows them.
void CBlackjackProxy::AllUsersOfGameUpdate() {
    // Without results no notification is sent, so a listener never gets an empty list.
    if (m_oGameModel.gs_aGameResult().empty()) return;
    m_oGameModel.ProcessGameResult();
    sendNotification(BLACKJACK_GAMERESULTNOTI, std::exchange(m_oGameModel.gs_aGameResult(), {}));
}

void CBlackjackProxy::DeleteLevelUpInfo(std::uint32_t levelId) {
    std::erase_if(m_vLevelUpInfo,
                  [=](const SLevelUpInfo& entry) { return entry.gameresultdata.gs_uiLevelId == levelId; });
}

// Of the results of one level in a row, the first has its bonus.
BigInt CBlackjackProxy::GetDontApplyLevelUpMoney() const {
    BigInt sum;
    std::uint32_t level = 0;
    for (const auto& [result, shown] : m_vLevelUpInfo) {
        // exchange stores the new level and returns the old one, so only a change of level counts.
        // Levels 5, 5, 6 with bonuses 100, 100, 200, none shown, give 300; if the first 5 is
        // already shown, its repeat adds nothing and the sum is 200.
        const bool first = std::exchange(level, result.gs_uiLevelId) != result.gs_uiLevelId;
        if (first && !shown) sum += result.gs_llLevelUpBonusMoney;
    }
    return sum;
}

// A player whose name already has a row gets it overwritten, so no name appears twice.
void CBlackjackProxy::AddPlayerScoreInfo(const SGamePlayerInfo& player) {
    SScoreData* score = GetPlayerScoreInfo(player.gs_strName);
    if (!score) score = &m_vPlayerScore.emplace_back();
    score->gs_strName = player.gs_strName;
    score->gs_strPlayerId = player.gs_strPlayerID;
    score->gs_llMoneyVariation = player.gs_llNetProfitInRoom;
    score->gs_uiGameCount(player.gs_uiGameCountInRoom);
    score->gs_uiWinCount(player.gs_uiWinCountInRoom);
    if (const auto record = m_oGameModel.getPlayerInfoWithID(player.gs_strPlayerID)) {
        // Money on the table counts too: 900 in total and 100 in play give 1000. If the model has
        // no record of the player, the row keeps its former amount.
        score->gs_llBeforPlayerMoney = record->gs_llTotalMoney + record->gs_llPlayingMoney;
    }
}

// The pointer stays valid while other rows come and go, because a list does not move its elements;
// it ends when its own row is deleted.
SScoreData* CBlackjackProxy::GetPlayerScoreInfo(std::string_view name) {
    const auto found = std::ranges::find(m_vPlayerScore, name, &SScoreData::gs_strName);
    return found == m_vPlayerScore.end() ? nullptr : &*found;
}

void CBlackjackProxy::DeletePlayerScoreInfo(std::string_view name) {
    m_vPlayerScore.remove_if([name](const SScoreData& score) { return score.gs_strName == name; });
}

void CBlackjackProxy::CreateSitDownLockTimer(Duration delay) {
    // A lock that is still running is dropped first, so the new delay counts in full from this
    // call.
    m_oSitDownLockTimer.reset();
    m_oSitDownLockTimer.delay(delay);
    m_oSitDownLockTimer.start();
}

}  // namespace marovell
