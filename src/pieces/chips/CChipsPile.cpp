#include "pieces/chips/CChipsPile.h"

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

void CChipsPile::Reset() {
    m_flights.end();
    exchangeChips({});
    m_llAmount.makeZero();
    m_oLabel->Reset();
    gs_bMyChip(false);
    m_nPileChipEndPosY = 0;
    m_nAlpha = 1;
}

void CChipsPile::ChipsPile(const BigInt& amount) {
    if (amount == m_llAmount) return;
    m_llAmount = amount;
    exchangeChips(pileChips(amount, gs_MAXCHIP_COUNT()));
    restack();
    m_oLabel->SetMoneyText(props::shortMoney(amount));
}

void CChipsPile::exchangeChips(ChipCounts wanted) {
    for (auto& chip : std::exchange(m_vChip, {})) {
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
    std::ranges::stable_sort(m_vChip, std::greater(), [](const auto& chip) { return &chip->kind(); });
}

void CChipsPile::restack() {
    m_oLabel->Own(gs_bMyChip());
    for (int i = 0; const auto& chip : m_vChip) {
        chip->motion().end();
        chip->alpha(m_nAlpha);
        chip->gs_oShadow().visible(i == 0 && !gs_bMyChip());
        props::place(*chip, props::shifted(m_poAnchor, 0, -i++ * CHIP_STEP));
        add(chip);
        m_nPileChipEndPosY = chip->y();
    }
}

void CChipsPile::PileChipsToMove(const SChipFlight& flight) {
    gs_poAnchor(flight.target);
    m_nAlpha = flight.endAlpha;
    Duration start{0};
    for (int i = 0; const auto& chip : m_vChip) {
        start = i * flight.stagger;
        chip->alpha(flight.startAlpha);
        auto hop = chip->motion().tween(*chip, SChipFlight::CHIP_TIME).delay(start).ease(hopEase);
        hop.x(flight.target.x).y(flight.target.y - i++ * CHIP_STEP).alpha(flight.endAlpha);
    }
    m_flights.tween(*this, SChipFlight::CHIP_TIME).delay(start).onEnd(flight.onLanded);
    if (!m_vChip.empty() && !gs_bMyChip()) m_vChip.front()->gs_oShadow().visible(true);
}

void CChipsPile::gs_poAnchor(Point anchor) {
    m_poAnchor = anchor;
    m_oLabel->Anchor(anchor);
}

}  // namespace marovell
