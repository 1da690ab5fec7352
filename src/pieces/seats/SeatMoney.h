#pragma once

#include <functional>

#include "base/BigInt.h"
#include "display/TextField.h"
#include "pieces/StepScope.h"

namespace marovell {

// The money on a seat's plate. It counts to a new amount in about five steps, and a change may wait before it is shown.
class SeatMoney {
public:
    static constexpr Duration WAIT = 1200ms;

    // `onShown` is told whenever counting to another amount begins.
    SeatMoney(std::shared_ptr<TextField> text, std::function<void()> onShown);

    const BigInt& shown() const { return m_llPlayerMoney; }        // or being counted to
    const BigInt& pending() const { return m_llPlayerMoneyTemp; }  // with the changes that wait

    void add(const BigInt& change, bool waits = false);

    // These end what waits or is counted.
    void write(const BigInt& amount);
    void clear();  // no text either

private:
    void UpdateUserMoney(const BigInt& goal);
    void display(const BigInt& amount);

    std::shared_ptr<TextField> m_oText;
    std::function<void()> m_onShown;
    BigInt m_llPlayerMoney, m_llPlayerMoneyTemp;
    BigInt m_llMoneyTemp;  // as far as it has counted
    StepScope m_waiting, m_counting;
};

}  // namespace marovell
