#pragma once

#include <memory>

#include "base/BigInt.h"
#include "core/Property.h"
#include "display/TextField.h"
#include "platform/Timer.h"

namespace marovell {

// Lets the amount in a text run to a goal, in about a second. Amounts count hundredths. The counter goes on from the
// amount that it shows; a count that still runs is first brought to its end. On a slow device it takes several steps at
// a time.
class CStageMoneyChange : public Owner {
public:
    CStageMoneyChange();

    // The steps are those of a count from 0, or from the amount of SetInitialMoney(). A text that is aligned to the
    // right can be kept in the middle of the screen.
    void IncreaseMoney(const BigInt& goal, std::shared_ptr<TextField> text, Duration animateTime = 0ms,
                       Duration startDelay = 0ms, bool isCentered = false);

    void showCurrencyMark(bool on) { m_showsCurrency = on; }  // the blanks in front

    Property<BigInt> gs_llGoalPrice;
    Task m_oCompleteCallBack;

    // Nobody here calls these.
    void SetInitialMoney(const BigInt& amount, TextField* text = nullptr);
    void DirectSetMoney(const BigInt& amount) { write(amount); }
    void StopAnimate() { m_timer.stop(); }  // leaves the text as it is; the next count finishes this one first

protected:
    virtual std::string formatMoney(const BigInt& amount) const;

private:
    void step();
    void finish();
    void write(const BigInt& amount);
    void onDispose() override;

    std::shared_ptr<TextField> m_text;
    bool m_isCentered = false;
    bool m_showsCurrency = true;
    bool m_isCounting = false;
    BigInt m_shown;
    BigInt m_reference;  // where a count begins; its goal while it runs
    BigInt m_step;
    Duration m_due{0};  // when the next step is
    Timer m_timer;
};

}  // namespace marovell
