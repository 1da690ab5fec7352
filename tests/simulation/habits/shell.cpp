#include <algorithm>
#include <stdexcept>

#include "display/Button.h"
#include "display/Keyboard.h"
#include "display/Stage.h"
#include "simulation/Habits.h"
#include "simulation/Simulation.h"
#include "startup/DesktopKeys.h"
#include "widgets/Popup.h"

namespace marovell {
namespace {

// Deeper than a single press gets, and onto things that are no buttons.
void explore(Simulation& simulation, SimulatedPlayer& player) {
    for (int presses = simulation.random(25); presses > 0 && !player.wantsEnd(); --presses) {
        if (simulation.happens(0.2)) {
            player.tap({double(simulation.random(Stage::stageWidth)), double(simulation.random(Stage::stageHeight))});
        } else {
            simulation.pressAnything(player);
        }
        simulation.let(100ms * simulation.random(12));
    }
}

Button* reachableX(SimulatedPlayer& player) {
    const auto buttons = player.buttons();
    const auto x = std::find_if(buttons.rbegin(), buttons.rend(), [](auto* button) { return isNoOrX(*button); });
    return x == buttons.rend() ? nullptr : *x;
}

bool isAtBareHome(SimulatedPlayer& player) {
    return player.reach("settings") && !reachableX(player);
}

// By its button's name: other buttons may read so.
bool isAskedToQuit(SimulatedPlayer& player) {
    constexpr std::string_view no[] = {"NO"};
    return !player.seesOf(no).empty();
}

bool isInPopup(const Button* button) {
    for (const Node* node = button; node; node = node->parent()) {
        if (dynamic_cast<const Popup*>(node)) return true;
    }
    return false;
}

// Whether he sees a popup that only tells something, and yet has neither an X nor a No. What hands something over, or
// must be decided, has one of these buttons; a level's banner may lie over another popup's X.
bool isHeldByNotice(SimulatedPlayer& player) {
    constexpr std::string_view answers[] = {"collect", "spin", "accept"};
    if (!player.seesOf(answers).empty()) return false;
    auto buttons = player.buttons();
    std::erase_if(buttons, [](const Button* button) { return !isInPopup(button); });
    return !buttons.empty() && std::ranges::none_of(buttons, [](const Button* button) { return isNoOrX(*button); });
}

// Escape is a tap on the X that he could reach, or on a question's No. Where nothing is open it asks to quit, and
// nowhere else.
void tryEscape(Simulation& simulation, SimulatedPlayer& player) {
    simulation.let(1s);  // what he has just closed is gone, and this no second tap on its X
    const WorldScope scope(player.world());
    if (Keyboard::current().entry() || isAskedToQuit(player)) return player.pressEscape();
    if (isHeldByNotice(player)) throw std::runtime_error("Escape closes nothing of " + player.screen());
    Button* const x = reachableX(player);
    const bool isLoading = player.buttons().empty(), wasAtBareHome = isAtBareHome(player);
    const std::string before = player.screen();
    bool isTapped = false;
    Owner ear;
    if (x) x->triggered().add({ear, [&](Button&) { isTapped = true; }});
    player.pressEscape();
    const bool hasTappedX = isTapped, asks = isAskedToQuit(player);
    const std::string after = player.screen();
    simulation.let(1s);
    const bool mustAsk = wasAtBareHome && isAtBareHome(player);  // and no lobby was about to open
    if (hasTappedX != (x != nullptr) || (asks ? !wasAtBareHome && !isLoading : mustAsk)) {
        throw std::runtime_error(player.name() + " presses Escape and sees " + after + " in place of " + before);
    }
}

// Return takes nothing from him by itself.
void tryReturn(Simulation&, SimulatedPlayer& player) {
    const bool wantedEnd = player.wantsEnd();
    player.pressReturn();
    if (!wantedEnd && player.wantsEnd()) throw std::runtime_error(player.name() + " ends the game by Return");
}

// For as long as a screen may be left alone.
void dawdle(Simulation& simulation, SimulatedPlayer& player) {
    const int minutes = simulation.random(15);
    simulation.story.tell(player.name(), "does nothing for " + std::to_string(minutes) + " minutes");
    simulation.let(1min * minutes);
}

void closeWindow(Simulation& simulation, SimulatedPlayer& player) {
    simulation.story.tell(player.name(), "closes the window");
    player.device().device.close();
}

}  // namespace

const Habits shell({
    .area = "shell",
    .pastimes = {[](Simulation&, SimulatedPlayer& player) { player.pressBack(); }, explore, explore, explore, dawdle,
                 closeWindow, tryEscape, tryReturn},
    .waysHome = {"NO"},
});

}  // namespace marovell
