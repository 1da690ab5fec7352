#include "shell/Lobbies.h"

#include "core/CGlobalInfo.h"
#include "core/CTutorialInfoManager.h"
#include "home/CHomeView.h"
#include "home/CTopUIView.h"
#include "lobby/CLobbyView.h"
#include "lobby/CSpinAndGoLobbyView.h"
#include "session/CLeagueManager.h"
#include "shell/CJovView.h"
#include "shell/Rejoin.h"
#include "state/CChannelListManager.h"
#include "state/TutorialStatus.h"

namespace marovell {

// It lies right on the home screen, under the bars.
template <class Panel>
Panel& Lobbies::panel() {
    if (Panel* const made = m_view.find<Panel>()) return *made;
    Panel& panel = m_view.show<Panel>();
    panel.visible(false);
    m_view.move(panel, m_view.indexOf(*m_view.gs_oHome()) + 1);
    offerToRejoin(panel, std::is_same_v<Panel, CSpinAndGoLobbyView>);
    return panel;
}

void Lobbies::offerToRejoin(LobbyPanel& panel, bool isSpinAndGo) {
    Rejoin& rejoin = m_view.get<Rejoin>();
    CGamePlayManager& games = panel.games();
    (isSpinAndGo ? rejoin.spinAndGo : rejoin.round) = {
        .hasSavedChannel = [&games] { return games.gs_oSaveChannelData().has_value(); },
        .OnRoundGameReStart = {games, [&games](bool isNew) { games.OnRoundGameReStart(isNew); }},
        .ClearSaveChannelData = {games, [&games] { games.ClearSaveChannelData(); }},
        .saveChannelData = {games, [&games](int channel) { games.saveChannelData(channel); }}};
    if (isSpinAndGo) return;
    rejoin.freeBet = {{games, [&games](int channel, bool isNew) { games.OnFreeBetGameStart(channel, isNew); }}};
}

void Lobbies::ShowLobby(const SLobbyData& data) {
    if (!m_view.gs_oHome()) return;
    m_oBeforeData = data;
    CLeagueManager::GetInstance().CancelHideUserView();
    if (!CChannelListManager::IsSpinAndGo(data.iChannelCode)) return showCityOrFreeBet(data);
    hidePanels();
    panel<CSpinAndGoLobbyView>().SetChannelData(data);
    panel<CSpinAndGoLobbyView>().visible(true);
    coverHome(true);
}

void Lobbies::showCityOrFreeBet(const SLobbyData& data) {
    CLobbyView& lobby = panel<CLobbyView>();
    if (lobby.gs_bMoveClose()) return;
    if (!lobby.visible()) hidePanels();
    lobby.Refresh(data);
    lobby.visible(true);
    coverHome(true);
    if (data.gameid != SDefine::GAMEID_BLACKJACK_ROUNDTOURNAMENT) return;

    using Tutorial = CTutorialInfoManager;
    const Tutorial& tutorial = Tutorial::getInstance();
    if (tutorialStatus() == Tutorial::TUTORIAL_STATUS_PROGRESS) {
        lobby.OnTutorialStart();
    } else if (tutorial.getTutorialStatus(Tutorial::TUTORIAL_TYPE_BLACKJACK_RT) == Tutorial::TUTORIAL_RT_STATUS_READY) {
        lobby.OnGuideStart();
    } else {
        lobby.OnGuideEnd();  // it was for the game from which the player comes
    }
}

std::vector<LobbyPanel*> Lobbies::panels() const {
    std::vector<LobbyPanel*> panels{m_view.find<CLobbyView>(), m_view.find<CSpinAndGoLobbyView>()};
    std::erase(panels, nullptr);
    return panels;
}

void Lobbies::HideLobby() {
    hidePanels();
    coverHome(false);
}

void Lobbies::hidePanels() {
    for (LobbyPanel* const panel : panels()) {
        panel->clear();
        panel->visible(false);
    }
}

void Lobbies::clearLobby() {
    m_view.release<CTopUIView>();
    m_view.release<CLobbyView>();
    m_view.release<CSpinAndGoLobbyView>();
    m_view.release<CHomeView>();
}

void Lobbies::coverHome(bool isCovered) {
    if (CTopUIView* const bar = m_view.gs_oTopView()) bar->MoveBottomMenu(!isCovered, true);
    if (CHomeView* const home = m_view.gs_oHome()) home->onlockMove(isCovered);
}

void Lobbies::RefreshLobbyTicket() {
    CLobbyView* const lobby = m_view.find<CLobbyView>();
    if (lobby && lobby->visible() && m_oBeforeData) lobby->Refresh(*m_oBeforeData);
}

void Lobbies::onTicketRecevie() {
    if (CGlobalInfo::getInstance().gs_iCurrentRoomChannel() == CChannelListManager::ROUND_CHANNEL_TUTORIAL) return;
    const CHomeView* const home = m_view.gs_oHome();
    const bool isHomeOpen = home && home->visible() &&
                            std::ranges::none_of(panels(), [](const LobbyPanel* panel) { return panel->visible(); });
    if (m_oBeforeData && isHomeOpen) ShowLobby(SLobbyData(*m_oBeforeData));
}

}  // namespace marovell
