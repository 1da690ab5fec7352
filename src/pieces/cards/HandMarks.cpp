#include "pieces/cards/HandMarks.h"

#include "pieces/Props.h"
#include "pieces/cards/SPlayerHands.h"

namespace marovell {

namespace {

constexpr double sumMargin = 5;  // "10/20" shrinks to stay within it

}  // namespace

CSum::CSum()
    : m_oTag(props::addImage(*this, "BlackJack_Table_Tag_B_Num_n")),
      m_oText(std::make_shared<TextField>(m_oTag->width() - 2 * sumMargin, m_oTag->height(), "", "nanumgothicbold", 19,
                                          white)) {
    m_oText->outline(TextOutline{.color = 0x1D0B33, .width = 2});
    m_oText->autoScale(true);
    props::place(*m_oText, {sumMargin, -1.5});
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

CResultEffect::CResultEffect() : m_oClip(std::make_shared<CClipEffect>(Task{*this, [this] { hideName(); }})) {
    add(m_oClip);
}

void CResultEffect::OnPlayEffect(const std::string& rank) {
    hideName();
    m_oClip->OnPlayEffect();
    if (rank.empty()) return;
    m_oPairName = props::addImage(*this, getTextureName(rank));
    m_oPairName->x(-m_oPairName->width() / 2);
}

void CResultEffect::allStopEffect() {
    m_oClip->allStopEffect();
    hideName();
}

void CResultEffect::hideName() {
    if (m_oPairName) std::exchange(m_oPairName, nullptr)->dispose();
}

std::string CResultEffect::getTextureName(const std::string& rank) {
    return rank == "A" || rank == "1" ? "AcePair" : rank + "sPair";
}

void CMissionEffect::OnNormalBlackjackEffectPlay(Point point) {
    if (m_bBlackjackShown) return;
    play("blackjackEffect", "blackjackloopEffect", point);
    m_bBlackjackShown = true;
}

void CMissionEffect::OnNormalPairEffectPlay(Point point, const std::string& rank) {
    play("paireffecteffect", {}, point, rank);
}

void CMissionEffect::OnSameColoredPairEffectPlay(Point point, const std::string& rank) {
    play("pairsamecoloedeffect", {}, point, rank);
}

void CMissionEffect::OnSuitedPairEffectPlay(Point point, const std::string& rank) {
    play("pairsuitedeffect", {}, point, rank);
}

void CMissionEffect::play(std::string_view clip, std::string_view loop, Point point, const std::string& rank) {
    onAllEffectHide();
    auto& effect = m_effects[clip];
    if (!effect) {
        add(effect = std::make_shared<CResultEffect>());
        effect->setEffect(clip, loop);
    }
    props::place(*effect, point);
    effect->OnPlayEffect(rank);
}

void CMissionEffect::OnAllPairEffectHide() {
    if (!m_bBlackjackShown) onAllEffectHide();
}

void CMissionEffect::onAllEffectHide() {
    for (const auto& [clip, effect] : m_effects) effect->allStopEffect();
    m_bBlackjackShown = false;
}

void CurrentHandArrow::Show(bool show, const SPlayerHands& hand) {
    if (const auto anchor = hand.gs_oCards().GetCardGroupTopCenterPos()) {
        props::place(*this, props::shifted(*anchor, 173, 1));
    }
    show ? OnPlayEffect() : allStopEffect();
}

}  // namespace marovell
