/*
 * Shows the popups that a finished game has earned, one after another in a fixed order. arm notes
 * the player's money and level before the game, onGameOver waits for the chips, and begin starts
 * the popups once he has left the game. Each call of next drops the steps that have nothing to
 * show and stops at the first that does, so it must be called again for the one after. A level
 * bonus that comes late is looked for by a timer after the last step.
 */
#include "state/RewardChain.h"

#include <algorithm>

#include "base/CDebug.h"
#include "base/NumberText.h"
#include "core/CGlobalInfo.h"
#include "core/SFacadeMessage.h"
#include "core/records/SMoneyUpdate.h"
#include "core/time/DelayCallManager.h"
#include "resources/text/LocalizedText.h"
#include "state/CChannelListManager.h"
#include "state/CMissionManager.h"
#include "state/PlayerFacts.h"
#include "state/bodies/EventMissionFace.h"

namespace marovell {
namespace {

constexpr int looksForLateBonus = 11;

struct Unlocked {
    int channel;
    const char* title;
    int name;  // a text

    // Asked for at each use, since the channel list decides the level and this table doesn't
    // repeat it.
    int level() const { return CChannelListManager::GetLockLevel(channel); }
};
constexpr const char *tournament = "Tournament", *table = "Table";
constexpr Unlocked unlocked[] = {
    {2000, tournament, 1382}, {200, table, 364}, {3000, tournament, 1383}, {300, table, 362},
    {4000, tournament, 1384}, {400, table, 368}, {500, table, 372},        {600, table, 370},
};

// Fortunes on which a player is congratulated, once for each.
constexpr double milestones[] = {1e8, 5e8, 1e9, 5e9, 1e10, 5e10, 1e11};

void logMission(std::string_view kind, const SMissionInfo& mission) {
    debug("LOG1", kind, " type = ", mission.iType);
    debug("LOG1", kind, " iMisstionNum = ", mission.iMissionNum);
}

}  // namespace

// Only the exact level counts, not the nearest below. Where a tournament and a table open at the
// same level, the one listed first is named.
RewardChain::Unlock RewardChain::unlockAt(int level) {
    const auto* const found = std::ranges::find(unlocked, level, &Unlocked::level);
    if (found == std::end(unlocked)) return {};
    return {found->title, localized(found->name)};
}

// With no steps left, next finds nothing to show, and a timer from the last game can't bring up
// its bonus in this one.
void RewardChain::clear() {
    m_stage = Stage::atHome;
    m_steps = {};
    m_bLevelupBonusFail = false;
    stopLooking();
}

std::span<const RewardChain::Step> RewardChain::allSteps() {
    // The order here is the order of the popups. The array must be static, because m_steps keeps a
    // view of it after this returns.
    static constexpr Step steps[] = {{LEVELUPPOPUP, &RewardChain::showLevelUp},
                                     {LEVELUPUNLOCKPOPUP, &RewardChain::showUnlock},
                                     {EVENTMISSION_COMPLETE, &RewardChain::showEventMission},
                                     {WEEKLYMISSION_COMPLETE, &RewardChain::showWeeklyMission},
                                     {TODAYMISSION_COMPLETE, &RewardChain::showTodayMission},
                                     {CONGRATULATIONMISSION_COMPLETE, &RewardChain::showMilestone}};
    return steps;
}

void RewardChain::arm() {
    clear();
    m_stage = Stage::playing;
    m_steps = allSteps();
    // showMilestone, showLevelUp and showUnlock compare with these two, so they must be taken
    // before the game changes them.
    m_llBeforeMoney = CGlobalInfo::getInstance().gs_oMyInfo().gs_llTotalMoney;
    m_iBeforeLevel = playerLevel();
    m_missions.gs_nLevelupBonusMoney(0);
    m_missions.gs_vRewardLevel().clear();
    m_missions.gs_iCurunLockLevel(0);
    m_missions.gs_strUnLockGame("");
    m_missions.gs_strUnLockCity("");
}

void RewardChain::onGameOver() {
    m_stage = Stage::awaitingChips;
}

// A level's bonus isn't among these chips. Where no popup will add it, it is added at once.
void RewardChain::begin() {
    if (m_stage == Stage::awaitingChips && !CGlobalInfo::getInstance().isInGame()) {
        m_stage = Stage::atHome;
        next();
    } else if (const double untold = std::exchange(m_missions.gs_nLevelupBonusMoney(), 0); untold > 0) {
        sendNotification(SFacadeMessage::MAIN_REFRESH_MYMONEY, SMoneyUpdate{BigInt(untold)});
    }
}

void RewardChain::next() {
    // While a game is played or its chips are awaited, the steps stay as they are.
    if (m_stage != Stage::atHome) return;
    while (!m_steps.empty()) {
        const Step step = m_steps.front();
        // The step is taken off before it runs, so that a call of next made while it is showing
        // goes on with the following one instead of repeating it.
        m_steps = m_steps.subspan(1);
        if ((this->*step.show)()) return debug("LOG1", "reward popup ", step.name);
    }
    debug("LOG1", "no reward popup is left");
    // Clearing the flag here keeps further calls from starting another search for the same bonus.
    if (std::exchange(m_bLevelupBonusFail, false) && !showLevelBonus()) lookForLateBonus();
}

void RewardChain::lookForLateBonus() {
    const auto look = [this] {
        if (showLevelBonus()) stopLooking();
    };
    // Looks half a second apart, 11 at most, give the bonus about 5.5 seconds to arrive.
    m_oMissionTimer = DelayCallManager::GetInstance().CallLoop({*this, look}, 0.5s, looksForLateBonus);
}

void RewardChain::stopLooking() {
    DelayCallManager::GetInstance().RemoveAt(std::exchange(m_oMissionTimer, 0));
}

bool RewardChain::showLevelBonus() {
    if (m_missions.gs_nLevelupBonusMoney() <= 0) return false;
    // The message carries only the kind of popup, so the amount must still stand in m_missions
    // while it is sent.
    sendNotification(SFacadeMessage::DIALOG_SHOW_LEVELUP, int{POPUP_LEVELUP});
    m_missions.gs_nLevelupBonusMoney(0);  // the popup has it now
    return true;
}

// The bonus may be that of an earlier level, which a hand that he had left has brought.
bool RewardChain::showLevelUp() {
    if (showLevelBonus()) return true;
    // The level has changed since arm but no amount is here yet. The flag makes next look for it
    // when the other steps are done.
    m_bLevelupBonusFail = playerLevel() != m_iBeforeLevel && m_missions.getLevelupBonus(playerLevel());
    return false;
}

bool RewardChain::showUnlock() {
    if (m_iBeforeLevel >= std::end(unlocked)[-1].level()) debug("LOG1", "top level: nothing is left to unlock");
    int reached = 0;
    for (const Unlocked& channel : unlocked) {
        // Finds the highest opening level that the player has reached. With openings at 5, 10 and
        // 20, going from level 4 to 12 gives 10: that one is announced, and 5 is passed over.
        if (channel.level() <= playerLevel()) reached = std::max(reached, channel.level());
    }
    if (reached <= m_iBeforeLevel) return false;
    const Unlock unlock = unlockAt(reached);
    m_missions.gs_iCurunLockLevel(reached);
    m_missions.gs_strUnLockGame(unlock.title);
    m_missions.gs_strUnLockCity(unlock.city);
    sendNotification(SFacadeMessage::DIALOG_SHOW_LEVELUP, int{POPUP_UNLOCK});
    return true;
}

bool RewardChain::showEventMission() {
    // Reading the flag also clears it, so a completed mission is shown once.
    if (!std::exchange(m_missions.gs_bEventMissionComplete(), false)) return false;
    sendNotification(SFacadeMessage::DIALOG_SHOW_EVENTMISSION, int{EventMissionFace::EVENTMISSION_COMPLETE});
    return true;
}

bool RewardChain::showWeeklyMission() {
    auto result = m_missions.takeWeeklyResult();
    if (!result) return false;
    logMission("weeklyMission", *m_missions.getWeeklyMissionInfo(m_missions.gs_iWeeklyMissionType()));
    sendNotification(SFacadeMessage::DIALOG_SHOW_MISSIONCOMPLETERESULT, *result);
    return true;
}

bool RewardChain::showTodayMission() {
    auto result = m_missions.takeTodayResult();
    if (!result) return false;
    logMission("todaymission", *m_missions.getTodayMissionInfo(m_missions.gs_iTodayMissionType()));
    // The result is copied into the callback, because the local one is gone when the second is
    // over. The step counts as shown at once, so next stops here although the popup is still to
    // come.
    const auto show = [this, result]() mutable {
        sendNotification(SFacadeMessage::DIALOG_SHOW_MISSIONCOMPLETERESULT, *result);
    };
    DelayCallManager::GetInstance().CallOnce({*this, show}, 1s);
    return true;
}

bool RewardChain::showMilestone() {
    CGlobalInfo& global = CGlobalInfo::getInstance();
    // The first milestone above the money he began with: from 4e8 that is 5e8, and he must end
    // with more than that.
    const double* const milestone = std::ranges::upper_bound(milestones, m_llBeforeMoney.toNumber());
    if (milestone == std::end(milestones) || global.gs_oMyInfo().gs_llTotalMoney.toNumber() <= *milestone) return false;
    // The mark is kept for each account and amount, so losing the chips and winning them back
    // doesn't bring the same congratulation again.
    const std::string key = global.gs_oMobileAppInfo().gs_strUID() + "_" + numberText(*milestone);
    if (!global.getCookietoString(key).empty()) return false;
    global.setCookietoString(key, "true");
    sendNotification(SFacadeMessage::DIALOG_SHOW_CONGRATULATIONSRESULT, double{*milestone}, "1");
    return true;
}

}  // namespace marovell
