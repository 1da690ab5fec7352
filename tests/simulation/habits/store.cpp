/*
 * Lets a simulated player buy chips, tickets, avatars and packages, or turn back at the question.
 * Popups of a season or a promotion are opened from within the game's own world, after which he
 * presses something at random and then tries to buy.
 */
#include "core/CApplicationFacade.h"
#include "core/SFacadeMessage.h"
#include "simulation/Habits.h"
#include "simulation/Simulation.h"
#include "store/seasons/CSeasonEventView.h"

namespace marovell {
namespace {

// No server switches a season on, so their popups are opened as the start's queue would.
void meetSeason(Simulation& simulation, SimulatedPlayer& player) {
    constexpr Season seasons[] = {Season::halloween, Season::christmas, Season::patrick};
    if (!player.reach("settings")) return;
    // The scope is declared in the condition and so covers both branches, as each works on the
    // player's world. It ends before time passes below.
    if (const WorldScope scope(player.world()); simulation.happens(0.5)) {
        CSeasonEventView::announce(simulation.oneOf(seasons), player.world().untilItsEnd());
    } else {
        CApplicationFacade::getInstance().sendNotification(SFacadeMessage::DIALOG_SHOW_PROMOTION_PACKAGE);
    }
    // Gives the popup time to appear before he presses anything.
    simulation.let(2s);
    simulation.pressAnything(player);
    player.press("Buy");
}

}  // namespace

const Habits shopping({
    .area = "store",
    .errands = {{"store", "storerow@5/buy", "Buy"},
                {"store", "storerow@4/buy", "Cancel"},
                {"store", "storerow@5/buy", "Buy", "oTicketbtn", "storerow@1/buy", "Buy"},
                {"store", "oAvatabtn", "avata3/forSale", "buyAvatar", "alert-close", "avata3/owned"},
                {"ticket", "ticketrow@1/buy", "storerow@1/buy", "Buy"},
                {"ticket", "ticketrow@1/join"},
                {"package", "oGreetingPackageBuyBtn", "Buy"},
                {"package", "oSpecialoffer3buy", "Buy"}},
    .doors = {{"store", "storedata"}, {"ticket", "ticketinvendata"}},
    .pastimes = {meetSeason},
    .waysHome = {"seasoneventdata/close", "seasonpackagedata/close", "storedata/close", "ticketinvendata/close",
                 "specialofferdata/close"},
});

}  // namespace marovell
