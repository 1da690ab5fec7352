#include "shell/CJovView.h"

#include "ui/popup/CDialogManager.h"

namespace marovell {

Owner* CJovView::held(std::type_index kind) const {
    for (const auto& [itsKind, one] : m_held) {
        if (itsKind == kind && !one->disposed()) return one.get();
    }
    return nullptr;
}

void CJovView::release(std::type_index kind) {
    if (Owner* const one = held(kind)) one->dispose();
    std::erase_if(m_held, [](const auto& one) { return one.second->disposed(); });
}

void CJovView::onDispose() {
    while (!m_held.empty()) {
        const std::shared_ptr<Owner> last = std::move(m_held.back().second);
        m_held.pop_back();
        last->dispose();
    }
    CDialogManager& popups = CDialogManager::getInstance();
    if (const auto layer = popups.gs_oRoot()) layer->dispose();  // with the popups that are open
    popups.s_iReferenceCount = 0;
    Container::onDispose();
}

}  // namespace marovell
