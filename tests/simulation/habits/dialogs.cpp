#include "simulation/Habits.h"

namespace marovell {

const Habits dialogs({
    .area = "dialogs",
    .errands = {{"settings", "oMusicOffBtn", "oMusicOnbtn", "policy", "optiondata/close"},
                {"settings", "logOut"},
                {"help", "email", "description", "submit"}},
    .pastimes = {[](Simulation&, SimulatedPlayer& player) {
        for (const char* entry : {"email", "description"}) {
            if (player.press(entry)) player.type("lou@example.org");
        }
        player.press("submit");
    }},
    .waysHome = {"supportdata/close", "optiondata/close"},
});

}  // namespace marovell
