/*
 * Builds one chip from a shadow and a picture, and moves it in and out of the pool of its kind.
 * The third image is not added to the chip; its visible flag alone marks an own chip.
 */
#include "pieces/chips/CSmallChip.h"

#include "pieces/Props.h"

namespace marovell {

CSmallChip::CSmallChip(const ChipKind& kind)
    : m_kind(kind),
      m_oShadow(props::addImage(*this, "chipshadow")),
      m_oChip(props::addImage(*this, "sch_1")),
      m_oMyChip(std::make_shared<Image>(props::texture("mychip"))) {
    m_oShadow->x((WIDTH - m_oShadow->width()) / 2);
    SetTexture(std::string(kind.texture));
}

void CSmallChip::SetTexture(const std::string& name) {
    props::show(*m_oChip, name);
    // Centres on the width of a round chip: a picture 40 wide gets x = (24 - 40) / 2 = -8.
    m_oChip->x((WIDTH - m_oChip->width()) / 2);
}

std::shared_ptr<CSmallChip> CSmallChip::Borrow(const ChipKind& kind) {
    return CPoolChipsSmall::getInstance().GetObject<CSmallChip>(kind.name);
}

void CSmallChip::onLoan() {
    // The chip may have been the bottom of another pile, so both marks start hidden.
    m_oShadow->visible(false);
    m_oMyChip->visible(false);
}

void CSmallChip::GiveBack() {
    // The same name as in Borrow(), or a later loan would get a chip of another kind.
    CPoolChipsSmall::getInstance().ReturnObject(m_kind.name, std::static_pointer_cast<PooledPiece>(shared_from_this()));
}

}  // namespace marovell
