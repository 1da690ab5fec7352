#include "service/economy/Economy.h"

namespace marovell::economy {
namespace {

struct WheelField {
    Money amount;
    int inHundred;
};

constexpr WheelField wheelFields[] = {{chips(500), 2}, {1_K, 3},   {2_K, 5},   {3_K, 8},  {5_K, 12},  {6_K, 12},
                                      {8_K, 14},       {10_K, 18}, {20_K, 15}, {50_K, 7}, {100_K, 3}, {500_K, 1}};
constexpr int wheelMultipliers[] = {2, 2, 3, 3, 4, 4, 5, 5, 5, 6, 7, 7};
constexpr WheelPrize jackpot{500_K, 7, 0};
constexpr int megaFactor = 10;
constexpr std::string_view megaPayCode = "MEGA_WHEEL";

}  // namespace

WheelPrize Wheels::draw() {
    const WheelField* field = wheelFields;
    for (int lot = m_economy.random(100); lot >= field->inHundred; ++field) lot -= field->inHundred;
    return {field->amount, wheelMultipliers[m_economy.random(std::ssize(wheelMultipliers))], 0};
}

WheelPrize Wheels::spinDaily(std::int64_t uid) {
    WheelPrize prize = m_economy.staging.jackpot ? jackpot : draw();
    prize.paid = prize.amount * prize.multiplier * m_economy.league.standing(uid).rules().wheelPercent / 100;
    m_economy.wallets.book(uid, prize.paid, PayCode::DAILY_BONUS_PAYCODE);
    return prize;
}

WheelPrize Wheels::spinMega(std::int64_t uid) {
    if (spins(uid) <= 0) throw Refused(Refusal::notAllowed);
    giveSpins(uid, -1);
    WheelPrize prize = draw();
    prize.multiplier *= megaFactor;
    prize.paid = prize.amount * prize.multiplier;
    m_economy.wallets.book(uid, prize.paid, megaPayCode);
    return prize;
}

void Wheels::giveSpins(std::int64_t uid, int count) {
    m_economy.tallies(uid, "spins").add(count);
}

void Wheels::sellSpin(std::int64_t uid) {
    giveSpins(uid, 1);
    m_economy.tallies(uid, "spins bought", m_economy.days.today(uid)).add();
}

int Wheels::spins(std::int64_t uid) const {
    return int(m_economy.tallies(uid, "spins").get());
}

int Wheels::spinsBoughtToday(std::int64_t uid) const {
    return int(m_economy.tallies(uid, "spins bought", m_economy.days.today(uid)).get());
}

}  // namespace marovell::economy
