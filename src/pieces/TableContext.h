#pragma once

#include <cstdint>
#include <string>

#include "base/BigInt.h"
#include "platform/Owner.h"

namespace marovell {

class CGUIManager;
struct SBettingInfo;
struct SPlayerInfo;

// What the bar at the bottom of the table tells a player who is not in the hand.
enum class TableNotice { none, handIsRunning, takeASeat };

// What the pieces of a table ask of the screen on which they lie.
class TableContext {
public:
    static constexpr std::string_view STATE_INITBETTING = "initbetting", STATE_BETTING = "betting";

    // The table's layout, built: layers, seat panels, join buttons and points.
    virtual const CGUIManager& gs_oGUIManager() const = 0;

    // The hand as the screen has followed it.
    virtual std::string_view gs_strBettingState() const = 0;  // STATE_BETTING from the first turn on
    virtual const SBettingInfo& gs_oCurrentBettingInfo() const = 0;
    virtual bool gs_bDoubleDownBetting() const = 0;  // the last decision was a double down
    virtual bool gs_bReserveExitGame() const = 0;    // the player leaves after this hand

    // A snapshot is laid out.
    virtual void ZoneUnSelectedAll() = 0;
    virtual void OnBottomEventBar(TableNotice notice) = 0;
    virtual void AddRoundTournamentPlayer(const std::shared_ptr<SPlayerInfo>& player) = 0;
    virtual void InitBetPanel() = 0;  // for the model's room

    // The player's own chips have landed; each once for an answer, also when nothing flew.
    virtual void OnOwnBetLanded() = 0;    // once for a bet, or for one that is taken back
    virtual void OnOwnRebetLanded() = 0;  // at every landing

    // His money has changed.
    virtual void CheckChipEnable() = 0;
    virtual void UpdateMoneyBankRoll(const BigInt& change, bool effect) = 0;

    // Turns.
    virtual void BetUserMarkDisplay(std::uint32_t betSeat, std::uint32_t hand, std::uint32_t bettorSeat) = 0;
    virtual void GameButtonAllDisable() = 0;
    virtual void CloseBetPanel() = 0;  // as if he had pressed Deal: Deal, Rebet and Clear are off
    virtual void onSpecialChangeDlgHide() = 0;
    virtual void HideMyTurnEffect() = 0;

    // Insurance.
    virtual void setDealBackjCheckAlert(bool show) = 0;
    virtual void ShowInsurance() = 0;

    // The end of a hand.
    virtual bool DoubleDownCheck(Task onShown) = 0;  // tells whether a doubled card is being turned
    virtual bool CardReturnAll() = 0;                // tells whether a seat had cards
    virtual void ShowTableDeposit(const BigInt& deposit) = 0;
    virtual void ChangeTableInfo() = 0;
    virtual void NotEnoughDeposit_Noti(const BigInt& deposit) = 0;
    virtual void BankruptProcess(bool endCall) = 0;
    virtual void EliminationProcess(bool endCall) = 0;
    virtual void CheckGameResultMoney() = 0;
    virtual void SendReservedExit() = 0;  // as the lobby button does

protected:
    virtual ~TableContext() = default;
};

}  // namespace marovell
