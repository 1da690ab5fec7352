/*
 * Keeps one-way tags between players and lets two who tagged each other exchange coins. Coins for
 * a person go to his inbox; coins for a bot leave a claim, which surprise() turns into an answer
 * when the sender is back on a new day. meet() lets bots tag a player, which he sees as a request.
 */
#include "service/economy/Bots.h"
#include "service/economy/Economy.h"

namespace marovell::economy {
namespace {

// On average.
constexpr int handsBetweenRequests = 12;
constexpr int daysBetweenCoinsOfABot = 3;

constexpr int mostOpenRequests = 3;
constexpr int mostCoinsInDay = 20;  // for one player, who else could make himself any number of buddies

constexpr auto coinsToAnswer = "coins to answer";

}  // namespace

Buddies::Buddies(Economy& economy) : Area(economy) {
    economy.store.prepare("buddies", {{"create table tag (uid integer, other integer, primary key (uid, other))",
                                       "create index tag_of_other on tag (other)"}});
}

void Buddies::tag(std::int64_t uid, std::int64_t other) {
    // A tag on oneself would count in both directions and make a player his own buddy.
    if (other == uid || !m_economy.profiles.find(other)) throw Refused(Refusal::unknownAccount);
    // Tagging again keeps the first row, and with it the place in the lists, which are ordered by
    // rowid.
    m_economy.store.run("insert or ignore into tag values (?, ?)", {uid, other});
}

void Buddies::untag(std::int64_t uid, std::int64_t other) {
    m_economy.store.run("delete from tag where (uid = ?1 and other = ?2) or (uid = ?2 and other = ?1)", {uid, other});
}

std::vector<std::int64_t> Buddies::taggedBy(std::int64_t uid) const {
    return uids("select other from tag where uid = ? order by rowid", uid);
}

std::vector<std::int64_t> Buddies::whoTagged(std::int64_t uid) const {
    return uids("select uid from tag where other = ? order by rowid", uid);
}

Letter Buddies::sendCoins(std::int64_t uid, std::int64_t buddy) {
    const Day today = m_economy.days.today(uid);
    // Counts what the buddy has got, but on the sender's day.
    const Tally gotToday = m_economy.tallies(buddy, "coins got", today);
    const bool isBuddy = std::ranges::count(taggedBy(uid), buddy) && std::ranges::count(whoTagged(uid), buddy);
    // The claim comes last because asking for it also makes it: a stranger or a buddy who has had
    // his 20 must not use up the day's sending.
    if (!isBuddy || gotToday.get() >= mostCoinsInDay ||
        !m_economy.claims.first(uid, "coins to " + std::to_string(buddy), today)) {
        throw Refused(Refusal::notAllowed);
    }
    const Letter coins{.kind = Letter::coins, .amount = Gifts::value, .from = uid};
    if (Bot::is(buddy)) {
        // Notes under the bot's uid that an answer is due. Sending again before surprise() runs
        // still brings one answer. The letter goes back to the caller without passing through the
        // inbox.
        m_economy.claims.first(uid, coinsToAnswer, buddy);
        return coins;
    }
    gotToday.add();
    return m_economy.inbox.put(buddy, coins);
}

void Buddies::meet(std::int64_t uid, const std::vector<std::int64_t>& bots) {
    // Goes on after one hand in twelve on average.
    if (bots.empty() || m_economy.random(handsBetweenRequests) != 0) return;
    const std::vector<std::int64_t> known = taggedBy(uid), askers = whoTagged(uid);
    // A request is open while its asker is not tagged in return. Of five askers with three tagged
    // back two are open, so another bot may still ask.
    const auto open = std::ranges::count_if(askers, [&](auto asker) { return std::ranges::count(known, asker) == 0; });
    if (open >= mostOpenRequests) return;
    // Claimed after the other tests, so that a day with too many open requests isn't spent.
    if (m_economy.claims.first(uid, "asked by a bot", m_economy.days.today(uid))) {
        // The bot is the one who tags; the other way round, the player would be asking him.
        tag(bots[m_economy.random(int(bots.size()))], uid);
    }
}

void Buddies::surprise(std::int64_t uid) {
    const std::vector<std::int64_t> askers = whoTagged(uid);
    for (const std::int64_t buddy : taggedBy(uid)) {
        if (!Bot::is(buddy) || std::ranges::count(askers, buddy) == 0) continue;
        // An owed answer is certain, otherwise the chance is one in three. Being one condition, it
        // sends at most one letter for each buddy.
        if (m_economy.claims.made(uid, coinsToAnswer, buddy) || m_economy.random(daysBetweenCoinsOfABot) == 0) {
            m_economy.inbox.put(uid, {.kind = Letter::coins, .amount = Gifts::value, .from = buddy});
        }
    }
    // Clears the claims for all bots at once, so it has to follow the loop that reads them. Coins
    // to a bot who is no longer a buddy stay unanswered.
    m_economy.claims.forget(uid, coinsToAnswer);
}

std::vector<std::int64_t> Buddies::uids(const std::string& statement, std::int64_t uid) const {
    std::vector<std::int64_t> found;
    for (const SqlRow& row : m_economy.store.run(statement, {uid})) found.push_back(row.integer());
    return found;
}

}  // namespace marovell::economy
