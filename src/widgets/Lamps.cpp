#include "widgets/Lamps.h"

#include "display/Image.h"
#include "ui/layout/CDisplayObjectManager.h"

namespace marovell {

Lamps::Lamps(bool isOpposite) : m_bTopOn(isOpposite) {
    constexpr Point lowerRow{-5, 79};
    const auto half = [this, lowerRow](const char* top, const char* bottom) {
        const auto lamps = std::make_shared<Container>();
        lamps->add(CDisplayObjectManager::makeImage(top, 0, 0));
        lamps->add(CDisplayObjectManager::makeImage(bottom, lowerRow.x, lowerRow.y));
        add(lamps);
        return lamps;
    };
    m_halves = {half("BlackJack_Main_Bulb_Effect_Top_02", "BlackJack_Main_Bulb_Effect_Bottom_01"),
                half("BlackJack_Main_Bulb_Effect_Top_01", "BlackJack_Main_Bulb_Effect_Bottom_02")};
    m_timer.onTick = {*this, [this] { changeOver(); }};
    switchOff();
}

void Lamps::start() {
    m_timer.reset();
    m_timer.start();
    changeOver();
}

void Lamps::hold(bool areLit) {
    stop();
    for (const auto& half : m_halves) half->visible(areLit);
}

void Lamps::changeOver() {
    m_bTopOn = !m_bTopOn;
    m_halves[0]->visible(m_bTopOn);
    m_halves[1]->visible(!m_bTopOn);
}

}  // namespace marovell
