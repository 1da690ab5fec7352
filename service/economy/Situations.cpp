/*
 * Looks a scene up by name in a table of Actor methods and runs the one found on a player's
 * records. Before that, stage() brings the player to a common starting point, with promotions
 * settled and the tutorial complete, so a scene changes just what differs from it. Scenes write
 * through the areas of the economy or set a flag in its staging; a number at the end of a name, as
 * in level-7, reaches the method as Actor::number. It all happens in one transaction, which ends
 * by catching up once more.
 */
#include "service/economy/Situations.h"

#include <charconv>

#include "service/economy/Bots.h"
#include "service/economy/Economy.h"
#include "service/store/People.h"

namespace marovell::economy {
namespace {

// stage() settles every player at this count; startNewDay() puts it back to 0, and the greeting
// and offer scenes to 1.
constexpr int startsWithoutNews = 2;  // the next one brings neither bonuses nor an offer
constexpr int winsOfFirstPendant = 5;
// An index into people(): senders of gifts are taken from here on. findGifts() needs the people
// who play to stand first in that list, as it counts them and subtracts this.
constexpr int firstFriend = 5;  // of the people who play, and as whom nobody signs in
constexpr std::int64_t somebodyElse = Bot::firstUid;

// The player whom a scene is about, and what can be done with him.
struct Actor {
    void beRegular() const {}
    void beNew() const;
    void beNewInSocialNetwork() const { economy.claims.forget(uid, once::socialSignIn); }
    void beNoFanYet() const { economy.claims.forget(uid, once::fanPage); }
    void beVeteran() const;
    void beBroke() const { economy.wallets.set(uid, 0); }

    void startNewDay() const { economy.promotions.settle(uid, 0); }
    void startWeeklyDay() const;
    void hitJackpot() const;
    void beAskedToRate() const;
    void getGreeting() const;
    void getOffer() const;
    // Passes the difference to two, so that spins he already has are made up for: with none it is
    // 2, with five -3.
    void holdSpins() const { economy.wheels.giveSpins(uid, 2 - economy.wheels.spins(uid)); }
    void openSecretBox() const { economy.staging.secretBox = true; }

    void nearLevel() const;
    template <Mission::Term>
    void nearMission() const;
    void nearPendant() const;
    void holdPendants() const;
    void nearMillion() const { economy.wallets.set(uid, 1_M - chips(1)); }
    void nearInvitationStep() const { economy.invitations.bringOneShortOf(uid, number); }

    void findLinks() const;
    void findLetters() const;
    void findSomeGifts() const;
    void findGifts() const;

    template <int tier, int step, int rank>
    void endLeagueDay() const;
    void watchRace() const;
    void winLastWeek() const;
    void findBoardsEmpty() const { economy.staging.emptyBoards = true; }

    void reach(int level) const;
    void setWins(int channel, int wins) const;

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

void Actor::startWeeklyDay() const {
    startNewDay();
    // Days count from 0 here and from 1 in the names: weekly-1 sets day 0.
    economy.promotions.setWeeklyDay(uid, number - 1);
}

void Actor::hitJackpot() const {
    startNewDay();
    economy.staging.jackpot = true;
}

void Actor::beAskedToRate() const {
    // The scene "rate" has no number, and its 0 would make the weekly day -1; so a second actor is
    // made with the last day of the week.
    Actor{economy, uid, daysInWeek}.startWeeklyDay();
    economy.claims.forget(uid, once::rated);
}

void Actor::getGreeting() const {
    economy.promotions.settle(uid, 1);
    economy.claims.forget(uid, once::greetingPackage);
    economy.days.returns(uid).set(0);
    if (economy.players.get(uid).level().number >= Promotions::levelOfVeteran) economy.players.setLevel(uid, 1);
}

void Actor::getOffer() const {
    reach(Promotions::levelOfSpecialOffer);
    economy.promotions.settle(uid, 1);
    economy.claims.first(uid, once::greetingPackage);
}

void Actor::nearLevel() const {
    economy.players.setExperience(uid, Level::numbered(number).begin - 1);
    if (number <= Levels::ofEventMission) economy.claims.forget(uid, once::eventMission);
}

template <Mission::Term term>
void Actor::nearMission() const {
    // Keeps the mission he has and moves its count to one below the goal, so a goal of 10 leaves
    // it at 9. The mark of payment is cleared in case he had reached the goal before.
    Mission mission = economy.missions.current(uid, term);
    mission.count = mission.kind.goal - 1;
    mission.paid = false;
    economy.missions.keep(uid, mission);
}

void Actor::nearPendant() const {
    for (const int channel : {ChannelCode::rio, ChannelCode::lasVegasFinal}) setWins(channel, winsOfFirstPendant - 1);
}

void Actor::holdPendants() const {
    constexpr int winsOfThree = 18, winsOfTwo = 11;
    setWins(ChannelCode::rio, winsOfThree);
    setWins(ChannelCode::lasVegasFinal, winsOfTwo);
}

// The tokens 100 to 104 end in the states 0 to 4.
void Actor::findLinks() const {
    // 100 is just kept, 101 is claimed below, 102 is a day older than a week, 103 is not kept at
    // all, and 104 is named to the staging.
    const Seconds now = economy.days.now();
    economy.links.keep("100", somebodyElse, now);
    economy.links.keep("101", somebodyElse, now);
    economy.links.keep("102", somebodyElse, now - (daysInWeek + 1) * secondsInDay);
    economy.links.keep("104", somebodyElse, now);
    economy.links.forgetToday(uid);
    economy.links.claim(uid, "101");
    economy.staging.oneLinkTooMany = "104";
}

void Actor::findLetters() const {
    const LeagueGame league{economy.days.today(uid) - 1, {2, 1}};
    const Letter letters[] = {
        {Letter::notice, 100_K, {}, "top100_50", "Congratulations! You're Top 50 player!"},
        {Letter::notice, 3, std::string(Item::lasVegasTicket), "top100_2_ticket_las",
         "Congratulations! You’re 2nd player!"},
        {.kind = Letter::leaguePrize, .amount = 60_K, .from = league.uid(), .rank = 3},
        {.kind = Letter::coins, .amount = Gifts::value, .from = somebodyElse},
    };
    for (const int day : {3, 8, 5}) economy.inbox.hearFromTheHouse(uid, day);
    for (const Letter& letter : letters) economy.inbox.put(uid, letter);
    // One tag goes both ways and the next one only towards him, so he has one tie that is returned
    // and one that isn't.
    economy.buddies.tag(somebodyElse, uid);
    economy.buddies.tag(uid, somebodyElse);
    economy.buddies.tag(somebodyElse + 1, uid);
    findSomeGifts();
}

// The first has expired.
void Actor::findSomeGifts() const {
    const Seconds now = economy.days.now();
    economy.gifts.sendFrom(people()[firstFriend], uid, now - Letter::keptFor - secondsInDay);
    for (int nth = 1; nth <= 3; ++nth) economy.gifts.sendFrom(people()[firstFriend + nth], uid, now);
}

// They come from all friends and on several days, so that each of them pays.
void Actor::findGifts() const {
    const int friends = int(std::ranges::count(people(), true, &Person::plays)) - firstFriend;
    for (int nth = 0; nth < number; ++nth) {
        // Goes once round the friends before it steps back a day, and wraps after six days. With
        // 40 friends, the gift with nth 85 comes from the sixth of them (85 % 40 = 5) and is two
        // days old (85 / 40 = 2). There must be at least one friend, since it divides by their
        // number.
        const Seconds age = nth / friends % (daysInWeek - 1) * secondsInDay;
        economy.gifts.sendFrom(people()[firstFriend + nth % friends], uid, economy.days.now() - age);
    }
}

template <int tier, int step, int rank>
void Actor::endLeagueDay() const {
    // The level comes first, then yesterday's league, and the new day last, so that it starts with
    // that league already played. league-down, for one, has him finish 45th in step 1 of tier 3.
    reach(League::fromLevel);
    economy.league.playYesterday(uid, {tier, step}, rank);
    startNewDay();
}

void Actor::watchRace() const {
    reach(League::fromLevel);
    economy.staging.race = true;
}

void Actor::winLastWeek() const {
    for (const Board& board : Board::all()) {
        const Week lastWeek = economy.days.week(uid) - 1;
        // One unit above the best row puts him ahead of everybody on the board; the ranking must
        // have a row for this.
        const Money best = economy.top100.ranking(uid, board, lastWeek).rows().front().score;
        economy.top100.setScore(uid, board, lastWeek, best + board.unit);
    }
    // The scores have to be set by now, since closeWeeks() reads the ranks from them and writes
    // the prize letters. setScore() opens the rows again, so a second staging brings prizes once
    // more.
    economy.top100.closeWeeks(uid);
    economy.staging.weekIsOver = true;
}

void Actor::reach(int level) const {
    if (economy.players.get(uid).level().number < level) economy.players.setLevel(uid, level);
}

void Actor::setWins(int channel, int wins) const {
    // countWin() adds, so the difference is passed: from 7 wins to 4 it is -3.
    economy.statistics.countWin(uid, {channel}, wins - economy.statistics.of(uid).winsIn(channel));
}

struct Situation {
    std::string_view name;
    void (Actor::*stage)() const;
    int least = 0;  // of the number with which its name ends
    // 0 marks a scene without a number, whose name must match in full.
    int most = 0;
};

const Situation situations[] = {
    {"regular", &Actor::beRegular},
    {"notice", &Actor::beRegular},
    {"welcome", &Actor::beNew},
    {"social-bonus", &Actor::beNewInSocialNetwork},
    {"fan", &Actor::beNoFanYet},
    {"fan-thanks", &Actor::beNoFanYet},
    {"veteran", &Actor::beVeteran},
    {"broke", &Actor::beBroke},
    {"daily", &Actor::startNewDay},
    {"weekly-", &Actor::startWeeklyDay, 1, daysInWeek},
    {"jackpot", &Actor::hitJackpot},
    {"rate", &Actor::beAskedToRate},
    {"greeting", &Actor::getGreeting},
    {"offer", &Actor::getOffer},
    {"mega", &Actor::holdSpins},
    {"secret-box", &Actor::openSecretBox},
    {"level-", &Actor::nearLevel, 2, 999},
    {"mission", &Actor::nearMission<Mission::daily>},
    {"weekly-mission", &Actor::nearMission<Mission::weekly>},
    {"pendant", &Actor::nearPendant},
    {"collector", &Actor::holdPendants},
    {"millionaire", &Actor::nearMillion},
    {"invite-", &Actor::nearInvitationStep, 1, Invitations::steps},
    {"links", &Actor::findLinks},
    {"inbox", &Actor::findLetters},
    {"gifts-", &Actor::findGifts, 1, 200},
    {"league-up", &Actor::endLeagueDay<2, 3, 1>},
    {"league-down", &Actor::endLeagueDay<3, 1, 45>},
    {"league-star", &Actor::endLeagueDay<4, 3, 1>},
    {"league-legend", &Actor::endLeagueDay<5, 3, 1>},
    {"league-step-up", &Actor::endLeagueDay<2, 2, 8>},
    {"league-stay", &Actor::endLeagueDay<2, 2, 21>},
    {"league-step-down", &Actor::endLeagueDay<2, 2, 40>},
    {"league-race", &Actor::watchRace},
    {"top100", &Actor::winLastWeek},
    {"top100-empty", &Actor::findBoardsEmpty},
};

// The situation, and the number in its name.
std::pair<const Situation*, int> findSituation(std::string_view name) {
    for (const Situation& situation : situations) {
        if (situation.most == 0 && name == situation.name) return {&situation, 0};
        if (situation.most == 0 || !name.starts_with(situation.name)) continue;
        int number = 0;
        // The digits must reach the end of the name. weekly-mission starts like weekly- but stops
        // at the m, so the search goes on to its own row. weekly- alone, or a number too large for
        // an int, leaves number at 0, which is below the least of each of these scenes.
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
    for (const Situation& situation : situations) {
        names.push_back(std::string(situation.name) + (situation.most ? "N" : ""));
    }
    return names;
}

void Situations::stage(Economy& economy, std::int64_t uid, const std::string& name) {
    const auto found = findSituation(name);
    if (!found.first) throw std::invalid_argument("no scene \"" + name + "\" is about a player");
    economy.store.transaction([&] {
        economy.enter(uid);
        economy.catchUp(uid);
        // The common start comes before the scene, since scenes like welcome and daily take parts
        // of it back.
        economy.promotions.settle(uid, startsWithoutNews);
        for (const char* key : {Tutorial::firstGame, Tutorial::roundGuide}) {
            economy.tutorial.setStatus(uid, key, Tutorial::complete);
        }
        std::invoke(found.first->stage, Actor{economy, uid, found.second});
        economy.catchUp(uid);
    });
}

}  // namespace marovell::economy
