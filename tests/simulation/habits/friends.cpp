/*
 * Lets a simulated player deal with his inbox and send gifts and invitations, and watches that no
 * gift is lost on the way. Mail is written straight into the service's records before he opens the
 * inbox. The check notes through a database trigger what leaves the inboxes, and compares it with
 * the claims.
 */
#include "service/PracticeService.h"
#include "service/economy/Bots.h"
#include "service/economy/Economy.h"
#include "service/store/People.h"
#include "simulation/Habits.h"
#include "simulation/Mishaps.h"
#include "simulation/Simulation.h"

namespace marovell {
namespace {

// One notice, one letter of coins with a tag from the same sender, and one gift from a person, so
// that a single visit meets different kinds of rows.
void receiveMail(Simulation& simulation, std::int64_t uid) {
    using economy::Letter;
    const WorldScope scope(simulation.serviceWorld());
    economy::Economy& records = simulation.service().economy();
    const std::int64_t sender = economy::Bot::firstUid + simulation.random(3);
    records.inbox.put(uid, {Letter::notice, 25_K, {}, "gift_", "From the house"});
    records.inbox.put(uid, {.kind = Letter::coins, .amount = economy::Gifts::value, .from = sender});
    records.buddies.tag(sender, uid);
    records.gifts.sendFrom(people()[std::size_t(simulation.random(20))], uid, records.days.now());
}

void readMail(Simulation& simulation, SimulatedPlayer& player) {
    if (!player.reach("inbox")) return;
    // Comes before the press, so that the letters are there when the inbox opens.
    receiveMail(simulation, player.uid());
    player.press("inbox");
    if (!simulation.pressSoon(player, "inboxrow/accept")) return;
    if (simulation.happens(0.1)) failRequests(simulation, "AcceptGiftList_Req:");
    const char* const decision = simulation.happens(0.7) ? "yes" : "no";  // to a new buddy
    // Which of these buttons appear depends on the letters and the decision, so a press that finds
    // none is passed over.
    for (const char* button : {"accept", decision, "sendBack", "Send", "acceptAll", "Send"})
        simulation.pressSoon(player, button, 1s);
}

// Notes the gifts that are taken out of inboxes, and names one that was not handed over before.
std::string checkGifts(Simulation& simulation, SimulatedPlayer&) {
    const WorldScope scope(simulation.serviceWorld());
    economy::Economy& records = simulation.service().economy();
    Store& store = records.store;
    // Temporary tables and triggers last as long as the database connection. "If not exists" lets
    // each check run this again, whether or not the connection is new.
    store.run("create temp table if not exists taken_gift (request integer, person text)");
    store.run(
        "create temp trigger if not exists taking after delete on social_recipient begin"
        " insert into taken_gift values (old.request, old.person); end");
    // Lost is a gift that left an inbox without a claim by the same account for the same request.
    // Those within 60 seconds of the end of their keeping time, or past it, are left out, as they
    // may have gone by age.
    const auto lost = store.row(
        "select person from taken_gift join social_request on id = request join account on social = person"
        " where json_extract(data, '$.type') = ? and seconds > ?"
        " and not exists (select 1 from claim where claim.uid = account.uid and kind = 'gift' and number = request)",
        {int(economy::Gifts::gift), records.days.now() - economy::Letter::keptFor + 60});  // a client reads no seconds
    if (!lost) store.run("delete from taken_gift");  // or one that was too old would be missed once clocks are set back
    return lost ? "a gift is gone from the inbox of " + lost->text("person") + ", who never had its chips" : "";
}

}  // namespace

const Habits friends({
    .area = "friends",
    .errands = {{"inbox", "accept", "accept", "yes", "inboxdata/close"},
                {"inbox", "sendBack", "Send", "acceptAll", "Send"},
                {"friends", "oSendGiftBtn", "gifthalf", "Send"},
                {"friends", "oSendGiftBtn", "selectAll", "giftAll", "Send"},
                {"friends", "oInviteBtn", "inviterow/send", "Send", "selectAll", "inviteAll", "Send", "Cancel"}},
    .doors = {{"inbox", "inboxdata"}, {"friends", "frienddata"}},
    .pastimes = {readMail},
    .waysHome = {"Cancel", "inboxdata/close", "frienddata/close"},
    .check = checkGifts,
});

}  // namespace marovell
