/*
 * Starts a channel's game in two steps: OnGameStart gives playNow a callback, and GameStart2, run
 * from it, has the lobby model select the channel. The free-bet start and the restart both go
 * through OnGameStart.
 */
#include "lobby/CGamePlayManager.h"

#include "core/CGlobalInfo.h"
#include "session/TableLoading.h"
#include "session/proxies/CCommonProxy.h"
#include "state/CChannelListManager.h"

namespace marovell {

void CGamePlayManager::OnGameStart(int channel, bool bReStart) {
    playNow(channel, {*this, [this, channel, bReStart] { GameStart2(channel, bReStart); }});
}

void CGamePlayManager::OnFreeBetGameStart(int channel, bool bReStart) {
    CGlobalInfo::getInstance().gs_uiCurrentMaxPlayer(CChannelListManager::seatsOf(channel));
    OnGameStart(channel, bReStart);
}

void CGamePlayManager::OnRoundGameReStart(bool bReStart) {
    if (m_oSaveChannelData) OnGameStart(*m_oSaveChannelData, bReStart);
}

void CGamePlayManager::GameStart2(int channel, bool bReStart) {
    // A free-bet start leaves the remembered channel as it was, so OnRoundGameReStart still
    // returns to the last other one.
    if (!CChannelListManager::isFreeBet(channel)) saveChannelData(channel);
    const std::string& game = CGlobalInfo::getInstance().gs_oMyInfo().gs_strGameId;
    const std::string_view type = bReStart ? CLobbyModel::TYPE_NEW : CLobbyModel::TYPE_NORMAL;
    CCommonProxy::find()->gs_lobbyModel().onSelectChannel(game, channel, 0, type);
}

}  // namespace marovell
