/*
 * Slides a text box into the table's view and shows its button only when the box has arrived.
 * ShowNoti() hides and stops what came before, stores the callback and starts the slide, whose end
 * calls showNext(). A tap on the button goes through onNext(), which hides the box, runs the
 * callback and then sends the event. The arrow is independent of this: Hide() leaves it where it
 * is.
 */
#include "tutorial/TutorialNotice.h"

#include "base/CDebug.h"
#include "core/EventManager.h"
#include "display/motion/Ticker.h"
#include "resources/loading/CAssetManager.h"
#include "resources/text/LocalizedText.h"
#include "state/CChannelListManager.h"

namespace marovell {

namespace {

constexpr const char* noticeLayout = "tutorialnotice";
constexpr double aboveStage = -120;

// Three of the four steps read differently in spin-and-go. A step without a text here, such as
// STEP_START, is logged and gives an empty box.
std::string textOfStep(int step) {
    constexpr int findingRivals = 125, drawingSeats = 126, prizeIsDrawn = 436, sameChips = 127, mostChipsWin = 128,
                  onlyWinnerIsPaid = 437, oneIsOut = 129, watchRivals = 130;
    const bool isSpinAndGo = CChannelListManager::getInstance().isSpinAndGoChosen();
    switch (step) {
        case TutorialStep::STEP_MATCH:
            return localized(findingRivals) + (isSpinAndGo ? "" : ".");
        case TutorialStep::STEP_POSITION:
            return localized(drawingSeats);
        case TutorialStep::STEP_BEGIN:
            // The comma, the second text and the full stop belong to the other games only; in
            // spin-and-go the first text stands alone.
            return isSpinAndGo ? localized(prizeIsDrawn) : localized(sameChips) + ", " + localized(mostChipsWin) + ".";
        case TutorialStep::STEP_ELIMIMATION:
            return isSpinAndGo ? localized(onlyWinnerIsPaid)
                               : localized(oneIsOut) + ".\n" + localized(watchRivals) + ".";
        default:
            debug("LOG1", "Tutorial : Undefined step index : ", step);
            return {};
    }
}

}  // namespace

// To be asked before one is constructed, as the constructor builds its view from this layout.
bool TutorialNotice::isLoaded() {
    return CAssetManager::getInstance().getXml(noticeLayout) != nullptr;
}

TutorialNotice::TutorialNotice() : LayoutView(noticeLayout) {
    loop("nextLight", "Blackjack_Tutorial_Effect_Next");
    loop("arrow", "tutorialarrowdown");
    onTap("next", [this] { onNext(); });
}

void TutorialNotice::ShowNoti(int step, bool hasButton, const std::string& text, Task callback) {
    // Stops a slide that is still under way, so its end can't show a button that this notice may
    // not want.
    Hide();
    // To the last place among its siblings, and so in front of them.
    if (parent()) parent()->move(*this, parent()->children().size() - 1);
    // The callback of a notice that was replaced before its button was tapped is dropped without
    // being called.
    m_callback = std::move(callback);
    write("text", text.empty() ? textOfStep(step) : text);
    showNext(false);
    Node& box = get("notice");
    box.visible(true);
    box.y(aboveStage);
    box.alpha(0);
    const auto arrive = [this, hasButton] { showNext(hasButton); };
    // From 120 above its place to 0, and from unseen to full, in 900 ms. The button comes at the
    // end, so it can't be tapped on the way.
    m_slide = Ticker::current().tween(box, 900ms).y(0).alpha(1).ease("easeInOutBack").onEnd({*this, arrive});
}

void TutorialNotice::Hide() {
    m_slide.stop();
    show("notice", false);
}

void TutorialNotice::showNext(bool on) {
    show("next", on);
    show("nextLight", on);
    if (on) replayLoops();
}

void TutorialNotice::onNext() {
    // Before the callback, which may show the next notice; hiding afterwards would take that one
    // away.
    Hide();
    // m_callback is emptied before the call, so a callback that a new notice stores meanwhile is
    // kept.
    std::exchange(m_callback, {})();
    EventManager::GetInstance().dispatchEvent(CustomEvent(CustomEvent::OnNotiComplete));
}

void TutorialNotice::ShowDownArrow(const Node& control) {
    constexpr double usualWidth = 188, besidePlate = 64;  // a wide one reaches below the name plate of a player
    const Rect target = control.bounds(*this);
    Node& arrow = get("arrow");
    // A control at x 300 that is 100 wide gets the arrow at its middle, 400 - 50 = 350. One that
    // is 200 wide gets it at 500 - 64 = 436, near its right edge. A width of exactly 188 still
    // takes the middle.
    arrow.x(target.right() - (target.width > usualWidth ? besidePlate : target.width / 2));
    arrow.y(target.y);
    arrow.visible(true);
    replayLoops();
}

}  // namespace marovell
