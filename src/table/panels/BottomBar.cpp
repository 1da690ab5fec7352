#include "table/panels/BottomBar.h"

#include "core/CApplicationFacade.h"
#include "pieces/Props.h"
#include "resources/text/LocalizedText.h"

namespace marovell {

BottomBar::BottomBar(CBlackjackView& view)
    : TablePart(view),
      m_oMissionContainer(element<Container>("oBottomBar")),
      m_oText(element<TextField>("oBottomTxt")),
      m_oMissionCompleteEffect(
          props::addClip(*element<Container>("oMissionCompeletedMc"), "tablebottomcompletedEffect")),
      m_oMissionInprogressEffect(
          props::addClip(*element<Container>("oMissionInProgressMc"), "tablebottominprogressEffect")) {
    showLoop(*props::addLoop(*element<Container>("oBlackJackUIBottomtxtLightEffect"), "gamebottomlighteffect"), true);
    m_oMissionContainer->visible(false);
    if (isRoundTournament()) CApplicationFacade::getInstance().gs_oNotiLayer()->add(m_oMissionContainer);
    m_oMissionTimer.onTick = {*this, [this] { endMission(); }};
}

void BottomBar::show(const std::string& text) {
    m_oText->text(text);
    m_oMissionContainer->visible(true);
}

void BottomBar::OnBottomEventBar(TableNotice notice) {
    if (notice == TableNotice::none && !m_oMissionTimer.running()) m_oMissionContainer->visible(false);
    constexpr int nextHandText = 103, takeASeatText = 104;
    if (notice == TableNotice::handIsRunning) show(localized(nextHandText) + ".");
    if (notice == TableNotice::takeASeat && !isRoundTournament()) show(exclaimed(localized(takeASeatText)));
}

void BottomBar::setMission(bool isComplete, const std::string& text, Task afterwards) {
    clearMission();
    m_oMissionProcessCallback = std::move(afterwards);
    show(text);
    (isComplete ? m_oMissionCompleteEffect : m_oMissionInprogressEffect)->allPlayEffect();
    props::play(isComplete ? "fx_levelup_mission" : "fx_auto_popup");
    m_oMissionTimer.start();
}

void BottomBar::clearMission() {
    m_oMissionTimer.reset();
    m_oMissionContainer->visible(false);
    m_oMissionCompleteEffect->allStopEffect();
    m_oMissionInprogressEffect->allStopEffect();
}

void BottomBar::endMission() {
    clearMission();
    m_oMissionProcessCallback();
}

void BottomBar::onDispose() {
    m_oMissionTimer.stop();
    m_oMissionContainer->dispose();
}

}  // namespace marovell
