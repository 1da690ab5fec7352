#include "table/panels/CErrorTimer.h"

#include "pieces/Props.h"

namespace marovell {

CErrorTimer::CErrorTimer() {
    constexpr double margin = 12;
    const auto back = props::addImage(*this, "BlackJack_Table_BettingArea_Alert");
    m_oText =
        std::make_shared<TextField>(back->width() - 2 * margin, back->height(), "", "nanumgothicbold", 18, 0xFF4949);
    m_oText->x(margin);
    m_oText->y(-2);  // capitals and digits stand in the middle
    m_oText->autoScale(true);
    m_oText->shadow(TextShadow{});
    add(m_oText);
    pivotX(back->width() / 2);
    pivotY(back->height() / 2);
    visible(false);
    m_oTimer.onTick = {*this, [this] { visible(false); }};
}

void CErrorTimer::Start(const std::string& text) {
    m_oText->text(text);
    visible(true);
    m_oTimer.reset();
    m_oTimer.start();
}

}  // namespace marovell
