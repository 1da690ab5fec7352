#pragma once

#include "pieces/TablePieces.h"
#include "pieces/chips/SChips.h"

namespace marovell {

class CGamePlayer;

// What the animations of a table share. Each shows one step of a hand, and holds the chips that it makes for their
// flight. A step of a queued message releases the queue exactly once, unless the table is cleared under it.
class CAnimationBase : public Container {
public:
    explicit CAnimationBase(TablePieces& table) : m_table(table) { touchable(false); }

    // Ends what it has running, without a release, and destroys its chips.
    virtual void ExitClear();
    void Destroy() { dispose(); }

    std::vector<std::shared_ptr<SChips>> gs_vChipManager() const;  // its heaps, until they are destroyed

protected:
    void onDispose() override;

    SChips& makeChips(Point anchor, const BigInt& amount);

    // Flies a stake from its bettor to a slot, and takes it off his money. Its chips are gone when `land` is told. Who
    // stakes nothing is passed over.
    void stake(std::uint32_t bettorSeat, const BigInt& amount, SChipFlight flight, StepScope::Action land,
               Duration delay = {});

    // The dealer pays a bet: his chips fly beside the stake, both show their total, and go to the bettor together.
    struct Payout {
        std::uint32_t betSeat, bettorSeat;
        BigInt amount;
        std::function<SChips*()> stake;  // is looked for at each step: without it the payout ends unpaid
        Duration delay = {};             // before the dealer's chips leave
        Duration rest = 200ms;           // of the stake before the bettor takes it; the payout rests twice as long
        bool fliesAlone = false;         // and is credited to nobody, when the stake has gone from beside it
        Task onArrived = {};             // the stake has reached him, or never will
    };
    bool pay(Payout payout);  // tells whether there is a stake

    // Chips go back to their bettor, and rest a moment before they are his.
    void giveBack(SChips& chips, std::uint32_t bettorSeat, Duration rest);

    // Whoever has left the table or the hand is paid nothing.
    bool isInHand(std::string_view playerId) const;

    TablePieces& m_table;
    StepScope m_steps;

private:
    void showTotal(SChips& paid, const Payout& payout);
    void toBettor(SChips& paid, const Payout& payout, const BigInt& total);
};

}  // namespace marovell
