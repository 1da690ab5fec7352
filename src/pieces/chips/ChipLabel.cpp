/*
 * Lays out a text capsule under a pile, showing either the amount or a payout. The setters change
 * the stored texts, flags or anchor and end in update(), which picks the text, hides an empty
 * label and fits the capsule round it. The two show flags are never on together.
 */
#include "pieces/chips/ChipLabel.h"

#include "pieces/Props.h"
#include "pieces/chips/CSmallChip.h"

namespace marovell {

namespace {

constexpr Color ownAmountColour = 0xFFFF00, otherAmountColour = 0xADADAD;
constexpr double labelCap = 12, labelBelowAnchor = 29;
constexpr double leadingBlanks = 10;  // the width of those with which an amount begins

// Short amounts share two widths.
double leastCapsule(const std::string& money) {
    // For other lengths 0 leaves the measured width as it is.
    return money.size() == 4 ? 64 : money.size() == 5 ? 74 : 0;
}

}  // namespace

ChipLabel::ChipLabel()
    : m_oBack(std::make_shared<ThreeSlice>(props::texture("BlackJack_Money_Back"), labelCap, 1)),
      m_oText(std::make_shared<TextField>(100, 20, "", "nanumgothicbold", 17, ownAmountColour)) {
    m_oText->autoSize(AutoSize::sideways);
    add(m_oBack);
    add(m_oText);
    update();
}

void ChipLabel::Reset() {
    m_strMoney.clear();
    m_strPayout.clear();
    m_nPayoutOffset = 0;
    ShowMoneyText(true);
}

void ChipLabel::Anchor(Point anchor) {
    m_poAnchor = anchor;
    update();
}

void ChipLabel::Own(bool own) {
    m_oText->color(own ? ownAmountColour : otherAmountColour);
}

void ChipLabel::SetMoneyText(std::string text) {
    m_strMoney = std::move(text);
    update();
}

void ChipLabel::ShowMoneyText(bool show) {
    m_bMoneyShown = show;
    // Turns the payout off in both cases, so hiding the amount hides the whole label.
    ShowNewMoneyText(false);
}

void ChipLabel::SetNewMoneyText(double offset, std::string text) {
    m_nPayoutOffset = offset;
    // The amount is forgotten, so showing it again needs a new SetMoneyText() first.
    m_strMoney.clear();
    m_strPayout = std::move(text);
    ShowNewMoneyText(true);
}

void ChipLabel::ShowNewMoneyText(bool show) {
    m_bPayoutShown = show;
    if (show) m_bMoneyShown = false;
    update();
}

void ChipLabel::update() {
    // The text goes in first, because the field's width follows it and is measured below.
    m_oText->text(m_bMoneyShown ? m_strMoney : m_bPayoutShown ? m_strPayout : "");
    visible(!text().empty());
    if (!visible()) return;
    const double width = std::max(m_oText->width() + 2 * labelCap - leadingBlanks, leastCapsule(text()));
    m_oBack->width(width);
    // Centres the part after the blanks. A field 60 wide gives a capsule of 60 + 24 - 10 = 74 and
    // x = 2, so the visible 50 start at 12 and end 12 before the right edge.
    props::place(*m_oText, {(width - m_oText->width() - leadingBlanks) / 2, 1});
    // Puts the capsule's middle under the chip's: at width 74 it starts 25 left of the anchor,
    // which is 12 - 37.
    props::place(*this,
                 props::shifted(m_poAnchor, m_nPayoutOffset + (CSmallChip::WIDTH - width) / 2, labelBelowAnchor));
}

}  // namespace marovell
