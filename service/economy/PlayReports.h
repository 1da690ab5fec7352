#pragma once

#include "service/economy/Levels.h"

namespace marovell::economy {

// What the tables tell of persons, once each. Experience, statistics, missions, league and top 100 follow from it. Each
// report is booked as a whole, by itself or as a part of the table's transaction.
class PlayReports : Area {
public:
    using Area::Area;

    Progress handSettled(std::int64_t uid, const SettledHand& deal);
    void tournamentEntered(std::int64_t uid, int channel);                   // when the entry is taken
    void placeFixed(std::int64_t uid, int channel, int place, Money prize);  // the table has paid the prize
};

}  // namespace marovell::economy
