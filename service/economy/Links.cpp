#include "service/economy/Economy.h"

namespace marovell::economy {
namespace {

constexpr int digitsOfLink = 18;

Tally linksPaidToday(const Economy& economy, std::int64_t uid) {
    return economy.tallies(uid, "links paid", economy.days.today(uid));
}

}  // namespace

Links::Links(Economy& economy) : Area(economy) {
    economy.store.prepare("links", {{"create table link (number integer primary key autoincrement, token text unique,"
                                     " maker integer not null, date integer not null)"}});
}

std::string Links::make(std::int64_t uid) {
    std::string token;
    while (token.size() < digitsOfLink) token += std::to_string(m_economy.random(10));
    keep(token, uid, m_economy.days.now());
    return token;
}

void Links::keep(const std::string& token, std::int64_t maker, Seconds date) {
    m_economy.store.run("replace into link values (null, ?, ?, ?)", {token, maker, date});
}

Links::State Links::claim(std::int64_t uid, const std::string& token) {
    const auto link = m_economy.store.row("select * from link where token = ?", {token});
    if (!link) return unknown;
    if (link->integer("maker") == uid) return own;
    if (m_economy.claims.made(uid, "link", link->integer("number"))) return claimedBefore;
    if (m_economy.days.now() - link->integer("date") > daysInWeek * secondsInDay) return expired;
    const Tally paidToday = linksPaidToday(m_economy, uid);
    if (paidToday.get() >= prizesInDay || token == m_economy.staging.oneLinkTooMany) return enoughToday;

    paidToday.add();
    m_economy.claims.first(uid, "link", link->integer("number"));
    m_economy.wallets.book(uid, prize, PayCode::LINK_FEED_BONUS_PAYCODE);
    return paid;
}

void Links::forgetToday(std::int64_t uid) {
    linksPaidToday(m_economy, uid).set(0);
}

bool Links::offersFanPage(std::int64_t uid) const {
    return !m_economy.players.get(uid).socialId.empty() && !m_economy.claims.made(uid, once::fanPage);
}

bool Links::likeFanPage(std::int64_t uid) {
    if (!offersFanPage(uid)) return false;
    m_economy.claims.first(uid, once::fanPage);
    return m_economy.wallets.book(uid, fanPageBonus, PayCode::FACEBOOK_FANPAGE_LIKE_PAYCODE);
}

}  // namespace marovell::economy
