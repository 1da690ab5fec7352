#include "pieces/animations/CSurrenderAni.h"

#include "pieces/Props.h"
#include "pieces/seats/CGamePlayer.h"
#include "tablemodel/records/SBettingResult.h"

namespace marovell {

void CSurrenderAni::Start(std::uint32_t betSeat, std::uint32_t hand, const SBettingResult& result, Duration /*delay*/) {
    const std::uint32_t bettorSeat = result.gs_uiBetPlayerSeatId;
    CGamePlayer* seat = m_table.playArea(betSeat, hand);
    SChips* bet = seat ? seat->GetMainChip(hand, bettorSeat) : nullptr;
    if (!bet) return;
    const Point slot = bet->GetChipAnchor();
    const BigInt half = -result.gs_llChangedMoney;
    bet->clear();
    const SChips& own = breakOff(slot, half, -15, [=, this](SChips& chips) { giveBack(chips, bettorSeat, 200ms); });
    breakOff(slot, half, 70, [=, this](SChips& chips) { m_table.ChipsToDealer({&chips}, betSeat, false); });
    m_table.ChipSoundPlay(own.GetChipCount(), SChipFlight::CHIP_TIME + 600ms);
    m_steps.after(SChipFlight::CHIP_TIME, [=] { seat->DisplaySumFixedNoSound(hand); });
}

// The half moves aside, and shows its amount there for a moment before it leaves.
SChips& CSurrenderAni::breakOff(Point slot, const BigInt& half, double distance, std::function<void(SChips&)> leave) {
    SChips& chips = makeChips(slot, half);
    const auto rest = [&chips, leave] {
        chips.ShowMoneyText(true);
        chips.steps().after(400ms, [&chips, leave] { leave(chips); });
    };
    chips.PileChipsToMove({.target = props::shifted(slot, distance), .stagger = 0s, .onLanded = m_steps.bind(rest)});
    return chips;
}

}  // namespace marovell
