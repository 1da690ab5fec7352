/*
 * Flies chips between bettors, slots and the dealer, and books the money that goes with them. A
 * payout is a chain from pay() over showTotal() to toBettor(), in which a landing or a pause
 * starts the next link and the stake is looked up anew. Landings are bound to the steps of the
 * chips concerned, so ending those breaks the chain where it stands. A stake leaves the bettor's
 * money at once, while payouts and returns are credited at the end.
 */
#include "pieces/animations/CAnimationBase.h"

#include "base/CDebug.h"
#include "pieces/Props.h"
#include "tablemodel/CBlackjackModel.h"

namespace marovell {

namespace {

void labelBoth(SChips& paid, SChips& stake, const BigInt& total) {
    // The text is shifted half the way from the paid chips to the stake: with anchors at x 260 and
    // 300 that is 20.
    paid.SetNewMoneyText((stake.GetChipAnchor().x - paid.GetChipAnchor().x) / 2, props::shortMoney(total));
    stake.ShowMoneyText(false);
}

}  // namespace

void CAnimationBase::ExitClear() {
    m_steps.end();
    props::disposeChildren(*this);
}

void CAnimationBase::onDispose() {
    // The call is virtual, so a derived animation clears its own lists as well.
    ExitClear();
    Container::onDispose();
}

std::vector<std::shared_ptr<SChips>> CAnimationBase::gs_vChipManager() const {
    std::vector<std::shared_ptr<SChips>> heaps;
    for (const auto& child : children()) {
        if (auto chips = std::dynamic_pointer_cast<SChips>(child)) heaps.push_back(std::move(chips));
    }
    return heaps;
}

SChips& CAnimationBase::makeChips(Point anchor, const BigInt& amount) {
    // The local pointer ends with this method. The heap lives on in this container, and the
    // returned reference is good until the heap is destroyed.
    const auto chips = SChips::Make(m_table, *this, anchor, SChips::Stay::forOneFlight);
    chips->SetChipMoney(amount);
    return *chips;
}

void CAnimationBase::stake(std::uint32_t bettorSeat, const BigInt& amount, SChipFlight flight, StepScope::Action land,
                           Duration delay) {
    // `land` isn't called in this case, so a caller must not wait for it.
    if (amount <= 0) return;
    SChips& chips = makeChips(m_table.gs_oGameUIPos().gs_vAvartarPos(bettorSeat), amount);
    flight.onLanded = chips.steps().bind([&chips, land] {
        chips.Destroy();
        land();
    });
    chips.ShowMoneyText(false);
    chips.steps().then(delay, [&chips, flight] { chips.PileChipsToMove(flight); });
    // A delay of 100 ms puts the sound at 100 + 225 = 325 ms.
    m_table.ChipSoundPlay(chips.GetChipCount(), delay + TablePieces::CHIPS_COME_DOWN);
    m_table.OnUpdateUserMoneyPlus(bettorSeat, -amount);
}

bool CAnimationBase::pay(Payout payout) {
    constexpr double besideStake = -40;
    const SChips* stake = payout.stake();
    // onArrived isn't called here; only the result tells the caller that nothing will fly.
    if (!stake) return false;
    SChips& paid = makeChips(m_table.gs_oGameUIPos().gs_vDealerChips(payout.betSeat), payout.amount);
    const SChipFlight flight{.target = props::shifted(stake->GetChipAnchor(), besideStake),
                             .onLanded = paid.steps().bind([this, &paid, payout] { showTotal(paid, payout); })};
    paid.steps().then(payout.delay, [&paid, flight] { paid.PileChipsToMove(flight); });
    m_table.ChipSoundPlay(paid.GetChipCount(), payout.delay + TablePieces::CHIPS_COME_DOWN);
    return true;
}

void CAnimationBase::showTotal(SChips& paid, const Payout& payout) {
    SChips* stake = payout.stake();
    if (!stake) return payout.onArrived();
    // Fixed here and carried along: a stake of 100 and a payout of 150 show 250, and the same 250
    // is credited at the end.
    const BigInt total = payout.amount + stake->GetChipMoney();
    labelBoth(paid, *stake, total);
    paid.steps().after(300ms, [this, &paid, payout, total] { toBettor(paid, payout, total); });
}

void CAnimationBase::toBettor(SChips& paid, const Payout& payout, const BigInt& total) {
    const CGameUIPos& points = m_table.gs_oGameUIPos();
    SChips* stake = payout.stake();
    if (stake || payout.fliesAlone) {
        paid.PileChipsToMove({.target = points.gs_vPlayerTakeChip2(payout.bettorSeat)});
        m_table.ChipSoundPlay(paid.GetChipCount());
    }
    // Nobody is credited without the stake, but onArrived is still told, so whoever waits for it
    // can go on.
    if (!stake) return payout.onArrived();
    const auto credit = [this, &paid, bettorSeat = payout.bettorSeat, total] {
        paid.Destroy();
        m_table.OnUpdateUserMoneyPlus(bettorSeat, total);
    };
    const auto arrive = [=, &paid] {
        labelBoth(paid, *stake, total);
        stake->steps().then(payout.rest, [stake] { stake->clear(); });
        // With the default rest the stake is cleared 200 ms after landing and the bettor credited
        // after 400 ms, both later than onArrived. With a rest of 0 then() runs them on the spot,
        // ahead of onArrived.
        paid.steps().then(2 * payout.rest, credit);
        payout.onArrived();
    };
    stake->gs_bMyChip(false);
    stake->PileChipsToMove(
        {.target = points.gs_vPlayerTakeChip(payout.bettorSeat), .onLanded = paid.steps().bind(arrive)});
}

void CAnimationBase::giveBack(SChips& chips, std::uint32_t bettorSeat, Duration rest) {
    const auto credit = [this, &chips, bettorSeat] {
        // Read before the heap is taken away, and only now, so it is what the heap holds after its
        // rest.
        const BigInt amount = chips.GetChipMoney();
        chips.TakeAway();
        m_table.OnUpdateUserMoneyPlus(bettorSeat, amount);
    };
    const auto arrive = [&chips, rest, credit] {
        chips.ShowMoneyText(true);
        chips.steps().then(rest, credit);
    };
    chips.gs_bMyChip(false);
    chips.PileChipsToMove(
        {.target = m_table.gs_oGameUIPos().gs_vPlayerTakeChip(bettorSeat), .onLanded = chips.steps().bind(arrive)});
}

bool CAnimationBase::isInHand(std::string_view playerId) const {
    const auto player = m_table.model().getPlayerInfoWithID(playerId);
    if (player && player->gs_bIsAlive && player->gs_bIsPlayer) return true;
    debug("LOG5", playerId, " is not in the hand");
    return false;
}

}  // namespace marovell
