/*
 * Ties a player to one seat: seating him fills the record, the money and the turn clock, and the
 * clearing calls undo this in steps. Money changes pass through UpdateUserMoneyPlus into m_money,
 * which reports back to onMoneyShown, and gains during play go on to the take pile. Chips and
 * cards need the play area, which SetChairSitDown has built through setPlayerHand. The clearing
 * calls nest: Destroy runs ExitClear, which runs Clear_GameStart and later empties the chair.
 */
#include "pieces/seats/CGamePlayer.h"

#include "base/CDebug.h"
#include "tablemodel/CBlackjackProxy.h"

namespace marovell {

CGamePlayer::CGamePlayer(std::uint32_t seatId, TablePieces& table, bool frontLayer)
    : SeatBets(seatId, table),
      SeatEffects(this),
      m_oPlayerLayer(table.layer(frontLayer ? "playerlayer2" : "playerlayer")),
      m_money(element<TextField>("money_txt"), [this] { onMoneyShown(); }),
      m_oCooltime(*this, *element<Container>("oCooltime"), *element<TextField>("oCoolSeconds")) {}

void CGamePlayer::setPlayerHand() {
    if (!gs_oTakeChips()) buildPlayArea(*m_oPlayerLayer);
}

void CGamePlayer::SetChairSitDown(const std::shared_ptr<SPlayerInfo>& player, bool fromSnapshot) {
    setPlayerHand();
    m_oPlayerInfo = player;
    m_strPlayerID = player->gs_strPlayerID;
    m_strName = player->gs_strName;
    m_oCooltime.SetPlayerId(m_strPlayerID);
    m_oCooltime.SetSeatId(player->gs_uiSeatId);
    // isMine compares m_strPlayerID, so the id must be stored before this test. The local player
    // sits down without bets of this hand or for a rebet.
    if (isMine()) {
        ClearMultiBetManager();
        gs_vAccumulateBetManager().clear();
    }
    showPlayer(*player);
    // A bonus that still waits is held back from the panel: with 5000 playing money and 300
    // waiting, he starts at 4700.
    const BigInt waitingBonus = isMine() && !fromSnapshot ? m_table.proxy().GetDontApplyLevelUpMoney() : BigInt();
    m_money.clear();
    m_money.add(player->gs_llPlayingMoney - waitingBonus);
}

void CGamePlayer::SetChairStandUp() {
    StandUpClear();
    hidePlayer();
    CooltimeRemove();
}

void CGamePlayer::CoolTimeStart() {
    m_bCoolTime = true;
    m_oCooltime.CoolTimeStart();
}

void CGamePlayer::CoolTimeEnd() {
    if (!m_bCoolTime) return;
    m_oCooltime.CoolTimeStopAndHide();
    m_oCooltime.onRoundBettingTimerHide();
}

void CGamePlayer::CooltimeRemove() {
    CoolTimeEnd();
    m_bCoolTime = false;
}

void CGamePlayer::StandUpClear() {
    m_oPlayerInfo.reset();
    m_strPlayerID.clear();
    m_strName.clear();
    m_oCooltime.SetPlayerId({});
    m_oCooltime.SetSeatId(0);
    m_money.clear();
    ReadyShow(false);
}

void CGamePlayer::UpdateUserMoneyPlus(const BigInt& amount, bool takePass, bool effect, bool bankRollPass) {
    if (m_table.disposed()) return debug("ERROR", "UpdateUserMoneyPlus is NULL");
    // A zero amount is no change of his own, so by itself it causes neither a late display nor a
    // check of the chips.
    const bool isOwnChange = isMine() && m_table.IsPlaying() && !amount.isZero();
    m_money.add(amount, isOwnChange || effect);
    if (isOwnChange) m_table.view().CheckChipEnable();
    if (isMine() && !bankRollPass) m_table.view().UpdateMoneyBankRoll(amount, true);
    // The pile takes gains alone, once the hand is in play: +200 lands there, while -200 and 0 are
    // merely logged.
    const bool isInPlay = m_table.proxy().gs_uiGameState() >= SBlackjackDefine::GAMESTATE_PLAYING;
    if (isInPlay && !takePass && amount > 0) return UpdatePlayerTakeMoney(amount);
    debug("LOG1", "no chips for the take pile of seat ", m_uiSeatId, ": ", amount);
}

void CGamePlayer::CalculateDisplayMoney(const BigInt& mainBet, const BigInt& pairBet) {
    // Main and pair go as two changes, and a zero bet as none. Being negative, they never reach
    // the take pile.
    for (const BigInt& bet : {mainBet, pairBet}) {
        if (bet > 0) UpdateUserMoneyPlus(-bet);
    }
}

void CGamePlayer::SetUserMoneyDirectWrite(const BigInt& amount) {
    m_money.write(amount);
    if (isMine() && m_table.IsPlaying()) m_table.view().CheckChipEnable();
}

void CGamePlayer::LevelUpMoneyShow(const BigInt& bonus, std::uint32_t level) const {
    debug("LOG5", "LevelUpMoneyShow ", m_strPlayerID, " : ", bonus, " for level ", level);
}

void CGamePlayer::onMoneyShown() {
    if (!isMine() || !m_table.IsPlaying()) return;
    if (!TablePieces::isTournament()) {
        m_table.model().gs_myUserinfo()->SetTotalMoney(m_money.shown());
    }
    m_table.view().CheckChipEnable();
}

// Runs on the bettor's seat, while the chips go to betSeat under this seat's number. With 300
// counted by the server and 200 recorded, 100 more are laid on hand 1. The record itself isn't
// changed here.
void CGamePlayer::CheckSameBetMoney(std::uint32_t betSeat, std::string_view playerId, const BigInt& main,
                                    const BigInt& pair) {
    ReadyShow(false);
    const SBetInfoPlayer* bet = GetMyBetInfo(betSeat, playerId);
    CGamePlayer* target = m_table.playArea(betSeat);
    if (!bet || !target) return debug("ERROR", "no bet of ", playerId, " is recorded on seat ", betSeat);
    if (main != bet->gs_llMainMoney) target->SetMainChips(main - bet->gs_llMainMoney, 1, m_uiSeatId);
    if (pair != bet->gs_llPairMoney) target->SetPairChips(pair - bet->gs_llPairMoney, m_uiSeatId);
}

void CGamePlayer::ReadyShow(bool show) {
    element("ready_mark")->visible(show);
    if (show && TablePieces::isTournament()) CooltimeRemove();
}

void CGamePlayer::OnHideSpecialChangeHide() {
    if (SPlayerHands* first = GetPlayerHands(1)) first->gs_oCards().gs_bSpecialChange(true);
    playSpecialChange();
}

void CGamePlayer::CardAllCardDirectReturn() {
    hideSpecialChangeBadge();
    SeatHands::CardAllCardDirectReturn();
}

void CGamePlayer::ChangeLanguage(std::string_view language) {
    SeatPanel::ChangeLanguage(language);
    for (const auto& hand : gs_vPlayerHands()) hand->ChangeLanguage(language);
}

void CGamePlayer::clearHand() {
    forgetHand();
    ReadyShow(false);
    if (gs_oTakeChips()) gs_oTakeChips()->clear();
}

void CGamePlayer::Clear_GameStart() {
    clearHand();
    HandsClear_GameStart();
}

void CGamePlayer::StartGameInit() {
    restoreLayers();
    OnNormalCardScale();
}

void CGamePlayer::CardAndanOtherClear() {
    clearHand();
    HandsCardClear();
}

// Beyond the clearing for a new hand, this drops the bet heaps, the bets kept for a rebet and the
// player himself. The play area stays, so setPlayerHand finds it when the chair is taken again.
void CGamePlayer::ExitClear() {
    Clear_GameStart();
    ShowSelectMark(1, false);
    HandsClear();
    gs_vAccumulateBetManager().clear();
    SetChairStandUp();
    endEffects();
}

void CGamePlayer::Destroy() {
    ExitClear();
    m_listening.end();
    destroyPlayArea();
}

}  // namespace marovell
