#pragma once

#include "platform/Signal.h"
#include "service/economy/Area.h"
#include "service/store/Level.h"

namespace marovell::economy {

struct Progress {
    std::int64_t uid;
    std::int64_t gained;
    std::int64_t experience;  // after it
    Level level;
    Money bonus = 0;  // for a new level, if it is in the wallet already
};

struct LevelUp {
    std::int64_t uid;
    int from;
    int to;
    Money toCollect = 0;  // in a popup at home
};

// Experience, and the bonus for each new level. The table's banner shows that it is paid. Where there is none, in the
// tutorial and for a hand that he has left, it is owed until he is next home from a table, and a popup adds it.
class Levels : Area {
public:
    static constexpr int ofEventMission = 3;  // which brings a ticket

    explicit Levels(Economy& economy);

    Progress gain(std::int64_t uid, std::int64_t experience, bool hasBanner = true);
    void raise(std::int64_t uid, int level, bool hasBanner = true);  // to that level, unless he has it
    void payOwed(std::int64_t uid);                                  // and tells the client of it

    Signal<const Progress&> progressed;
    Signal<const LevelUp&> levelledUp;
};

}  // namespace marovell::economy
