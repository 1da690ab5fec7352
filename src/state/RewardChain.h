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
// Whoever goes straight on to another tournament gets these popups after that one: they would cover his table. Only the
// news of a level opens at once. It waits beneath the table, and comes first when he is home.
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

    void arm();               // before a game; popups that are left of the last one are dropped
    void onGameOver();        // he has left it; the chips that he had before may still be on their way
    void begin();             // when the chips after the game are known
    void putOff();            // before that: he goes straight on
    void onTutorialReward();  // after the tutorial's game the chain waits for it
    void next();              // when a popup has closed; one from before the game begins nothing
    void onLateHand();        // he has left it before it was settled; the chips are read once more at home
    void clear();

private:
    struct Step {
        std::string_view name;
        bool (RewardChain::*show)();  // tells whether it has opened a popup
    };
    static std::span<const Step> allSteps();
    void beginIfReady();
    void goOn();
    bool showLevelUp();
    bool showUnlock();
    bool showEventMission();
    bool showWeeklyMission();
    bool showTodayMission();
    bool showMilestone();

    bool showLevelBonus();
    void showLevelNews(int kind);
    void lookForLateBonus();
    void stopLooking();

    CMissionManager& m_missions;
    std::span<const Step> m_steps;  // still to come
    bool m_isArmed = false;         // and has not begun
    bool m_isGameOver = false;      // so that it may begin
    bool m_isPutOff = false;        // until after the next game
    bool m_waitsForHostess = false;
    int m_readingsToCome = 0;  // of the chips
    bool m_isLevelNewsOpen = false;
    BigInt m_llBeforeMoney;
    int m_iBeforeLevel = 0;             // or the last of which he was told; 0 before the first game
    int m_levelBeforeUnlocks = 0;       // what it has opened may be news from an earlier game
    bool m_bLevelupBonusFail = false;   // the level has risen, but its bonus was not known in time
    std::uint32_t m_oMissionTimer = 0;  // the delayed call that looks for it
};

}  // namespace marovell
