/*
 * Lives the days of a new player and records what she meets. live() moves the date on to three
 * sessions a day; in each, play() starts the game, has her try every pastime and some errands,
 * coming home in between, and then looks through the errors. Whatever goes wrong is thrown, and
 * live() turns it into the text it returns. What she sees, touches and receives gathers in her
 * census, from which missedNews() tells the gaps, and runMany() adds up the censuses of many lives
 * to find the screens that nobody saw.
 */
#include "simulation/Newcomer.h"

#include <algorithm>
#include <stdexcept>

#include "service/PracticeService.h"
#include "service/economy/Economy.h"
#include "simulation/Coverage.h"
#include "simulation/TableWatch.h"

namespace marovell {
namespace {

using economy::Letter;

// Fifteen days in a row touch exactly three weeks wherever they start: 7 + 7 + 1 from the first
// day of a week, 1 + 7 + 7 from the last.
constexpr int daysOfLife = 15;  // so that they lie in three weeks, each of which has a mission of its own
constexpr int dayOfSocialSignIn = 3;
constexpr Duration noon = 12h, evening = 19h, night = 21h;
constexpr std::string_view socialAccount = "100000000000001";

constexpr int errandsOfSession = 4;
constexpr int pressesToExplore = 8;
constexpr int handsOfCashGame = 10;
constexpr Duration longestTournament = 20min;
constexpr Duration timeForResult = 6s;  // in which a pendant is counted

// The census is searched by these texts, so what readInbox() and kindOf() add has to be the same
// as what allNews lists.
constexpr std::string_view request = "a buddy's request", friendsGift = "a friend's gift";
constexpr std::string_view coins = "a buddy's coins", leaguePrize = "a league's prize";
constexpr std::string_view top100Prize = "a prize of the top 100", top100Ticket = "a ticket of the top 100";

// What everybody should meet. The missions come first, in the order of economy::Deed.
constexpr std::string_view allNews[] = {"a mission of won hands",
                                        "a mission of blackjacks",
                                        "a mission of won rounds",
                                        "a mission of the dealer's busts",
                                        "a mission of won doubles",
                                        "a mission of won splits",
                                        "a mission of first rounds",
                                        "a mission of five wins in a row",
                                        "a mission of final rounds",
                                        "a mission of gifts",
                                        request,
                                        friendsGift,
                                        coins,
                                        leaguePrize,
                                        top100Prize,
                                        top100Ticket,
                                        "the house's gift_",
                                        "the house's gift_avatar",
                                        "the house's gift_ticket"};

// What only others see: testers, players in a browser, whoever loses the connection, and everybody in a season. The
// buddies' tab has no button yet.
constexpr std::string_view screensOfOthers[] = {
    "cardpanel",       "friendslot",        "friendstrip", "gamecommondialogdata",
    "seasoneventdata", "seasonpackagedata", "buddyrow"};

constexpr std::string_view cities[] = {"rio", "las-vegas", "sydney", "macau"};
// Indexes into the cities, and at the same time the steps to the right that lead there. The first
// city comes up five times in eight.
constexpr int favouriteCities[] = {0, 0, 0, 0, 0, 1, 2, 3};
constexpr std::string_view cashTables[] = {"lobby/rookie", "lobby/rookie", "lobby/gambler", "lobby/master"};
constexpr std::string_view ownBox = "mainzone2";  // at a cash table
constexpr std::string_view places[] = {"joinbtn2",  "mainzone1", "mainzone2",   "mainzone3",
                                       "mainzone4", "mainzone5", "bettingchip4"};
constexpr std::string_view usualMoves[] = {"next",
                                           "BlackJack_Btn_Bet_Deal",
                                           "BlackJack_Btn_Bet_RebetDeal",
                                           "BlackJack_Btn_Bet_Double",
                                           "BlackJack_Btn_Bet_Split",
                                           "BlackJack_Btn_Bet_DoubleDown",
                                           "BlackJack_Btn_Bet_Change",
                                           "BlackJack_Btn_Bet_Hit",
                                           "BlackJack_Btn_Bet_Stand",
                                           "oSpecialChangeConfirmBtn",
                                           "accept",
                                           "decline"};
constexpr std::string_view safeMove = "BlackJack_Btn_Bet_Stand", boldMove = "BlackJack_Btn_Bet_Double";
constexpr std::string_view resultPopups[] = {"roundresultpopupdata", "spinandgoresult"};
constexpr std::string_view nextTables[] = {"finalRound", "newTournament", "useTicket"};

std::string kindOf(const Letter& letter) {
    if (letter.kind == Letter::coins) return std::string(coins);
    if (letter.kind == Letter::leaguePrize) return std::string(leaguePrize);
    // A key of "gift_ticket" gives "the house's gift_ticket". A key that allNews doesn't list is
    // counted as well, but missedNews() won't ask for it.
    if (!letter.key.starts_with("top100")) return "the house's " + letter.key;
    return std::string(letter.item.empty() ? top100Prize : top100Ticket);
}

}  // namespace

// The order of the members in the class matters: the census has to exist before the simulation
// that is given it, and the simulation before the two players who are taken from it.
Newcomer::Newcomer(std::uint64_t seed, Story::Detail story) : m_simulation({.seed = seed, .story = story}, m_census) {
    for (SimulatedPlayer* const player : {&m_desktop, &m_phone}) {
        // The callback keeps this, so a newcomer has to stay where she was built, neither copied
        // nor moved.
        player->beforeTap = [this](Point place) { Coverage::noteTouch(m_census, place); };
    }
    m_phone.device().device.facts.maker = "iOS";
    m_phone.device().phone.supported = true;
}

std::string Newcomer::live() try {
    HandLoop& loop = m_simulation.loop;
    loop.turnTakes = 100ms;
    for (int day = 1; day <= daysOfLife; ++day) {
        // The midnight that comes next, taken once for the three sessions of the day. After a
        // session that ended on the 5th at 21:40 it is the start of the 6th, and noon is twelve
        // hours later.
        const Duration midnight = std::chrono::floor<std::chrono::days>(loop.date()) + 24h;
        const bool isSocial = day >= dayOfSocialSignIn;
        for (const Duration time : {noon, evening, night}) {
            // Skips the idle hours without simulating them. If a session has run past the time of
            // the next one, the difference is negative and counts as 0, so that the date never
            // goes back: after an evening until 21:20 the night begins at once.
            loop.startDate += std::max<Duration>(midnight + time - loop.date(), 0s);
            // The phone has its turn at noon from day 4 on. By then she has used her account on
            // the desktop since day 3, so nobody plays as a guest on the phone.
            play(day > dayOfSocialSignIn && time == noon ? m_phone : m_desktop, isSocial);
        }
    }
    return {};
} catch (const std::exception& error) {
    return error.what();
}

void Newcomer::play(SimulatedPlayer& player, bool isSocial) {
    player.start();
    if (isSocial) signInSocially(player);
    m_simulation.comeHome(player);
    const auto pastimes = {&Newcomer::readInbox,       &Newcomer::lookAtMissions,  &Newcomer::likeFanPage,
                           &Newcomer::explore,         &Newcomer::enterTournament, &Newcomer::enterCashGame,
                           &Newcomer::followSharedLink};
    // Each pastime counts on starting from home and may give up wherever it is, so she comes home
    // after every one.
    for (const auto pastime : pastimes) {
        (this->*pastime)(player);
        m_simulation.comeHome(player);
    }
    for (int errands = 0; errands < errandsOfSession; ++errands) {
        runErrand(player);
        m_simulation.comeHome(player);
    }
    player.end();
    // Errors are taken after the end of the program, so that those of its closing count too. One
    // that no noted trouble explains ends the whole life, not just this session.
    for (const auto& error : m_simulation.takeErrors()) {
        if (!m_simulation.troubles.explain(error)) throw std::runtime_error("error: " + error.text);
    }
}

// From the first page, or as a guest from home.
void Newcomer::signInSocially(SimulatedPlayer& player) {
    if (!m_simulation.pressSoon(player, "sign-in-button", 3s)) {
        m_simulation.comeHome(player);
        // Home without this button leaves nothing to do, as when she has signed in before.
        if (!player.press("signIn")) return;
        m_simulation.pressSoon(player, "connect");
    }
    m_simulation.pressSoon(player, socialAccount);
}

void Newcomer::readInbox(SimulatedPlayer& player) {
    if (!player.press("inbox")) return;
    {
        // The service's world is current just while its records are read; the scope closes before
        // she presses anything.
        const WorldScope scope(m_simulation.serviceWorld());
        for (const Letter& letter : m_simulation.service().economy().inbox.letters(player.uid())) {
            m_census.add(Census::news, kindOf(letter));
        }
    }
    // Presses each button until it hasn't come for 2 seconds. Requests and friends' gifts are
    // known by their buttons and noted on the press, while "accept" adds nothing, because the
    // letters were noted from the records above.
    for (const std::string_view button : {"yes", "sendBack", "accept"}) {
        while (m_simulation.pressSoon(player, button, 2s)) {
            if (button == "yes") m_census.add(Census::news, request);
            if (button == "sendBack") m_census.add(Census::news, friendsGift);
            // Sometimes a dialog follows that wants to be sent. If none comes within a second,
            // that is fine, and so the result is ignored.
            m_simulation.pressSoon(player, "Send", 1s);
        }
    }
}

// Both of the day, when she passes the first over.
void Newcomer::lookAtMissions(SimulatedPlayer& player) {
    if (!player.press("mission")) return;
    // Runs once for the missions that she has, and again after each skip, so the mission that
    // takes the place of the first is noted too. The scope inside has closed by the time the
    // button is pressed.
    do {
        m_simulation.let(2s);
        const WorldScope scope(m_simulation.serviceWorld());
        for (const auto term : {economy::Mission::daily, economy::Mission::weekly}) {
            const auto mission = m_simulation.service().economy().missions.current(player.uid(), term);
            // The deed's number is the index, which is why the missions must stay first in allNews
            // and in order.
            m_census.add(Census::news, allNews[int(mission.kind.deed)]);
        }
    } while (m_simulation.pressSoon(player, "missiondata/skip", 3s));
}

void Newcomer::runErrand(SimulatedPlayer& player) {
    // The errands are a deck: all are run once, in random order, before any comes again. With a
    // deck of six, the first session takes four, and the second takes the last two and two of a
    // new deck. The pointers lead into the list of habits, which must not change meanwhile.
    if (m_errands.empty()) {
        for (const Habits::OfArea& habits : Habits::all()) {
            if (habits.area == "entrance") continue;  // she has an account of her own
            for (const Habits::Names& errand : habits.errands) m_errands.push_back(&errand);
        }
    }
    // Moves a random errand to the end, where it can be taken off without shifting the others.
    std::swap(m_simulation.oneOf(m_errands), m_errands.back());
    const Habits::Names& errand = *m_errands.back();
    m_errands.pop_back();
    // Used for its stop at the first name that doesn't come within 3 seconds; the rest of that
    // errand is dropped, and nobody asks for the result.
    std::ranges::all_of(errand, [&](std::string_view name) { return m_simulation.pressSoon(player, name, 3s); });
    // An errand may have led to a table. If it hasn't, this returns after waiting 10 seconds for
    // one.
    playAtTable(player);
}

void Newcomer::likeFanPage(SimulatedPlayer& player) {
    if (!player.press("like") || !m_simulation.pressSoon(player, "fanpagelikedata/panel")) return;
    player.device().device.launched({"marovell://play?fanpageEvent"});
    m_simulation.let(3s);
    look(player);
}

// Such links stand on the fan page. Each starts the game.
void Newcomer::followSharedLink(SimulatedPlayer& player) {
    std::string token;
    {
        const WorldScope scope(m_simulation.serviceWorld());
        // The token is copied out, so that it can be used after the scope has closed.
        token = m_simulation.oneOf(m_simulation.service().economy().links.fanPosts()).token;
    }
    player.start({"marovell://play?eventtoken=" + token + "&eventtype=feed"});
    // Looks every second, since screens may come and go while the game starts.
    for (int seconds = 0; seconds < 10; ++seconds) {
        m_simulation.let(1s);
        look(player);
    }
}

void Newcomer::explore(SimulatedPlayer& player) {
    for (int presses = 0; presses < pressesToExplore && !player.wantsEnd(); ++presses) {
        m_simulation.pressAnything(player);
        // Gives the press a second to take effect, so that look() notes the screen it led to.
        m_simulation.let(1s);
        look(player);
    }
}

void Newcomer::enterCashGame(SimulatedPlayer& player) {
    if (!player.press("free-bet") || !m_simulation.pressSoon(player, m_simulation.oneOf(cashTables))) return;
    playAtTable(player);
}

// Only the city in the middle opens. The first time the hostess offers her help.
void Newcomer::enterTournament(SimulatedPlayer& player) {
    const int city = m_simulation.oneOf(favouriteCities);
    // Goes to the left end first, because the city that was last in the middle isn't known; of
    // four cities, three steps reach it from anywhere. Then the index counts the steps to the
    // right: for "sydney", which is 2, she presses left three times and right twice. A press at
    // the end that finds no arrow does no harm.
    for (const auto& [arrow, steps] : {std::pair("oHomeLeftBtn", 3), std::pair("oHomeRightBtn", city)}) {
        for (int step = 0; step < steps; ++step) m_simulation.pressSoon(player, arrow, 1s);
    }
    m_simulation.let(1s);
    player.press(cities[city]);
    m_simulation.pressSoon(player, "tutorialoffer/accept", 2s);
    // The final round comes first, and she joins the first round if there is no button for it.
    for (const std::string_view round : {"finalJoin", "firstJoin"}) {
        if (m_simulation.pressSoon(player, round, 1s)) return playAtTable(player);
    }
}

void Newcomer::playAtTable(SimulatedPlayer& player) {
    // The table takes a while to open. If none does, the loop below is passed over, and with no
    // result in sight the method returns, so callers needn't know whether they got to a table.
    for (int seconds = 0; seconds < 10 && !TableWatch::isAtTable(player); ++seconds) m_simulation.let(1s);
    const Duration end = m_simulation.loop.now() + longestTournament;
    const auto hands = [this] {
        // Hands at cash tables alone. In a tournament this number stands still, so there it is the
        // time that sets the limit.
        return m_census.count(Census::played, "hands") - m_census.count(Census::played, "hands in tournaments");
    };
    // Counted from what the census holds already: after 57 hands, 40 of them in tournaments, she
    // has played 17 for cash and leaves at 27.
    const std::int64_t lastHand = hands() + handsOfCashGame;
    while (TableWatch::isAtTable(player) && player.seesOf(resultPopups).empty()) {
        // Leaves her sitting at the table; play() brings her home.
        if (hands() >= lastHand || m_simulation.loop.now() > end) return;
        TableWatch::keep(m_simulation, player);
        // Tries to stand and to double before anything else, most of the time, so that the random
        // moves below don't decide every hand.
        if (m_simulation.happens(0.8)) player.press(safeMove);
        if (m_simulation.happens(0.8)) player.press(boldMove);
        // Her own box comes after the usual moves, and any other place only when neither could be
        // pressed.
        if (!m_simulation.pressOneOf(player, usualMoves) && !player.press(ownBox)) {
            m_simulation.pressOneOf(player, places);
        }
        m_simulation.let(1s);
        look(player);
    }
    if (player.seesOf(resultPopups).empty()) return;
    // The pendant has to be counted before the look, or its screen would be missed.
    m_simulation.let(timeForResult);
    look(player);
    // Goes on to the next table with fresh limits for hands and time. Even if every table ended
    // with such a button, she would play about 1 / 0.15, or nearly seven, in a row on average.
    if (m_simulation.happens(0.85) && m_simulation.pressOneOf(player, nextTables)) playAtTable(player);
}

void Newcomer::look(SimulatedPlayer& player) {
    // Coverage reads the display of the current world, so hers has to be that one.
    const WorldScope scope(player.world());
    Coverage::noteSight(m_census);
}

std::string Newcomer::missedNews() const {
    std::string missed;
    for (const std::string_view news : allNews) {
        // What counts is having met it once in the whole life, on either device.
        if (m_census.count(Census::news, news) == 0) missed += (missed.empty() ? "" : ", ") + std::string(news);
    }
    return missed;
}

bool Newcomer::tellLife(std::uint64_t seed) {
    // Tells the events, which runMany() leaves out; its output names the seed to pass here.
    Newcomer newcomer(seed, Story::Detail::events);
    const std::string fault = newcomer.live();
    std::printf("%s%s\n", newcomer.m_simulation.story.text().c_str(), fault.empty() ? "All is well." : fault.c_str());
    return fault.empty();
}

bool Newcomer::runMany(std::uint64_t first, std::uint64_t count) {
    Census census;
    bool allWell = true;
    for (std::uint64_t seed = first; seed < first + count; ++seed) {
        Newcomer newcomer(seed);
        const std::string fault = newcomer.live(), missed = newcomer.missedNews();
        // Only a fault makes the run fail. Missed news and unseen screens are printed, but they
        // are a matter of luck too.
        allWell = allWell && fault.empty();
        // Each newcomer is gone at the end of her turn, so her census is added to the common one
        // before that.
        census.addSaved(newcomer.m_census.save());
        if (fault.empty() && missed.empty()) continue;
        std::printf("./test simulation --newcomer %s\n%s%s%s\n", std::to_string(seed).c_str(), fault.c_str(),
                    missed.empty() ? "" : "never met: ", missed.c_str());
    }
    std::string unseen;
    for (const std::string& screen : Coverage::allScreens()) {
        // A screen that only others get to counts as seen, so that the list at the end names just
        // those worth looking into.
        const bool isSeen = census.count(Census::screens, screen) > 0 || std::ranges::count(screensOfOthers, screen);
        if (!isSeen) unseen += " " + screen;
    }
    std::printf("%sOf the screens, these should have been seen:%s\n", census.report().c_str(), unseen.c_str());
    return allWell;
}

}  // namespace marovell
