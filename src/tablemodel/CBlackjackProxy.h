#pragma once

#include <list>

#include "mvc/Proxy.h"
#include "tablemodel/CBlackjackModel.h"
#include "tablemodel/records/SScoreData.h"

namespace marovell {

struct STableInfo;

// What model and screen share of one hand. The next one replaces it as a whole.
struct SharedHand {
    Property<int> gs_iPastTime;           // seconds of the betting time that had gone when it was announced
    Property<double> gs_nCurRoundNumber;  // its number in a tournament
    Property<double> gs_nFirstTurnSeatId;
    Property<bool> gs_bBettingSendLock;  // a bet of mine is not answered yet
    Property<bool> isRebetSent;          // nor is a rebet
    Property<bool> gs_bReInitBetting;    // somebody has repeated his bets
    Property<bool> gs_bPairResultNotiReceived;
    Property<int> gs_iEvenMoneySendCount;  // mine that are not paid yet

    void forgetHand() { *this = {}; }
};

// What the parts of one table share: its model, and the state that model and screen both read and write. Whoever may
// outlive the table holds the proxy by a shared_ptr, and can go on calling it and its model without harm.
//
// It takes the facade's connection to the game server. Without one the table is silent, as for a picture of it.
class CBlackjackProxy : public Proxy, public SharedHand, public TableNotifications {
public:
    static constexpr const char* NAME = "blackjack_gameproxy";
    CBlackjackProxy();

    void Init();       // has the screen built
    void ExitClear();  // forgets the table
    void Destroy() { dispose(); }

    CBlackjackModel& gs_oGameModel() { return m_oGameModel; }
    const CBlackjackModel& gs_oGameModel() const { return m_oGameModel; }

    // The visit.
    Property<std::shared_ptr<STableInfo>> gs_oCurrentTableInfo;  // the caller's record, which is emptied at the end
    Property<std::uint32_t> gs_uiDirectSeatId;                   // to be taken at once
    Property<bool> gs_bSeatDown;                                 // I have had a seat
    Property<bool> gs_bTutorialMode;
    Property<bool> gs_bVoicePlayerLock;             // while a snapshot is laid out
    Property<std::uint32_t> gs_uiLoosePlayerCount;  // turns that I have let pass
    Property<double> gs_nBettingGauge;              // when the hand began
    Property<bool> gs_bChangeTableInfo;
    Property<bool> gs_bNotEnoughDepositDlgOpen;
    Property<BigInt> gs_llNotEngoughDepositMoney;

    // Where to go afterwards, if not home.
    Property<std::string> gs_strChangeGameId;
    Property<std::shared_ptr<STableInfo>> gs_oGameChangeTableInfo;

    // Where the hand stands. Who enters its states, besides CRoomInfoAni, which lays a snapshot out:
    //
    //   GAMESTATE_WAIT             CEndGameAni, once a hand has been shown; also when nobody is left in it
    //   GAMESTATE_BETTING          TableOpening, when a hand begins
    //   GAMESTATE_BETTING_TIMEEND  CBlackjackModel, when it tells the server that my time is over
    //   GAMESTATE_PLAYING          CBlackjackModel, when the bets are closed, and TableBetting, when that is shown
    //   GAMESTATE_RESULT           TableSettlement, when the hand has ended
    Property<std::uint32_t> gs_uiGameState;

    // Gives the players who were in the hand their results, once it has been shown.
    void AllUsersOfGameUpdate();

    // My results, whose level-ups the screen shows in its own time.
    Property<std::uint32_t> gs_uiCurrentMyLevel;
    std::vector<SLevelUpInfo>& gs_vLevelUpInfo() { return m_vLevelUpInfo; }
    void SetLevelUpInfo(SLevelUpInfo entry) { m_vLevelUpInfo.push_back(std::move(entry)); }
    BigInt GetDontApplyLevelUpMoney() const;  // bonuses that are paid but not shown

    // The scores of those who came after me, by the names that they show.
    const std::list<SScoreData>& gs_vPlayerScore() const { return m_vPlayerScore; }
    void AddPlayerScoreInfo(const SGamePlayerInfo& player);
    SScoreData* GetPlayerScoreInfo(std::string_view name);  // or nothing
    void DeletePlayerScoreInfo(std::string_view name);

    // A lock on sitting down, which lifts itself.
    void killDelayTools() { m_oSitDownLockTimer.reset(); }
    bool gs_bSitDownLock() const { return m_oSitDownLockTimer.running(); }

    // Nobody here calls these.
    void DeleteLevelUpInfo(std::uint32_t levelId);
    void CreateSitDownLockTimer(Duration delay = std::chrono::seconds(5));

private:
    void onDispose() override;

    CBlackjackModel m_oGameModel{*this};
    std::vector<SLevelUpInfo> m_vLevelUpInfo;
    std::list<SScoreData> m_vPlayerScore;
    Timer m_oSitDownLockTimer{{}, 1};
};

}  // namespace marovell
