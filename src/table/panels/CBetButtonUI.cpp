#include "table/panels/CBetButtonUI.h"

#include "base/CDebug.h"
#include "core/EventManager.h"
#include "display/motion/StageClock.h"
#include "pieces/Props.h"
#include "table/CBlackjackView.h"
#include "table/hand/TableBetting.h"
#include "table/hand/TableGestures.h"
#include "table/hand/TableTurns.h"
#include "table/tournament/TableGuide.h"
#include "table/tournament/TableTournament.h"
#include "widgets/OpenControl.h"

namespace marovell {

namespace {

struct PanelButton {
    std::string_view name;          // the end of its id
    std::string_view tutorialName;  // none when the tutorial never asks for it
    std::uint32_t decision = 0;
    bool clicks = false;  // the others have a sound of their own, or their answer has
};
constexpr PanelButton panelButtons[] = {
    {.name = "Rebet", .clicks = true},
    {.name = "RebetDeal", .tutorialName = "RebetAndDeal"},
    {.name = "Double", .tutorialName = "DoubleBet", .clicks = true},
    {.name = "Deal", .tutorialName = "Deal"},
    {.name = "Clear", .clicks = true},
    {.name = "Surrender", .tutorialName = "Surrender", .decision = SBlackjackDefine::BET_SURRENDER},
    {.name = "Hit", .tutorialName = "Hit", .decision = SBlackjackDefine::BET_HIT},
    {.name = "Stand", .tutorialName = "Stand", .decision = SBlackjackDefine::BET_STAND},
    {.name = "DoubleDown", .tutorialName = "DoubleDown", .decision = SBlackjackDefine::BET_DOUBLEDOWN},
    {.name = "Split", .tutorialName = "Split", .decision = SBlackjackDefine::BET_SPLIT},
    {.name = "Change", .tutorialName = "Change", .decision = SBlackjackDefine::BET_SPEICALCHANGE},
};

constexpr double dealBob = 10;

void enable(Button& button, bool on) {
    button.enabled(on);
    button.label().alpha(on ? 1 : 0.55);
}

template <class... Values>
void announce(std::string_view event, Values... values) {
    EventManager::GetInstance().dispatchEvent(CustomEvent(event, values...));
}

}  // namespace

CBetButtonUI::CBetButtonUI(CBlackjackView& view)
    : TablePart(view),
      m_chips(view),
      m_oRebetBtn(button("Rebet")),
      m_oRebetandDealBtn(button("RebetDeal")),
      m_oDoubleBetBtn(button("Double")),
      m_oDealBtn(button("Deal")),
      m_oClearBtn(button("Clear")),
      m_betting(element<Container>("startbetting_group")),
      m_oDealBtnContainer(element("oDealHolder")),
      m_oDealBtnEffect(props::addLoop(*element<Container>("oDealGlow"), "[F]Btn_Bet_Deal_Selected")),
      m_dealRestY(m_oDealBtnContainer->y()) {
    for (const PanelButton& each : panelButtons) {
        button(each.name)->clickSound(each.clicks);
        if (each.decision) onTap(*button(each.name), [this, code = each.decision] { onDecision(code); });
    }
    onTap(*m_oRebetBtn, [this] { rebet(); });
    onTap(*m_oRebetandDealBtn, [this] { onRebetAndDeal(); });
    onTap(*m_oDoubleBetBtn, [this] { onDoubleBet(); });
    onTap(*m_oDealBtn, [this] { onDeal(); });
    onTap(*m_oClearBtn, [this] { onClear(); });
    m_view.touched().add({*this, [this](const TouchEvent& touch) { onTouch(touch); }});
    m_rest.onTick = {*this, [this] { openControl(*m_betting, true); }};
    if (isSpinAndGo()) leaveOutChange();
    show(Phase::none);
}

// The other decisions close the gap, and stay in the middle.
void CBetButtonUI::leaveOutChange() {
    Button &change = *button("Change"), &surrender = *button("Surrender");
    element("gamebetting_group")->x((surrender.x() - change.x()) / 2);
    surrender.x(change.x());
    change.visible(false);
}

std::shared_ptr<Button> CBetButtonUI::button(std::string_view name) const {
    return element<Button>("BlackJack_Btn_Bet_" + std::string(name));
}

void CBetButtonUI::onTouch(const TouchEvent& touch) {
    if (touch.phase != TouchPhase::began || !m_betting->content().contains(touch.in(*m_betting))) return;
    m_rest.reset();
    m_rest.start();
}

void CBetButtonUI::show(Phase phase) {
    if (phase == Phase::betting && !m_betting->visible()) openControl(*m_betting, !m_rest.running());
    m_betting->visible(phase == Phase::betting);
    element("gamebetting_group")->visible(phase == Phase::decisions);
    element("oGold")->visible(phase == Phase::none);
    m_chips.slide(phase == Phase::betting);
}

void CBetButtonUI::Init() {
    m_chips.Init();
    GameButtonAllDisable();
    initBettingEnabled(false);
    ShowSecondBtn(true);
}

void CBetButtonUI::MySitDownProcess() {
    show(Phase::betting);
    BettingButtonAllDisable();
}

void CBetButtonUI::NewGameBtn() {
    MySitDownProcess();
    m_chips.CheckChipEnable();
}

void CBetButtonUI::GameButtonShow() {
    show(Phase::decisions);
    GameButtonAllDisable();
}

void CBetButtonUI::ShowClicktoSit() {
    show(Phase::none);
}

void CBetButtonUI::CheckClicktoSitbtnDisable() {
    if (!me().gs_bIsPlayer) show(Phase::none);
}

void CBetButtonUI::MyStandUpProcess() {
    forgetHand();
    GameButtonAllDisable();
    BettingButtonAllDisable();
    show(Phase::none);
}

void CBetButtonUI::ShowFirstBtn(bool show) {
    for (const auto& first : {m_oRebetBtn, m_oRebetandDealBtn, m_oDoubleBetBtn}) first->visible(show);
    m_oDealBtnContainer->visible(!show);
    m_oClearBtn->visible(!show);
}

bool CBetButtonUI::takesBets() const {
    return proxy().gs_uiGameState() == GAMESTATE_BETTING;
}

void CBetButtonUI::gs_oRebetBtnEnable(bool on) {
    const bool isOffered = on && takesBets();
    enable(*m_oRebetBtn, isOffered);
    enable(*m_oRebetandDealBtn, isOffered);
    ShowFirstBtn(isOffered);
}

void CBetButtonUI::gs_oDoubleBetBtnEnable(bool on) {
    enable(*m_oDoubleBetBtn, on && takesBets());
}

void CBetButtonUI::gs_oDealBtnEnable(bool on) {
    if (!gs_bDealComplete()) enableDeal(on && takesBets());
}

void CBetButtonUI::gs_oClearBtnEnable(bool on) {
    enable(*m_oClearBtn, on && takesBets() && !gs_bDealComplete());
}

void CBetButtonUI::enableDeal(bool on) {
    enable(*m_oDealBtn, on);
    const bool invites = on && m_oDealBtn->touchable();
    showLoop(*m_oDealBtnEffect, invites);
    m_oDealBtnTween.stop();
    m_oDealBtnContainer->y(m_dealRestY);
    if (invites) m_oDealBtnTween = tween(*m_oDealBtnContainer, 600ms).y(m_dealRestY - dealBob).ease("easeInOut").yoyo();
}

void CBetButtonUI::initBettingEnabled(bool on) {
    for (const auto& each : {m_oRebetBtn, m_oRebetandDealBtn, m_oDoubleBetBtn, m_oClearBtn}) enable(*each, on);
    enableDeal(on);
}

void CBetButtonUI::BettingButtonAllDisable() {
    gs_oRebetBtnEnable(false);
    gs_oDoubleBetBtnEnable(false);
    gs_oDealBtnEnable(false);
    gs_oClearBtnEnable(false);
}

bool CBetButtonUI::canRepeat(int times) const {
    const CGamePlayer* own = mySeat();
    return own && !own->gs_vAccumulateBetManager().empty() &&
           own->gs_llPlayerMoneyTemp() >= own->getTotalBetMoneyBefor() * times;
}

void CBetButtonUI::RebetCheck() {
    if (!mySeat()) return;
    const bool hasNotBet = mySeat()->gs_vTempAccumulateBetManager().empty() && !proxy().isRebetSent();
    gs_oRebetBtnEnable(hasNotBet && canRepeat());
    gs_oDoubleBetBtnEnable(hasNotBet && canRepeat(2));
}

void CBetButtonUI::AutoClickDeal() {
    model().sendInitBettingComplete(true);
    gs_oDealBtnEnable(false);
    gs_bDealButtonClick(true);
    props::play("fx_deal");
}

void CBetButtonUI::onDeal() {
    AutoClickDeal();
    announce(CustomEvent::OnDeal, m_view.tournament().gs_iRTCurRound(), true);
    m_view.guide().HideMyTurnEffect();
}

void CBetButtonUI::onClear() {
    if (!mySeat()) return;
    model().sendInitBettingComplete(false);
    gs_bRebetandDealFlag(false);
    std::vector<SBetInfoPlayer> bets = mySeat()->gs_vTempAccumulateBetManager();
    std::ranges::stable_partition(bets, [&](const auto& bet) { return bet.gs_uiBetSeatId != me().gs_uiSeatId; });
    for (const SBetInfoPlayer& bet : bets) {
        model().sendInitBetting(BET_NOBET, bet.gs_uiBetSeatId, bet.gs_llMainMoney.negative(),
                                bet.gs_llPairMoney.negative());
    }
    gs_oClearBtnEnable(false);
    gs_bDealButtonClick(false);
}

bool CBetButtonUI::rebet() {
    if (!canRepeat()) {
        gs_oRebetBtnEnable(false);
        return false;
    }
    std::vector<SBetInfoPlayer> bets = mySeat()->gs_vAccumulateBetManager();
    for (SBetInfoPlayer& bet : bets) {
        bet.gs_bPassBetting =
            !m_view.betting().BettingEnableCheck(bet.gs_uiBetSeatId, ZONETYPE_MAIN, bet.gs_llMainMoney);
        if (bet.gs_bPassBetting) debug("LOG1", "the bet on seat ", bet.gs_uiBetSeatId, " can't be repeated");
    }
    if (std::ranges::all_of(bets, &SBetInfoPlayer::gs_bPassBetting)) return false;
    repeat(bets);
    return true;
}

void CBetButtonUI::repeat(const std::vector<SBetInfoPlayer>& bets) {
    model().sendRebet(bets);
    gs_oRebetBtnEnable(false);
    gs_oDoubleBetBtnEnable(false);
}

void CBetButtonUI::onRebetAndDeal() {
    props::play("fx_deal");
    if (!rebet()) return;
    gs_bRebetandDealFlag(true);
    gs_oDealBtnEnable(false);
    gs_bDealButtonClick(true);
    announce(CustomEvent::OnRebetAndDeal);
    m_view.guide().HideMyTurnEffect();
}

void CBetButtonUI::onDoubleBet() {
    if (!canRepeat(2)) return gs_oDoubleBetBtnEnable(false);
    TableBetting& betting = m_view.betting();
    std::vector<SBetInfoPlayer> doubled;
    for (SBetInfoPlayer bet : mySeat()->gs_vAccumulateBetManager()) {
        bet.gs_bPassBetting = false;
        bet.gs_llMainMoney = bet.gs_llMainMoney * 2;
        bet.gs_llPairMoney = bet.gs_llPairMoney * 2;
        if (!betting.DoubleBettingEnableCheck(bet.gs_uiBetSeatId, ZONETYPE_MAIN, bet.gs_llMainMoney)) continue;
        if (bet.gs_llPairMoney > 0) {
            betting.DoubleBettingEnableCheck(bet.gs_uiBetSeatId, ZONETYPE_PAIR, bet.gs_llPairMoney);
        }
        doubled.push_back(bet);
    }
    if (doubled.empty()) return;
    repeat(doubled);
    announce(CustomEvent::OnDoubleBet, m_view.tournament().gs_iRTCurRound(), true);
}

void CBetButtonUI::SetButton(const std::vector<int>& codes) {
    GameButtonAllDisable();
    for (const PanelButton& each : panelButtons) {
        if (each.decision && std::ranges::count(codes, int(each.decision))) {
            enable(*button(each.name), true);
            if (each.decision == BET_HIT) m_view.gestures().addTouchEvent();
        }
    }
}

void CBetButtonUI::GameButtonAllDisable() {
    m_view.gestures().removeTouchEvent();
    for (const PanelButton& each : panelButtons) {
        if (each.decision) enable(*button(each.name), false);
    }
}

void CBetButtonUI::SendBettingInfo(std::uint32_t code) {
    GameButtonAllDisable();
    model().SendBetting(m_view.turns().gs_oCurrentBettingInfo(), static_cast<int>(code));
}

void CBetButtonUI::onDecision(std::uint32_t code) {
    if (code == BET_SPEICALCHANGE) {
        const auto offerAgain = [this] { SetButton(m_view.turns().gs_oCurrentBettingInfo().gs_vEnableButtons); };
        GameButtonAllDisable();
        m_view.tournament().ShowSpecialChange({*this, offerAgain});
        return announce(CustomEvent::OnOpenChangeDlg);
    }
    SendBettingInfo(code);
    if (code == BET_HIT) announce(CustomEvent::OnHit);
    if (code == BET_STAND) announce(CustomEvent::OnStand);
}

void CBetButtonUI::SetGameButtonTouch(bool touchable) {
    for (const PanelButton& each : panelButtons) openControl(*button(each.name), touchable);
    m_chips.touchable(touchable);
    enableDeal(m_oDealBtn->enabled());
}

std::shared_ptr<Button> CBetButtonUI::SelectGameButton(std::string_view name) {
    const auto* found = std::ranges::find(panelButtons, name, &PanelButton::tutorialName);
    if (name.empty() || found == std::end(panelButtons)) return nullptr;
    openControl(*button(found->name), true);
    enableDeal(m_oDealBtn->enabled());
    return button(found->name);
}

}  // namespace marovell
