/*
 * Shows a presenter who slides in and then speaks from a bubble. The constructor hides the bubble
 * and its content and blocks touches on it; appear starts a chain in which the end of one tween
 * begins the next step, up to opened(). An action set with onBoxTouch therefore waits until the
 * bubble has grown.
 */
#include "tutorial/HostessPopup.h"

#include "display/Button.h"
#include "display/motion/Ticker.h"
#include "resources/text/LocalizedText.h"

namespace marovell {

HostessPopup::HostessPopup(const std::string& layout, std::string_view lamps, const std::string& text) : Popup(layout) {
    loop("lamps", lamps);
    write("text", text);
    constexpr int rewardText = 425;
    if (m_oGUI.has("reward")) write("reward", localized(rewardText) + ":");
    show("bubble", false);
    show("content", false);
    get("bubble").touchable(false);
}

void HostessPopup::onBoxTouch(TouchPhase phase, Task action) {
    loop("next", "Blackjack_Tutorial_Effect_Next");
    const auto onTouch = [phase, action = std::move(action)](const TouchEvent& touch) {
        if (touch.phase != phase) return;
        Button::click();
        action();
    };
    get("bubble").touched().add({*this, onTouch});
}

void HostessPopup::appear() {
    Node& presenter = get("presenter");
    // The place given by the layout is the goal, so it has to be read before the presenter is
    // moved to the wings.
    const double goal = presenter.x();
    presenter.x(get("wings").x());
    presenter.alpha(0);
    Ticker::current().tween(presenter, 1s).x(goal).alpha(1).ease("easeInOutBack").onEnd({*this, [this] { grow(); }});
}

void HostessPopup::grow() {
    Node& bubble = get("bubble");
    bubble.visible(true);
    bubble.scaleX(0.1);
    bubble.scaleY(0.1);
    const auto speak = [this, &bubble] {
        show("content");
        bubble.touchable(true);
        opened();
    };
    Ticker::current().tween(bubble, 500ms).scale(1).ease("easeInOutBack").onEnd({*this, speak});
    bubble.alpha(0);  // while the ease goes back through nothing, or it would blink
    // The fade runs from 160 ms to 260 ms, so the bubble is opaque about halfway through its
    // growth of 500 ms.
    Ticker::current().tween(bubble, 100ms).delay(160ms).alpha(1);
}

}  // namespace marovell
