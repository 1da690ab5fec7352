/*
 * Counts what a player achieves, in two places: plain numbers go to tallies under a name,
 * tournament wins to a table with a row for each player and channel. of() reads both back into a
 * Career. One array ties each plain field to the name of its tally, and reading, counting and
 * adding careers up all go through it.
 */
#include "service/economy/Economy.h"

namespace marovell::economy {
namespace {

// A new plain field of Career needs a row here, or it is neither read nor counted. The names are
// keys of stored tallies: rename one and its old count is no longer found.
const std::pair<int Career::*, const char*> careerTallies[] = {
    {&Career::deals, "deals"},
    {&Career::handsWon, "hands won"},
    {&Career::longestStreak, "longest streak"},
    {&Career::blackjacks, "blackjacks"},
    {&Career::dealerBlackjacks, "dealer's blackjacks"},
    {&Career::doublesWon, "doubles won"},
    {&Career::splitsWon, "splits won"},
    {&Career::leaguesWon, "leagues won"},
    {&Career::weeksInTop100, "weeks in a top 100"},
};

int winsOfKind(const Career& career, bool (ChannelCode::*isOfKind)() const) {
    int sum = 0;
    for (const auto& [channel, count] : career.wins) sum += (ChannelCode{channel}.*isOfKind)() ? count : 0;
    return sum;
}

}  // namespace

int Career::roundsWon() const {
    return winsOfKind(*this, &ChannelCode::isRound);
}

int Career::spinsWon() const {
    return winsOfKind(*this, &ChannelCode::isSpinAndGo);
}

void Career::add(const Career& later) {
    // Taken before the loop, which adds up every field: streaks of 4 and 6 would become 10, so the
    // larger, 6, is put back after it.
    const int streak = std::max(longestStreak, later.longestStreak);
    for (const auto& [what, name] : careerTallies) this->*what += later.*what;
    longestStreak = streak;
    for (const auto& [channel, count] : later.wins) wins[channel] += count;
}

Statistics::Statistics(Economy& economy) : Area(economy) {
    economy.store.prepare("statistics", {{"create table tournament_win (uid integer, channel integer,"
                                          " count integer not null, primary key (uid, channel))"},
                                         // Nobody reads these any more.
                                         {"replace into tally select uid, 'free-bet hands', 0, value from tally"
                                          " where name = 'deals'"}});
}

Career Statistics::of(std::int64_t uid) const {
    Career career;
    for (const auto& [what, name] : careerTallies) career.*what = int(m_economy.tallies(uid, name).get());
    for (const SqlRow& row : m_economy.store.run("select channel, count from tournament_win where uid = ?", {uid})) {
        career.wins[int(row.integer("channel"))] = int(row.integer("count"));
    }
    return career;
}

void Statistics::count(std::int64_t uid, const SettledHand& deal) {
    add(uid, &Career::deals);
    if (deal.dealerBlackjack) add(uid, &Career::dealerBlackjacks);
    const Tally streak = m_economy.tallies(uid, "streak");
    for (const SettledHand::Hand& hand : deal.hands) {
        if (hand.blackjack) add(uid, &Career::blackjacks);
        if (hand.outcome == hand.lost) streak.set(0);
        // A hand that is neither lost nor won leaves the streak as it is.
        if (hand.outcome != hand.won) continue;
        add(uid, &Career::handsWon);
        if (hand.doubled) add(uid, &Career::doublesWon);
        if (hand.split) add(uid, &Career::splitsWon);
        // A streak grows by one at a time, so one more is enough to keep up: with a longest of 3,
        // the fourth win in a row makes it 4.
        if (streak.add() > m_economy.tallies(uid, "longest streak").get()) add(uid, &Career::longestStreak);
    }
}

// The tutorial is played in Rio.
void Statistics::countWin(std::int64_t uid, ChannelCode channel, int times) {
    // The first win inserts the row and later ones add to it. A negative number of times lowers
    // the count, which the staging of scenes relies on.
    m_economy.store.run("insert into tournament_win values (?1, ?2, ?3) on conflict do update set count = count + ?3",
                        {uid, channel.play() == Play::tutorial ? ChannelCode::rio : channel.code, times});
}

void Statistics::countLeagueWon(std::int64_t uid) {
    add(uid, &Career::leaguesWon);
}

void Statistics::countWeekInTop100(std::int64_t uid) {
    add(uid, &Career::weeksInTop100);
}

void Statistics::add(std::int64_t uid, int Career::* what) {
    for (const auto& [known, name] : careerTallies) {
        if (known == what) m_economy.tallies(uid, name).add();
    }
}

}  // namespace marovell::economy
