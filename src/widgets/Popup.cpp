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
    if (isOpen() || disposed()) return;
    const auto self = std::static_pointer_cast<Popup>(shared_from_this());
    constexpr bool isModal = true, isCentered = false;
    CDialogManager::getInstance().addPopUp(self, {}, isModal, isCentered, [this] {
        const auto shade = shadeOfStage(0);
        m_shade = shade;
        return shade;
    });
    darken();
    appear();
}

void Popup::darken() {
    const auto shade = m_shade.lock();
    if (!shade) return;
    const bool isLowest = find<Popup>().get() == this;
    if (!isLowest) return fallOfNight(*shade);
    shade->color(0x000000);
    nightfall(*shade, 0.7);
}

void Popup::appear() {
    CDialogManager::setMove(*this);
}

void Popup::close() {
    if (isOpen()) {
        if (const auto shade = m_shade.lock()) daybreak(*shade, shade->alpha(), shade->color());
        fadeAway(*this, 60);
        CDialogManager::getInstance().removePopUp(*this);
        if (const auto lowest = find<Popup>()) lowest->darken();
        onClosed();
    }
    dispose();
}

}  // namespace marovell
