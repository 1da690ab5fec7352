/*
 * Turns taps on two pictures into one flag, with a short tween between the two looks. Both taps
 * end in tell(), which sets the flag before the listener runs, while Check() and UnCheck() change
 * the look at once and tell nobody. Each change stops the running tween first, so that two don't
 * work on the mark together.
 */
#include "ui/controls/CCheckButton.h"

#include "display/TouchEvent.h"
#include "display/motion/StageClock.h"

namespace marovell {

CCheckButton::CCheckButton(std::shared_ptr<Node> box, std::shared_ptr<Node> mark, Listener listener, std::string name)
    : m_oCheckBack(std::move(box)),
      m_oCheckBtn(std::move(mark)),
      m_fCallback(std::move(listener)),
      m_strName(std::move(name)) {
    m_oCheckBtn->centrePivot();
    m_oCheckBack->touched().add(*this, &CCheckButton::onBox);
    m_oCheckBtn->touched().add(*this, &CCheckButton::onMark);
}

void CCheckButton::onBox(const TouchEvent& touch) {
    if (!gs_bEnable() || touch.phase != TouchPhase::ended) return;
    m_oCheckBtn->visible(true);
    m_tween.stop();
    m_tween = tween(*m_oCheckBtn, 100ms).scale(1).alpha(1);
    tell(true);
}

void CCheckButton::onMark(const TouchEvent& touch) {
    if (gs_bEnable() && touch.phase == TouchPhase::ended) OnCheckState();
}

void CCheckButton::OnCheckState() {
    m_tween.stop();
    const auto hide = [this] {
        m_oCheckBtn->visible(false);
        tell(false);
    };
    // The flag keeps its value until the fade has ended, whereas switching on is told at once.
    m_tween = tween(*m_oCheckBtn, 100ms).scale(0.5).alpha(0).onEnd({*this, hide});
}

void CCheckButton::show(bool on) {
    m_tween.stop();
    // Half size is also where the fade ends, so the next tap on the box grows the mark from there
    // either way.
    m_oCheckBtn->scaleX(on ? 1 : 0.5);
    m_oCheckBtn->scaleY(on ? 1 : 0.5);
    m_oCheckBtn->alpha(on);
    m_oCheckBtn->visible(on);
    m_bCheckFlag = on;
}

void CCheckButton::tell(bool on) {
    m_bCheckFlag = on;
    m_fCallback(on, m_strName);
}

void CCheckButton::gs_nAlpha(double alpha) {
    m_nAlpha = alpha;
    m_oCheckBack->alpha(alpha);
    m_oCheckBtn->alpha(alpha);
}

void CCheckButton::onDispose() {
    m_tween.stop();
}

}  // namespace marovell
