#pragma once

#include <functional>
#include <map>
#include <string>
#include <vector>

#include "core/Property.h"
#include "core/records/SMissionInfo.h"
#include "core/records/SWeeklyInfo.h"

namespace marovell {

// The missions and weekly bonuses that there are, as the resource "missiontabledata" lists them and in the player's
// language. They are read once, when this is made; without that resource there are none.
class MissionTables {
public:
    struct BonusTicket {
        int name;  // a text of two lines
        std::string img;
    };

    MissionTables();

    Property<std::vector<SMissionInfo>> gs_vTodayMissionTable;
    Property<std::vector<SMissionInfo>> gs_vWeeklyMissionTable;
    Property<std::vector<SMissionInfo>> gs_vInviteMissionTable;  // its steps
    Property<std::vector<SWeeklyInfo>> gs_vWeeklyBonusTable;

    // The tickets that a day of the weekly bonus may name in place of an amount.
    static const std::map<std::string, BonusTicket, std::less<>>& gs_oHashWeeklyBonusTicketData();

    // Nothing for an unknown type.
    const SMissionInfo* getTodayMissionInfo(int type) const;
    const SMissionInfo* getWeeklyMissionInfo(int type) const;
};

}  // namespace marovell
