#include "widgets/Popup.h"

#include "display/Afterimage.h"
#include "display/motion/Ticker.h"
#include "widgets/Twilight.h"

namespace marovell {

// Its picture sinks and fades where it was, while the player goes on.
static void fadeAway(const Node& popup) {
    Container* const layer = popup.parent();
    if (!layer || !popup.visible()) return;
    const auto picture = std::make_shared<Afterimage>(popup);
    layer->add(picture, std::size_t(layer->indexOf(popup)));
    const auto end = [picture = picture.get()] { picture->dispose(); };
    Ticker::current().tween(*picture, 200ms).y(picture->y() + 60).alpha(0).ease("easeInQuad").onEnd({*picture, end});
}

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
        if (const auto shade = m_shade.lock()) daybreak(*shade, shade->alpha());
        fadeAway(*this);
        CDialogManager::getInstance().removePopUp(*this);
        onClosed();
    }
    dispose();
}

}  // namespace marovell
