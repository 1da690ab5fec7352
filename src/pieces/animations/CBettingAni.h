#pragma once

#include "pieces/animations/CAnimationBase.h"
#include "pieces/chips/CChipsMove.h"

namespace marovell {

struct SInitBettingAns;

// The chips of the betting time. A bet flies loosely from its bettor to its slot, a rebet in whole piles, and what is
// taken back returns to him. The screen is told when the player's own have landed.
class CBettingAni : public CAnimationBase {
public:
    using CAnimationBase::CAnimationBase;

    // What belongs to a rebet isn't logged among the bettor's single bets, and lifts the rebet lock when it lands.
    void ChipBetting(const SInitBettingAns& answer, bool rebet = false, bool mine = false);

    // The number of a rebet's entries, then each of them, and then one sound for all.
    void gs_iRebetCount(int entries);
    int gs_iRebetCount() const { return m_iRebetCount; }
    void RebetChipBetting(const SInitBettingAns& entry, bool rebet, bool mine);
    void PlayBetChipSound();

    // The amounts are below 0. The bettor has his money back when the chips have reached him.
    void ReturnBetChipUndo(std::uint32_t betSeat, std::uint32_t bettorSeat, const BigInt& main, const BigInt& pair,
                           bool mine = false);

    void land();  // at once what is still on its way, which an iPhone has stopped

    // Bets that are still on their way don't land: all, or those of somebody who leaves.
    void onClearChip();
    void dropBetsOf(std::uint32_t bettorSeat);
    void ExitClear() override;

private:
    struct Bet;
    struct Toss {
        std::uint32_t bettorSeat;
        std::shared_ptr<CChipsMove> mover;
        Task land;
    };

    std::vector<Bet> betsOf(std::uint32_t betSeat, std::uint32_t bettorSeat, const BigInt& main, const BigInt& pair);
    Task afterLast(std::size_t landings, bool mine, void (TableContext::*tell)());
    void toss(const Bet& bet, Task onLanded);
    void onOwnRebetLanded(bool rebet);
    void returnMover(const std::shared_ptr<CChipsMove>& mover);

    Task landing(SChips& chips, StepScope::Action land);

    std::vector<Toss> m_vBettingObject;
    std::vector<Task> m_landings;                // of whole piles
    int m_iRebetCount = 0, m_iRebetStarted = 0;  // entries of the last rebet, and how many have been begun
    int m_iRebetChipCount = 0;                   // of the highest pile since the table was cleared
};

}  // namespace marovell
