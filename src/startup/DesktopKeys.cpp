#include "startup/DesktopKeys.h"

#include "core/CApplicationFacade.h"
#include "display/Button.h"
#include "display/Display.h"
#include "startup/Shortcuts.h"

namespace marovell {
namespace {

bool isNo(const Button& button) {
    constexpr std::string_view names[] = {
        "alert-no", "alert-BlackJack_Popup_Btn_Calcel", "alert-ok", "alert-close", "goBack", "later"};
    return std::ranges::count(names, button.name()) > 0;
}

using Buttons = std::vector<const Button*>;

// Those of all screens that are shown and don't go just now, the uppermost first: also what is covered or still to
// come.
void findAll(bool (*isMeant)(const Button&), const Node& node, Buttons& found) {
    const auto* const container = dynamic_cast<const Container*>(&node);
    if (container && node.visible() && node.alpha() > 0 && node.touchable()) {
        for (const auto& child : container->children() | std::views::reverse) findAll(isMeant, *child, found);
    }
    const auto* const button = dynamic_cast<const Button*>(&node);
    if (button && isMeant(*button)) found.push_back(button);
}

// Returns whether there was one to tap.
bool tapUppermost(const Buttons& buttons) {
    for (const Button* button : buttons) {
        const auto place = Display::current().placeToTouch(*button);
        if (!place) continue;
        constexpr int finger = -1;  // that no screen and no mouse has
        Display::current().began(finger, *place);
        Display::current().ended(finger, *place);
        return true;
    }
    return false;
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

bool isNoOrX(const Button& button) {
    return isNo(button) || button.name().starts_with("close");
}

void pressEscape() {
    Buttons all;
    findAll(isNoOrX, Display::current().stage(), all);
    if (!tapUppermost(all) && all.empty() && !isAnythingOpen()) device().backPressed();
}

void pressReturn() {
    Buttons all;
    findAll(isNo, Display::current().stage(), all);
    tapUppermost(all);
}

}  // namespace marovell
