#include "pieces/cards/CCardGroup.h"

#include "pieces/Props.h"
#include "pieces/TablePieces.h"

namespace marovell {

CCardGroup::CCardGroup() {
    props::addImage(*this, "Card_Shadow", SHADOW);
    m_oImage = props::addImage(*this, m_strBack);
    pivotX(FULL.width / 2);
    pivotY(FULL.height / 2);
    Clear();
}

std::string CCardGroup::FaceOf(int id) {
    const SCardInfo card = SDefine::GetCardInfo(std::uint32_t(id));
    const std::uint32_t index = (card.gs_uiKind - 1) * SDefine::CARDTYPE_MAXCOUNT + card.gs_uiNumber;
    return (index < 10 ? "BlackjackCard0" : "BlackjackCard") + std::to_string(index);
}

std::string CCardGroup::Back() {
    return TablePieces::isTournament() ? "BlackjackCard55" : "BlackjackCard53";
}

void CCardGroup::SetCardId(int id) {
    m_iCardId = id;
    ShowFront();
    gs_bShow(true);
}

std::uint32_t CCardGroup::rank() const {
    return SDefine::GetCardInfo(std::uint32_t(m_iCardId)).gs_uiNumber;
}

void CCardGroup::ShowBack() {
    props::show(*m_oImage, m_strBack);
    m_bBackShown = true;
}

void CCardGroup::ShowFront() {
    props::show(*m_oImage, FaceOf(m_iCardId));
    m_bBackShown = false;
}

void CCardGroup::SetSize(CardSize size) {
    scaleX(size.width / FULL.width);
    scaleY(size.height / FULL.height);
}

void CCardGroup::SetSize(CardSize size, Duration time, Duration delay) {
    animate(time).delay(delay).scaleX(size.width / FULL.width).scaleY(size.height / FULL.height);
}

Tweening<CCardGroup> CCardGroup::MoveTo(Point target, CardSize size, Duration time, Duration delay) {
    SetSize(size, time - 10ms, delay);  // has its size when it arrives
    return animate(time).delay(delay).x(target.x).y(target.y).ease("easeOut");
}

Tweening<CCardGroup> CCardGroup::Turn(bool toFace, Duration half, double scaleAfter) {
    constexpr double onEdge = 0.1;
    animate(half).scaleX(onEdge).onEnd({*this, [this, toFace] { toFace ? ShowFront() : ShowBack(); }});
    return animate(half).delay(half).scaleX(scaleAfter);
}

void CCardGroup::onReturn() {
    m_motion.end();
    SetSize(FULL);
    rotation(0);
}

}  // namespace marovell
