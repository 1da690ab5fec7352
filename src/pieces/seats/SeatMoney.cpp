#include "pieces/seats/SeatMoney.h"

#include "core/CCurrencyFormatter.h"

namespace marovell {

SeatMoney::SeatMoney(std::shared_ptr<TextField> text, std::function<void()> onShown)
    : m_oText(std::move(text)), m_onShown(std::move(onShown)) {
    clear();
}

void SeatMoney::add(const BigInt& change, bool waits) {
    m_llPlayerMoneyTemp += change;
    if (!waits) return UpdateUserMoney(m_llPlayerMoneyTemp);
    m_waiting.timer(WAIT, [this, total = m_llPlayerMoneyTemp] { UpdateUserMoney(total); });
}

void SeatMoney::write(const BigInt& amount) {
    m_waiting.end();
    m_counting.end();
    m_llPlayerMoney = m_llPlayerMoneyTemp = amount;
    display(amount);
}

void SeatMoney::clear() {
    write(0);
    m_oText->text("");
}

void SeatMoney::UpdateUserMoney(const BigInt& goal) {
    constexpr int steps = 5;
    m_counting.end();
    display(m_llPlayerMoney);
    if (goal == m_llPlayerMoney) return;
    const int direction = goal > m_llPlayerMoney ? 1 : -1;
    const BigInt step = std::max((goal - m_llPlayerMoney).positive() / steps, BigInt(1)) * direction;
    m_llMoneyTemp = std::exchange(m_llPlayerMoney, goal);
    m_counting.every(30ms, [this, step, direction] {
        m_llMoneyTemp += step;
        if (BigInt::compare(m_llPlayerMoney, m_llMoneyTemp) == direction) {
            return display(std::max(m_llMoneyTemp, BigInt()));
        }
        m_counting.end();
        display(m_llPlayerMoney);
    });
    m_onShown();
}

void SeatMoney::display(const BigInt& amount) {
    m_oText->text(CCurrencyFormatter::getInstance().formatCurrency(amount.toNumber()));
}

}  // namespace marovell
