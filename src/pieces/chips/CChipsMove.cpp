/*
 * Splits an amount into chips and sends each on its own tween, while a tween of the mover itself
 * times the landing. ChipsMoveAni() sets the starting times, launch() borrows and sends one chip,
 * and Reset() gives them all back. An amount that yields no chips still lands.
 */
#include "pieces/chips/CChipsMove.h"

#include "base/CDebug.h"
#include "pieces/Props.h"

namespace marovell {

void CChipsMove::ChipsMoveAni(const BigInt& amount, const Flight& flight) {
    constexpr Duration gapGrowth = 200us;  // each chip waits this much longer for the one before than that one did
    Duration start = flight.delay, gap{0};
    const ChipCounts counts = looseChips(amount, MAX_CHIPS);
    // The two splits differ just when the amount needs more than 40 chips.
    if (counts != looseChips(amount, MAX_CHIPS + 1)) debug("LOG7", "칩 최대 생성은 40개로 제한 되어 있다.");
    for (std::size_t kind = 0; kind < counts.size(); ++kind) {
        for (int chip = 0; chip < counts[kind]; ++chip) {
            launch(chipKinds[kind], flight, start);
            // With the default delay the chips start at 10, 10, 10.2, 10.6 and 11.2 ms. The step
            // after the last chip makes the landing come no sooner than that chip arrives.
            start += gap;
            gap += gapGrowth;
        }
    }
    m_flight.tween(*this, flight.time).delay(start).onEnd(flight.onLanded);
}

void CChipsMove::launch(const ChipKind& kind, const Flight& flight, Duration start) {
    CSmallChip& chip = *m_vChip.emplace_back(CSmallChip::Borrow(kind));
    add(m_vChip.back());
    // Hidden until its own delay is over, or waiting chips would lie at the starting point.
    chip.visible(false);
    chip.alpha(flight.startAlpha);
    props::place(chip, flight.from);
    auto move = chip.motion().tween(chip, flight.time).delay(start).ease("easeOut");
    move.x(flight.to.x).y(flight.to.y).alpha(flight.endAlpha).onStart({chip, [&chip] { chip.visible(true); }});
}

void CChipsMove::Reset() {
    m_flight.end();
    for (const auto& chip : std::exchange(m_vChip, {})) chip->GiveBack();
}

}  // namespace marovell
