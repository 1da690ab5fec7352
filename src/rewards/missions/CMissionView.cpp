/*
 * Shows the missions of the day and of the week with their progress and reward. The constructor
 * sets up only the animations and the skip button; refresh() reads the current values from the
 * mission manager and has fill() write both halves, also after a skip has been answered.
 */
#include "rewards/missions/CMissionView.h"

#include "core/CCurrencyFormatter.h"
#include "session/CJovModel.h"
#include "state/CMissionManager.h"

namespace marovell {

CMissionView::CMissionView(Task closed) : Popup("missiondata"), m_closed(std::move(closed)) {
    loop("oTodayConfetti", "mission_completed");
    loop("oWeeklyConfetti", "mission_completed");
    onTap("skip", [this] { CJovModel::current()->OnSkipMissionReq({*this, [this] { refresh(); }}); });
}

void CMissionView::refresh() {
    CMissionManager& missions = CMissionManager::getinstance();
    const bool isTodaysOpen = fill("Today", missions.getTodayMissionInfo(missions.gs_iTodayMissionType()),
                                   missions.gs_iTodayMissionSuccessNum(), missions.gs_llTodayMissionReward());
    // Skipping needs both an unfinished mission and the manager's leave.
    show("skip", isTodaysOpen && missions.gs_bTodayMissionRefresh());
    fill("Weekly", missions.getWeeklyMissionInfo(missions.gs_iWeeklyMissionType()),
         missions.gs_iWeeklyMissionSuccessNum(), missions.gs_llWeeklyMissionReward());
}

// Without a mission the half is hidden and its old texts stay as they are. With 10 to reach, a
// count of 9 gives true; 10 shows the part "Completed" and gives false.
bool CMissionView::fill(const std::string& half, const SMissionInfo* mission, int count, const BigInt& reward) {
    const std::string id = "o" + half;
    show(id + "Mission", mission != nullptr);
    if (!mission) return false;
    picture(id + "Icon", mission->strIconType);
    write(id + "MissionTxt", mission->strDescript);
    write(id + "MissionCurrentTxt", std::to_string(count));
    write(id + "MissionTotalTxt", "/" + std::to_string(mission->iMissionNum));
    write(id + "MissionBonusTxt", CCurrencyFormatter::getInstance().formatNumberByString(reward.toString()));
    show(id + "Completed", count >= mission->iMissionNum);
    return count < mission->iMissionNum;
}

}  // namespace marovell
