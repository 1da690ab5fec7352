#include "pieces/chips/CSmallChip.h"

#include "pieces/Props.h"

namespace marovell {

CSmallChip::CSmallChip(const ChipKind& kind)
    : m_kind(kind),
      m_oShadow(props::addImage(*this, "chipshadow")),
      m_oMyChip(std::make_shared<Image>(props::texture("mychip"))) {
    const auto chip = props::addImage(*this, std::string(kind.texture));
    for (Image* image : {m_oShadow.get(), chip.get()}) image->x((WIDTH - image->width()) / 2);
}

std::shared_ptr<CSmallChip> CSmallChip::Borrow(const ChipKind& kind) {
    return CPoolChipsSmall::getInstance().GetObject<CSmallChip>(kind.name);
}

void CSmallChip::onLoan() {
    m_oShadow->visible(false);
    m_oMyChip->visible(false);
}

void CSmallChip::GiveBack() {
    CPoolChipsSmall::getInstance().ReturnObject(m_kind.name, std::static_pointer_cast<PooledPiece>(shared_from_this()));
}

}  // namespace marovell
