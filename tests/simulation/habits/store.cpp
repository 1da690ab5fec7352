#include "simulation/Habits.h"

namespace marovell {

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
    .waysHome = {"storedata/close", "ticketinvendata/close", "specialofferdata/close"},
});

}  // namespace marovell
