/*
 * Handles the gifts and invitations that players send each other as app requests. noteSent()
 * credits the sender for the persons he reached, accept() pays the recipient, and surprise() sends
 * gifts from made-up friends by the same requests. Claims keep a request from counting twice, and
 * the table `reached` holds the last date for each sender, kind and person.
 */
#include <cstdlib>
#include <nlohmann/json.hpp>

#include "service/economy/Economy.h"

namespace marovell::economy {
namespace {

// A client lets its player send one each local day, and two of those can lie in one of ours.
constexpr int giftsOfOneSenderAndDay = 2;

constexpr int daysBetweenGiftsOfAFriend = 10;  // on average

bool isOfKind(const AppRequest& request, Gifts::Kind kind) {
    // Not const on purpose: a missing "type" then reads as null, which equals no kind, while a
    // const object may only be asked for keys that it has.
    auto data = nlohmann::json::parse(request.data, nullptr, false);
    return data.is_object() && data["type"] == int(kind);
}

std::int64_t requestIdIn(const std::string& key) {
    // Reads the leading digits and stops at the first other character, so "123_456" gives 123. A
    // key that begins with no number gives 0.
    return std::strtoll(key.c_str(), nullptr, 10);
}

}  // namespace

Gifts::Gifts(Economy& economy) : Area(economy) {
    economy.store.prepare("gifts", {{"create table reached (uid integer, kind integer, person text,"
                                     " date integer not null, primary key (uid, kind, person))"}});
}

std::string Gifts::dataOf(Kind kind) {
    return nlohmann::json{{"type", int(kind)}}.dump();
}

void Gifts::noteSent(std::int64_t uid, const std::string& requestKey) {
    const auto request = m_economy.appRequests.find(requestIdIn(requestKey));
    // Only the sender himself gets credit for a request.
    if (!request || request->sender != m_economy.players.get(uid).socialId) return;
    // Claimed before anything is counted, so a repeated report of the same request adds nothing.
    if (!m_economy.claims.first(uid, "request sent", request->id)) return;

    // Whatever isn't clearly an invitation counts as a gift, even with unreadable data.
    const Kind kind = isOfKind(*request, invitation) ? invitation : gift;
    const Seconds now = m_economy.days.now();
    // Must be read before the loop writes new dates, or each person would already seem to have had
    // a gift today.
    const std::vector<std::string> giftedBefore = giftedToday(uid);
    int reached = 0;
    for (const std::string& person : m_economy.appRequests.recipients(request->id)) {
        const Seconds pause = now - lastSent(uid, kind, person);  // below 0 when the clock went back
        // A skipped invitation keeps its old date, so repeated tries don't prolong the wait: after
        // 10 hours it is passed over, after 24 it counts.
        if (kind == invitation && pause >= 0 && pause < secondsInDay) continue;
        m_economy.store.run("replace into reached values (?, ?, ?, ?)", {uid, int(kind), person, now});
        // Adds 0 or 1. A gift to two persons, one of whom already had one today, counts once.
        reached += kind == invitation || std::ranges::count(giftedBefore, person) == 0;
    }
    if (reached == 0) return;
    if (kind == invitation) return m_economy.invitations.count(uid, reached);
    m_economy.missions.count(uid, Deed::giftSent, reached);
}

Seconds Gifts::lastSent(std::int64_t uid, Kind kind, const std::string& socialId) const {
    return m_economy.store.number("select date from reached where uid = ? and kind = ? and person = ?",
                                  {uid, int(kind), socialId});
}

std::vector<std::string> Gifts::giftedToday(std::int64_t uid) const {
    std::vector<std::string> persons;
    for (const SqlRow& row : m_economy.store.run("select person from reached where uid = ? and kind = ? and date >= ?",
                                                 {uid, int(gift), m_economy.days.today(uid) * secondsInDay})) {
        persons.push_back(row.text("person"));
    }
    return persons;
}

Gifts::Outcome Gifts::accept(std::int64_t uid, const std::string& fullRequestKey) {
    const std::string me = m_economy.players.get(uid).socialId;
    const auto request = m_economy.appRequests.find(requestIdIn(fullRequestKey));
    // Only the id was read from the key, so the whole key is compared with the one made for this
    // player. Another recipient's key doesn't fit.
    if (!request || request->keyFor(me) != fullRequestKey || !isOfKind(*request, gift)) return Outcome::unknown;
    // Stands before the tests of recipient and age, so a gift once accepted is still reported as
    // taken after it has expired.
    if (m_economy.claims.made(uid, "gift", request->id)) return Outcome::taken;
    if (std::ranges::count(m_economy.appRequests.recipients(request->id), me) == 0) return Outcome::unknown;
    if (m_economy.days.now() - request->date >= Letter::keptFor) return Outcome::unknown;

    // The request is used up even if both of the sender's places for that day turn out to be
    // taken.
    m_economy.claims.first(uid, "gift", request->id);
    const Day day = request->date / secondsInDay;
    for (int nth = 0; nth < giftsOfOneSenderAndDay; ++nth) {
        // Each day has its own two numbers: day 20000 has 40000 and 40001, the next begins at
        // 40002. The day is that of sending, so gifts saved up from several days can be accepted
        // together.
        if (!m_economy.claims.first(uid, "gift from " + request->sender, day * giftsOfOneSenderAndDay + nth)) continue;
        m_economy.wallets.pay(uid, value, PayCode::SEND_GIFT_ACCEPT_PAYCODE);
        return Outcome::paid;
    }
    return Outcome::taken;
}

void Gifts::surprise(std::int64_t uid) {
    for (const Person& person : people()) {
        if (!person.plays || m_economy.random(daysBetweenGiftsOfAFriend) != 0) continue;
        // A friend who has a player of his own is passed over, so that no gift is made up in his
        // name.
        if (!m_economy.players.findSocial(person.id)) sendFrom(person, uid, m_economy.days.now());
    }
}

void Gifts::sendFrom(const Person& sender, std::int64_t uid, Seconds date) {
    const std::string recipient = m_economy.players.get(uid).socialId;
    // A player without a social id can't be addressed, and nobody gets a gift from himself.
    if (recipient.empty() || recipient == sender.id) return;
    // Takes the first name; a name without a blank is used whole, because substr() accepts npos as
    // a length.
    const std::string message = sender.name.substr(0, sender.name.find(' ')) + "Sent you 3K free gift";
    m_economy.appRequests.send({0, sender.id, message, dataOf(gift), date}, {recipient});
}

}  // namespace marovell::economy
