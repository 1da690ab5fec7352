/*
 * Passes what happens at the tables on to statistics, missions, buddies, league, top 100 and
 * levels. Each report calls catchUp() inside its transaction before it counts anything. The
 * channel code decides who hears of it: the tutorial reaches statistics and levels, but not
 * missions or rankings.
 */
#include "service/economy/Economy.h"

namespace marovell::economy {
namespace {

constexpr int experienceOfHand = 10;
constexpr int experienceOfProfit = 20;
constexpr int levelAfterTutorial = 2;

}  // namespace

Progress PlayReports::handSettled(std::int64_t uid, const SettledHand& deal) {
    return m_economy.store.transaction([&] {
        const ChannelCode channel{deal.channel};
        m_economy.catchUp(uid);
        m_economy.statistics.count(uid, deal);
        if (channel.play() != Play::tutorial) {
            m_economy.missions.count(uid, deal);
            m_economy.buddies.meet(uid, deal.bots);
        }
        // In a tournament the prize scores instead, in placeFixed(), so the profit of its hands
        // must stay out here.
        if (channel.play() == Play::cash && deal.profit > 0) {
            m_economy.league.score(uid, deal.profit);
            m_economy.top100.score(uid, channel, deal.profit);
        }
        // A hand won on channel 250 gives 20 * 2 = 40, one lost or pushed 10 * 2 = 20.
        const int experience = (deal.profit > 0 ? experienceOfProfit : experienceOfHand) * channel.firstDigit();
        return m_economy.levels.gain(uid, experience, deal.seen && channel.play() != Play::tutorial);
    });
}

void PlayReports::tournamentEntered(std::int64_t uid, int code) {
    const ChannelCode channel{code};
    // Cash, the tutorial and spin and go have no rounds, so they end here before a transaction is
    // opened.
    if (!channel.isRound()) return;
    m_economy.store.transaction([&] {
        m_economy.catchUp(uid);
        m_economy.missions.count(uid, channel.isFinal() ? Deed::finalEntered : Deed::firstRoundEntered);
    });
}

void PlayReports::placeFixed(std::int64_t uid, int code, int place, Money prize) {
    m_economy.store.transaction([&] {
        const ChannelCode channel{code};
        m_economy.catchUp(uid);
        const bool isLesson = channel.play() == Play::tutorial;  // where he can choose the cards, so it counts once
        // The claim comes last in the condition, so a lesson that he loses doesn't use it up and a
        // tournament never touches it.
        if (place == 1 && (!isLesson || m_economy.claims.first(uid, "tutorial win"))) {
            m_economy.statistics.countWin(uid, channel);
        }
        // A lesson ends here whatever his place was, before the missions and the rankings.
        if (isLesson) return m_economy.levels.raise(uid, levelAfterTutorial, false);
        if (place == 1) m_economy.missions.count(uid, Deed::tournamentWon);
        m_economy.league.score(uid, prize);
        m_economy.top100.score(uid, channel, prize);
    });
}

}  // namespace marovell::economy
