/*
 * Keeps a table going at which persons play from their wallets. Between hands, review() works out
 * how many places persons need, lets haveBots() fill the rest and schedules a hand if the table is
 * idle. While a hand runs it changes nothing. After a hand, handShown() clears the seats of
 * persons who don't or can't bet, then asks for the next one.
 */
#include "service/tables/CashTable.h"

#include "service/tables/Pace.h"
#include "service/tables/phases/OpenBetting.h"

namespace marovell::tables {

CashTable::CashTable(Setting setting) : Table(std::move(setting)) {
    haveBots(m_room.channel.seats - 1);
}

bool CashTable::hasPlace() const {
    return std::ssize(m_room.holders()) < m_room.channel.seats;
}

bool CashTable::canAfford(Uid person) const {
    return m_room.bank.wallet(person) >= m_room.channel.bet.least;
}

Result CashTable::giveSeat(Guest& person, int asked) {
    if (!m_room.seatFree(asked)) return seatTaken;
    // The rescue comes before the wallet is checked, so that whatever it adds there counts for the
    // seat.
    m_room.bank.rescue(person.uid());
    if (!canAfford(person.uid())) return notQualified;
    if (!m_room.personSeated()) endHandOfBots();
    seat(person, asked);
    return accepted;
}

void CashTable::review() {
    if (handRuns()) return;
    const Room::Guests persons = m_room.persons();
    const auto seated = std::ranges::count_if(persons, &Guest::seat);
    // Persons without a seat need one place together, however many they are. With 3 seats, one
    // holder who is seated and two who watch, that is max(1, 1 + 1) = 2 places, which leaves 1 for
    // a bot.
    const std::ptrdiff_t places = std::max(std::ssize(m_room.holders()), seated + (std::ssize(persons) > seated));
    haveBots(m_room.channel.seats - places);
    if (idle() && mayStartHand()) {
        startHandAfter(m_room.personSeated() ? pace::beforeFirstHand : pace::beforeHandOfBots);
    }
}

// Bots come or go until there are that many. Who can't bet any more goes, and so does who has doubled his chips: nobody
// has more than his profile says that he ever had. They leave the middle seat for last.
void CashTable::haveBots(std::ptrdiff_t wanted) {
    constexpr int seatsByLiking[] = {1, 3, 2};
    if (m_onlyForMaker || !m_rigging.withBots) wanted = 0;
    const auto bots = [this] { return std::ssize(m_room.guests()) - std::ssize(m_room.persons()); };
    for (const auto& guest : m_room.seated()) {
        if (guest->person()) continue;
        // Both limits are exclusive: a bot with exactly the least bet, or exactly twice his
        // wallet, stays.
        const bool isThrough =
            guest->chips < m_room.channel.bet.least || guest->chips > 2 * m_room.bank.wallet(guest->uid());
        if (bots() > wanted || isThrough) showOut(*guest);
    }
    for (const int seat : seatsByLiking) {
        if (m_room.seatFree(seat) && bots() < wanted) addBot(seat);
    }
}

std::shared_ptr<Phase> CashTable::openBetting(Game& game, StartGame_Noti start) {
    start.nFirstTurnSeatId = 1;
    m_room.tellAll(start, pace::lastCardsReturn);
    return std::make_shared<OpenBetting>(game);
}

void CashTable::handShown() {
    constexpr int mostPasses = 5;
    for (const auto& guest : m_room.seated()) {
        if (!guest->person()) continue;
        const bool passes = guest->passes >= mostPasses;
        if (passes || !canAfford(guest->uid())) standUp(*guest);
        // The bank hears of a lost seat only from too many passes, not from an empty wallet.
        if (passes) m_room.bank.seatLost(guest->uid());
    }
    startHandAfter(0s);
}

}  // namespace marovell::tables
