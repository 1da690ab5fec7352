/*
 * Runs a window's life on the popup stack: present() refreshes and then adds it over a darkening
 * shade, close() lets the shade fade, then removes and disposes the window.
 */
#include "widgets/Popup.h"

#include "widgets/Twilight.h"

namespace marovell {

Popup::Popup(const std::string& layout) : LayoutView(layout) {
    if (m_oGUI.has("close")) onTap("close", [this] { dismiss(); });
}

bool Popup::isOpen() const {
    return CDialogManager::getInstance().containPopup(this);
}

void Popup::present() {
    refresh();
    // refresh() may itself have closed the popup, which must not be shown then.
    if (isOpen() || disposed()) return;
    const auto self = std::static_pointer_cast<Popup>(shared_from_this());
    constexpr bool isModal = true, isCentered = false;
    CDialogManager::getInstance().addPopUp(self, {}, isModal, isCentered, [this] {
        const auto shade = CDialogManager::defaultOverlayFactory();
        nightfall(*shade);
        m_shade = shade;
        return shade;
    });
    appear();
}

void Popup::appear() {
    CDialogManager::setMove(*this);
}

void Popup::close() {
    if (isOpen()) {
        // Done before the removal, because daybreak() needs the shade's parent.
        if (const auto shade = m_shade.lock()) daybreak(*shade, shade->alpha());
        CDialogManager::getInstance().removePopUp(*this);
        onClosed();
    }
    // Also reached when it was not on the stack; onClosed() is then skipped.
    dispose();
}

}  // namespace marovell
