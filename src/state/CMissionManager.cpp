/*
 * Books the steps that the platform server counts in missions, and hands out the result of an
 * achieved mission once. setSuccessMission looks for the type in today's table, then in the
 * week's, and stores the progress through a MissionSide, so that one path serves both. At a table
 * the step is queued; elsewhere it is announced at once, followed by a result if one is due. The
 * complete and shown flags carry the state from the booking to the taking of a result.
 */
#include "state/CMissionManager.h"

#include "base/CDebug.h"
#include "core/CGlobalInfo.h"
#include "core/SFacadeMessage.h"
#include "startup/social/CAttributionManager.h"
#include "state/PlayerFacts.h"

namespace marovell {
namespace {

// Today's mission or the week's: where its progress is kept.
struct MissionSide {
    Property<int> MissionProgress::* type;
    Property<int> MissionProgress::* count;
    Property<BigInt> MissionProgress::* reward;
    Property<bool> MissionProgress::* complete;
    Property<bool> MissionProgress::* shown;
    const char* achievement;
};
constexpr MissionSide todaySide{&MissionProgress::gs_iTodayMissionType,    &MissionProgress::gs_iTodayMissionSuccessNum,
                                &MissionProgress::gs_llTodayMissionReward, &MissionProgress::gs_bTodayMissionComplete,
                                &MissionProgress::gs_bRewardTodayMission,  "todaymission"};
constexpr MissionSide weeklySide{
    &MissionProgress::gs_iWeeklyMissionType,    &MissionProgress::gs_iWeeklyMissionSuccessNum,
    &MissionProgress::gs_llWeeklyMissionReward, &MissionProgress::gs_bWeeklyMissionComplete,
    &MissionProgress::gs_bRewardWeeklyMission,  "weeklymission_"};

std::optional<SMissionResult> takeResult(MissionProgress& progress, const MissionSide& side, const SMissionInfo* row) {
    // The order counts: a mission that isn't complete leaves the shown flag untouched, while a
    // complete one is marked as shown and the old mark decides. The first call finds false and
    // gives the result, the second finds true and gives nothing.
    if (!(progress.*side.complete)() || std::exchange((progress.*side.shown)(), true) || !row) return {};
    // Today's side is told by its address, so callers have to pass the constant itself and not a
    // copy.
    return SMissionResult{(progress.*side.reward)().toString(), row->strDescript, &side == &todaySide};
}

void reportAchievement(const std::string& name) {
    const std::string& uid = CGlobalInfo::getInstance().gs_oMobileAppInfo().gs_strUID();
    CAttributionManager::GetInstance().SendEvent("Achievement",
                                                 CAttributionManager::MakeEventAchievement(uid, name, ""));
}

}  // namespace

CMissionManager::CMissionManager() {
    whenAccountChanges({*this, [this] { MissionProgress::operator=({}); }});
}

void CMissionManager::setSuccessMission(int type, const std::string& reward, int count) {
    const SMissionInfo* const today = getTodayMissionInfo(type);
    const SMissionInfo* const row = today ? today : getWeeklyMissionInfo(type);
    if (!row) return debug("ERROR", "unknown mission ", type);
    const MissionSide& side = today ? todaySide : weeklySide;
    const bool complete = count >= row->iMissionNum;
    (this->*side.type)(type);
    (this->*side.count)(count);
    (this->*side.reward)(reward);
    (this->*side.complete)(complete);
    // Clearing the shown flag is what lets the result be taken. Type 7 is then reported as
    // "todaymission7" or "weeklymission_7".
    if (complete) {
        (this->*side.shown)(false);
        reportAchievement(side.achievement + std::to_string(type));
    }

    const SMissionStep step{type, reward, count};
    const bool waitsForTable = CGlobalInfo::getInstance().isInGame();
    waitsForTable ? gs_vCurrentMissionList().push_back(step) : OnGameLobbyMissionComplete(step);
}

SMissionNotice CMissionManager::describe(const SMissionStep& step) const {
    const SMissionInfo* const weekly = getWeeklyMissionInfo(step.type);
    // The row is used unchecked, so the type has to be in one of the tables; setSuccessMission
    // sees to that for its own steps.
    const SMissionInfo& row = weekly ? *weekly : *getTodayMissionInfo(step.type);
    return {step.num >= row.iMissionNum ? SMissionNotice::TYPE_COMPLETE : SMissionNotice::TYPE_IN_PROGRESS,
            row.strDescript + "(" + std::to_string(step.num) + " / " + std::to_string(row.iMissionNum) + ")"};
}

void CMissionManager::OnGameLobbyMissionComplete(const SMissionStep& step) {
    sendNotification(SFacadeMessage::TYPE_EVENT_LOBBY_MISSIONACHIEVE, describe(step));
    // An empty result, such as one that was taken before, opens no dialog.
    auto result = gs_bTodayMissionComplete() ? takeTodayResult() : takeWeeklyResult();
    if (result) sendNotification(SFacadeMessage::DIALOG_SHOW_MISSIONCOMPLETERESULT, *result);
}

void CMissionManager::forgetRewards() {
    // With the complete flags down, neither take function gives anything until a mission is booked
    // as complete again.
    gs_bTodayMissionComplete(false);
    gs_bWeeklyMissionComplete(false);
    m_rewards.clear();
}

std::optional<SMissionResult> CMissionManager::takeTodayResult() {
    return takeResult(*this, todaySide, getTodayMissionInfo(gs_iTodayMissionType()));
}

std::optional<SMissionResult> CMissionManager::takeWeeklyResult() {
    return takeResult(*this, weeklySide, getWeeklyMissionInfo(gs_iWeeklyMissionType()));
}

}  // namespace marovell
