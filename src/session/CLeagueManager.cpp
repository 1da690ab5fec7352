/*
 * Follows the player's league from the server's answers to the screen. The requests go out through
 * the lobby model; ResLeagueInfo compares the answer with the game held, and either refreshes that
 * one or fills the current and the last game anew. It then asks for the ranking, whose arrival in
 * ResUserList opens the first screen of a new league or refreshes the list. Flags carry the state
 * between request and answer, so the order in which they are read and cleared matters.
 */
#include "session/CLeagueManager.h"

#include "VOZ/GDS/Tessaro/GetSlotTournamentUserGameHistList_Res.h"
#include "VOZ/GDS/Tessaro/OnUpdateSlotTournamentUserRank_Noti.h"
#include "base/CDebug.h"
#include "core/CGlobalInfo.h"
#include "core/SFacadeMessage.h"
#include "session/CLeagueInfo.h"
#include "session/ILeagueUserView.h"
#include "session/proxies/CCommonProxy.h"
#include "state/PlayerFacts.h"

namespace marovell {
namespace {

constexpr Duration rankingPatience = 5s;

// At a table, or on the way to one, also from another.
bool isAwayFromHome() {
    return CGlobalInfo::getInstance().isInGame();
}

void askForLeagueGames() {
    if (CCommonProxy* const common = CCommonProxy::find()) common->gs_lobbyModel().OnGetLeagueInfo_Req();
}

bool isInPlay(const GDS::Tessaro::SlotTournamentUserGameHist& line) {
    return line.gameInfo.state == CLeagueInfo::STATE_PLAY;
}

}  // namespace

// Exactly one of the two sign-in flags is set here, which keeps ResLeagueInfo from taking the
// first league found for a new one. A pending appointment is dropped, as this request covers it.
void CLeagueManager::ReqLeagueInfo(bool bFirstLogin) {
    m_bFirstLogin = bFirstLogin;
    m_bLogin = !bFirstLogin;
    m_bAppointmentLeagueInfoReq = false;
    askForLeagueGames();
}

void CLeagueManager::ReqUserList() {
    CCommonProxy* const common = CCommonProxy::find();
    if (common && m_oLeagueInfo) common->gs_lobbyModel().onGetLeagueUserRankInfo_Req(m_oLeagueInfo->GameUID());
}

void CLeagueManager::ReqPrizePool() {
    m_bReqPrizePool = true;
    askForLeagueGames();
}

void CLeagueManager::RefreshLeagueInfo() {
    // Until the first screen was chosen, nothing is asked.
    if (m_bLeagueStart) askForLeagueGames();
}

void CLeagueManager::CheckAppointmentLeagueInfoReq() {
    if (isAwayFromHome()) return;
    // While the player is away the appointment stays. At home it is used up, even when his level
    // is too low for a request.
    if (std::exchange(m_bAppointmentLeagueInfoReq, false) && playerLevel() >= MIN_LEVEL) RefreshLeagueInfo();
}

void CLeagueManager::ResLeagueInfo(const VOZ::GDS::Tessaro::GetSlotTournamentUserGameHistList_Res& oResMsg) {
    // Taken before the error check, so that a failed answer does not leave the mark for the next
    // one.
    const bool isForPrizePool = std::exchange(m_bReqPrizePool, false);
    if (oResMsg.errorCode != 0) {
        return debug("LOG1", "*** Error : GetSlotTournamentUserGameHistList_Res - ", oResMsg.errorCode);
    }
    const auto& lines = oResMsg.result.infoList;
    const auto inPlay = std::ranges::find_if(lines, isInPlay);
    const bool hasGame = inPlay != lines.end();
    // The same game is just refreshed. An answer for the prize pool ends here even if it shows
    // another game, which is left for a later request.
    if ((hasGame && processPrizePool(inPlay->gameInfo)) || isForPrizePool) return;
    if (m_oLeagueInfo && !hasGame) return;

    // A game in play is new when it replaces one that is held, or when none is held and no sign-in
    // is pending.
    const bool isNewLeague = hasGame && (m_oLeagueInfo || !(m_bFirstLogin || m_bLogin));  // and not that of the sign-in
    // Nothing was changed so far, so the league can be found again once the player is home.
    if (isNewLeague && isAwayFromHome()) return AppointmentLeagueInfoReq();
    if (isNewLeague) beginNewLeague();
    for (const auto& line : lines) addGame(line);
    if (!m_oLeagueInfo) return debug("LOG1", "*** Error : m_oLeagueInfo is null");
    ReqUserList();
    if (isNewLeague) showNewLeagueSoon();
}

// Takes what is new of the current game. False when that is another one.
bool CLeagueManager::processPrizePool(const Hurn::SlotTournament::GameInfo& game) {
    if (!m_oLeagueInfo || m_oLeagueInfo->GameUID() != game.gameUid) return false;
    m_oLeagueInfo->SetInfo(game);
    if (const auto bar = GetUserView()) bar->RefreshLeagueInfo();
    return true;
}

// Both games are emptied so that addGame can fill them from the answer, and m_bLeagueStart is
// cleared so that StartLeagueView chooses a screen again.
void CLeagueManager::beginNewLeague() {
    m_bLeagueStart = false;
    m_bNewJoinLeague = true;
    m_oLeagueInfo.reset();
    m_oLastLeagueInfo.reset();
    m_oUserView.reset();
    sendNotification(SFacadeMessage::DIALOG_DESTROY_LEAGUE);
}

// The first game in play is the current one; of all others the newest is the last one.
void CLeagueManager::addGame(const GDS::Tessaro::SlotTournamentUserGameHist& line) {
    auto& league = isInPlay(line) && !m_oLeagueInfo ? m_oLeagueInfo : m_oLastLeagueInfo;
    if (!league) {
        CLeagueInfo made;
        // When the mode cannot be read the place stays empty, and a later line may take it.
        if (made.SetInfo(line.gameInfo, &line.gameUserInfo)) league = std::move(made);
    } else if (line.gameInfo.startDate > league->StartDate()) {
        league->SetInfo(line.gameInfo, &line.gameUserInfo);
    }
}

void CLeagueManager::ResUserList(const VOZ::GDS::Tessaro::OnUpdateSlotTournamentUserRank_Noti& oResMsg) {
    if (!m_oLeagueInfo) return;
    m_oLeagueInfo->SetUserList(oResMsg);
    // A new league that is due goes first; the refresh is for a ranking that opens no screen.
    if (!ShowNewLeague()) sendNotification(SFacadeMessage::DIALOG_REFRESH_LEAGUE_USER_LIST);
}

// The ranking may never come.
void CLeagueManager::showNewLeagueSoon() {
    CCommonProxy* const session = CCommonProxy::find();
    // The ranking and this timer both lead to ShowNewLeague. Whichever comes first at home clears
    // m_bNewJoinLeague, and the other finds nothing to do.
    if (session) World::current().loop().after(rankingPatience, {*session, [this] { ShowNewLeague(); }});
}

bool CLeagueManager::ShowNewLeague() {
    if (!m_bNewJoinLeague || isAwayFromHome()) return false;
    m_bNewJoinLeague = false;
    StartLeagueView();
    return true;
}

void CLeagueManager::StartLeagueView() {
    // The place is tested before the exchange, so a call at a table does not use up the one start.
    if (isAwayFromHome() || std::exchange(m_bLeagueStart, true)) return;
    m_bFirstLogin = false;
    sendNotification(firstScreen());
}

// The result is shown at the first sign-in of a day, and when the player has joined a new league.
std::string_view CLeagueManager::firstScreen() {
    if (playerLevel() < MIN_LEVEL || std::exchange(m_bLogin, false) || !m_oLeagueInfo) {
        return SFacadeMessage::DIALOG_SHOW_LEAGUE_USER_LIST;
    }
    // From tier 2 to 3 the change is shown, from 3 to 3 the result; without a last game it is the
    // result too.
    const bool hasNewTier = m_oLastLeagueInfo && m_oLastLeagueInfo->League() != m_oLeagueInfo->League();
    return hasNewTier ? SFacadeMessage::DIALOG_SHOW_LEAGUE_CHANGE : SFacadeMessage::DIALOG_SHOW_LEAGUE_RESULT;
}

void CLeagueManager::CloseLeagueChangeView() {
    sendNotification(SFacadeMessage::DIALOG_HIDE_LEAGUE_CHANGE);
}

void CLeagueManager::ShowLeagueResult() {
    sendNotification(SFacadeMessage::DIALOG_SHOW_LEAGUE_RESULT);
}

void CLeagueManager::SetUserView(const std::shared_ptr<ILeagueUserView>& oUserView) {
    // A null pointer leaves the present bar in place. The manager holds it weakly, so its owner
    // decides how long it lives.
    if (oUserView) m_oUserView = oUserView;
}

void CLeagueManager::ShowUserView(Duration delay, bool bReqPrizePool) {
    if (const auto bar = GetUserView()) bar->ShowDialog(delay, bReqPrizePool);
}

void CLeagueManager::HideUserView(bool bImmediately) {
    if (const auto bar = GetUserView()) bar->HideDialog(bImmediately);
}

void CLeagueManager::CancelHideUserView() {
    if (const auto bar = GetUserView()) bar->CancelHideDialog();
}

}  // namespace marovell
