#include "service/economy/Bots.h"
#include "service/economy/Dice.h"
#include "service/economy/Economy.h"

namespace marovell::economy {
namespace {

constexpr Reward linkReward{20, 10_K};
constexpr int digitsOfLink = 18;
constexpr int fanPostsShown = 10;
constexpr std::int64_t tokenOfFirstDay = 1'000'000'000'000;  // the fans' tokens are shorter than those of persons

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

std::vector<Links::FanPost> Links::fanPosts() const {
    const Day today = m_economy.days.now() / secondsInDay;
    std::vector<FanPost> posts;
    for (Day day = today; day > today - fanPostsShown; --day) {
        const std::int64_t bot = Bot::firstUid + Dice({day}).between(0, Bot::count - 1);
        posts.push_back({bot, day, std::to_string(tokenOfFirstDay + day)});
    }
    return posts;
}

std::optional<Links::Link> Links::find(const std::string& token) const {
    if (const auto row = m_economy.store.row("select * from link where token = ?", {token})) {
        return Link{row->integer("number"), row->integer("maker"), row->integer("date")};
    }
    for (const FanPost& post : fanPosts()) {
        if (post.token == token) return Link{tokenOfFirstDay + post.day, post.bot, post.day * secondsInDay};
    }
    return std::nullopt;
}

Links::State Links::claim(std::int64_t uid, const std::string& token) {
    const std::optional<Link> link = find(token);
    if (!link) return unknown;
    if (link->maker == uid) return own;
    if (m_economy.claims.made(uid, "link", link->number)) return claimedBefore;
    if (m_economy.days.now() - link->date > daysInWeek * secondsInDay) return expired;
    const Tally paidToday = linksPaidToday(m_economy, uid);
    if (paidToday.get() >= prizesInDay || token == m_economy.staging.oneLinkTooMany) return enoughToday;

    paidToday.add();
    m_economy.claims.first(uid, "link", link->number);
    m_economy.wallets.book(uid, prize(uid), PayCode::LINK_FEED_BONUS_PAYCODE);
    return paid;
}

Money Links::prize(std::int64_t uid) const {
    return linkReward.at(m_economy.players.get(uid).level());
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
