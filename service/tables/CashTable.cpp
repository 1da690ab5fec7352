#include "service/tables/CashTable.h"

#include "service/tables/Pace.h"
#include "service/tables/phases/OpenBetting.h"

namespace marovell::tables {

CashTable::CashTable(Setting setting) : Table(std::move(setting)) {
    fillWithBots(m_room.channel.seats - 1);
}

bool CashTable::hasPlace() const {
    return std::ssize(m_room.persons()) < m_room.channel.seats;
}

bool CashTable::canAfford(Uid person) const {
    return m_room.bank.wallet(person) >= m_room.channel.bet.least;
}

Result CashTable::giveSeat(Guest& person, int asked) {
    if (!m_room.seatFree(asked)) return seatTaken;
    if (!canAfford(person.uid())) return notQualified;
    seat(person, asked);
    return accepted;
}

void CashTable::review() {
    if (handRuns()) return;
    fillWithBots(m_room.channel.seats);
    if (idle() && mayStartHand()) startHandAfter(pace::beforeFirstHand);
}

// Bots come or go until the room has that many guests. They leave the middle seat for last.
void CashTable::fillWithBots(int guests) {
    constexpr int fewestMinimums = 20, mostMinimums = 100;
    constexpr int seatsByLiking[] = {1, 3, 2};
    const int wanted = m_onlyForMaker || !m_rigging.withBots ? 0 : guests;
    for (const auto& guest : m_room.seated()) {
        if (!guest->person() && std::ssize(m_room.guests()) > wanted) showOut(*guest);
    }
    for (const int seat : seatsByLiking) {
        if (!m_room.seatFree(seat) || std::ssize(m_room.guests()) >= wanted) continue;
        addBot(seat, m_chance.between(fewestMinimums, mostMinimums) * m_room.channel.bet.least);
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
        if (guest->passes < mostPasses && m_room.playingMoney(*guest) >= m_room.channel.bet.least) continue;
        guest->person() ? standUp(*guest) : showOut(*guest);
    }
    startHandAfter(0s);
}

}  // namespace marovell::tables
