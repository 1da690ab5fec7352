/*
 * Lists what a simulated player does in the settings, the help form and his profile, and which
 * buttons close them again.
 */
#include "simulation/Habits.h"

namespace marovell {

const Habits dialogs({
    .area = "dialogs",
    .errands = {{"settings", "oMusicOffBtn", "oMusicOnbtn", "policy", "optiondata/close"},
                {"settings", "logOut"},
                {"help", "email", "description", "submit"},
                {"player", "oProfilePictureContainer", "avatar2/frame", "buyAvatar", "alert-close", "avatar2/frame"},
                {"player", "BlackJack_Popup_Profile_Btn_Pendants", "closePendants", "leagueInformation"}},
    .doors = {{"settings", "optiondata"}, {"help", "supportdata"}, {"player", "profileuidata"}},
    .pastimes = {[](Simulation&, SimulatedPlayer& player) {
        for (const char* entry : {"email", "description"}) {
            // Types only after a field was found and pressed. The form is submitted either way, so
            // it may go out with a field left empty.
            if (player.press(entry)) player.type("lou@example.org");
        }
        player.press("submit");
    }},
    .waysHome = {"profilepopupdata/close", "profileuidata/close", "supportdata/close", "optiondata/close"},
});

}  // namespace marovell
