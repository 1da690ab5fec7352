#include "table/tournament/WaitingBoard.h"

#include "core/CRandomNum.h"
#include "pieces/Props.h"
#include "resources/text/LocalizedText.h"

namespace marovell {

namespace {

constexpr std::string_view finalLetters = " START ";
constexpr Rect wheelWindow{-34, -42, 68, 84};
constexpr auto betweenStops = 300ms;

}  // namespace

WaitingBoard::WaitingBoard(bool spinAndGo)
    : LayoutView(spinAndGo ? "spinandgowaiting" : "roundwaiting"), m_bSpinAndGoMode(spinAndGo) {
    touchable(false);
    loop("rays", "roundWaitingRays");
    if (!spinAndGo) showTip();
}

void WaitingBoard::showTip() {
    const std::pair<std::string, std::string> tips[] = {
        {localized(64), localized(89) + " \n" + localized(90)},
        {localized(440), localized(91) + "\n" + localized(92)},
        {localized(96), localized(93) + "\n " + localized(94) + " !"},
    };
    const auto& [title, text] = tips[CRandomNum::iRange(0, int(std::size(tips)) - 1)];
    write("tipTitle", title);
    write("tipText", text);
}

void WaitingBoard::turnWheels() {
    m_progressSound.start();
    for (int box = 0; box < boxes; ++box) {
        const std::string number = std::to_string(box + 1);
        show("letter" + number, false);
        const auto wheel = m_wheels.emplace_back(std::make_shared<CClipEffect>());
        if (finalLetters[std::size_t(box)] == ' ') continue;
        const double ownPace = 27 + 5 * (box * 3 % boxes);  // frames a second
        wheel->setEffect("roundWaitingTextAniEffect", {}, true, true, ownPace);
        wheel->clip(wheelWindow);
        get<Container>("wheel" + number).add(wheel);
        wheel->OnPlayEffect();
    }
    if (!m_bSpinAndGoMode) loop("lamps", "roundWaitingBoxLightEffect");
}

void WaitingBoard::stopWheels() {
    for (int box = 0; box < boxes; ++box) m_stops.after(betweenStops * (box + 1), [this, box] { stopWheel(box); });
}

void WaitingBoard::stopWheel(int box) {
    m_wheels.at(std::size_t(box))->allStopEffect();
    const char letter = finalLetters[std::size_t(box)];
    if (letter == ' ') return;
    const std::string id = "letter" + std::to_string(box + 1);
    picture(id, std::string("RoundTournament_Waiting_") + letter);
    show(id);
    props::scale(get(id), 1.5);
    m_stops.tween(get(id), 200ms).scale(1).ease("easeOutBack");
}

void WaitingBoard::celebrate() {
    if (!m_bSpinAndGoMode) show("tip", false);
    const char* burst = m_bSpinAndGoMode ? "spinandgoboxlight" : "roundWaitingBackLightEffect";
    props::addClip(get<Container>("rays"), burst)->OnPlayEffect();
    m_progressSound.stop();
    props::play("fx_rt_match_complete");
}

void WaitingBoard::onDispose() {
    m_stops.end();
    m_progressSound.stop();
    LayoutView::onDispose();
}

}  // namespace marovell
