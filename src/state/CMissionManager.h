#pragma once

#include <optional>
#include <string>

#include "mvc/Notifier.h"
#include "platform/World.h"
#include "state/MissionProgress.h"
#include "state/MissionTables.h"
#include "state/RewardChain.h"
#include "state/bodies/SMissionNotice.h"
#include "state/bodies/SMissionResult.h"

namespace marovell {

// The missions and the player's progress with them. The tables are read at its first use, so that must not come before
// the game's resources are loaded.
class CMissionManager : public Owner, public MissionTables, public MissionProgress, Notifier {
public:
    static CMissionManager& getinstance() { return World::current().single<CMissionManager>(); }

    // The platform server has counted a step. At a table it waits in gs_vCurrentMissionList; elsewhere it is announced
    // at once, and with it the reward of a mission that is achieved. An unknown type changes nothing.
    void setSuccessMission(int type, const std::string& reward, int count);
    void clearMissionList() { gs_vCurrentMissionList().clear(); }

    // "Dealer Bust(2 / 3)", and whether that is all; for a step of a known type.
    SMissionNotice describe(const SMissionStep& step) const;

    // The result of a mission that is achieved, once: from then on it counts as shown.
    std::optional<SMissionResult> takeTodayResult();
    std::optional<SMissionResult> takeWeeklyResult();

    // At a sign-in: the chips that are read then have all earlier rewards in them.
    void forgetRewards();

    // See RewardChain.
    void onStartGame() { m_rewards.arm(); }
    void onGameOver() { m_rewards.onGameOver(); }
    void onAssetsRefreshed() { m_rewards.begin(); }
    void onNextCompleteMission() { m_rewards.next(); }
    bool getLevelupBonus(int level) const { return gs_vRewardLevel().empty() || gs_vRewardLevel().back() != level; }
    bool gs_bUnlockFreebetTable() const { return RewardChain::unlockAt(gs_iCurunLockLevel()).title == "Table"; }

    // Nobody here calls this.
    static RewardChain::Unlock getUnlockRoundCityName(int level) { return RewardChain::unlockAt(level); }

private:
    friend class World;
    CMissionManager();

    void OnGameLobbyMissionComplete(const SMissionStep& step);

    RewardChain m_rewards{*this};
};

}  // namespace marovell
