#include "pieces/cards/HandMarks.h"

#include "pieces/Props.h"

namespace marovell {

CSum::CSum()
    : m_oTag(props::addImage(*this, "BlackJack_Table_Tag_B_Num_n")),
      m_oText(std::make_shared<TextField>(m_oTag->width(), m_oTag->height(), "", "nanumgothicbold", 19, white)) {
    m_oText->outline(TextOutline{.color = 0x1D0B33, .width = 2});
    m_oText->autoScale(true);
    props::place(*m_oText, {0, -1.5});
    add(m_oText);
}

void CSum::ChangeColor(bool isFinal) {
    props::show(*m_oTag, isFinal ? "BlackJack_Table_Tag_b_Num_a" : "BlackJack_Table_Tag_B_Num_n");
}

void CMark::ChangeText(Mark mark) {
    props::show(*this, mark == Mark::bust   ? "BlackJack_Table_Tag_Bust"
                       : mark == Mark::push ? "BlackJack_Table_Tag_B_Push"
                                            : "BlackJack_Table_Tag_B_Lose");
}

CMissionEffect::CMissionEffect()
    : m_oBlackjack(std::make_shared<CClipEffect>()),
      m_oPair(std::make_shared<CClipEffect>(Task{*this, [this] { OnAllPairEffectHide(); }})) {
    add(m_oBlackjack);
    add(m_oPair);
    m_oPairName = props::addImage(*this, "AcePair");
    m_oPairName->centrePivot();
    m_oPairName->visible(false);
}

void CMissionEffect::OnNormalBlackjackEffectPlay(Point point) {
    if (m_bBlackjackShown) return;
    onAllEffectHide();
    m_bBlackjackShown = true;
    props::place(*m_oBlackjack, point);
    m_oBlackjack->setEffect("blackjackEffect", "blackjackloopEffect");
    m_oBlackjack->OnPlayEffect();
}

void CMissionEffect::OnNormalPairEffectPlay(Point point, const std::string& rank) {
    onAllEffectHide();
    props::place(*m_oPair, point);
    m_oPair->setEffect("paireffecteffect");
    m_oPair->OnPlayEffect();

    props::show(*m_oPairName, getTextureName(rank));
    props::place(*m_oPairName, props::shifted(point, 0, m_oPairName->pivotY()));
    props::scale(*m_oPairName, 0);
    m_oPairName->visible(true);
    m_pop.tween(*m_oPairName, 450ms).scale(1).ease("easeOutElastic");
}

void CMissionEffect::OnAllPairEffectHide() {
    m_oPair->allStopEffect();
    m_oPairName->visible(false);
    m_pop.end();
}

void CMissionEffect::onAllEffectHide() {
    OnAllPairEffectHide();
    m_oBlackjack->allStopEffect();
    m_bBlackjackShown = false;
}

std::string CMissionEffect::getTextureName(const std::string& rank) {
    return rank == "A" || rank == "1" ? "AcePair" : rank + "sPair";
}

void CurrentHandArrow::Show(bool show, std::optional<Point> anchor) {
    constexpr double height = 48;
    if (anchor) props::place(*this, props::shifted(*anchor, 173, 97 - 2 * height));
    show ? OnPlayEffect() : allStopEffect();
}

}  // namespace marovell
