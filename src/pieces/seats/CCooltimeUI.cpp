/*
 * Runs the clock of a seat's turn: a ring, then a warning sound with a countdown, and at the end
 * an action for the player himself. The steps of the turn belong to m_time, while the automatic
 * bet of a tournament waits in m_autoBetting, so that stopping the clock doesn't cancel it.
 * CoolTimeStart() ends both before it begins a new turn.
 */
#include "pieces/seats/CCooltimeUI.h"

#include "pieces/Props.h"
#include "pieces/seats/CGamePlayer.h"
#include "tablemodel/CBlackjackProxy.h"

namespace marovell {

namespace {

struct TurnTime {
    Duration limit;
    double frameRate;  // of the ring
};
constexpr TurnTime cashTurn{11s, 19}, tournamentTurn{8s, 23};
constexpr Duration warningTime = 4s, warningPeriod = 2150ms, graceTime = 1s;
constexpr const char* warningSound = "fx_timelimit";

}  // namespace

CCooltimeUI::CCooltimeUI(const CGamePlayer& seat, Container& holder, TextField& seconds)
    : m_seat(seat), m_bTournament(TablePieces::isTournament()), m_seconds(seconds) {
    holder.add(m_oClip);
}

void CCooltimeUI::CoolTimeStart() {
    const TurnTime& turn = m_bTournament ? tournamentTurn : cashTurn;
    CoolTimeStopAndHide();
    onRoundBettingTimerHide();
    m_oClip->setEffect("myturnlimittimeEffect", {}, false, true, turn.frameRate);
    m_oClip->OnPlayEffect();
    // The warning starts 7 s into a cash turn and 4 s into a tournament turn. The countdown gets
    // 4s / 1s = 4.
    m_time.after(turn.limit - warningTime, [this] {
        StartCoolTimeSound();
        countDown(warningTime / 1s);
    });
    m_time.timer(turn.limit, [this] { EndCall(); });
}

void CCooltimeUI::StartCoolTimeSound() {
    m_bWarning = true;
    props::play(warningSound);
    // Repeats until m_time ends. In the 4 s of a warning it plays at 0 and 2.15 s, and the turn is
    // over before the third time.
    m_time.after(warningPeriod, [this] { StartCoolTimeSound(); });
}

void CCooltimeUI::countDown(int seconds) {
    constexpr double faded = 0.4;
    m_seconds.text(std::to_string(seconds));
    m_seconds.visible(true);
    m_seconds.alpha(1);
    m_time.tween(m_seconds, 1s).alpha(faded).ease("easeIn");
    // Stops at 1, because the turn's own timer runs out a second later.
    if (seconds > 1) m_time.after(1s, [this, seconds] { countDown(seconds - 1); });
}

void CCooltimeUI::CoolTimeStopAndHide() {
    m_time.end();
    m_seconds.visible(false);
    // Stops the sound only if this clock has started it, and only once. The ring is left to
    // onRoundBettingTimerHide().
    if (std::exchange(m_bWarning, false)) props::stop(warningSound);
}

void CCooltimeUI::onRoundBettingTimerHide() {
    m_autoBetting.end();
    m_oClip->allStopEffect();
}

void CCooltimeUI::EndCall() {
    CoolTimeStopAndHide();
    // Every clock stops itself, but only the player's own goes on to act for him.
    if (!m_seat.table().IsMe(m_strPlayerId)) return;
    TableContext& view = m_seat.table().view();
    if (!m_bTournament) {
        view.GameButtonAllDisable();
        ++m_seat.table().proxy().gs_uiLoosePlayerCount();
        // A cash turn stands at once; a tournament only closes what is open for input, and acts
        // after the grace time.
        stand();
    } else if (view.gs_strBettingState() == TableContext::STATE_INITBETTING) {
        view.CloseBetPanel();
    } else if (view.gs_strBettingState() == TableContext::STATE_BETTING) {
        view.onSpecialChangeDlgHide();
        view.GameButtonAllDisable();
    }
    // Not in m_time, which the next CoolTimeStopAndHide() would end.
    if (m_bTournament) m_autoBetting.after(graceTime, [this] { onAutoBetting(); });
    view.HideMyTurnEffect();
}

void CCooltimeUI::onAutoBetting() {
    // Read again, as the state may have changed during the grace time. In a state other than these
    // two nothing is sent.
    const std::string_view state = m_seat.table().view().gs_strBettingState();
    if (state == TableContext::STATE_BETTING) return stand();
    if (state != TableContext::STATE_INITBETTING) return;
    CBlackjackModel& model = m_seat.table().model();
    // A main bet already made is kept; otherwise the room's least bet is sent, before the betting
    // is reported complete.
    if (!m_seat.IsMainBetting(m_uiSeatId)) {
        model.sendInitBetting(SBlackjackDefine::BET_BET, m_uiSeatId, model.gs_myRoominfo().gs_llMinBetMoney, 0);
    }
    model.sendInitBettingComplete(true);
    model.sendIamReady(SBlackjackDefine::READY_INITBETTING);
}

void CCooltimeUI::stand() {
    m_seat.table().model().SendBetting(m_seat.table().view().gs_oCurrentBettingInfo(), SBlackjackDefine::BET_STAND);
}

}  // namespace marovell
