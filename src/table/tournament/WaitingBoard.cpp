/*
 * Spells a word over seven boxes, replaces it by turning wheels, and lets these stop one by one on
 * the letters of a second word. The constructor writes the first word, turnWheels() makes one
 * CWatinAni for each box, and stopWheels() plans their stops through m_stops. The wheels must
 * therefore have been made before stopWheels() is called. Boxes count from 0 in the code, but from
 * 1 in the names of the layout's nodes.
 */
#include "table/tournament/WaitingBoard.h"

#include <array>

#include "base/Utf8.h"
#include "core/CRandomNum.h"
#include "pieces/Props.h"
#include "resources/text/LocalizedText.h"

namespace marovell {

namespace {

constexpr int textWaiting = 1115, textStart = 1116;
// Centred on the wheel's own origin: 34 to each side, 42 up and down.
constexpr Rect wheelWindow{-34, -42, 68, 84};
constexpr auto betweenStops = 300ms;

// A word's letters, in the middle of the boxes.
std::array<std::string, WaitingBoard::boxes> spell(int text) {
    // The letters are views into this string, so it has to live until they have been copied.
    const std::string word = localized(text);
    std::vector<std::string_view> letters = lettersOf(word);
    // A longer word is cut to seven letters, which also keeps the subtraction below from going
    // under zero.
    letters.resize(std::min(letters.size(), std::size_t(WaitingBoard::boxes)));
    std::array<std::string, WaitingBoard::boxes> inBoxes;
    inBoxes.fill(" ");
    // Five letters start at box (7 - 5) / 2 = 1 and leave one box empty at each end. With six the
    // half is rounded down to 0, and only the last box stays empty.
    std::ranges::copy(letters, inBoxes.begin() + std::ptrdiff_t(inBoxes.size() - letters.size()) / 2);
    return inBoxes;
}

}  // namespace

WaitingBoard::CWatinAni::CWatinAni(WaitingBoard& board, int box, std::string letter)
    : m_board(board), m_box(box), m_letter(std::move(letter)), m_wheel(std::make_shared<CClipEffect>()) {
    board.showLetter(box, " ");
    // A blank box gets no wheel, and stop() returns early for it in the same way.
    if (m_letter == " ") return;

    // Multiplying by 3 modulo 7 gives each box a different pace and keeps neighbours apart: boxes
    // 0 to 6 run at 27, 42, 57, 37, 52, 32 and 47.
    const double ownPace = 27 + 5 * (box * 3 % boxes);  // frames a second
    m_wheel->setEffect("roundWaitingTextAniEffect", {}, true, true, ownPace);
    m_wheel->clip(wheelWindow);
    board.get<Container>("wheel" + std::to_string(box + 1)).add(m_wheel);
    m_wheel->OnPlayEffect();
}

void WaitingBoard::CWatinAni::stop(StepScope& steps) {
    if (m_letter == " ") return;

    m_wheel->allStopEffect();
    Node& letter = m_board.showLetter(m_box, m_letter);
    props::scale(letter, 1.5);
    // The letter shrinks from one and a half times its size within 200 ms, and so is at rest
    // before the next box stops 300 ms later.
    steps.tween(letter, 200ms).scale(1).ease("easeOutBack");
}

WaitingBoard::WaitingBoard(bool spinAndGo)
    : LayoutView(spinAndGo ? "spinandgowaiting" : "roundwaiting"), m_bSpinAndGoMode(spinAndGo) {
    touchable(false);
    loop("rays", "roundWaitingRays");
    for (int box = 0; const std::string& letter : spell(textWaiting)) showLetter(box++, letter);
    if (!spinAndGo) showTip();
}

// A space hides the node as well as emptying its text. The node is returned so that stop() can
// scale it.
Node& WaitingBoard::showLetter(int box, const std::string& letter) {
    const std::string id = "letter" + std::to_string(box + 1);
    write(id + "Text", letter);
    show(id, letter != " ");
    return get(id);
}

void WaitingBoard::showTip() {
    constexpr int eliminationTitle = 64, shortestStackIsOut = 89, watchRivals = 90, winTitle = 440, mostChips = 91,
                  winTheRound = 92, changeTitle = 96, oneChange = 93, saveChange = 94;
    const std::pair<std::string, std::string> tips[] = {
        {localized(eliminationTitle), localized(shortestStackIsOut) + " \n" + localized(watchRivals)},
        {localized(winTitle), localized(mostChips) + "\n" + localized(winTheRound)},
        {localized(changeTitle), localized(oneChange) + "\n " + exclaimed(localized(saveChange))},
    };
    const auto& [title, text] = tips[CRandomNum::iRange(0, int(std::size(tips)) - 1)];
    write("tipTitle", title);
    write("tipText", text);
}

// The layout has to hold an entry "belowHostess", from which the sign takes its position and
// scale.
void WaitingBoard::makeRoomForHostess() {
    const SControlInfo& place = *m_oGUI.getChildInfo("belowHostess");
    Node& sign = get("sign");
    sign.x(place.nX);
    sign.y(place.nY);
    props::scale(sign, place.look.scale);
}

void WaitingBoard::turnWheels() {
    m_progressSound.start();
    // Blank boxes get an entry too, so that the index in m_wheels stays equal to the box number.
    for (int box = 0; const std::string& letter : spell(textStart)) m_wheels.emplace_back(*this, box++, letter);
    if (!m_bSpinAndGoMode) loop("lamps", "roundWaitingBoxLightEffect");
}

void WaitingBoard::stopWheels() {
    for (int box = 0; box < boxes; ++box) {
        // The stops fall at 300, 600 and so on up to 2100 ms. The index is looked up only when the
        // delay is over.
        m_stops.after(betweenStops * (box + 1), [this, box] { m_wheels.at(std::size_t(box)).stop(m_stops); });
    }
}

void WaitingBoard::celebrate() {
    if (!m_bSpinAndGoMode) show("tip", false);
    const char* burst = m_bSpinAndGoMode ? "spinandgoboxlight" : "roundWaitingBackLightEffect";
    props::addClip(get<Container>("rays"), burst)->OnPlayEffect();
    m_progressSound.stop();
    props::play("fx_rt_match_complete");
}

void WaitingBoard::onDispose() {
    // Ends the planned stops first, since they reach into the wheels and nodes of this board.
    m_stops.end();
    m_progressSound.stop();
    LayoutView::onDispose();
}

}  // namespace marovell
