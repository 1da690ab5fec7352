#pragma once

#include "platform/Signal.h"
#include "service/economy/Area.h"
#include "service/economy/Play.h"
#include "service/economy/Reward.h"

namespace marovell::economy {

// What a mission counts.
enum class Deed {
    handWon,
    blackjack,
    tournamentWon,
    dealerBust,
    doubleWon,
    splitWon,
    firstRoundEntered,
    fiveInARow,
    finalEntered,
    giftSent
};

// A mission as the client's own table knows it.
struct MissionKind {
    int key;
    Deed deed;
    int goal;
    Reward reward;
};

struct Mission {
    enum Term { daily, weekly };

    bool achieved() const { return count >= kind.goal; }
    bool canSkip() const { return term == daily && !skipped && !achieved(); }

    Term term;
    std::int64_t period;  // its day or week
    MissionKind kind;
    Money reward = 0;  // as it was when he got the mission
    int count = 0;
    bool skipped = false;  // it has taken the place of another
    bool paid = false;
};

// Each player has one mission for the day and one for the week. An achieved one stays until it is paid. The daily ones
// are drawn, and none comes again until all others of his level have come.
class Missions : Area {
public:
    explicit Missions(Economy& economy);

    static const std::vector<MissionKind>& kinds();  // all that there are

    Mission current(std::int64_t uid, Mission::Term term);
    bool skip(std::int64_t uid);  // the daily one for another; false when he may not

    void count(std::int64_t uid, const SettledHand& deal);
    void count(std::int64_t uid, Deed deed, int times = 1);
    Signal<std::int64_t, const Mission&> progressed;  // never beyond the goal, or the client's popup would pay again

    // Books the reward of an achieved mission, which the client's popup adds.
    void collect(std::int64_t uid, int key);
    void collectAll(std::int64_t uid);

    void keep(std::int64_t uid, const Mission& mission);

private:
    Mission give(std::int64_t uid, Mission mission);
    MissionKind draw(std::int64_t uid, int last);
};

}  // namespace marovell::economy
