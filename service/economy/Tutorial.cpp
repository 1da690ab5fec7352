/*
 * Keeps the progress in each guide as a tally under its key and pays for the first game through
 * claims. Accepting the table leaves one claim and a hand dealt there leaves the promised prize. A
 * report of the first game then gives the ticket for the claim alone, and the prize when both are
 * there.
 */
#include "service/economy/Economy.h"

namespace marovell::economy {
namespace {

constexpr int endedWithoutResult = 2;
constexpr auto accepted = "tutorial table", promised = "promised tutorial prize";

}  // namespace

int Tutorial::status(std::int64_t uid, const std::string& key) const {
    return int(m_economy.tallies(uid, key).get());
}

void Tutorial::setStatus(std::int64_t uid, const std::string& key, int status) {
    m_economy.tallies(uid, key).set(status);
}

void Tutorial::beginAnew(std::int64_t uid) {
    // Only the acceptance is forgotten. The claims on ticket and prize stay, so accepting again
    // can't bring them twice.
    m_economy.claims.forget(uid, accepted);
}

void Tutorial::ask(std::int64_t uid) {
    m_economy.claims.first(uid, accepted);
}

void Tutorial::promise(std::int64_t uid, Money prize) {
    m_economy.tallies(uid, promised).set(prize);
}

int Tutorial::report(std::int64_t uid, const std::string& key, int status) {
    if (key != firstGame && key != roundGuide) return status;
    if (key == firstGame) {
        if (status == endedWithoutResult) status = complete;  // or he is asked again at every city
        const bool hasAccepted = m_economy.claims.made(uid, accepted);
        // The claim is made last, so a report without acceptance doesn't use it up.
        if (hasAccepted && m_economy.claims.first(uid, "tutorial ticket")) {
            m_economy.belongings.give(uid, Item::lasVegasTicket);
        }
        const Money prize = m_economy.tallies(uid, promised).get();
        if (hasAccepted && prize > 0 && m_economy.claims.first(uid, "tutorial prize")) {
            m_economy.wallets.pay(uid, prize, PayCode::BLACKJACK_TUTORIAL_PAYCODE);
        }
    }
    setStatus(uid, key, status);
    return status;
}

}  // namespace marovell::economy
