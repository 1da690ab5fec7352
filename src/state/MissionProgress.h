#pragma once

#include <string>
#include <vector>

#include "base/BigInt.h"
#include "core/Property.h"

namespace marovell {

// A step towards a mission, as the platform server has told it.
struct SMissionStep {
    int type = 0;
    std::string money;  // the mission's reward
    int num = 0;        // how often it has been done
};

// How far the player is with his missions, and what he has earned that he is still to be shown.
struct MissionProgress {
    Property<int> gs_iTodayMissionType;
    Property<int> gs_iTodayMissionSuccessNum;
    Property<BigInt> gs_llTodayMissionReward;
    Property<bool> gs_bTodayMissionComplete;
    Property<bool> gs_bRewardTodayMission;   // he has been shown the reward
    Property<bool> gs_bTodayMissionRefresh;  // he may skip the mission

    Property<int> gs_iWeeklyMissionType;
    Property<int> gs_iWeeklyMissionSuccessNum;
    Property<BigInt> gs_llWeeklyMissionReward;
    Property<bool> gs_bWeeklyMissionComplete;
    Property<bool> gs_bRewardWeeklyMission;

    Property<std::vector<SMissionStep>> gs_vCurrentMissionList;  // made at a table, which shows them; the oldest first

    Property<int> gs_iCurrentInviteMissionType;  // the step, from 1; 5 when all are done
    Property<int> gs_iCrrentInviteMissionNum;    // friends invited
    Property<double> gs_nCurrentInviteBonusMoney;

    // The mission to reach level 3.
    Property<bool> gs_bEventMission;  // is running
    Property<std::string> gs_strEventMissionType;
    Property<bool> gs_bEventMissionComplete;

    // What the running game has brought.
    Property<int> gs_iNewLevel;
    Property<double> gs_nLevelupBonusMoney;
    Property<std::vector<int>> gs_vRewardLevel;  // levels that the table has celebrated itself
    Property<int> gs_iCurunLockLevel;            // the highest that has opened something; 0 when none has
    Property<std::string> gs_strUnLockGame;      // "Tournament" or "Table"
    Property<std::string> gs_strUnLockCity;      // its name
};

}  // namespace marovell
