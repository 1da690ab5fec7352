/*
 * Leads a tournament at its table from matching and seating through the hands to the result, and
 * stays mostly idle at other tables. The constructor makes the dialogs and effects for a round
 * tournament alone, so a null part is how many methods know that they have nothing to do. Seating
 * runs through the loading screen, and spin-and-go adds a slot that decides the prize. Lost
 * players pass through a list of leavers until their seats are emptied. The result can arrive by
 * notice or be found by a watch that starts when the player returns to the app, and both ways meet
 * in OnRoundTournamentNoti, which lets the result start once.
 */
#include "table/tournament/TableTournament.h"

#include "core/CApplicationFacade.h"
#include "core/CGlobalInfo.h"
#include "core/CRandomNum.h"
#include "core/CTutorialInfoManager.h"
#include "core/SDefine.h"
#include "core/SFacadeMessage.h"
#include "core/time/DelayCallManager.h"
#include "pieces/Props.h"
#include "session/CLeagueManager.h"
#include "state/CChannelListManager.h"
#include "table/CBlackjackView.h"
#include "table/dialogs/CReloadingDlg.h"
#include "table/hand/TableBetting.h"
#include "table/hand/TableOpening.h"
#include "table/hand/TableSeats.h"
#include "table/hand/TableSettlement.h"
#include "table/hand/TableTurns.h"
#include "table/panels/CBackUI.h"
#include "table/panels/CBetButtonUI.h"
#include "table/tournament/CRoundLoadingDlg.h"
#include "table/tournament/CRoundTournamentResultDlg.h"
#include "table/tournament/CRoundtournamentStartTypeAni.h"
#include "table/tournament/CSpecialChangeDlg.h"
#include "table/tournament/RoundTitle.h"
#include "table/tournament/TableGuide.h"
#include "table/tournament/slot/CSpinAndGoSlotAni.h"

namespace marovell {

namespace {

constexpr int handsAtThreeSeats = 8, handsAtFiveSeats = 12;
constexpr std::uint32_t anySeat = 0, tutorialSeat = 2;

// In a browser it has been dimmed since the loading screen came.
void freeFriendStrip() {
    CApplicationFacade::getInstance().sendNotification(SFacadeMessage::TYPE_EVENT_WEBBOTTOMFRIENDLIST_STATEREFRESH);
}

}  // namespace

TableTournament::TableTournament(CBlackjackView& view) : TablePart(view) {
    if (!isRoundTournament()) return;
    if (!isSpinAndGo()) setRoundTitle(view.gs_oGUIManager(), CChannelListManager::getInstance().gs_iNowChannelCode());
    m_oRoundtourStartTypeAni = std::make_unique<CRoundtournamentStartTypeAni>(view);
    m_oSpecialChangeDlg = std::make_unique<CSpecialChangeDlg>(view);
    m_oRoundTournamentResultDlg = std::make_unique<CRoundTournamentResultDlg>(view);
    m_oRoundLoadingDlg = std::make_unique<CRoundLoadingDlg>(view);
}

TableTournament::~TableTournament() = default;

void TableTournament::onDispose() {
    m_resultWatch.end();
    // Skips the parts that were not made, so this works at an ordinary table as well.
    const auto end = [](const auto&... part) { ((part ? part->dispose() : void()), ...); };
    end(m_oRoundLoadingDlg, m_oRoundtourStartTypeAni, m_oSpecialChangeDlg, m_oRoundTournamentResultDlg);
}

void TableTournament::OninitRoundTournament() {
    if (!isRoundTournament()) return freeFriendStrip();
    m_oRoundLoadingDlg->Show();
    m_view.gs_oBackUI().zones().ZoneSelectedAll();
    // Must come before the questions below: this call decides whether there is a tutorial and a
    // hostess.
    m_view.guide().onTableOpened();
    if (m_view.guide().isTutorial()) {
        m_oRoundLoadingDlg->OnTutorialStart();
    } else if (m_view.guide().hasHostess()) {
        m_oRoundLoadingDlg->OnGuideStart();
    }
    // Asks again when the second is over. The tutorial has a fixed seat, 2, while others send 0
    // and take what they get.
    const auto sitDown = [this] { m_view.guide().isTutorial() ? onDelayAutoSeatDown() : onAutoSeatDown(anySeat); };
    DelayCallManager::GetInstance().CallOnce({*this, sitDown}, 1s);
}

void TableTournament::onDelayAutoSeatDown() {
    onAutoSeatDown(tutorialSeat);
    m_oRoundLoadingDlg->OnPlayWatingMovie();
    m_oRoundLoadingDlg->OnCreateTimer();
    CTutorialInfoManager::getInstance().setTutorialStatus(CTutorialInfoManager::TUTORIAL_TYPE_BLACKJACK,
                                                          CTutorialInfoManager::TUTORIAL_STATUS_INGAME);
}

void TableTournament::onSitDown(const std::shared_ptr<SPlayerInfo>& player) {
    // At an ordinary table there is no loading screen, and the player is not listed.
    if (!m_oRoundLoadingDlg) return;
    gs_vRoundTournamentPlayer().push_back(player);
    m_oRoundLoadingDlg->RefreshTimer();
}

void TableTournament::OnRoundTournamentSitDownDecision() {
    if (!m_oRoundLoadingDlg || !m_oRoundLoadingDlg->bShow()) return;
    if (!gs_vRoundTournamentPlayer().empty()) {
        m_oRoundLoadingDlg->SetPlayInfo(gs_vRoundTournamentPlayer(), room().gs_uiRoomId, me().gs_uiSeatId,
                                        {*this, [this] { OnRountTournamentLoadingComplete(); }});
    }
    // Hidden while the matching screen introduces the players; OnRountTournamentLoadingComplete
    // shows it again for the seats that are taken.
    for (CGamePlayer* each : allSeats()) each->SetUserInfoDisplayHide();
}

// Reached from the loading screen's own end or from closeMatching when it is cut short, so
// whatever must follow matching belongs here.
void TableTournament::OnRountTournamentLoadingComplete() {
    for (CGamePlayer* each : allSeats()) {
        if (!each->gs_strPlayerID().empty()) each->SetUserInfoDisplayShow();
    }
    if (mySeat()) mySeat()->showLightRMStartMineEffect();
    onCompleteLoading();
    if (!m_view.guide().isTutorial()) freeFriendStrip();
}

void TableTournament::onCompleteLoading() {
    element("SpinNGo_Table_Txt")->visible(isSpinAndGo());
}

bool TableTournament::makeSlot() {
    // Answers false while no prize is known and when there is a slot already, so a table gets one
    // slot and the callers act just on a new one.
    if (!m_oSpinAndGoPrize || m_oSpinAndGoSlotAni) return false;
    const int channel = CChannelListManager::getInstance().gs_iNowChannelCode();
    m_oSpinAndGoSlotAni = std::make_shared<CSpinAndGoSlotAni>(channel, *m_oSpinAndGoPrize);
    m_view.add(m_oSpinAndGoSlotAni);
    const auto bar = CLeagueManager::GetInstance().GetUserView();
    // The slot has been added over the user bar. If the bar belongs to this table it is added
    // again, to lie above the slot.
    if (bar && bar->node()->parent() == &m_view) m_view.add(bar->node());
    return true;
}

void TableTournament::StartSpinAndGoSlot(std::uint32_t roomId, std::uint32_t seatId) {
    if (!makeSlot()) return;
    // The server is asked to go on when the slot has finished. The ids are captured by value
    // because the call has returned by then.
    m_oSpinAndGoSlotAni->OnStart({*this, [=, this] { model().OnRoundtournamentAllSitDownReq(roomId, seatId); }});
}

// Whoever was away while the slot decided has paid all the same, and plays for its prize.
void TableTournament::showMissedPrize() {
    if (!isSpinAndGo() || !makeSlot()) return;
    m_oSpinAndGoSlotAni->SkipAnimation();
    m_oSpinAndGoSlotAni->ForceCreateTablePrize();
}

void TableTournament::CheckSpinAndGoAnimation() {
    // The tutorial keeps its draw of the seats, since its steps speak about it.
    if (m_oRoundLoadingDlg && !m_view.guide().isTutorial()) m_oRoundLoadingDlg->skipDraw();
    if (m_oSpinAndGoSlotAni && m_oSpinAndGoSlotAni->IsShow()) m_oSpinAndGoSlotAni->SkipAnimation();
}

void TableTournament::onReturnToFront() {
    if (!isRoundTournament()) return;
    // Marks the hand as announced, or whoever waits for isHandAnnounced would wait for a banner
    // that was stopped.
    m_oRoundtourStartTypeAni->finish();
    if (m_oSpinAndGoSlotAni && m_oSpinAndGoSlotAni->IsSkipAnimation()) m_oSpinAndGoSlotAni->ForceCreateTablePrize();
    m_oRoundTournamentResultDlg->resume();
    if (m_view.guide().isTutorial()) resumeTutorial();
    // The old watch ends first, so returning twice doesn't leave two running. The new one looks
    // once a second until a result starts, matching is closed or the table is disposed.
    m_resultWatch.end();
    m_resultWatch.every(1s, [this] { lookForResult(); });
}

// What has been stopped was the hand, or the draw of the seats, and the table would wait for him without end. Or he was
// about to sit down.
void TableTournament::resumeTutorial() {
    const bool isWithoutSeat = m_oRoundLoadingDlg->bShow() && me().gs_uiSeatId == 0;
    isWithoutSeat ? onDelayAutoSeatDown() : model().sendIamReady(READY_ENDGAME);
}

// What is left of the last hand is not shown any more.
void TableTournament::lookForResult() {
    if (!model().gs_oRoundTournamentResult() || m_oRoundTournamentResultDlg->hasStarted()) return;
    // The table is cleared before the result starts, so that its cards don't come up among those
    // of the hand.
    m_view.opening().TableClear();
    OnRoundTournamentNoti();
}

void TableTournament::closeMatching() {
    // Ends the watch in any case, even if no matching screen is left to close.
    m_resultWatch.end();
    if (!m_oRoundLoadingDlg || !m_oRoundLoadingDlg->bShow()) return;
    m_oRoundLoadingDlg->OnCloseWindow();
    m_oRoundLoadingDlg->dispose();
    OnRountTournamentLoadingComplete();
}

bool TableTournament::isHandAnnounced() const {
    // A table without announcements counts as announced, so nobody waits there.
    return !m_oRoundtourStartTypeAni || m_oRoundtourStartTypeAni->gs_bMoveComplete();
}

// Opens a tournament hand; the announcement is used without a test, so an ordinary table must not
// come here. The banner starts at once, the first turn is opened after 500 ms, and the dealer
// button moves at 700 ms.
void TableTournament::openBetting() {
    // Someone who watches or is already out gets neither bet buttons nor zones to tap.
    if (isInHand(&me())) {
        m_view.gs_oBetButtonUI().StartGameInit();
        m_view.gs_oBackUI().zones().SetZoneClickEvnetAdd();
    }
    m_view.gs_oBackUI().zones().ZoneUnSelectedAll();
    OnGameStartRoundAni();
    m_view.gs_oBetButtonUI().initBettingEnabled(false);
    const auto firstSeatId = static_cast<std::uint32_t>(proxy().gs_nFirstTurnSeatId());
    m_view.betting().openTurnAfter(500ms, firstSeatId);
    m_view.handSteps().after(700ms, [this, firstSeatId] { SetDealChip(firstSeatId); });
}

void TableTournament::OnGameStartRoundAni() {
    m_iRoundTourCurrentRound = CRandomNum::wholeNumber(proxy().gs_nCurRoundNumber());
    m_oRoundtourStartTypeAni->Start(m_iRoundTourCurrentRound);
}

void TableTournament::SetDealChip(std::uint32_t seatId) {
    Node& button = *element("BlackJack_BetButton");
    // A number without a seat hides the button and leaves it where it was.
    button.visible(seat(seatId) != nullptr);
    if (!button.visible()) return;
    const Point goal = placeOf("dealerbutton" + std::to_string(seatId));
    // A move still under way is stopped, or two tweens would pull the button to different seats.
    m_dealChipMove.stop();
    m_dealChipMove = tween(button, 300ms).x(goal.x).y(goal.y).ease("easeOut");
}

int TableTournament::handsOfRound() {
    // Three seats play 8 hands and every other size plays 12. With a cut after each fourth hand
    // that makes one cut before the last hand, or two.
    return CGlobalInfo::getInstance().gs_uiCurrentMaxPlayer() == TABLE_3 ? handsAtThreeSeats : handsAtFiveSeats;
}

void TableTournament::ShowSpecialChange(const Task& onCancel) {
    // The caller waits for an answer, so without the dialog it is told of a cancel at once.
    if (!m_oSpecialChangeDlg) return onCancel();
    const TableTurns& turns = m_view.turns();
    // The preselected hand counts if it is at the player's own seat; otherwise his hand 1 is
    // taken.
    const std::uint32_t hand = turns.gs_uiPreSelectSeatId() == me().gs_uiSeatId ? turns.gs_uiPreSelectHandsId() : 1;
    m_oSpecialChangeDlg->OnStart(me().gs_uiSeatId, onCancel, hand);
}

void TableTournament::onSpecialChangeDlgHide() {
    if (m_oSpecialChangeDlg) m_oSpecialChangeDlg->HideDialog();
}

void TableTournament::EliminationProcess(bool endCall) {
    const std::size_t before = m_vEliminationUser.size();
    // The list is taken out and left empty first, so an elimination that is added meanwhile waits
    // for the next call and none is handled twice.
    for (const SEliminationInfo& info : std::exchange(m_vEliminationInfo, {})) {
        if (isMe(info.strPlayerId) && m_oRoundtourStartTypeAni) {
            CGlobalInfo::getInstance().gs_oMyInfo().gs_uiMyState = SDefine::MY_STATE_STANDUP;
            info.bEliminationRound ? m_oRoundtourStartTypeAni->OnEliminatedEffect()
                                   : m_oRoundtourStartTypeAni->OnAllinEffect();
        }
        m_vEliminationUser.insert(info.strPlayerId);
        // Noted before the seat's exit begins, because the end of that exit takes the entry out
        // again. Someone without a seat object stays listed until emptyLostSeats.
        m_leaving.push_back(info);
        if (CGamePlayer* out = seat(info.uiSeatid)) {
            out->OnRoundExitProcess(info,
                                    {*this, [this](const SEliminationInfo& gone) { OnEliminationProcess(gone); }});
        }
    }
    // The set ignores names it knows: with 2 in it and one of them reported again it stays at 2,
    // and no sound is played. The last hand is silent too.
    if (m_vEliminationUser.size() > before && endCall && !isFinalHand()) props::play("fx_rt_loser");
}

void TableTournament::emptyLostSeats() {
    // OnEliminationProcess erases from m_leaving, so the loop must run over a list that has been
    // moved out of it.
    for (const SEliminationInfo& info : std::exchange(m_leaving, {})) OnEliminationProcess(info);
}

void TableTournament::OnEliminationProcess(const SEliminationInfo& info) {
    // Erasing shifts the entries, so info must not be one of m_leaving itself. Matching by seat
    // also removes a double entry for the same seat.
    std::erase_if(m_leaving, [&](const SEliminationInfo& other) { return other.uiSeatid == info.uiSeatid; });
    // For others the seats do the whole work. For the player himself the controls are put away as
    // well, and his own record sits out.
    if (!isMe(info.strPlayerId)) return m_view.seats().StandUpProcess({info.strPlayerId, info.uiSeatid, info.strName});
    m_view.gs_oBackUI().bottomBar().OnBottomEventBar(TableNotice::none);
    m_view.gs_oBackUI().StandUpEnable(false);
    if (CGamePlayer* left = seat(info.uiSeatid)) left->SetChairStandUp();
    if (const auto player = model().gs_myUserinfo()) player->SitOut();
    m_view.gs_oBetButtonUI().MyStandUpProcess();
}

void TableTournament::OnRoundTournamentNoti() {
    const auto result = model().gs_oRoundTournamentResult();
    // The notice and the watch may both bring the same result; the second finds it started and
    // leaves.
    if (!result || !m_oRoundTournamentResultDlg || m_oRoundTournamentResultDlg->hasStarted()) return;
    model().hangUp();
    OnRoundTournamentResult(*result);
}

void TableTournament::OnRoundTournamentResult(const SRoundTournamentResultInfo& result) {
    m_resultWatch.end();
    // The queue is emptied and the turn stopped before the result starts, or steps still waiting
    // would play over it.
    model().ClearQueue();  // a hand that was cut short is not shown any more
    m_view.turns().gs_bStartGame(false);
    m_view.turns().stopTimer();
    m_view.settlement().AllCardDirectReturn();
    m_oRoundTournamentResultDlg->Start(result);
    m_view.reloadingDlg().Hide();
    CLeagueManager::GetInstance().ShowUserView(2s, true);
}

}  // namespace marovell
