/*
 * Leads a tournament table from waiting to its first hand. Show() starts two clocks, one for the
 * wheels and one for giving up; SetPlayInfo() stops the second and begins a chain of timed steps,
 * in which each method schedules the next. The chain stops the wheels, draws the seats with cards,
 * flies the pictures there, and hands over to the guide and then to the tournament or the slot.
 * The steps share one scope, so skipDraw() and disposal can cut the chain anywhere. A list of
 * players that isn't empty means that the table is full.
 */
#include "table/tournament/CRoundLoadingDlg.h"

#include <algorithm>

#include "core/CGlobalInfo.h"
#include "core/SDefine.h"
#include "core/SFacadeMessage.h"
#include "display/Quad.h"
#include "resources/loading/CGameResourceManager.h"
#include "resources/text/LocalizedText.h"
#include "session/CLeagueManager.h"
#include "state/bodies/SRejoinNotice.h"
#include "table/CBlackjackView.h"
#include "table/panels/CBackUI.h"
#include "table/tournament/CPlayer.h"
#include "table/tournament/TableGuide.h"
#include "table/tournament/TableTournament.h"
#include "table/tournament/WaitingBoard.h"
#include "widgets/ShareBox.h"

namespace marovell {

namespace {

constexpr auto beforeWheelsTurn = 2s;
constexpr auto matchingPatience = 60s;
constexpr Point photoInSeatPanel{46, 15};

// A player who has chosen to share posts it once a day.
void postStartFeed(bool spinAndGo) {
    constexpr std::string_view allowedKey = "game_start_feed_enabled";
    CGlobalInfo& global = CGlobalInfo::getInstance();
    // An empty value counts as permission, and any other than "true" forbids the post. "false" is
    // stored before posting, so the next start finds it forbidden.
    const std::string allowed = global.getCookietoString(allowedKey);
    if (global.getCookietoString(SDefine::FEED_COOKIE_RTM_START) != "true") return;
    if (!allowed.empty() && allowed != "true") return;
    global.setCookietoString(allowedKey, "false");
    constexpr int enteredSpinAndGo = 219, enteredTournament = 215, takeASeat = 216, reelsDecide = 218, playNow = 217;
    const std::string name =
        global.gs_oMyInfo().gs_strName + " " + localized(spinAndGo ? enteredSpinAndGo : enteredTournament);
    const std::string description = localized(takeASeat) + (spinAndGo ? " " + localized(reelsDecide) : "");
    postFeed(spinAndGo ? SDefine::FEED_SPINANDGO_START : SDefine::FEED_ROUND_START,
             {spinAndGo ? "s_g_start.jpg" : "tour_start.jpg", name, description, localized(playNow)}, false);
}

}  // namespace

// The title keeps a reference to the screen, so `m_screen` must be declared, and thus made, before
// it.
CRoundLoadingDlg::CRoundLoadingDlg(CBlackjackView& view)
    : TablePart(view),
      m_iListCnt(CGlobalInfo::getInstance().gs_uiCurrentMaxPlayer()),
      m_screen(std::make_shared<LayoutView>(isSpinAndGo() ? "spinandgomatching" : "roundmatching")),
      m_board(std::make_shared<WaitingBoard>(isSpinAndGo())),
      m_oRoundSelectPosition(*m_screen) {
    sendNotification(SFacadeMessage::TYPE_EVENT_TUTORIAL_LOBBY_END);
    m_screen->name("oRoundLoadingMc");
    const Node& backdrop = m_screen->get("backdrop");
    m_screen->get<Container>("dim").add(std::make_shared<Quad>(backdrop.width(), backdrop.height(), Color(0x000000)));
    m_screen->get<Container>("waiting").add(m_board);
    m_screen->onTap("oMatchingCancel", [this] { model().sendExitMatching(); });
}

void CRoundLoadingDlg::Show() {
    CGlobalInfo::getInstance().gs_bRoundLoadingDlgOpen(true);
    m_view.add(m_screen);
    CLeagueManager::GetInstance().HideUserView(true);  // its bar would cover the cancel button and the titles
    m_steps.after(beforeWheelsTurn, [this] { OnPlayWatingMovie(); });
    OnCreateTimer();
}

void CRoundLoadingDlg::OnTutorialStart() {
    OnGuideStart();
    m_view.gs_oBackUI().OnTutorialStart();
    CGlobalInfo::getInstance().gs_bRoundLoadingDlgOpen(false);  // a phone call doesn't end his first game
}

void CRoundLoadingDlg::OnGuideStart() {
    m_board->makeRoomForHostess();
}

void CRoundLoadingDlg::OnPlayWatingMovie() {
    // Both the clock of Show() and setDelayPlayInfo() come here, so wheels that turn already are
    // left alone. The cancel button appears only while the table isn't full.
    if (disposed() || m_board->isTurning()) return;
    m_board->turnWheels();
    m_screen->show("oMatchingCancel", m_players.empty());
}

void CRoundLoadingDlg::OnCreateTimer() {
    // Ending the old wait first keeps an earlier minute from running out in the middle of the new
    // one.
    m_timeout.end();
    if (!disposed()) m_timeout.after(matchingPatience, [this] { showAlert(); });
}

void CRoundLoadingDlg::showAlert() {
    constexpr int tooFewPlayers = 163;
    model().sendExitRoom();
    sendNotification(SFacadeMessage::DIALOG_SHOW_ROUNDTOURNAMEN_REJOIN,
                     SRejoinNotice{localized(tooFewPlayers), isSpinAndGo()});
}

void CRoundLoadingDlg::SetPlayInfo(Players players, std::uint32_t roomId, std::uint32_t seatId, Task onSeated) {
    // Only the first list counts. A second one would start the chain again on top of the running
    // one.
    if (disposed() || !m_players.empty()) return;
    m_timeout.end();
    m_screen->show("oMatchingCancel", false);
    CGlobalInfo::getInstance().gs_bRoundLoadingDlgOpen(false);  // he has paid, so a phone call ends nothing any more
    m_players = std::move(players);
    m_nRoomId = roomId;
    m_nSeaId = seatId;
    m_onSeated = std::move(onSeated);
    // Wheels that haven't begun get two seconds before they are started and stopped; turning ones
    // are stopped without a wait.
    m_steps.then(m_board->isTurning() ? 0s : beforeWheelsTurn, [this] { setDelayPlayInfo(); });
}

void CRoundLoadingDlg::setDelayPlayInfo() {
    // Does nothing when the wheels turn already; otherwise they must start here to have something
    // to stop. The celebration follows after 2.3 s and the draw 1.5 s later, 3.8 s from here.
    OnPlayWatingMovie();
    m_board->stopWheels();
    m_steps.after(2300ms, [this] { onAllPlayerSit(); });
}

void CRoundLoadingDlg::onAllPlayerSit() {
    m_board->celebrate();
    m_steps.after(1500ms, [this] { onWaitComplete(); });
}

void CRoundLoadingDlg::onWaitComplete() {
    playTableMusic();
    m_board->dispose();
    m_oRoundSelectPosition.show();

    // Whoever has left the table has no seat in his record, and whoever has sat down again is listed twice.
    Players seated;
    for (const auto& player : m_players) {
        // Seats count from 1, so 0 means none. The duplicate test compares pointers: it finds the
        // same record listed twice, not two records with one seat.
        const bool hasSeat = player->gs_uiSeatId >= 1 && player->gs_uiSeatId <= m_iListCnt;
        if (hasSeat && std::ranges::count(seated, player) == 0 && seated.size() < m_iListCnt) seated.push_back(player);
    }
    // Mixed, so that the order in the row doesn't give away the seats.
    std::ranges::shuffle(seated, World::current().loop().random());
    // Smaller tables start at the second slot: three players stand in slot2, slot3 and slot4.
    int slot = m_iListCnt > TABLE_3 ? 1 : 2;
    for (const auto& player : seated) {
        const Node& place = m_screen->get("slot" + std::to_string(slot++));
        addRow(*player, {place.x(), place.y()});
    }
    m_steps.after(1s, [this] {
        for (const auto& row : m_rows) row->turnCard();
    });
    m_view.guide().onSeatsDrawn();
}

void CRoundLoadingDlg::addRow(const SPlayerInfo& player, Point slot) {
    const Node& panel = *element("userinfo" + std::to_string(player.gs_uiSeatId));
    // The goal is the photo inside the seat's panel, not the panel's corner. A panel at (100, 400)
    // gives (146, 415).
    const Point seat = props::shifted(photoInSeatPanel, panel.x(), panel.y());
    // Bound to the steps, as the card calls it later from a scope of its own.
    const Task onTurned = m_steps.bind([this] { onCompleteCardConfirm(); });
    const auto row =
        m_rows.emplace_back(std::make_shared<CPlayer>(player, isMe(player.gs_strPlayerID), seat, onTurned));
    props::place(*row, slot);
    m_screen->get<Container>("players").add(row);
}

void CRoundLoadingDlg::onCompleteCardConfirm() {
    m_screen->show("dim", false);
    props::play("fx_cardadd");
    // Each turned card comes here, but the first alone starts the wait for the row. The wait grows
    // with the size of the table: 5 seats give 4 * 200 + 300 = 1100 ms, 3 seats give 700 ms.
    if (m_iCardConfirmCnt++ == 0) m_steps.after((m_iListCnt - 1) * 200ms + 300ms, [this] { onCompleteCardPosition(); });
}

void CRoundLoadingDlg::onCompleteCardPosition() {
    m_oRoundSelectPosition.hide();
    Node& backdrop = m_screen->get("backdrop");
    m_steps.tween(backdrop, 500ms).scale(2).alpha(0.1).onEnd(m_steps.bind([&backdrop] { backdrop.visible(false); }));
    const Task onArrived = m_steps.bind([this] { onRoundTournamentGameReady(); });
    // The flights take equally long, so the first row reports for them all. If each did, the round
    // would be started once for every player.
    for (const auto& row : m_rows) row->OnStartPlayerPosition(row == m_rows.front() ? onArrived : Task());
}

void CRoundLoadingDlg::onRoundTournamentGameReady() {
    // The seats are filled first, and the half second lets them be seen before the guide goes on.
    m_onSeated();
    m_steps.after(500ms, [this] { startRound(); });
}

void CRoundLoadingDlg::skipDraw() {
    if (disposed() || m_players.empty()) return;
    // Cuts the chain before the end of the draw is done by hand, or its remaining steps would
    // start the round again.
    m_steps.end();
    // Rows exist once the draw has begun, and the music was started along with them.
    if (m_rows.empty()) playTableMusic();
    m_onSeated();
    startRound();
}

void CRoundLoadingDlg::startRound() {
    // The guide decides when to go on. The task is bound to the steps, which disposal ends.
    m_view.guide().onSeatsTaken(m_steps.bind([this] { OnAllSitDownReq(); }));
}

void CRoundLoadingDlg::OnAllSitDownReq() {
    postStartFeed(isSpinAndGo());
    isSpinAndGo() ? m_view.tournament().StartSpinAndGoSlot(m_nRoomId, m_nSeaId)
                  : model().OnRoundtournamentAllSitDownReq(m_nRoomId, m_nSeaId);
    // Comes last, since it lets go of the screen, the board and the players.
    dispose();
}

bool CRoundLoadingDlg::bShow() const {
    // disposed() is asked first, because the screen is null after disposal.
    return !disposed() && m_screen->visible();
}

void CRoundLoadingDlg::OnCloseWindow() {
    // Without this the minute could still run out behind the hidden screen and send the player out
    // of the room.
    m_timeout.end();
    m_screen->visible(false);
}

void CRoundLoadingDlg::onDispose() {
    CGlobalInfo::getInstance().gs_bRoundLoadingDlgOpen(false);
    // The scopes end before the rows and the screen go, as their steps use both.
    m_steps.end();
    m_timeout.end();
    m_rows.clear();
    m_players.clear();
    m_board.reset();
    std::exchange(m_screen, nullptr)->dispose();
    CGameResourceManager::GetInstance().RemoveLoading();
}

}  // namespace marovell
