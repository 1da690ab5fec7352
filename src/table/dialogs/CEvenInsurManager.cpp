#include "table/dialogs/CEvenInsurManager.h"

#include "base/CDebug.h"
#include "table/CBlackjackView.h"

namespace marovell {

CEvenInsurManager::CEvenInsurManager(CBlackjackView& view)
    : TablePart(view), m_oEvenInsurDlg(view), m_oInsuranceDlg(view) {}

void CEvenInsurManager::InsuranceDlgShow(const std::vector<SInsuranceInfo>& offers) {
    if (!isInHand(&me())) return debug("ERROR", "insurance is offered to a player who is not in the hand");
    CloseWindow();
    m_vInsuranceInfo = offers;
    for (const SInsuranceInfo& offer : offers) {
        if (offer.gs_vEnableButtons != std::vector{int(BET_NOBET)}) continue;
        model().sendSelectInsuranceandEvenMoney(offer.gs_uiBettingSeatId, BET_NOBET, offer.gs_uiKey);
    }
    m_waiting.after(300ms, [this] { display(); });
}

void CEvenInsurManager::display() {
    m_view.setDealBackjCheckAlert(true);
    const auto goOn = [this] {
        if (proxy().gs_iEvenMoneySendCount() == 0) ShowInsurance();
    };
    if (!ask(BET_EVENMONEY, {*this, goOn})) ShowInsurance();
}

void CEvenInsurManager::ShowInsurance() {
    ask(BET_INSURANCE, {*this, [this] { m_vInsuranceInfo.clear(); }});
}

bool CEvenInsurManager::ask(std::uint32_t kind, Task answered) {
    const auto hands = std::ranges::count_if(m_vInsuranceInfo, [&](const SInsuranceInfo& offer) {
        return std::ranges::count(offer.gs_vEnableButtons, int(kind)) > 0;
    });
    if (hands == 0) return false;
    EvenInsurDlg& dialog = hands == 1 ? static_cast<EvenInsurDlg&>(m_oEvenInsurDlg) : m_oInsuranceDlg;
    dialog.Show(m_vInsuranceInfo, std::move(answered), kind);
    return true;
}

void CEvenInsurManager::CloseWindow() {
    m_waiting.end();
    m_vInsuranceInfo.clear();
    m_oEvenInsurDlg.CloseWindow();
    m_oInsuranceDlg.CloseWindow();
}

void CEvenInsurManager::onDispose() {
    m_waiting.end();
    m_oEvenInsurDlg.dispose();
    m_oInsuranceDlg.dispose();
}

}  // namespace marovell
