#pragma once

#include "service/economy/Ranking.h"

namespace marovell::economy {

struct Tier {
    Money pool;
    int wheelPercent;  // of the daily wheel's prize
    int timeFactor;    // of the time bonus
    Money bestBot;     // earns that in a day: some hours at the table of his tier
};

// A place on the league's ladder.
struct Standing {
    static constexpr int tiers = 6;
    static constexpr int stepsInTier = 3;

    const Tier& rules() const;       // who is in no league has those of the first tier
    Standing after(int rank) const;  // of a day
    bool operator==(const Standing&) const = default;

    int tier = 0;  // both from 1; 0 for who is in no league yet
    int step = 0;
};

// A group of persons who play for one day on one step of the ladder. Bots fill it up.
struct LeagueGame {
    static constexpr int size = 50;

    static LeagueGame of(std::int64_t gameUid);
    std::int64_t uid() const;

    Day day;
    Standing standing;
    int group = 0;
};

// A person's day in the league. Rank and prize are known when it is over.
struct LeagueDay {
    LeagueGame game;
    Money points = 0;
    int rank = 0;
    Money prize = 0;
    bool isLate = false;  // he came when nobody could win points any more, and keeps his standing
};

// The daily contest for all from level 4. The best of a group go up a step and the worst down; prizes go to the inbox.
class League : Area {
public:
    static constexpr int fromLevel = 4;

    explicit League(Economy& economy);

    // Closes a player's last day, when that is over, and puts him into a group for today.
    void renew(std::int64_t uid);

    void score(std::int64_t uid, Money points);

    Standing standing(std::int64_t uid) const;
    std::vector<LeagueDay> history(std::int64_t uid) const;  // today, then his last day before

    // As it is now for one of its players; without rows for anybody else.
    Ranking ranking(std::int64_t uid, std::int64_t gameUid);

    // For scenes: his only day so far was yesterday, and he has earned a rank there.
    void playYesterday(std::int64_t uid, Standing standing, int rank);

private:
    LeagueGame join(std::int64_t uid, Day day, Standing standing);
    int close(std::int64_t uid, const LeagueGame& game);  // tells his rank
    Ranking rankingAfter(const LeagueGame& game, Seconds played) const;
};

}  // namespace marovell::economy
