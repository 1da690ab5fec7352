/*
 * Looks after the objects that the root view holds by class, and disposes them with it. Those that
 * have disposed themselves count as absent and are swept out when one is made or released. Popups
 * are not in this list but are looked up through Popup.
 */
#include "shell/CJovView.h"

#include "dialogs/profile/CProfileView.h"
#include "friends/inbox/CInboxDialogView.h"
#include "home/CHomeView.h"
#include "home/CTopUIView.h"
#include "store/CStoreDialog.h"
#include "tutorial/TutorialView.h"
#include "ui/popup/CDialogManager.h"

namespace marovell {

Owner* CJovView::held(std::type_index kind) const {
    for (const auto& [itsKind, one] : m_held) {
        // The class has to match exactly; asking for a base class finds nothing.
        if (itsKind == kind && !one->disposed()) return one.get();
    }
    return nullptr;
}

void CJovView::release(std::type_index kind) {
    if (Owner* const one = held(kind)) one->dispose();
    forgetDisposed();
}

void CJovView::forgetDisposed() {
    std::erase_if(m_held, [](const auto& one) { return one.second->disposed(); });
}

CHomeView* CJovView::gs_oHome() const {
    return find<CHomeView>();
}

CTopUIView* CJovView::gs_oTopView() const {
    return find<CTopUIView>();
}

TutorialView* CJovView::gs_oTutorialView() const {
    return find<TutorialView>();
}

std::shared_ptr<CInboxDialogView> CJovView::gs_oInboxView() {
    return Popup::find<CInboxDialogView>();
}

std::shared_ptr<CProfileView> CJovView::gs_oProfileView() {
    return Popup::find<CProfileView>();
}

std::shared_ptr<CStoreDialog> CJovView::gs_oStoreCoin() {
    return Popup::find<CStoreDialog>();
}

void CJovView::onDispose() {
    while (!m_held.empty()) {
        // Newest first, so what was made later goes before what it may rely on. Each is taken off
        // the list before it is disposed, so that a lookup meanwhile can't find it.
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
