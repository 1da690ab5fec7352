#pragma once

#include <string>

#include "service/economy/Statistics.h"
#include "service/tables/Channel.h"

namespace marovell::economy {

// A player whom the service makes up. All about him follows from his uid and is never stored. Whoever shows a bot asks
// here how strong and how rich he is, so that tables, profiles and rankings agree.
struct Bot {
    static constexpr std::int64_t firstUid = 1'000'000'000;
    static constexpr int count = 1'000'000;  // for tables and rankings
    static constexpr int avatars = 20;

    static bool is(std::int64_t uid) { return uid >= firstUid; }
    static Bot of(std::int64_t uid);

    // Of the free-bet tables only at his own; in all tournaments that he may enter and can pay.
    bool playsAt(const tables::Channel& channel) const;
    Career career() const;  // before the hands that he has played against persons; see Profiles

    std::int64_t uid;
    std::string name;  // one word
    int avatar;        // from 1
    int level;
    const tables::Channel* table;  // the dearest free-bet table that is open at his level
    Money money;                   // which suits that table
    Money mostMoney;
    int tier;  // in the league, by his table; 0 before its first level
};

}  // namespace marovell::economy
