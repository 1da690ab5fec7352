/*
 * Runs an amount towards its goal on a timer and writes each value into the text. IncreaseMoney()
 * sets the step and the first due time, step() advances by the clock, and finish() writes the
 * exact goal and calls back.
 */
#include "ui/money/CStageMoneyChange.h"

#include "base/CAssert.h"
#include "core/CCurrencyFormatter.h"
#include "core/CGlobalInfo.h"
#include "platform/Loop.h"
#include "platform/World.h"

namespace marovell {

constexpr Duration stepTime = 30ms;
constexpr int usualSteps = 30;

CStageMoneyChange::CStageMoneyChange() : m_timer(stepTime) {
    m_timer.onTick = {*this, [this] { step(); }};
}

void CStageMoneyChange::IncreaseMoney(const BigInt& goal, std::shared_ptr<TextField> text, Duration animateTime,
                                      Duration startDelay, bool isCentered) {
    m_text = std::move(text);
    m_isCentered = isCentered;
    if (m_reference == goal) return m_oCompleteCallBack();
    if (m_isCounting) finish();

    m_isCounting = true;
    gs_llGoalPrice(goal);
    // A time of 600ms gives 20 steps, and one under 30ms still gives one. A goal of 10 over 30
    // steps would give a step of 0, so it becomes 1 and the count ends after 10.
    const std::int64_t steps = animateTime > 0ms ? std::max<std::int64_t>(animateTime / stepTime, 1) : usualSteps;
    m_step = (goal - m_reference) / steps;
    if (m_step.isZero()) m_step = m_reference < goal ? 1 : -1;
    m_reference = goal;
    const Duration delay = startDelay > 0ms ? startDelay : stepTime;
    m_due = World::current().loop().now() + delay;
    m_timer.delay(delay);
    m_timer.start();
}

void CStageMoneyChange::step() {
    // A tick that is 70ms late counts for 1 + 70 / 30 = 3 steps, and the due time moves on by
    // 90ms.
    const std::int64_t steps = 1 + (World::current().loop().now() - m_due) / stepTime;
    m_due += steps * stepTime;
    m_timer.delay(stepTime);
    m_shown += m_step * steps;
    const bool isReached = m_step.sign() ? m_shown >= gs_llGoalPrice() : m_shown <= gs_llGoalPrice();
    if (isReached) return finish();
    CAssert(m_shown.sign(), "ERROR");
    write(m_shown);
}

void CStageMoneyChange::finish() {
    m_timer.stop();
    write(m_reference);
    m_isCounting = false;
    m_shown = gs_llGoalPrice();
    // The next step is reckoned from 0 but added to the amount shown: from 9000 to 12000 it is
    // 400, so 8 steps do. The callback comes last, so it can start another count.
    m_reference.makeZero();
    m_oCompleteCallBack();
}

void CStageMoneyChange::SetInitialMoney(const BigInt& amount, TextField* text) {
    m_reference = m_shown = amount;
    if (text) text->text(formatMoney(amount));
}

void CStageMoneyChange::write(const BigInt& amount) {
    if (!m_text) return;
    m_text->text(formatMoney(amount));
    if (m_isCentered) {
        const double screen = CGlobalInfo::getInstance().gs_nResolutionWidth();
        // Puts the right edge of the field half the words' width past the middle: screen 1000,
        // words 200 and field 300 give x 300, with the words from 400 to 600.
        m_text->x((screen + m_text->textBounds().width) / 2 - m_text->width());
    }
}

std::string CStageMoneyChange::formatMoney(const BigInt& amount) const {
    const auto& formatter = CCurrencyFormatter::getInstance();
    return m_showsCurrency ? formatter.formatCurrency(amount.toNumber())
                           : formatter.formatNumberByString(amount.toString());
}

void CStageMoneyChange::onDispose() {
    m_timer.stop();
    m_text.reset();
    m_oCompleteCallBack = nullptr;
}

}  // namespace marovell
