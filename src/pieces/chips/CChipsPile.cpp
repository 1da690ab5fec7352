/*
 * Keeps a column of borrowed chips in step with an amount, and lets it fly chip by chip.
 * ChipsPile() splits the amount, SetChips() changes only the chips that differ, and AddChipsSort()
 * stacks them at the anchor. The anchor, the final alpha and the own-chip flag are read while
 * stacking, so they have to be set before the amount.
 */
#include "pieces/chips/CChipsPile.h"

#include "base/CDebug.h"
#include "pieces/Props.h"

namespace marovell {

namespace {

constexpr std::string_view hopEase = "easeOutBack";
constexpr double hopOvershoot = 0.7;

}  // namespace

CChipsPile::CChipsPile() {
    Ease::overshoot(hopEase, hopOvershoot);
    touchable(false);
    add(m_oLabel);
}

void CChipsPile::Init(Point anchor) {
    Reset();
    gs_poAnchor(anchor);
}

void CChipsPile::Reset() {
    m_flights.end();
    SetChips({});
    // Otherwise the same amount would count as unchanged next time, and no chips would be borrowed
    // for it.
    m_llAmount.makeZero();
    m_oLabel->Reset();
    gs_bMyChip(false);
    m_nPileChipEndPosY = 0;
    // A flight that faded out leaves 0 here, and the next chips would be stacked unseen.
    m_nAlpha = 1;
}

void CChipsPile::ChipsPile(const BigInt& amount, const Task& onPiled) {
    if (amount != m_llAmount) {
        m_llAmount = amount;
        SetChips(pileChips(amount, gs_MAXCHIP_COUNT()));
        AddChipsSort();
        m_oLabel->SetMoneyText(props::shortMoney(amount));
    }
    onPiled();
}

void CChipsPile::SetChips(ChipCounts wanted) {
    for (auto& chip : std::exchange(m_vChip, {})) {
        // Counts down what is still wanted. With three chips of a kind and one wanted, the first
        // stays and the others go back, leaving -2; a count above 0 is what has to be borrowed.
        // The index is the distance from the start of chipKinds, so a chip's kind must be an
        // element of that array.
        if (wanted[std::size_t(&chip->kind() - chipKinds.data())]-- > 0) {
            m_vChip.push_back(std::move(chip));
        } else {
            chip->GiveBack();
        }
    }
    m_iNewAddChipCount = 0;
    for (std::size_t kind = 0; kind < wanted.size(); ++kind) {
        for (; wanted[kind] > 0; --wanted[kind], ++m_iNewAddChipCount) {
            m_vChip.push_back(CSmallChip::Borrow(chipKinds[kind]));
        }
    }
    // Kinds lie in the array from low to high, so the greater address is the more valuable chip
    // and goes to the bottom.
    std::ranges::stable_sort(m_vChip, std::greater(), [](const auto& chip) { return &chip->kind(); });
}

void CChipsPile::AddChipsSort() {
    for (int i = 0; const auto& chip : m_vChip) {
        // A chip may still be in the air. The anchor and m_nAlpha already hold the flight's end,
        // so it is put straight where it was going.
        chip->motion().end();
        chip->alpha(m_nAlpha);
        props::place(*chip, props::shifted(m_poAnchor, 0, -i++ * CHIP_STEP));
        add(chip);
        m_nPileChipEndPosY = chip->y();
    }
    m_oLabel->Own(gs_bMyChip());
    OnShadow();
}

// The bottom chip has one or, in the player's own pile, his mark instead.
void CChipsPile::OnShadow() {
    // Goes through all chips, since one kept from the last stack may have been the bottom chip
    // then.
    for (const auto& chip : m_vChip) {
        const bool isBottom = chip == m_vChip.front();
        chip->gs_oShadow().visible(isBottom && !gs_bMyChip());
        chip->gs_oMyChip().visible(isBottom && gs_bMyChip());
    }
}

void CChipsPile::ClearMyChipShadow() {
    for (const auto& chip : m_vChip) {
        if (!chip->gs_oMyChip().visible()) continue;
        debug("LOG5", "CChipsPile:ClearMyChipShadow()");
        chip->gs_oMyChip().visible(false);
        chip->gs_oShadow().visible(true);
    }
}

void CChipsPile::PileChipsToMove(const SChipFlight& flight) {
    gs_poAnchor(flight.target);
    m_nAlpha = flight.endAlpha;
    Duration start{0};
    for (int i = 0; const auto& chip : m_vChip) {
        // Ten chips 25 ms apart start at 0 to 225 ms. The last start also delays the pile's own
        // tween below, which therefore lands with the top chip at 425 ms, or after 200 ms if there
        // are no chips.
        start = i * flight.stagger;
        chip->alpha(flight.startAlpha);
        auto hop = chip->motion().tween(*chip, SChipFlight::CHIP_TIME).delay(start).ease(hopEase);
        hop.x(flight.target.x).y(flight.target.y - i++ * CHIP_STEP).alpha(flight.endAlpha);
    }
    m_flights.tween(*this, SChipFlight::CHIP_TIME).delay(start).onStep(flight.onStep).onEnd(flight.onLanded);
    if (!gs_bMyChip()) ClearMyChipShadow();
}

void CChipsPile::onDispose() {
    debug("LOG5", "CChipPile:Destroy");
    PooledPiece::onDispose();
}

void CChipsPile::gs_poAnchor(Point anchor) {
    m_poAnchor = anchor;
    m_oLabel->Anchor(anchor);
}

}  // namespace marovell
