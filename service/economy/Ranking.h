#pragma once

#include <functional>
#include <vector>

#include "service/economy/Days.h"

namespace marovell::economy {

struct Bot;

struct Ranked {
    std::int64_t uid;
    Money score;
};

// The bots of one league or board. Each has a score with which he ends, and earns it in three sittings a day, in uneven
// steps every few minutes. All of that follows from the seed, so nothing of it is stored. No two of them have one name,
// and neighbours never look alike.
struct Rivals {
    static constexpr Seconds endOfPlay = secondsInDay - 10 * 60;  // when the client's clock of the league ends

    // When there are fewer of them, because a person has joined, the others are still the same.
    std::vector<Ranked> after(Seconds played) const;

    std::int64_t seed;
    int count;
    int days;                                                                 // of the contest
    std::function<double(int rank)> endScore;                                 // of each one, from the first on
    int spreadPercent = 0;                                                    // give or take
    Money unit = chips(1);                                                    // of which scores are whole numbers
    std::function<bool(const Bot&)> plays = [](const Bot&) { return true; };  // in this contest

private:
    std::vector<std::int64_t> uids() const;
};

// Players from the best down. Ties go to bots, then to the lower uid.
class Ranking {
public:
    Ranking(std::vector<Ranked> persons, const std::vector<Ranked>& bots);

    const std::vector<Ranked>& rows() const { return m_rows; }
    int rankOf(std::int64_t uid) const;  // from 1; 0 when he isn't listed

private:
    std::vector<Ranked> m_rows;
};

}  // namespace marovell::economy
