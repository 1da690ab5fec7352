#include "table/panels/CRoundEventGageUI.h"

#include "display/motion/StageClock.h"
#include "pieces/Props.h"

namespace marovell {

namespace {

constexpr double gaugeWidth = 52, gaugeHeight = 280;

int topOf(int percent) {
    constexpr int emptyTop = 296;
    return std::max(emptyTop - percent * emptyTop / SBlackjackDefine::FULL_GAUGE, 0);
}

}  // namespace

CRoundEventGageUI::CRoundEventGageUI(CBlackjackView& view)
    : TablePart(view),
      m_oBar(element("BlackJack_Table_Gauge_Bar")),
      m_oBarLight(props::addLoop(*element<Container>("oGaugeBackLights"), "eventgaugebarlighteffect")),
      m_oBonusLight(props::addLoop(*element<Container>("oGaugeBackLights"), "eventgaugebarxre")),
      m_oTableLight(props::addLoop(*element<Container>("oEliminationTableEffect"), "eventgaugebartableeffect")),
      m_top(topOf(0)) {
    Container& lights = *element<Container>("oGaugeLights");
    for (const char* clip : {"Gauge_fly_right", "gauge_fly_center", "gauge_fly_left"}) {
        m_vFlyLight.push_back(props::addClip(lights, clip));
    }
    m_oBonusText = props::addClip(lights, "eventgaugebarroundtxt", {}, {*this, [this] { endAnnouncement(); }});
    showLevel();
}

void CRoundEventGageUI::showLevel() {
    m_oBar->clip(Rect{0, m_top, gaugeWidth, gaugeHeight});
}

void CRoundEventGageUI::moveBar() {
    const double top = topOf(m_iCurrentPercent);
    m_barTween.stop();
    m_barTween = tween(*this, 300ms).delay(700ms).to(m_top, top).onStep({*this, [this] { showLevel(); }});
}

void CRoundEventGageUI::OnMoveGage(int percent, std::uint32_t seatId) {
    if (percent == m_iCurrentPercent) return;
    m_iCurrentPercent = percent;
    moveBar();
    if (percent >= FULL_GAUGE) {
        showLoop(*m_oBarLight, true);
        m_bRoundBonusStage = true;
    }
    if (seatId >= 1 && seatId <= m_vFlyLight.size()) m_vFlyLight[seatId - 1]->allPlayEffect();
}

bool CRoundEventGageUI::OnCheckBonusStage(int percent, Task shown) {
    m_oCallBackStartGame = std::move(shown);
    const bool isDue = std::exchange(m_bRoundBonusStage, false);
    m_iCurrentPercent = percent;
    if (percent < FULL_GAUGE || isDue) moveBar();  // a phone call may have stopped it on its way there
    if (percent < FULL_GAUGE) {
        for (const auto& light : {m_oBarLight, m_oBonusLight, m_oTableLight}) showLoop(*light, false);
    }
    if (percent < FULL_GAUGE || !isDue) {
        endAnnouncement();
        return false;
    }
    showLoop(*m_oBarLight, false);
    for (const auto& effect : {m_oBonusLight, m_oTableLight, m_oBonusText}) effect->allPlayEffect();
    props::play("fx_x2hand");
    return true;
}

void CRoundEventGageUI::endAnnouncement() {
    m_oBonusText->allStopEffect();
    std::exchange(m_oCallBackStartGame, {})();
}

}  // namespace marovell
