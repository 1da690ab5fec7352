/*
 * Draws and pays the spins of two wheels that share their fields and multipliers but not their
 * odds. A daily spin is scaled by the player's league, while a mega spin costs one from his tally
 * and multiplies by ten more. Spins in hand and spins bought on a day are separate tallies.
 */
#include "service/economy/Economy.h"

namespace marovell::economy {
namespace {

// How often in a hundred spins each wheel stops there. Two of three mega spins bring more than the store's chips for
// the same price.
struct WheelField {
    Money amount;
    int daily;
    int mega;
};

// Each column of odds has to add up to 100, since the walk in draw has no other end than its lot
// running out.
constexpr WheelField wheelFields[] = {{chips(500), 2, 1}, {1_K, 3, 1},   {2_K, 5, 1},   {3_K, 8, 1},
                                      {5_K, 12, 2},       {6_K, 12, 3},  {8_K, 14, 4},  {10_K, 18, 7},
                                      {20_K, 15, 45},     {50_K, 7, 28}, {100_K, 3, 6}, {500_K, 1, 1}};
// A repeated multiplier is likelier: 5 comes up three times in twelve, 6 once.
constexpr int wheelMultipliers[] = {2, 2, 3, 3, 4, 4, 5, 5, 5, 6, 7, 7};
constexpr WheelPrize jackpot{500_K, 7, 0};
constexpr int megaFactor = 10;
constexpr std::string_view megaPayCode = "MEGA_WHEEL";

WheelPrize draw(Economy& economy, int WheelField::* inHundred) {
    const WheelField* field = wheelFields;
    // A daily lot of 20 passes 2, 3, 5 and 8, which leaves 2. That is below 12, so the wheel stops
    // at 5_K.
    for (int lot = economy.random(100); lot >= field->*inHundred; ++field) lot -= field->*inHundred;
    return {field->amount, wheelMultipliers[economy.random(std::ssize(wheelMultipliers))], 0};
}

}  // namespace

WheelPrize Wheels::spinDaily(std::int64_t uid) {
    WheelPrize prize = m_economy.staging.jackpot ? jackpot : draw(m_economy, &WheelField::daily);
    // The staged jackpot is scaled by the league as well.
    prize.paid = prize.amount * prize.multiplier * m_economy.league.standing(uid).rules().wheelPercent / 100;
    m_economy.wallets.book(uid, prize.paid, PayCode::DAILY_BONUS_PAYCODE);
    return prize;
}

WheelPrize Wheels::spinMega(std::int64_t uid) {
    if (spins(uid) <= 0) throw Refused(Refusal::notAllowed);
    giveSpins(uid, -1);
    WheelPrize prize = draw(m_economy, &WheelField::mega);
    // The prize carries the raised multiplier, from 20 to 70.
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
    // This tally belongs to the player's day and starts afresh with the next one. The spins
    // themselves have no day and keep.
    m_economy.tallies(uid, "spins bought", m_economy.days.today(uid)).add();
}

int Wheels::spins(std::int64_t uid) const {
    return int(m_economy.tallies(uid, "spins").get());
}

int Wheels::spinsBoughtToday(std::int64_t uid) const {
    return int(m_economy.tallies(uid, "spins bought", m_economy.days.today(uid)).get());
}

}  // namespace marovell::economy
