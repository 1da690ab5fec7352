/*
 * Translates what is on the display into names for the census: screens by their layout, buttons by
 * layout and name. Sights and touches are noted apart, which lets the census tell buttons that
 * were only seen from those that were pressed. Both add to the counters at each call, so a count
 * tells how often something was noted, not how many there are.
 */
#include "simulation/Coverage.h"

#include <filesystem>

#include "display/Button.h"
#include "display/Display.h"
#include "driver/Sight.h"
#include "platform/storage/Files.h"
#include "platform/storage/ProjectFolders.h"
#include "simulation/Census.h"
#include "widgets/LayoutView.h"

namespace marovell {
namespace {

// The layouts that are built into another node, and an element that only they have.
constexpr std::pair<std::string_view, std::string_view> landmarks[] = {
    {"alertpopupdata", "alert-ok"},
    {"blackjackuidata", "BlackJack_Btn_StandUp"},
    {"blackjackroundthree", "SpinNGo_Table_Txt"},
    {"blackjackroundfive", "mainzone5"},
    {"gamecommondialogdata", "reloadingDlg"},
    {"gamecommonuidata", "levelExdlg"},
};

}  // namespace

// The file name without its extension is the layout's name; files of the same name in different
// folders become one entry.
std::set<std::string> Coverage::allScreens() {
    std::set<std::string> layouts;
    for (const auto& file : std::filesystem::recursive_directory_iterator(projectFile("assets"))) {
        if (file.path().extension() == ".layout") layouts.insert(file.path().stem());
    }
    return layouts;
}

// The nearest LayoutView gives the prefix, so equal names in different layouts stay apart. A
// button outside of any such view keeps its bare name.
std::string Coverage::fullName(const Node& button) {
    for (const Node* node = &button; node; node = node->parent()) {
        if (const auto* const view = dynamic_cast<const LayoutView*>(node)) return view->layout() + "/" + button.name();
    }
    return button.name();
}

void Coverage::noteSight(Census& census) {
    sight::lookAtAll([&](const Node& node) {
        if (node.name().empty()) return;
        if (const auto* const button = dynamic_cast<const Button*>(&node)) {
            census.add(Census::buttonsSeen, fullName(*button));
        }
        if (const auto* const view = dynamic_cast<const LayoutView*>(&node))
            census.add(Census::screens, view->layout());
        // These layouts have no view of their own to be recognised by, so the landmark's presence
        // stands for the screen.
        for (const auto& [layout, landmark] : landmarks) {
            if (node.name() == landmark) census.add(Census::screens, layout);
        }
    });
}

// Walks from the touched node to the root and counts each enabled button and each view on the way,
// so a touch inside nested views counts for all of them.
void Coverage::noteTouch(Census& census, Point place) {
    for (const Node* node = Display::current().touchedAt(place); node; node = node->parent()) {
        const auto* const button = dynamic_cast<const Button*>(node);
        if (button && button->enabled()) census.add(Census::buttonsPressed, fullName(*button));
        if (const auto* const view = dynamic_cast<const LayoutView*>(node)) census.add(Census::screens, view->layout());
    }
}

}  // namespace marovell
