/*
 * Moves bets between bettors and slots in two ways. Single bets fly as pooled movers, listed in
 * m_vBettingObject; rebets and undone bets fly as heaps made for the flight, whose landings are
 * listed in m_landings. betsOf() splits an answer into its main and pair bets, each needs a slot
 * before it may fly, and its landing then changes the slot or the bettor's money. land() finishes
 * what both lists hold, and onClearChip() empties them without calling the landings.
 */
#include "pieces/animations/CBettingAni.h"

#include "pieces/Props.h"
#include "pieces/seats/CGamePlayer.h"
#include "tablemodel/SBlackjackDefine.h"
#include "tablemodel/records/SInitBettingAns.h"

namespace marovell {

// An amount above 0 in one zone of a seat.
struct CBettingAni::Bet {
    CGamePlayer* seat;
    std::uint32_t bettorSeat;
    int zone;
    BigInt amount;

    bool isMain() const { return zone == SBlackjackDefine::ZONETYPE_MAIN; }
    SChips* slot() const { return isMain() ? seat->GetMainChip(1, bettorSeat) : seat->GetPairChip(bettorSeat); }
    void add(const BigInt& chips, bool reserveOnly = false) const {
        isMain() ? seat->SetMainChips(chips, 1, bettorSeat, reserveOnly)
                 : seat->SetPairChips(chips, bettorSeat, reserveOnly);
    }
    SChips* reserve() const {
        // Adding 0 with reserveOnly set asks the seat for a slot ahead of the chips. The result
        // can still be null, and callers leave such a bet out.
        add(0, true);
        return slot();
    }
    void log() const {
        const std::uint32_t betSeat = seat->gs_uiSeatId();
        // The bettor's seat isn't tested here, because betsOf() makes no bet without it.
        seat->table().seat(bettorSeat)->SetBetInfo(amount, betSeat, isMain() ? "main" : "pair");
    }
};

std::vector<CBettingAni::Bet> CBettingAni::betsOf(std::uint32_t betSeat, std::uint32_t bettorSeat, const BigInt& main,
                                                  const BigInt& pair) {
    std::vector<Bet> bets;
    CGamePlayer* seat = m_table.playArea(betSeat);
    // Both seats must exist, the one that is bet on and the bettor's own. Amounts of 0 or less
    // give no bet, so the result holds two at most, the main bet first.
    if (!seat || !m_table.playArea(bettorSeat)) return bets;
    if (main > 0) bets.push_back({seat, bettorSeat, SBlackjackDefine::ZONETYPE_MAIN, main});
    if (pair > 0) bets.push_back({seat, bettorSeat, SBlackjackDefine::ZONETYPE_PAIR, pair});
    return bets;
}

// What each of an answer's flights calls when it has landed. Without any the screen is told at once.
Task CBettingAni::afterLast(std::size_t landings, bool mine, void (TableContext::*tell)()) {
    // For other players' bets the task is empty, and the flights call it all the same.
    if (!mine) return {};
    if (landings == 0) (m_table.view().*tell)();
    // Copies of the task share one counter: with two landings the first takes it from 2 to 1, the
    // second to 0, and only then is the screen told.
    return m_steps.bind([this, tell, left = std::make_shared<std::size_t>(landings)] {
        if (--*left == 0) (m_table.view().*tell)();
    });
}

void CBettingAni::ChipBetting(const SInitBettingAns& answer, bool rebet, bool mine) {
    auto bets =
        betsOf(answer.gs_uiBetSeatId, answer.gs_uiBetPlayerSeatId, answer.gs_llBetMoney, answer.gs_llPairBetMoney);
    // Bets without a slot must go before the rest are counted. Otherwise the counter would include
    // a flight that never starts, and the screen would not be told.
    std::erase_if(bets, [](const Bet& bet) { return !bet.reserve(); });
    const auto tell = rebet ? &TableContext::OnOwnRebetLanded : &TableContext::OnOwnBetLanded;
    const Task landed = afterLast(bets.size(), mine, tell);
    for (const Bet& bet : bets) {
        toss(bet, landed);
        if (!rebet) bet.log();
    }
}

void CBettingAni::toss(const Bet& bet, Task onLanded) {
    constexpr Duration delay = 45ms, toMain = 200ms, toPair = 600ms;
    Point top = bet.slot()->GetChipAnchor();
    // Chips that already lie there raise the target to the top of their pile; a height of 0 leaves
    // it at the slot's anchor.
    if (bet.slot()->GetPileChipPosY() != 0) top.y = bet.slot()->GetPileChipPosY();
    const auto mover = CPoolChipsManager::getInstance().GetObject<CChipsMove>(CPoolChipsManager::MOVE);
    add(mover);
    const Task land = m_steps.bind([this, mover, bet, onLanded] {
        returnMover(mover);
        bet.add(bet.amount);
        onLanded();
    });
    m_vBettingObject.push_back({bet.bettorSeat, mover, land});
    mover->ChipsMoveAni(bet.amount, {.from = m_table.gs_oGameUIPos().gs_vAvartarPos(bet.bettorSeat),
                                     .to = props::shifted(top, 0, -CChipsPile::CHIP_STEP),
                                     .startAlpha = 0.5,
                                     .time = bet.isMain() ? toMain : toPair,
                                     .delay = delay,
                                     .onLanded = land});
    // 45 + 200 = 245 ms, the time of a main bet, is used for a pair bet as well.
    m_table.ChipSoundPlay(1, delay + toMain);
}

void CBettingAni::returnMover(const std::shared_ptr<CChipsMove>& mover) {
    CPoolChipsManager::getInstance().ReturnObject(CPoolChipsManager::MOVE, mover);
    // `mover` must not refer to an element of this very list, since erasing shifts the elements.
    // Callers pass a pointer from a copy or a capture.
    std::erase_if(m_vBettingObject, [&](const Toss& toss) { return toss.mover == mover; });
}

void CBettingAni::gs_iRebetCount(int entries) {
    m_iRebetCount = entries;
    m_iRebetStarted = 0;
}

void CBettingAni::RebetChipBetting(const SInitBettingAns& entry, bool rebet, bool mine) {
    // Counted even when the entry brings no chips, so that the number can still reach
    // m_iRebetCount.
    ++m_iRebetStarted;
    const std::uint32_t bettorSeat = entry.gs_uiBetPlayerSeatId;
    for (const Bet& bet : betsOf(entry.gs_uiBetSeatId, bettorSeat, entry.gs_llBetMoney, entry.gs_llPairBetMoney)) {
        const SChips* slot = bet.reserve();
        if (!slot) continue;
        SChips& chips = makeChips(m_table.gs_oGameUIPos().gs_vAvartarPos(bettorSeat), bet.amount);
        chips.gs_uiBetPlayerSeatId(bettorSeat);  // whose chips go when he does
        const Task land = landing(chips, [=, this] {
            bet.add(bet.amount);
            if (mine) onOwnRebetLanded(rebet);
        });
        chips.PileChipsToMove({.target = slot->GetChipAnchor(), .startAlpha = 0.5, .onLanded = land});
        m_iRebetChipCount = std::max(m_iRebetChipCount, chips.GetChipCount());
        if (!rebet) bet.log();
    }
}

void CBettingAni::onOwnRebetLanded(bool rebet) {
    // Compares entries begun, not landed. Of 3 entries, a landing while only 2 have begun is told
    // as a single bet; once the third has begun, each landing is told as the rebet's.
    if (rebet && m_iRebetStarted == m_iRebetCount) return m_table.view().OnOwnRebetLanded();
    m_table.view().OnOwnBetLanded();
}

void CBettingAni::PlayBetChipSound() {
    if (m_iRebetChipCount > 0) m_table.ChipSoundPlay(m_iRebetChipCount);
}

void CBettingAni::ReturnBetChipUndo(std::uint32_t betSeat, std::uint32_t bettorSeat, const BigInt& main,
                                    const BigInt& pair, bool mine) {
    // The amounts are turned positive for the flight: -100 flies as 100, and ChipUndo() below gets
    // -100 again. The slot is thus reduced at departure, the money credited at landing.
    auto bets = betsOf(betSeat, bettorSeat, -main, -pair);
    std::erase_if(bets, [](const Bet& bet) { return !bet.slot(); });
    const Task landed = afterLast(bets.size(), mine, &TableContext::OnOwnBetLanded);
    for (const Bet& bet : bets) {
        SChips& chips = makeChips(bet.slot()->GetChipAnchor(), bet.amount);
        const Task land = landing(chips, [this, bet, landed] {
            m_table.OnUpdateUserMoneyPlus(bet.bettorSeat, bet.amount);
            landed();
        });
        chips.PileChipsToMove(
            {.target = m_table.gs_oGameUIPos().gs_vAvartarPos(bettorSeat), .endAlpha = 0, .onLanded = land});
        bet.seat->ChipUndo(bettorSeat, bet.zone, -bet.amount);
        if (&bet == &bets.back()) m_table.ChipSoundPlay(chips.GetChipCount(), SChipFlight::CHIP_TIME);
    }
}

// Once: the chips are gone then.
Task CBettingAni::landing(SChips& chips, StepScope::Action land) {
    return m_landings.emplace_back(chips.steps().bind([&chips, land] {
        chips.Destroy();
        land();
    }));
}

void CBettingAni::land() {
    // Loops over a copy, since each landing takes its own entry out of the list through
    // returnMover().
    for (const Toss& toss : std::vector(m_vBettingObject)) toss.land();
    for (const Task& landing : std::exchange(m_landings, {})) landing();
}

void CBettingAni::onClearChip() {
    for (const Toss& toss : std::exchange(m_vBettingObject, {})) returnMover(toss.mover);
    m_landings.clear();
}

void CBettingAni::dropBetsOf(std::uint32_t bettorSeat) {
    for (const Toss& toss : std::vector(m_vBettingObject)) {
        if (toss.bettorSeat == bettorSeat) returnMover(toss.mover);
    }
}

void CBettingAni::ExitClear() {
    // Comes before the base class, which disposes of all children: the movers are among them and
    // have to go back to their pool first.
    onClearChip();
    m_iRebetChipCount = m_iRebetStarted = 0;
    CAnimationBase::ExitClear();
}

}  // namespace marovell
