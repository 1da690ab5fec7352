#include "startup/EscapeKey.h"

#include "core/CApplicationFacade.h"
#include "display/Button.h"
#include "display/Display.h"
#include "startup/Shortcuts.h"

namespace marovell {
namespace {

const Button* uppermostX(const Node& node) {
    if (!node.visible() || node.alpha() == 0) return nullptr;
    if (const auto* const container = dynamic_cast<const Container*>(&node)) {
        for (const auto& child : container->children() | std::views::reverse) {
            if (const Button* const found = uppermostX(*child)) return found;
        }
    }
    const auto* const button = dynamic_cast<const Button*>(&node);
    return button && button->name().starts_with("close") ? button : nullptr;
}

void tap(const Button& button) {
    constexpr int finger = -1;  // that no screen and no mouse has
    const Rect box = button.content();
    const Point middle = button.toStage({box.x + box.width / 2, box.y + box.height / 2});
    const Node* const touched = Display::current().touchedAt(middle);
    if (!touched || !touched->isIn(button)) return;
    Display::current().began(finger, middle);
    Display::current().ended(finger, middle);
}

// Its X comes a moment later than itself.
bool showsLobby(const Node& node) {
    if (!node.visible()) return false;
    if (node.name() == "lobby") return node.touchable();
    const auto* const container = dynamic_cast<const Container*>(&node);
    return container &&
           std::ranges::any_of(container->children(), [](const auto& child) { return showsLobby(*child); });
}

// All that lies over the screens dims them, and so takes the touches in the middle.
bool isAnythingOpen() {
    const Node* const touched = Display::current().touchedAt({Stage::stageWidth / 2.0, Stage::stageHeight / 2.0});
    const CApplicationFacade& facade = CApplicationFacade::getInstance();
    const auto holds = [touched](const std::shared_ptr<Container>& layer) {
        return touched && layer && touched->isIn(*layer);
    };
    return holds(facade.gs_oDialogLayer()) || holds(facade.gs_oNotiLayer()) || holds(facade.gs_oAlertLayer());
}

}  // namespace

void pressEscape() {
    if (const Button* const button = uppermostX(Display::current().stage())) return tap(*button);
    if (!isAnythingOpen() && !showsLobby(Display::current().stage())) device().backPressed();
}

}  // namespace marovell
