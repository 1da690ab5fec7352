#include "service/economy/Situations.h"

#include <charconv>

#include "service/economy/Bots.h"
#include "service/economy/Economy.h"
#include "service/store/People.h"

namespace marovell::economy {
namespace {

constexpr int startsWithoutNews = 2;  // the next one brings neither bonuses nor an offer
constexpr int winsOfFirstPendant = 5;
constexpr std::int64_t somebodyElse = Bot::firstUid;

// The player whom a scene is about.
struct Actor {
    void startNewDay() const { economy.promotions.settle(uid, 0); }
    void startSecondTime() const { economy.promotions.settle(uid, 1); }
    void reach(int level) const {
        if (economy.players.get(uid).level().number < level) economy.players.setLevel(uid, level);
    }

    void beNew() const;
    void beVeteran() const;
    void beOneShortOfLevel() const;
    void beOneShortOf(Mission::Term term) const;
    void findLinks() const;
    void findLetters() const;
    void findGifts() const;
    void endLeagueDay(Standing standing, int rank) const;
    void winLastWeek() const;

    Economy& economy;
    std::int64_t uid;
    int number;  // in the scene's name
};

void Actor::beNew() const {
    economy.claims.forget(uid, once::welcome);
    for (const char* key : {Tutorial::firstGame, Tutorial::roundGuide}) economy.tutorial.setStatus(uid, key, 0);
}

void Actor::beVeteran() const {
    economy.players.setLevel(uid, 25);
    economy.wallets.set(uid, 5_B);
    for (const auto ticket : {Item::lasVegasTicket, Item::sydneyTicket, Item::macauTicket}) {
        economy.belongings.set(uid, ticket, 3);
    }
}

void Actor::beOneShortOfLevel() const {
    economy.players.setExperience(uid, Level::numbered(number).begin - 1);
    if (number <= Levels::ofEventMission) economy.claims.forget(uid, once::eventMission);
}

void Actor::beOneShortOf(Mission::Term term) const {
    Mission mission = economy.missions.current(uid, term);
    mission.count = mission.kind.goal - 1;
    mission.paid = false;
    economy.missions.keep(uid, mission);
}

// The tokens 100 to 104 end in the states 0 to 4.
void Actor::findLinks() const {
    const Seconds now = economy.days.now();
    economy.links.keep("100", somebodyElse, now);
    economy.links.keep("101", somebodyElse, now);
    economy.links.keep("102", somebodyElse, now - (daysInWeek + 1) * secondsInDay);
    economy.links.keep("104", somebodyElse, now);
    economy.links.claim(uid, "101");
    economy.staging.oneLinkTooMany = "104";
}

void Actor::findLetters() const {
    const LeagueGame league{economy.days.today(uid) - 1, {2, 1}};
    const Letter letters[] = {
        {Letter::notice, 25_K, {}, "gift_", "A little something from the house. Good luck!"},
        {Letter::notice, 1, std::string(Item::sydneyTicket), "gift_ticket", "A seat in the final is waiting for you."},
        {Letter::notice, 1, "i_avatar_default_7", "gift_avatar", "Try a new look at the tables."},
        {Letter::notice, 100_K, {}, "top100_50", "Congratulations! You're Top 50 player!"},
        {Letter::notice, 3, std::string(Item::lasVegasTicket), "top100_2_ticket_las",
         "Congratulations! You’re 2nd player!"},
        {.kind = Letter::leaguePrize, .amount = 60_K, .from = league.uid(), .rank = 3},
        {.kind = Letter::coins, .amount = Gifts::value, .from = somebodyElse},
    };
    for (const Letter& letter : letters) economy.inbox.put(uid, letter);
    economy.buddies.tag(somebodyElse, uid);
    economy.buddies.tag(uid, somebodyElse);
    economy.buddies.tag(somebodyElse + 1, uid);
    findGifts();
}

// One from each friend who plays; the first has expired.
void Actor::findGifts() const {
    const std::string me = economy.players.get(uid).socialId;
    Seconds age = Letter::keptFor + secondsInDay;
    for (const Person& person : people()) {
        if (me.empty() || !person.plays || person.id == me) continue;
        const Seconds date = economy.days.now() - std::exchange(age, 0);
        economy.appRequests.send({0, person.id, "Here are some chips for you!", Gifts::dataOf(Gifts::gift), date},
                                 {me});
    }
}

void Actor::endLeagueDay(Standing standing, int rank) const {
    reach(League::fromLevel);
    economy.league.playYesterday(uid, standing, rank);
    startNewDay();
}

void Actor::winLastWeek() const {
    for (const Board& board : Board::all()) {
        economy.top100.setScore(uid, board, economy.days.week(uid) - 1, board.best + board.unit);
    }
    economy.top100.closeWeeks(uid);
    economy.staging.weekIsOver = true;
}

struct Situation {
    std::string_view name;
    void (*stage)(const Actor& he);
    int least = 0;  // of the number with which its name ends
    int most = 0;
};

// clang-format off
const Situation situations[] = {
    {"regular", [](const Actor&) {}},
    {"welcome", [](const Actor& he) { he.beNew(); }},
    {"social-bonus", [](const Actor& he) { he.economy.claims.forget(he.uid, once::socialSignIn); }},
    {"daily", [](const Actor& he) { he.startNewDay(); }},
    {"jackpot", [](const Actor& he) { he.startNewDay(); he.economy.staging.jackpot = true; }},
    {"weekly-", [](const Actor& he) { he.startNewDay(); he.economy.promotions.setWeeklyDay(he.uid, he.number - 1); }, 1, daysInWeek},
    {"mega", [](const Actor& he) { he.economy.wheels.giveSpins(he.uid, 2 - he.economy.wheels.spins(he.uid)); }},
    {"greeting", [](const Actor& he) { he.startSecondTime(); he.economy.claims.forget(he.uid, once::greetingPackage); }},
    {"offer", [](const Actor& he) { he.startSecondTime(); he.reach(3); he.economy.claims.first(he.uid, once::greetingPackage); }},
    {"rate", [](const Actor& he) { he.startNewDay(); he.economy.promotions.setWeeklyDay(he.uid, daysInWeek - 1); he.economy.claims.forget(he.uid, once::rated); }},
    {"secret-box", [](const Actor& he) { he.economy.staging.secretBox = true; }},
    {"fan", [](const Actor& he) { he.economy.claims.forget(he.uid, once::fanPage); }},
    {"fan-thanks", [](const Actor& he) { he.economy.claims.forget(he.uid, once::fanPage); }},
    {"veteran", [](const Actor& he) { he.beVeteran(); }},
    {"level-", [](const Actor& he) { he.beOneShortOfLevel(); }, 2, 999},
    {"mission", [](const Actor& he) { he.beOneShortOf(Mission::daily); }},
    {"weekly-mission", [](const Actor& he) { he.beOneShortOf(Mission::weekly); }},
    {"pendant", [](const Actor& he) { he.economy.statistics.countWin(he.uid, {ChannelCode::rio}, winsOfFirstPendant - 1 - he.economy.statistics.of(he.uid).winsIn(ChannelCode::rio)); }},
    {"millionaire", [](const Actor& he) { he.economy.wallets.set(he.uid, 1_M - chips(1)); }},
    {"invite-", [](const Actor& he) { he.economy.invitations.bringOneShortOf(he.uid, he.number); }, 1, Invitations::steps},
    {"broke", [](const Actor& he) { he.economy.wallets.set(he.uid, 0); }},
    {"links", [](const Actor& he) { he.findLinks(); }},
    {"inbox", [](const Actor& he) { he.findLetters(); }},
    {"league-up", [](const Actor& he) { he.endLeagueDay({2, 3}, 1); }},
    {"league-down", [](const Actor& he) { he.endLeagueDay({3, 1}, 45); }},
    {"league-step-up", [](const Actor& he) { he.endLeagueDay({2, 2}, 8); }},
    {"league-stay", [](const Actor& he) { he.endLeagueDay({2, 2}, 21); }},
    {"league-step-down", [](const Actor& he) { he.endLeagueDay({2, 2}, 40); }},
    {"league-race", [](const Actor& he) { he.reach(League::fromLevel); he.economy.staging.race = true; }},
    {"top100", [](const Actor& he) { he.winLastWeek(); }},
    {"top100-empty", [](const Actor& he) { he.economy.staging.emptyBoards = true; }},
    {"notice", [](const Actor&) {}},
};
// clang-format on

// With the number in the name.
std::pair<const Situation*, int> findSituation(std::string_view name) {
    for (const Situation& situation : situations) {
        if (situation.most == 0 && name == situation.name) return {&situation, 0};
        if (situation.most == 0 || !name.starts_with(situation.name)) continue;
        int number = 0;
        const char* const end = std::from_chars(name.begin() + situation.name.size(), name.end(), number).ptr;
        if (end == name.end() && number >= situation.least && number <= situation.most) return {&situation, number};
    }
    return {};
}

}  // namespace

bool Situations::has(const std::string& name) {
    return findSituation(name).first != nullptr;
}

std::vector<std::string> Situations::names() {
    std::vector<std::string> names;
    for (const Situation& situation : situations)
        names.push_back(std::string(situation.name) + (situation.most ? "N" : ""));
    return names;
}

void Situations::stage(Economy& economy, std::int64_t uid, const std::string& name) {
    const auto found = findSituation(name);
    if (!found.first) throw std::invalid_argument("no scene \"" + name + "\" is about a player");
    economy.store.transaction([&] {
        economy.enter(uid);
        economy.catchUp(uid);
        economy.promotions.settle(uid, startsWithoutNews);
        for (const char* key : {Tutorial::firstGame, Tutorial::roundGuide}) {
            economy.tutorial.setStatus(uid, key, Tutorial::complete);
        }
        found.first->stage({economy, uid, found.second});
        economy.catchUp(uid);
    });
}

}  // namespace marovell::economy
