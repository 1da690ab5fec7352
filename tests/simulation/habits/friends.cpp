#include "simulation/Habits.h"

namespace marovell {

const Habits friends({
    .area = "friends",
    .errands = {{"inbox", "accept", "accept", "yes", "inboxdata/close"},
                {"inbox", "sendBack", "Send", "acceptAll", "Send"},
                {"friends", "oSendGiftBtn", "selectAll", "giftAll", "Send"},
                {"friends", "oInviteBtn", "inviterow/send", "Send", "selectAll", "inviteAll", "Send", "Cancel"}},
    .waysHome = {"Cancel", "inboxdata/close", "frienddata/close"},
});

}  // namespace marovell
