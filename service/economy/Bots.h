#pragma once

#include <string>

#include "service/economy/Statistics.h"

namespace marovell::economy {

// A player whom the service makes up. All about him follows from his uid and is never stored. Among a hundred bots with
// uids in a row, no two have one name, and neighbours in a ranking never look alike.
struct Bot {
    static constexpr std::int64_t firstUid = 1'000'000'000;
    static constexpr int count = 1'000'000;  // for tables and rankings
    static constexpr int avatars = 20;

    static bool is(std::int64_t uid) { return uid >= firstUid; }
    static Bot of(std::int64_t uid);

    std::int64_t uid;
    std::string name;  // one word
    int avatar;        // from 1
    int level;
    Money money;
    Money mostMoney;
    int tier;  // in the league
    int step;
    Career career;
};

}  // namespace marovell::economy
