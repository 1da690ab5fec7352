#include "widgets/Popup.h"

namespace marovell {

Popup::Popup(const std::string& layout) : LayoutView(layout) {
    if (m_oGUI.has("close")) onTap("close", [this] { dismiss(); });
}

bool Popup::isOpen() const {
    return CDialogManager::getInstance().containPopup(this);
}

void Popup::present() {
    refresh();
    if (isOpen() || disposed()) return;
    const auto self = std::static_pointer_cast<Popup>(shared_from_this());
    constexpr bool isModal = true, isCentered = false;
    CDialogManager::getInstance().addPopUp(self, {}, isModal, isCentered);
    appear();
}

void Popup::appear() {
    CDialogManager::setMove(*this);
}

void Popup::close() {
    if (isOpen()) {
        CDialogManager::getInstance().removePopUp(*this);
        onClosed();
    }
    dispose();
}

}  // namespace marovell
