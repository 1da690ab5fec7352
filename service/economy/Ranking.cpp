/*
 * Makes up the scores of rival bots and sorts them together with persons. Rivals::uids() picks the
 * bots, after() gives each the share of his final score that he has earned so far, and Ranking
 * puts all rows in order. The dice are set up anew from the same numbers at each call, so a later
 * time finds the same bots further on.
 */
#include "service/economy/Ranking.h"

#include <algorithm>
#include <cmath>
#include <set>
#include <tuple>

#include "service/economy/Bots.h"
#include "service/economy/Dice.h"

namespace marovell::economy {
namespace {

constexpr int sittingsInDay = 3;
constexpr int strideOfBots = 37;  // the names of uids in a row follow the alphabet, which a ranking shouldn't
constexpr Seconds shortestSitting = 20 * 60;
constexpr Seconds longestSitting = 90 * 60;

// How much of a day's score a bot has earned at some time of that day, from 0 to 1.
double partOfDayEarned(Dice dice, Seconds time) {
    // The steps are drawn alike whatever the time is, so the share never falls during a day. With
    // steps of 3, 5 and 2, of which two are past, it is 8 / 10 = 0.8.
    std::int64_t earned = 0, all = 0;
    for (int sitting = 0; sitting < sittingsInDay; ++sitting) {
        const Seconds length = dice.between(shortestSitting, longestSitting);
        // Begins early enough to end by endOfPlay, from when on the share is 1.
        const Seconds begin = dice.between(1, Rivals::endOfPlay - length);
        for (Seconds moment = begin; moment < begin + length; moment += dice.between(2 * 60, 6 * 60)) {
            const std::int64_t step = dice.between(1, 9);
            all += step;
            if (moment <= time) earned += step;
        }
    }
    return double(earned) / double(all);
}

}  // namespace

std::vector<std::int64_t> Rivals::uids() const {
    std::vector<std::int64_t> uids;
    std::set<std::string> names;
    int lastAvatar = 0;
    // Ends only when enough bots are found, so the contest needs at least count of them that pass
    // all the tests. A smaller count gives the beginning of the same list.
    for (std::int64_t at = Dice({seed}).between(0, Bot::count - 1); std::ssize(uids) < count; at += strideOfBots) {
        const Bot bot = Bot::of(Bot::firstUid + at % Bot::count);
        // The name goes in last, so a bot turned down for his avatar doesn't block it for another.
        if (!plays(bot) || bot.avatar == lastAvatar || !names.insert(bot.name).second) continue;
        uids.push_back(bot.uid);
        lastAvatar = bot.avatar;
    }
    return uids;
}

std::vector<Ranked> Rivals::after(Seconds played) const {
    const std::vector<std::int64_t> bots = uids();
    // Stops at the length of the contest, after which the scores stay final.
    const Day day = std::min<Day>(played / secondsInDay, days);
    std::vector<Ranked> ranked;
    for (int nth = 0; nth < count; ++nth) {
        // A spreadPercent of 10 draws from -1000 to 1000, which makes -0.1 to 0.1.
        const double spread = double(Dice({seed, nth}).between(-spreadPercent * 100, spreadPercent * 100)) / 10'000;
        const double today = day < days ? partOfDayEarned(Dice({seed, nth, day}), played % secondsInDay) : 0;
        // Without spread, an end score of 700 over 7 days stands at 700 * 3.5 / 7 = 350 when half
        // of the fourth day is earned.
        const Money score = std::llround(endScore(nth + 1) * (1 + spread) * (double(day) + today) / days);
        ranked.push_back({bots[nth], score - score % unit});
    }
    return ranked;
}

Ranking::Ranking(std::vector<Ranked> persons, const std::vector<Ranked>& bots) : m_rows(std::move(persons)) {
    m_rows.insert(m_rows.end(), bots.begin(), bots.end());
    // The negated score puts the highest first; false sorts before true, which puts a bot ahead of
    // a person with the same score.
    std::ranges::sort(m_rows, {}, [](const Ranked& row) { return std::tuple(-row.score, !Bot::is(row.uid), row.uid); });
}

int Ranking::rankOf(std::int64_t uid) const {
    const auto row = std::ranges::find(m_rows, uid, &Ranked::uid);
    return row == m_rows.end() ? 0 : int(row - m_rows.begin()) + 1;
}

}  // namespace marovell::economy
