// Tournaments of every kind, played to their end or left at any moment; and what must hold for each.

#include "core/CApplicationFacade.h"
#include "core/CGlobalInfo.h"
#include "core/SFacadeMessage.h"
#include "core/records/SLoadingRequest.h"
#include "service/PracticeService.h"
#include "service/economy/Economy.h"
#include "service/economy/Situations.h"
#include "service/game/GameServer.h"
#include "service/tables/Channel.h"
#include "simulation/Habits.h"
#include "simulation/Mishaps.h"
#include "simulation/Simulation.h"
#include "simulation/TableWatch.h"
#include "state/CInventoryManager.h"
#include "state/PlayerFacts.h"
#include "tablemodel/TableNotifications.h"

namespace marovell {
namespace {

// 100000 stands in the list twice, so a draw that weighs all entries alike picks it in 2 of 11
// cases and any other channel in 1 of 11. Every number here must be known to tables::findChannel,
// because enterTournament dereferences what that returns.
constexpr int tournamentChannels[] = {1000, 2000, 2002, 3000, 3002, 4000, 4002, 100000, 100000, 200000, 300000};
// Must not lie below the highest level that one of the channels above asks for, or grantEntry
// would raise a player and still leave him too low to enter.
constexpr int levelForAll = 12;

constexpr std::string_view tournamentMoves[] = {"mainzone1",
                                                "mainzone2",
                                                "mainzone3",
                                                "mainzone4",
                                                "mainzone5",
                                                "bettingchip4",
                                                "bettingchip5",
                                                "oSpeicalCard2",
                                                "oSpecialChangeConfirmBtn",
                                                "oSpecialChangeCancelBtn",
                                                "BlackJack_Btn_Bet_Deal",
                                                "BlackJack_Btn_Bet_Change",
                                                "BlackJack_Btn_Bet_DoubleDown",
                                                "BlackJack_Btn_Bet_Split",
                                                "BlackJack_Btn_Bet_Hit",
                                                "BlackJack_Btn_Bet_Stand",
                                                "BlackJack_Btn_Bet_Surrender",
                                                "accept",
                                                "decline"};
// playOn stops pressing as soon as one of these is on the screen. The first two are results, the
// same that seesResult looks for; the other two end the play without one.
constexpr std::string_view endings[] = {"roundresultpopupdata", "spinandgoresult", "alert-ok", "Txt_Sorry"};
constexpr std::string_view waysOn[] = {"finalRound", "newTournament", "useTicket"};

// Counts the result popups of each table.
struct ResultCount : Mediator {
    static constexpr const char* NAME = "result-count";

    explicit ResultCount(Census& census) : Mediator(NAME), census(census) {}
    std::vector<std::string_view> listNotificationInterests() const override {
        return {TableNotifications::BLACKJACK_GAME_INIT, SFacadeMessage::DIALOG_SHOW_ROUNDTOURNAMENTRESULT,
                SFacadeMessage::DIALOG_SHOW_SPINANDGORESULT};
    }
    // A new table sets the count back to zero, and either result dialog adds one. Init, result,
    // result gives 0, 1, 2, and checkResults takes the 2 for a fault. The census gains an entry
    // for every popup, so a repeated one is counted there too.
    void handleNotification(const Notification& sent) override {
        popups = sent.name() == TableNotifications::BLACKJACK_GAME_INIT ? 0 : popups + 1;
        if (popups == 0) return;
        census.add(Census::played, "tournaments to their result");
        census.add(Census::tournaments, "in " + std::to_string(CGlobalInfo::getInstance().gs_iCurrentRoomChannel()));
    }

    Census& census;
    // Results since the last BLACKJACK_GAME_INIT; more than one is a fault.
    int popups = 0;
};

// Sees to it that nobody comes home without his entry who was neither asked nor told before.
struct EntryWatch : Mediator {
    static constexpr const char* NAME = "entry-watch";

    EntryWatch() : Mediator(NAME) {}
    std::vector<std::string_view> listNotificationInterests() const override {
        return {TableNotifications::BLACKJACK_GAME_INIT, SFacadeMessage::DIALOG_SHOW_ALERTDIALOG,
                SFacadeMessage::TESSARO_LOADING};
    }
    // The order of events decides. Init, alert, GAMETOHOME is fine, because the alert has set
    // isTold; init, GAMETOHOME with an entry still at stake is a loss. An alert from an earlier
    // table doesn't count, since the next init clears isTold.
    void handleNotification(const Notification& sent) override {
        if (sent.name() == TableNotifications::BLACKJACK_GAME_INIT) isTold = false;
        if (sent.name() == SFacadeMessage::DIALOG_SHOW_ALERTDIALOG) isTold = true;
        // Notifications with a body of another kind give null here and so can't count as leaving.
        const auto* const loading = sent.body().as<SLoadingRequest>();
        const bool leaves = loading && loading->id == SLoadingRequest::GAMETOHOME;
        // Once set, the flag stays set as long as this mediator lives, so a loss between two
        // checks is still found by the later one.
        hasLostEntry |= leaves && !isTold && hasEntryAtStake();
    }

    bool isTold = false, hasLostEntry = false;
};

// The first call in a world registers the watch and reports nothing, as the pointer it looked up
// is still null; later calls read the flag. A game started anew therefore has to be checked once
// before its tournament begins, or the start goes unwatched.
std::string checkEntry(SimulatedPlayer& player) {
    if (!player.isRunning()) return {};
    const WorldScope scope(player.world());
    CApplicationFacade& facade = CApplicationFacade::getInstance();
    const auto* watch = facade.retrieveMediator<EntryWatch>(EntryWatch::NAME);
    if (!watch) facade.registerMediator(std::make_shared<EntryWatch>());
    return watch && watch->hasLostEntry ? "a tournament's entry was lost without a word" : "";
}

// Works like checkEntry: the first call in a world begins the counting, later ones judge it.
std::string checkResults(Simulation& simulation, SimulatedPlayer& player) {
    if (!player.isRunning()) return {};
    const WorldScope scope(player.world());
    CApplicationFacade& facade = CApplicationFacade::getInstance();
    const auto* count = facade.retrieveMediator<ResultCount>(ResultCount::NAME);
    if (!count) facade.registerMediator(std::make_shared<ResultCount>(simulation.census));
    return count && count->popups > 1 ? "one table has brought several results" : "";
}

// Gives the player what the channel asks for, directly in the service's records and hence in the
// service's world. The game isn't told of it here, which is why askForTickets has to follow.
void grantEntry(Simulation& simulation, std::int64_t uid, const tables::Channel& channel) {
    const WorldScope scope(simulation.serviceWorld());
    economy::Economy& records = simulation.service().economy();
    // A level is raised but not lowered: whoever already meets the channel's level keeps the one
    // he has.
    if (records.players.get(uid).level().number < channel.level) records.levels.raise(uid, levelForAll);
    if (channel.entry.chips > 0) give(simulation, uid, channel.entry.chips);
    // The 1 is added so that a draw of 0 still leaves him a ticket to enter with.
    if (!channel.entry.ticket.empty())
        records.belongings.set(uid, std::string(channel.entry.ticket), 1 + simulation.random(3));
}

// Compares the service's records with what the game believes. With two tickets for las, none for
// syd and one for mac, the game has to say 3.
bool knowsHisTickets(Simulation& simulation, SimulatedPlayer& player) {
    const std::int64_t uid = player.uid();
    std::int64_t owned = 0;
    for (const std::string city : {"las", "syd", "mac"}) {
        // This scope ends with each turn of the loop, so the service's world is left before the
        // player's is entered below.
        const WorldScope scope(simulation.serviceWorld());
        owned += simulation.service().economy().belongings.left(uid, "i_ticket_round_" + city);
    }
    const WorldScope scope(player.world());
    return CInventoryManager::getInstance().getHasTicketCount() == double(owned);
}

// As a lobby does when it opens.
void askForTickets(Simulation& simulation, SimulatedPlayer& player) {
    {
        const WorldScope scope(player.world());
        CApplicationFacade::getInstance().sendNotification(SFacadeMessage::LOBBY_GETTICKETLIST_SEND);
    }
    // Gives the answer time to arrive before anybody compares the tickets.
    simulation.let(1s);
}

bool seesResult(SimulatedPlayer& player) {
    return player.sees("roundresultpopupdata") || player.sees("spinandgoresult");
}

// In six of ten cases he has ten minutes, otherwise a random number of seconds, so that tables are
// also left in the middle of a round. Losing the table or seeing one of the endings stops him
// earlier.
void playOn(Simulation& simulation, SimulatedPlayer& player) {
    const Duration end = simulation.loop.now() + (simulation.happens(0.6) ? 10min : 1s * simulation.random(60));
    while (simulation.loop.now() < end && TableWatch::isAtTable(player) && player.seesOf(endings).empty()) {
        simulation.pressOneOf(player, tournamentMoves);
        simulation.temptFate(player);
        simulation.let(100ms * simulation.random(15));
    }
    if (!seesResult(player)) return;
    simulation.let(simulation.happens(0.5) ? 1s : 6s);
    if (!simulation.happens(0.4)) return;
    for (const std::string_view way : waysOn) player.press(way);
}

void enterTournament(Simulation& simulation, SimulatedPlayer& player, int channel) {
    restore(simulation, player);
    simulation.headHome(player);
    if (!player.reach("settings")) return;
    grantEntry(simulation, player.uid(), *tables::findChannel(channel));
    askForTickets(simulation, player);
    if (!player.reach("settings")) return;
    // Noted before he sets out, so that a count that was already wrong isn't blamed on the
    // tournament.
    const bool knewHisTickets = knowsHisTickets(simulation, player);
    // Called for the sake of registering: both mediators must be listening before the table sends
    // its init. What the calls return is looked at in the habit's own check.
    checkEntry(player);
    checkResults(simulation, player);
    TableWatch::keep(simulation, player);
    player.setOutFor(channel);
    if (simulation.happens(0.2)) takeCall(simulation, player);
    simulation.let(100ms * simulation.random(30));
    if (simulation.happens(0.3)) simulation.meetsFate(player);
    simulation.let(4s);
    playOn(simulation, player);
    if (!knewHisTickets || simulation.happens(0.5)) return;

    // However it has ended: with a result, a lost connection or a killed program.
    for (SimulatedPlayer& each : simulation.players()) calm(simulation, each);
    simulation.comeHome(player);
    constexpr Duration longestAnswer = 10s;  // of a service that was busy until now
    // Looks first and waits afterwards, so a right count costs no time. If every wait lasts
    // exactly a second, the look at 10 s may still fail, and the one at 11 s throws.
    for (const Duration end = simulation.loop.now() + longestAnswer; !knowsHisTickets(simulation, player);) {
        if (simulation.loop.now() > end) throw std::runtime_error(player.name() + " is wrong about his tickets");
        simulation.let(1s);
    }
}

void playTournament(Simulation& simulation, SimulatedPlayer& player) {
    enterTournament(simulation, player, simulation.oneOf(tournamentChannels));
}

// He has won there often enough before, and now his rivals ruin themselves.
void winPendant(Simulation& simulation, SimulatedPlayer& player) {
    constexpr int channels[] = {1000, 2002};
    if (!player.reach("settings")) return;
    const std::int64_t uid = player.uid();
    // His account is changed while he is signed out, and he then comes home to the changed one.
    player.signOut();
    {
        const WorldScope scope(simulation.serviceWorld());
        economy::Situations::stage(simulation.service().economy(), uid, "pendant");
    }
    for (SimulatedPlayer& each : simulation.players()) calm(simulation, each);
    simulation.comeHome(player);
    // The rigging belongs to the service and not to this player, so it is set just before he
    // enters and taken back afterwards; otherwise later games would meet the same bots.
    simulation.service().game().rigging().bots = {.minimums = 10, .alwaysStand = true};
    enterTournament(simulation, player, simulation.oneOf(channels));
    simulation.service().game().rigging().bots = {};
}

}  // namespace

// playTournament is listed three times, so an even draw chooses winPendant once in four.
const Habits tournament({
    .area = "tournament",
    .pastimes = {playTournament, playTournament, playTournament, winPendant},
    .waysHome = {"pendentCongratulationsdata/ok", "roundresultpopupdata/close", "spinandgoresult/close",
                 "oMatchingCancel"},
    .detains = {"oRoundLoadingMc"},
    .check =
        [](Simulation& simulation, SimulatedPlayer& player) {
            // A lost entry is reported first. On the first call in a world checkEntry returns
            // nothing, so checkResults runs as well and both mediators get registered.
            const std::string fault = checkEntry(player);
            return fault.empty() ? checkResults(simulation, player) : fault;
        },
});

}  // namespace marovell
