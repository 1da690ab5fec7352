#pragma once

#include <map>

#include "service/economy/Area.h"
#include "service/economy/Play.h"

namespace marovell::economy {

// What a player has achieved in all his time.
struct Career {
    static constexpr int handsForTournament = 3;  // that its winner has won, at least

    int deals = 0;
    int handsWon = 0;
    int longestStreak = 0;
    int blackjacks = 0;
    int dealerBlackjacks = 0;
    int doublesWon = 0;
    int splitsWon = 0;
    int leaguesWon = 0;
    int weeksInTop100 = 0;
    std::map<int, int> wins = {};  // of tournaments, by channel

    int winsIn(int channel) const { return wins.contains(channel) ? wins.at(channel) : 0; }
    int roundsWon() const;
    int spinsWon() const;
    void add(const Career& later);
};

// Keeps the careers of persons.
class Statistics : Area {
public:
    explicit Statistics(Economy& economy);

    Career of(std::int64_t uid) const;

    void count(std::int64_t uid, const SettledHand& deal);
    void countWin(std::int64_t uid, ChannelCode channel, int times = 1);
    void countLeagueWon(std::int64_t uid);
    void countWeekInTop100(std::int64_t uid);

private:
    void add(std::int64_t uid, int Career::* what);
};

}  // namespace marovell::economy
