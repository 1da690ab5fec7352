#pragma once

#include "platform/Timer.h"
#include "table/panels/ChipSelector.h"

namespace marovell {

// What the player has done with his bets in one hand. The next one replaces it as a whole.
struct BettingDone {
    Property<bool> gs_bDealButtonClick;   // he has finished betting
    Property<bool> gs_bRebetandDealFlag;  // he will have, once his rebet is answered
    Property<bool> gs_bDealComplete;      // his turn to bet is over, which holds Deal and Clear

    void forgetHand() { *this = {}; }
};

// The panel at the bottom of the table. While bets are taken it has the chips and one of two groups of buttons: the
// first repeats the last hand's bets, the second has Clear and Deal. In the hand the decisions take their place.
//
// It never finds out by itself that a phase begins. Switching Rebet on shows the first group and switching it off the
// second, so the order in which its callers switch buttons matters.
//
// Whoever still taps where the decisions were must not bet by that: the buttons that come under his finger are dark,
// and take no tap, until he has rested for a moment.
class CBetButtonUI : public TablePart, public BettingDone {
public:
    explicit CBetButtonUI(CBlackjackView& view);

    void forgetHand() override { BettingDone::forgetHand(); }
    ChipSelector& chips() { return m_chips; }

    // The phases.
    void Init();  // for each snapshot of the room
    void MySitDownProcess();
    void NewGameBtn();
    void StartGameInit() { NewGameBtn(); }
    void GameButtonShow();
    void ShowClicktoSit();
    void CheckClicktoSitbtnDisable();
    void MyStandUpProcess();

    // Betting. Nothing is switched on while no bets are taken, as when his chips land after that.
    void ShowFirstBtn(bool show);
    void ShowSecondBtn(bool show) { ShowFirstBtn(!show); }
    void gs_oRebetBtnEnable(bool on);
    void gs_oDoubleBetBtnEnable(bool on);
    void gs_oDealBtnEnable(bool on);
    bool gs_oDealBtnEnable() const { return m_oDealBtn->enabled(); }
    void gs_oClearBtnEnable(bool on);
    void initBettingEnabled(bool on);
    void BettingButtonAllDisable();
    void AutoClickDeal();

    void RebetCheck();  // offers the rebets that the player can pay

    // Decisions.
    void SetButton(const std::vector<int>& codes);
    void GameButtonAllDisable();
    void SendBettingInfo(std::uint32_t code);

    // For the tutorial, which leaves one button to the player: "Hit", "Deal", "RebetAndDeal" and so on.
    void SetGameButtonTouch(bool touchable);
    std::shared_ptr<Button> SelectGameButton(std::string_view name);

private:
    enum class Phase { none, betting, decisions };

    std::shared_ptr<Button> button(std::string_view name) const;
    void leaveOutChange();
    bool takesBets() const;
    void show(Phase phase);
    void onTouch(const TouchEvent& touch);
    void enableDeal(bool on);

    void onDeal();
    void onClear();
    bool rebet();  // tells whether it was sent
    void repeat(const std::vector<SBetInfoPlayer>& bets);
    void onRebetAndDeal();
    void onDoubleBet();
    void onDecision(std::uint32_t code);
    bool canRepeat(int times = 1) const;  // his last bets
    void onDispose() override { m_chips.dispose(); }

    ChipSelector m_chips;
    std::shared_ptr<Button> m_oRebetBtn, m_oRebetandDealBtn, m_oDoubleBetBtn, m_oDealBtn, m_oClearBtn;
    std::shared_ptr<Container> m_betting;  // both groups
    std::shared_ptr<Node> m_oDealBtnContainer;
    std::shared_ptr<CClipEffect> m_oDealBtnEffect;
    double m_dealRestY;
    Tween m_oDealBtnTween;
    Timer m_rest{600ms, 1};  // since the last tap in the place of the buttons
};

}  // namespace marovell
