#pragma once

#include "pieces/animations/CAnimationBase.h"
#include "ui/state/StateManager.h"

namespace marovell {

struct SEndGamePlayerInfo;

// The end of a hand, from the model's record of it: insurance is paid, the hands get their marks and the lost bets go,
// pushes return and wins are paid, and everybody takes his chips. Then the hand is closed and the server told.
class CEndGameAni : public CAnimationBase {
public:
    using Group = std::vector<SEndGamePlayerInfo>;  // the bets on one hand

    explicit CEndGameAni(TablePieces& table);

    void Start();

    // Releases the queue and empties it, and has the results applied: at the end of a hand with `endCall`, and again
    // when the next one begins.
    void ProcessEnd(bool endCall = false);

    // Takes marks, chips and cards off the table, and tells whether a seat had cards.
    bool CardReturn();

    void ExitClear() override;

    // What a won bet is paid. A full gauge makes it the bonus hand.
    static BigInt WinAmount(const SEndGamePlayerInfo& result, double gauge);

    // What the settlement's phases are made of. The first two tell whether chips move.
    const std::vector<Group>& groups() const;
    using CAnimationBase::isInHand;
    bool PayInsurance(const SEndGamePlayerInfo& result);
    bool ToDealer(const SEndGamePlayerInfo& result, bool playSound);
    void NextChipMove(const Group& group);  // pays its wins, and returns its pushes

    // Each phase tells its end, and the next one begins. After the last the take piles leave.
    void OnEndInsuranceState() { m_oStates.ChangeState("Lose"); }
    void OnEndLoseState() { m_oStates.ChangeState("Win"); }
    void OnEndWinState();

private:
    SChips* betOf(const SEndGamePlayerInfo& result) const;
    void ToPlayer(const SEndGamePlayerInfo& result);
    void CheckCheerSound() const;
    void finish();
    void payWin(const SEndGamePlayerInfo& result);
    void standUpIfBankrupt();

    StateManager m_oStates;
};

}  // namespace marovell
