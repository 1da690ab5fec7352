/*
 * Pays chips after a pause counted from the last collection, whose time is kept in a tally; the
 * amount follows the player's level and league.
 */
#include "service/economy/Economy.h"

namespace marovell::economy {
namespace {

// 10 percent, but at least 20_K: a least bet of 100_K gives 10_K and is raised to 20_K.
constexpr Reward timeBonusReward{10, 20_K};
constexpr Seconds timeBonusPause = 2 * secondsInHour;

}  // namespace

Money TimeBonus::amount(std::int64_t uid) const {
    return timeBonusReward.at(m_economy.players.get(uid).level()) * m_economy.league.standing(uid).rules().timeFactor;
}

Seconds TimeBonus::wait(std::int64_t uid) {
    const Tally collected = m_economy.tallies(uid, "time bonus collected");
    const Seconds now = m_economy.days.now();
    // Otherwise a time ahead of the clock would stretch the wait beyond the pause.
    if (collected.get() > now) collected.set(now);  // the clock went back
    return std::max<Seconds>(0, collected.get() + timeBonusPause - now);
}

Money TimeBonus::collect(std::int64_t uid) {
    if (wait(uid) > 0) return 0;
    m_economy.tallies(uid, "time bonus collected").set(m_economy.days.now());
    const Money bonus = amount(uid);
    m_economy.wallets.pay(uid, bonus, PayCode::SPECIAL_BONUS_PAYCODE);
    return bonus;
}

}  // namespace marovell::economy
