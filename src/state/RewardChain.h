#pragma once

#include <cstdint>
#include <span>
#include <string>
#include <string_view>

#include "base/BigInt.h"
#include "mvc/Notifier.h"
#include "platform/Owner.h"

namespace marovell {

class CMissionManager;

// Shows the player what a game has brought him, once he is home again: one popup after the other, always in the same
// order. Each popup asks for the next when it closes. A level's bonus that the server tells late comes last.
//
// None opens for whoever is off to the next table by then. A mission's reward comes after that one, all else is
// dropped.
class RewardChain : Owner, Notifier {
public:
    // Its steps, as the log names them.
    static constexpr std::string_view LEVELUPPOPUP = "leveluppopup", LEVELUPUNLOCKPOPUP = "levelupUnlockpopup",
                                      EVENTMISSION_COMPLETE = "eventmission", WEEKLYMISSION_COMPLETE = "weelkymission",
                                      TODAYMISSION_COMPLETE = "todaymission",
                                      CONGRATULATIONMISSION_COMPLETE = "congratulationmission";

    // The bodies of DIALOG_SHOW_LEVELUP.
    static constexpr int POPUP_LEVELUP = 1, POPUP_UNLOCK = 2;

    // What opens at a level; nothing at most levels.
    struct Unlock {
        std::string title;  // "Tournament" or "Table"
        std::string city;   // its name
    };
    static Unlock unlockAt(int level);

    explicit RewardChain(CMissionManager& missions) : m_missions(missions) {}

    void arm();         // before a game; popups that are left of the last one are dropped
    void onGameOver();  // he has left it; the chips that he had before may still be on their way
    void begin();       // when chips have been read; the first ones after the game begin the chain
    void next();        // when a popup has closed; one from before the game begins nothing
    void clear();

private:
    enum class Stage { playing, awaitingChips, atHome };

    struct Step {
        std::string_view name;
        bool (RewardChain::*show)();  // tells whether it has opened a popup
    };
    static std::span<const Step> allSteps();
    bool showLevelUp();
    bool showUnlock();
    bool showEventMission();
    bool showWeeklyMission();
    bool showTodayMission();
    bool showMilestone();

    bool showLevelBonus();
    void lookForLateBonus();
    void stopLooking();

    CMissionManager& m_missions;
    Stage m_stage = Stage::atHome;
    std::span<const Step> m_steps;  // still to come
    BigInt m_llBeforeMoney;
    int m_iBeforeLevel = 0;
    bool m_bLevelupBonusFail = false;   // the level has risen, but its bonus was not known in time
    std::uint32_t m_oMissionTimer = 0;  // the delayed call that looks for it
};

}  // namespace marovell
