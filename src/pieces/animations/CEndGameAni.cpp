/*
 * Settles a hand in phases and then closes it. Start prepares the table and enters the first
 * phase; each phase reports back through an OnEnd method, and the last one leads through finish to
 * ProcessEnd. The phases draw on the model's record of the results, which ProcessEnd empties, so
 * whatever needs the results has to run before it.
 */
#include "pieces/animations/CEndGameAni.h"

#include "base/CDebug.h"
#include "core/CApplicationFacade.h"
#include "core/CGlobalInfo.h"
#include "core/SDefine.h"
#include "core/SFacadeMessage.h"
#include "core/time/DelayCallManager.h"
#include "pieces/Props.h"
#include "pieces/animations/settlement/InsuranceState.h"
#include "pieces/animations/settlement/LoseState.h"
#include "pieces/animations/settlement/WinState.h"
#include "pieces/seats/CGameDealer.h"
#include "pieces/seats/CGamePlayer.h"
#include "state/bodies/SSpecialOfferRequest.h"
#include "tablemodel/CBlackjackProxy.h"

namespace marovell {

namespace {

constexpr Duration beforeRoundResult = 1500ms;
constexpr std::string_view endReason = "CEndGameAni:End";

}  // namespace

CEndGameAni::CEndGameAni(TablePieces& table) : CAnimationBase(table) {
    // The names are the keys for ChangeState and have to match the ones used there. Each state is
    // given this object to work with, so it must stay in place as long as they do.
    m_oStates.AddState("Insurance", std::make_shared<InsuranceState>(table, *this));
    m_oStates.AddState("Lose", std::make_shared<LoseState>(table, *this));
    m_oStates.AddState("Win", std::make_shared<WinState>(table, *this));
}

// Without a record of the player nothing is settled.
const std::vector<CEndGameAni::Group>& CEndGameAni::groups() const {
    // Static, because the method answers with a reference that has to outlive the call.
    static const std::vector<Group> none;
    return m_table.model().gs_myUserinfo() ? m_table.model().gs_vEndGameGroupInfo() : none;
}

// A bet whose money is zero or less is cleared and reported as none, so callers need to test only
// for null.
SChips* CEndGameAni::betOf(const SEndGamePlayerInfo& result) const {
    const CGamePlayer* seat = m_table.playArea(result.gs_uiBetSeatId, result.gs_uiHandsId);
    SChips* bet = seat ? seat->GetMainChip(result.gs_uiHandsId, result.gs_uiBetPlayerSeatId) : nullptr;
    if (!bet || bet->GetChipMoney() > 0) return bet;
    bet->clear();
    return nullptr;
}

void CEndGameAni::Start() {
    // When DoubleDownCheck answers true, this call stops and the callback begins again from the
    // top. The check therefore comes before anything on the table is changed.
    if (TablePieces::isTournament() && m_table.view().DoubleDownCheck(m_steps.bind([this] { Start(); }))) return;
    m_table.HideAllBetCommandMark();
    if (!m_table.gs_oGameDealer().GetRankingCheck17Under()) m_table.gs_oGameDealer().DisplaySumFixed();
    m_table.view().GameButtonAllDisable();
    CheckCheerSound();
    m_oStates.ResetState();
    m_oStates.ChangeState("Insurance");
}

void CEndGameAni::CheckCheerSound() const {
    const auto dealer = std::uint32_t(m_table.model().gs_oEndGameInfo().gs_iDealerRanking);
    // Against these two totals of the dealer no sound is played, whatever the player's own hands
    // did.
    if (dealer == HandTotals::BEST || dealer == HandTotals::BLACKJACK) return;
    Group own;
    for (const Group& group : groups()) {
        std::ranges::copy_if(group, std::back_inserter(own),
                             [this](const auto& result) { return m_table.IsMe(result.gs_strPlayerId); });
    }
    if (own.empty()) return;
    const bool wins = std::ranges::any_of(own, &SEndGamePlayerInfo::isWon);
    const bool loses = std::ranges::any_of(own, &SEndGamePlayerInfo::isLost);
    // The two flags are equal in two cases: one hand won and another lost, or nothing but pushes.
    // Both play fx_winpart.
    props::play(wins == loses ? "fx_winpart" : wins ? "fx_winall" : "fx_lose");
}

// Insurance pays two to one, so a bet of 500 brings 1000. The answer is false when the seat is
// missing, nothing was insured or the bettor is no longer in the hand.
bool CEndGameAni::PayInsurance(const SEndGamePlayerInfo& result) {
    const CGamePlayer* seat = m_table.playArea(result.gs_uiBetSeatId);
    // Only the record of hand 1 counts, so a split seat is not paid its insurance once for each
    // hand.
    const bool isInsured = result.gs_uiHandsId == 1 && result.gs_llInsuranceBetMoney > 0;
    if (!seat || !isInsured || !isInHand(result.gs_strPlayerId)) return false;
    const std::uint32_t bettorSeat = result.gs_uiBetPlayerSeatId;
    return pay({.betSeat = result.gs_uiBetSeatId,
                .bettorSeat = bettorSeat,
                .amount = result.gs_llInsuranceBetMoney * 2,
                .stake = [seat, bettorSeat] { return seat->GetInsuarChip(bettorSeat); },
                .fliesAlone = true});
}

bool CEndGameAni::ToDealer(const SEndGamePlayerInfo& result, bool playSound) {
    SChips* bet = betOf(result);
    return bet && m_table.ChipsToDealer({bet}, result.gs_uiBetSeatId, playSound);
}

// A push gets back just its own chips; nothing comes from the dealer.
void CEndGameAni::ToPlayer(const SEndGamePlayerInfo& result) {
    SChips* bet = betOf(result);
    if (!bet) return;
    m_table.ChipSoundPlay(bet->GetChipCount());
    giveBack(*bet, result.gs_uiBetPlayerSeatId, 0s);
}

void CEndGameAni::NextChipMove(const Group& group) {
    // The first record speaks for the whole hand: a lost one, or a win that changes no money,
    // leaves nothing to do here.
    if (group.empty() || group[0].isLost() || (group[0].isWon() && group[0].gs_llChangedMoney.isZero())) return;
    // Stays true until a bust bet has really moved, so the sound is asked for again after a
    // missing bet but not after one that flew.
    bool isHeard = true;
    for (const SEndGamePlayerInfo& result : group) {
        if (!isInHand(result.gs_strPlayerId)) continue;
        if (result.isWon()) {
            // Has to come before the test for a tie, or a bust hand with the same ranking as the
            // dealer's would get its bet back.
            payWin(result);
        } else if (HandTotals::isBust(std::uint32_t(result.gs_iRanking))) {
            if (ToDealer(result, isHeard)) isHeard = false;
        } else if (result.gs_iRanking == m_table.model().gs_oEndGameInfo().gs_iDealerRanking) {
            ToPlayer(result);
        }
    }
}

// A stake of 100 wins 100, doubled with another 100 it wins 200, and as a blackjack it wins 150.
// With a full gauge an ordinary hand has both stakes multiplied. A blackjack has only the first
// multiplied, in place of the three to two, and the further stake is added once.
BigInt CEndGameAni::WinAmount(const SEndGamePlayerInfo& result, double gauge) {
    const int times = gauge >= SBlackjackDefine::FULL_GAUGE ? SBlackjackDefine::ROUNDEVENTBOUNSMUL : 1;
    const BigInt &first = result.gs_llInitBetMoney, &more = result.gs_llMoreBetMoney;
    if (result.gs_iRanking != HandTotals::BLACKJACK) return (first + more) * times;
    return more + (times > 1 ? first * times : first + first / 2);
}

void CEndGameAni::payWin(const SEndGamePlayerInfo& result) {
    CGamePlayer* seat = m_table.playArea(result.gs_uiBetSeatId, result.gs_uiHandsId);
    if (!seat) return;
    seat->ChangeLayer();
    pay({.betSeat = result.gs_uiBetSeatId,
         .bettorSeat = result.gs_uiBetPlayerSeatId,
         .amount = WinAmount(result, m_table.model().getPlayerInfoWithID(result.gs_strPlayerId)->gs_nBettingGauge),
         .stake = [this, result] { return betOf(result); },
         .rest = 0s,
         .fliesAlone = true});
}

void CEndGameAni::OnEndWinState() {
    m_table.gs_oGameDealer().GameEndTakeChips();
    for (const auto& seat : m_table.gs_vGamePlayerUI()) seat->GameEndTakeChips();
    m_oStates.ResetState();
    // The wait gives the take piles time to leave before finish sweeps the table.
    m_steps.after(SBlackjackDefine::RESULT_ALL_STATE_END, [this] { finish(); });
}

void CEndGameAni::finish() {
    m_table.PlayerChipsToDealer();
    ProcessEnd(true);
    // ProcessEnd calls into the model, the proxy and the view, and this object may be disposed of
    // on the way. Nothing below may run then.
    if (disposed()) return;
    if (TablePieces::isTournament()) {
        // No step of the hand: a table that is cleared meanwhile still has its result shown.
        const auto ask = [this] {
            m_table.proxy().sendNotification(TableNotifications::BLACKJACK_ROUNDTOURNAMENT_NOTI);
        };
        DelayCallManager::GetInstance().CallOnce({*this, ask}, beforeRoundResult);
    }
    // A player who has asked to leave goes now, and does not report himself ready for another
    // hand.
    if (m_table.view().gs_bReserveExitGame()) return m_table.view().SendReservedExit();
    CBlackjackModel& model = m_table.model();
    // The player is looked up again, since ProcessEnd may have changed his state.
    if (const auto me = model.gs_myUserinfo(); me && me->gs_bIsAlive) {
        model.sendIamReady(SBlackjackDefine::READY_ENDGAME);
        model.SendSecreteBoxUpdate(endReason);
    }
    m_table.EnableSitButton();
}

void CEndGameAni::ProcessEnd(bool endCall) {
    CBlackjackProxy& proxy = m_table.proxy();
    CBlackjackModel& model = m_table.model();
    TableContext& view = m_table.view();
    // The queue and the results are dealt with before the test below, so they are cleared even
    // when the player's record is gone.
    model.CallQueue("ProcessEnd");
    model.PauseQueue();
    model.ClearQueue();
    model.gs_oEndGameInfo().clear();
    if (disposed() || !model.gs_myUserinfo()) return debug("ERROR", "a hand ends without the player's record");

    model.SendSecreteBoxUpdate(endReason);
    proxy.AllUsersOfGameUpdate();
    view.ShowTableDeposit(model.gs_llCurTableDeposit());
    if (proxy.gs_bChangeTableInfo()) view.ChangeTableInfo();
    // Only the end of a hand puts the game back to waiting. The call at the start of the next hand
    // must not, as that hand is already under way.
    if (endCall) proxy.gs_uiGameState(SBlackjackDefine::GAMESTATE_WAIT);
    if (endCall && proxy.gs_bNotEnoughDepositDlgOpen()) view.NotEnoughDeposit_Noti(proxy.gs_llNotEngoughDepositMoney());
    standUpIfBankrupt();
    if (proxy.gs_bTutorialMode()) CardReturn();
    view.BankruptProcess(endCall);
    view.EliminationProcess(endCall);
    view.CheckGameResultMoney();
}

// With a minimum bet of 100, a player with 99 is stood up and shown the offer, while one with
// exactly 100 stays. A player without a record or no longer alive is passed over, as is any game
// but GAMEID_BLACKJACK.
void CEndGameAni::standUpIfBankrupt() {
    CBlackjackModel& model = m_table.model();
    const auto me = model.gs_myUserinfo();
    if (!me || !me->gs_bIsAlive || me->gs_llTotalMoney >= model.gs_myRoominfo().gs_llMinBetMoney) return;
    if (CGlobalInfo::getInstance().gs_oMyInfo().gs_strGameId != SDefine::GAMEID_BLACKJACK) return;
    model.sendStandUp();
    SSpecialOfferRequest request{.type = SSpecialOfferRequest::TYPE_SPECIALOFFER};
    CApplicationFacade::getInstance().sendNotification(SFacadeMessage::DIALOG_SHOW_SPECIALOFFER, request);
}

bool CEndGameAni::CardReturn() {
    m_table.CardMarkAllHide();
    m_table.AllTableChipsclear();
    return m_table.view().CardReturnAll();
}

// The phase and the results are dropped first, then the base class clears what it keeps.
void CEndGameAni::ExitClear() {
    m_oStates.ResetState();
    m_table.model().gs_oEndGameInfo().clear();
    CAnimationBase::ExitClear();
}

}  // namespace marovell
