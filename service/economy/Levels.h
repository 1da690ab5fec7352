#pragma once

#include "platform/Signal.h"
#include "service/economy/Area.h"
#include "service/economy/Play.h"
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
    Money owed = 0;  // the bonus that a popup is to add
};

// Experience, and the bonus for each new level. At a cash table that is paid at once, and a banner shows it. After a
// tournament, or a hand that he has left, a popup at home adds it to what the client has read, so it is owed until
// then.
class Levels : Area {
public:
    static constexpr int ofEventMission = 3;  // which brings a ticket

    explicit Levels(Economy& economy);

    Progress gain(std::int64_t uid, std::int64_t experience, Play play, bool isSeen = true);
    void raise(std::int64_t uid, int level, Play play);  // to that level, unless he has it

    // Tells the client of the bonuses that are owed and that it doesn't know of yet.
    void announce(std::int64_t uid);
    void payOwed(std::int64_t uid);

    Signal<const Progress&> progressed;
    Signal<const LevelUp&> levelledUp;
};

}  // namespace marovell::economy
