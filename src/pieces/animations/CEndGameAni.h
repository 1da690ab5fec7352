#pragma once

#include "pieces/animations/CAnimationBase.h"

namespace marovell {

struct SEndGamePlayerInfo;

// The end of a hand, from the model's record of it: insurance is paid, the hands get their marks and the lost bets go,
// pushes return and wins are paid, and everybody takes his chips. Then the hand is closed and the server told.
class CEndGameAni : public CAnimationBase {
public:
    using CAnimationBase::CAnimationBase;

    void Start();

    // Releases the queue and empties it, and has the results applied. It also runs when a hand begins, without the end
    // call.
    void ProcessEnd(bool endCall = false);

    // Takes marks, chips and cards off the table, and tells whether a seat had cards.
    bool CardReturn();

    void ExitClear() override;

    // What a won bet is paid. A full gauge makes it the bonus hand.
    static BigInt WinAmount(const SEndGamePlayerInfo& result, double gauge);

private:
    using Group = std::vector<SEndGamePlayerInfo>;  // the bets on one hand

    const std::vector<Group>& groups() const;
    SChips* betOf(const SEndGamePlayerInfo& result) const;
    bool ToDealer(const SEndGamePlayerInfo& result, bool playSound);
    void ToPlayer(const SEndGamePlayerInfo& result);
    void CheckCheerSound() const;

    // In their order; each starts the next.
    void InsuranceState();  // pays it, under a blackjack
    void LoseState();       // marks the hands, and takes what is lost
    void WinState();        // returns pushes, and pays wins
    void OnEndWinState();   // the take piles leave
    void finish();

    void NextChipMove(const Group& group);
    void payWin(const SEndGamePlayerInfo& result);
    void standUpIfBankrupt();
};

}  // namespace marovell
