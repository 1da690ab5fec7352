#pragma once

#include <array>
#include <span>
#include <string>
#include <string_view>

#include "service/economy/Play.h"
#include "service/economy/Ranking.h"
#include "service/economy/Statistics.h"

namespace marovell::economy {

// One of the weekly rankings.
struct Board {
    static constexpr int size = 100;
    using Prizes = std::array<std::int64_t, 4>;  // for the first three ranks, and for the others that get one

    static std::span<const Board> all();
    static const Board* named(std::string_view type);

    bool counts(ChannelCode played) const;
    int winsOf(const Career& career) const;
    bool isFor(const Bot& bot) const;
    bool countsChips() const { return ticket.empty(); }  // and not wins in a city
    double botsEndScore(int rank) const;

    std::string_view type;
    int channel;       // of the spin-and-gos the first; 0 for the cash tables
    Money best, last;  // what its best bot earns, and its hundredth
    Money unit;        // of which scores are whole numbers; in a city, the first prize
    Prizes prizes;
    int lastPaidRank;
    std::string_view ticket = {};  // the item of which the prizes are a count; without one they are chips
};

// The best hundred of a week, on each board. A hundred bots play there too. Prizes go to the inbox.
class Top100 : Area {
public:
    explicit Top100(Economy& economy);

    void score(std::int64_t uid, ChannelCode channel, Money amount);
    void setScore(std::int64_t uid, const Board& board, Week week, Money score);
    Money scoreOf(std::int64_t uid, const Board& board, Week week) const;

    // As a player finds it now. Whoever has no score isn't listed.
    Ranking ranking(std::int64_t uid, const Board& board, Week week) const;

    // Gives a player his prizes of the weeks that are over.
    void closeWeeks(std::int64_t uid);
};

}  // namespace marovell::economy
