#include "widgets/Popup.h"

#include "core/Constants.h"
#include "display/Ticker.h"

namespace marovell {

namespace {

constexpr Duration twilight = 200ms;

// What dims the screens below. It gets dark in a moment, not at once.
std::shared_ptr<Node> nightfall() {
    const auto overlay = CDialogManager::defaultOverlayFactory();
    const double darkness = overlay->alpha();
    overlay->alpha(0);
    Ticker::current().tween(*overlay, twilight).alpha(darkness);
    return overlay;
}

// The overlay of a popup that closes goes with the next frame. From then on the light comes back in its place.
void daybreak(const Node& popup) {
    const auto dusk = CDialogManager::defaultOverlayFactory();
    const double darkness = dusk->alpha();
    dusk->width(Constants::STAGE_WIDTH);
    dusk->height(Constants::STAGE_HEIGHT);
    dusk->touchable(false);
    dusk->alpha(0);
    popup.parent()->add(dusk, popup.parent()->indexOf(popup));
    Ticker::current()
        .tween(*dusk, twilight)
        .onStart({*dusk, [dusk = dusk.get(), darkness] { dusk->alpha(darkness); }})
        .alpha(0)
        .onEnd({*dusk, [dusk = dusk.get()] { dusk->dispose(); }});
}

}  // namespace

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
    CDialogManager::getInstance().addPopUp(self, {}, isModal, isCentered, nightfall);
    appear();
}

void Popup::appear() {
    CDialogManager::setMove(*this);
}

void Popup::close() {
    if (isOpen()) {
        daybreak(*this);
        CDialogManager::getInstance().removePopUp(*this);
        onClosed();
    }
    dispose();
}

}  // namespace marovell
