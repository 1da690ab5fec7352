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

    void ChipBetting(const SInitBettingAns& answer, bool mine);

    // Each entry of a rebet, and then one sound for all of them.
    void RebetChipBetting(const SInitBettingAns& entry, bool mine);
    void PlayBetChipSound();

    // The amounts are below 0. The bettor has his money back when the chips have reached him.
    void ReturnBetChipUndo(std::uint32_t betSeat, std::uint32_t bettorSeat, const BigInt& main, const BigInt& pair,
                           bool mine);

    void onClearChip();  // bets that are still on their way don't land
    void ExitClear() override;

private:
    struct Bet;

    std::vector<Bet> betsOf(std::uint32_t betSeat, std::uint32_t bettorSeat, const BigInt& main, const BigInt& pair);
    Task afterLast(std::size_t landings, bool mine, void (TableContext::*tell)());
    void toss(const Bet& bet, Task onLanded);
    void returnMover(const std::shared_ptr<CChipsMove>& mover);

    std::vector<std::shared_ptr<CChipsMove>> m_vBettingObject;
    int m_iRebetChipCount = 0;  // of the highest pile since the table was cleared
};

}  // namespace marovell
