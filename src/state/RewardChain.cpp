#include "state/RewardChain.h"

#include <algorithm>

#include "base/CDebug.h"
#include "base/NumberText.h"
#include "core/CGlobalInfo.h"
#include "core/SFacadeMessage.h"
#include "core/time/DelayCallManager.h"
#include "resources/text/LocalizedText.h"
#include "state/CChannelListManager.h"
#include "state/CMissionManager.h"
#include "state/PlayerFacts.h"
#include "state/TutorialStatus.h"
#include "state/bodies/EventMissionFace.h"

namespace marovell {
namespace {

constexpr int looksForLateBonus = 11;

struct Unlocked {
    int channel;
    const char* title;
    int name;  // a text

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

RewardChain::Unlock RewardChain::unlockAt(int level) {
    const auto* const found = std::ranges::find(unlocked, level, &Unlocked::level);
    if (found == std::end(unlocked)) return {};
    return {found->title, localized(found->name)};
}

void RewardChain::clear() {
    m_steps = {};
    m_isArmed = m_isGameOver = m_isPutOff = m_waitsForHostess = m_isLevelNewsOpen = false;
    m_bLevelupBonusFail = false;
    m_iBeforeLevel = m_readingsToCome = 0;
    stopLooking();
}

std::span<const RewardChain::Step> RewardChain::allSteps() {
    static constexpr Step steps[] = {{LEVELUPPOPUP, &RewardChain::showLevelUp},
                                     {LEVELUPUNLOCKPOPUP, &RewardChain::showUnlock},
                                     {EVENTMISSION_COMPLETE, &RewardChain::showEventMission},
                                     {WEEKLYMISSION_COMPLETE, &RewardChain::showWeeklyMission},
                                     {TODAYMISSION_COMPLETE, &RewardChain::showTodayMission},
                                     {CONGRATULATIONMISSION_COMPLETE, &RewardChain::showMilestone}};
    return steps;
}

// Whoever is here before the chips after the last game were known has yet to hear what that has brought.
void RewardChain::arm() {
    const bool hasUntoldNews = m_isArmed && m_isGameOver;
    const int toldLevel = hasUntoldNews ? m_iBeforeLevel : playerLevel();
    if (!m_isPutOff && !hasUntoldNews) {
        m_llBeforeMoney = CGlobalInfo::getInstance().gs_oMyInfo().gs_llTotalMoney;
        m_levelBeforeUnlocks = playerLevel();
    }
    const bool isLevelNewsOpen = m_isLevelNewsOpen;
    clear();
    m_isLevelNewsOpen = isLevelNewsOpen;
    m_steps = allSteps();
    m_isArmed = true;
    m_iBeforeLevel = toldLevel;
    m_missions.gs_nLevelupBonusMoney(0);
    m_missions.isLevelupBonusCounted(false);
    m_missions.gs_vRewardLevel().clear();
    m_missions.gs_iCurunLockLevel(0);
    m_missions.gs_strUnLockGame("");
    m_missions.gs_strUnLockCity("");
}

// The hostess has the chips read once more. A level's bonus is in neither answer: her reward books it.
void RewardChain::onGameOver() {
    m_isGameOver = true;
    m_waitsForHostess = awaitsTutorialReward();
    m_readingsToCome = m_waitsForHostess ? 2 : 1;
}

void RewardChain::begin() {
    if (!m_isGameOver) return m_missions.isLevelupBonusCounted(true);
    if (CGlobalInfo::getInstance().isInGame()) putOff();
    m_readingsToCome = std::max(m_readingsToCome - 1, 0);
    beginIfReady();
}

void RewardChain::onTutorialReward() {
    m_waitsForHostess = false;
    beginIfReady();
}

void RewardChain::beginIfReady() {
    if (m_readingsToCome == 0 && !m_waitsForHostess && std::exchange(m_isArmed, false)) goOn();
}

// Before the new level is stored. What he was told already isn't told again.
void RewardChain::onLateHand() {
    if (!m_isArmed || !CGlobalInfo::getInstance().isInGame()) m_isGameOver = true;
    if (m_isArmed) return;
    if (m_iBeforeLevel == 0) {
        m_llBeforeMoney = CGlobalInfo::getInstance().gs_oMyInfo().gs_llTotalMoney;
        m_iBeforeLevel = m_levelBeforeUnlocks = playerLevel();
    }
    m_missions.gs_nLevelupBonusMoney(0);
    m_steps = allSteps();
    m_isArmed = true;
}

void RewardChain::putOff() {
    if (!m_isArmed) return;
    m_isPutOff = true;
    if (!m_steps.empty()) m_steps = m_steps.first(1);
}

void RewardChain::next() {
    m_isLevelNewsOpen = false;
    if (!m_isArmed) goOn();
}

void RewardChain::goOn() {
    while (!m_steps.empty()) {
        if (m_isLevelNewsOpen && m_steps.front().show != &RewardChain::showLevelUp) return;
        const Step step = m_steps.front();
        m_steps = m_steps.subspan(1);
        if ((this->*step.show)()) return debug("LOG1", "reward popup ", step.name);
    }
    debug("LOG1", "no reward popup is left");
    if (std::exchange(m_bLevelupBonusFail, false) && !showLevelBonus()) lookForLateBonus();
}

void RewardChain::lookForLateBonus() {
    const auto look = [this] {
        if (showLevelBonus()) stopLooking();
    };
    m_oMissionTimer = DelayCallManager::GetInstance().CallLoop({*this, look}, 0.5s, looksForLateBonus);
}

void RewardChain::stopLooking() {
    DelayCallManager::GetInstance().RemoveAt(std::exchange(m_oMissionTimer, 0));
}

bool RewardChain::showLevelBonus() {
    if (m_missions.gs_nLevelupBonusMoney() <= 0) return false;
    showLevelNews(POPUP_LEVELUP);
    return true;
}

void RewardChain::showLevelNews(int kind) {
    m_isLevelNewsOpen = true;
    sendNotification(SFacadeMessage::DIALOG_SHOW_LEVELUP, int{kind});
}

bool RewardChain::showLevelUp() {
    const int before = std::exchange(m_iBeforeLevel, playerLevel());
    const bool isNews = playerLevel() != before && m_missions.getLevelupBonus(playerLevel());
    if (!isNews) return showLevelBonus();  // of a lower level, from a hand that he had left
    m_bLevelupBonusFail = !showLevelBonus();
    return !m_bLevelupBonusFail;
}

bool RewardChain::showUnlock() {
    if (m_levelBeforeUnlocks >= std::end(unlocked)[-1].level()) debug("LOG1", "top level: nothing is left to unlock");
    int reached = 0;
    for (const Unlocked& channel : unlocked) {
        if (channel.level() <= playerLevel()) reached = std::max(reached, channel.level());
    }
    if (reached <= std::exchange(m_levelBeforeUnlocks, playerLevel())) return false;
    const Unlock unlock = unlockAt(reached);
    m_missions.gs_iCurunLockLevel(reached);
    m_missions.gs_strUnLockGame(unlock.title);
    m_missions.gs_strUnLockCity(unlock.city);
    showLevelNews(POPUP_UNLOCK);
    return true;
}

bool RewardChain::showEventMission() {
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
    const auto show = [this, result]() mutable {
        sendNotification(SFacadeMessage::DIALOG_SHOW_MISSIONCOMPLETERESULT, *result);
    };
    DelayCallManager::GetInstance().CallOnce({*this, show}, 1s);
    return true;
}

bool RewardChain::showMilestone() {
    CGlobalInfo& global = CGlobalInfo::getInstance();
    const double* const milestone = std::ranges::upper_bound(milestones, m_llBeforeMoney.toNumber());
    if (milestone == std::end(milestones) || global.gs_oMyInfo().gs_llTotalMoney.toNumber() <= *milestone) return false;
    const std::string key = global.gs_oMobileAppInfo().gs_strUID() + "_" + numberText(*milestone);
    if (!global.getCookietoString(key).empty()) return false;
    global.setCookietoString(key, "true");
    sendNotification(SFacadeMessage::DIALOG_SHOW_CONGRATULATIONSRESULT, double{*milestone}, "1");
    return true;
}

}  // namespace marovell
