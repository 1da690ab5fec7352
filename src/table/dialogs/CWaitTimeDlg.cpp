#include "table/dialogs/CWaitTimeDlg.h"

#include "core/CRandomNum.h"
#include "pieces/Props.h"
#include "resources/text/LocalizedText.h"
#include "table/CBlackjackView.h"
#include "table/panels/CBetButtonUI.h"

namespace marovell {

namespace {

constexpr std::chrono::seconds bettingTime{13};
constexpr int idleLimit = 5;

}  // namespace

CWaitTimeDlg::CWaitTimeDlg(CBlackjackView& view)
    : TableDialog(view, "wait_dlg"),
      m_countdown(dialogLayout(), m_panelId, bettingTime, {*this, [this] { runOut(); }}) {
    constexpr int placeYourBet = 105;
    inPanel<TextField>("oPlaceYourBetText")->text(localized(placeYourBet) + ".");
}

void CWaitTimeDlg::Show(int secondsGone) {
    if (IsOpen()) return;
    if (!proxy().gs_bVoicePlayerLock()) props::say("fx_betplease" + std::to_string(CRandomNum::iRange(0, 1)));
    const double seconds = bettingTime.count();
    const int steps = CRandomNum::wholeNumber((seconds - secondsGone) * (Countdown::allSteps / seconds));
    if (steps <= 0) return runOut();
    m_countdown.start(std::min(steps, Countdown::allSteps - 1));
    open();
}

void CWaitTimeDlg::CloseWindow() {
    m_countdown.stop();
    if (!IsOpen()) return;
    close();
    m_view.gs_oBetButtonUI().BettingButtonAllDisable();
}

void CWaitTimeDlg::runOut() {
    CloseWindow();
    if (!me().gs_bIsPlayer) return;
    if (!isRoundTournament() && ++gs_iWaitingCount() >= idleLimit) return gs_iWaitingCount(0);
    model().sendIamReady(READY_INITBETTING);
}

}  // namespace marovell
