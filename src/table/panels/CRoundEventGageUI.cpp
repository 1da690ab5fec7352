#include "table/panels/CRoundEventGageUI.h"

#include "display/motion/StageClock.h"
#include "pieces/Props.h"

namespace marovell {

namespace {

constexpr int fullGauge = 100;
constexpr int gaugeTravel = 296;
constexpr double gaugeWidth = 52, gaugeHeight = 280;
constexpr double tubeBottom = 272;  // in the bar's picture; the travel is fitted to it, so that each point shows

}  // namespace

CRoundEventGageUI::CRoundEventGageUI(CBlackjackView& view)
    : TablePart(view),
      m_oBar(element("BlackJack_Table_Gauge_Bar")),
      m_oBarLight(props::addLoop(*element<Container>("oGaugeBackLights"), "eventgaugebarlighteffect")),
      m_oBonusLight(props::addLoop(*element<Container>("oGaugeBackLights"), "eventgaugebarxre")),
      m_oTableLight(props::addLoop(*element<Container>("oEliminationTableEffect"), "eventgaugebartableeffect")),
      m_top(gaugeTravel) {
    Container& lights = *element<Container>("oGaugeLights");
    for (const char* clip : {"Gauge_fly_right", "gauge_fly_center", "gauge_fly_left"}) {
        m_vFlyLight.push_back(props::addClip(lights, clip));
    }
    m_oBonusText = props::addClip(lights, "eventgaugebarroundtxt", {}, {*this, [this] { m_oCallBackStartGame(); }});
    showLevel();
}

void CRoundEventGageUI::showLevel() {
    m_oBar->clip(Rect{0, m_top * tubeBottom / gaugeTravel, gaugeWidth, gaugeHeight});
}

void CRoundEventGageUI::OnMoveGage(int percent, std::uint32_t seatId) {
    if (percent == m_iCurrentPercent) return;
    m_iCurrentPercent = percent;
    const int filled = std::clamp(percent, 0, fullGauge) * gaugeTravel / fullGauge;
    m_barTween.stop();
    m_barTween =
        tween(*this, 300ms).delay(700ms).to(m_top, gaugeTravel - filled).onStep({*this, [this] { showLevel(); }});
    if (percent >= fullGauge) {
        showLoop(*m_oBarLight, true);
        m_bRoundBonusStage = true;
    }
    if (seatId >= 1 && seatId <= m_vFlyLight.size()) m_vFlyLight[seatId - 1]->allPlayEffect();
}

bool CRoundEventGageUI::OnCheckBonusStage(int percent, Task shown) {
    m_oCallBackStartGame = std::move(shown);
    const bool isDue = std::exchange(m_bRoundBonusStage, false);
    if (percent < fullGauge) {
        OnMoveGage(percent, 0);
        for (const auto& light : {m_oBarLight, m_oBonusLight, m_oTableLight}) showLoop(*light, false);
    }
    m_iCurrentPercent = percent;
    if (percent < fullGauge || !isDue) {
        m_oBonusText->allStopEffect();
        m_oCallBackStartGame();
        return false;
    }
    showLoop(*m_oBarLight, false);
    for (const auto& effect : {m_oBonusLight, m_oTableLight, m_oBonusText}) effect->allPlayEffect();
    props::play("fx_x2hand");
    return true;
}

}  // namespace marovell
