/*
 * Calls the players one by one from m_waiting, with m_turn holding the one who may bet. endTurn()
 * makes sure of a bet and passOn() empties m_turn; after the lag callNext() opens the next turn or
 * ends the phase.
 */
#include "service/tables/phases/TurnBetting.h"

#include "service/tables/Pace.h"

namespace marovell::tables {

TurnBetting::TurnBetting(Game& game, int firstSeat) : Betting(game), m_waiting(m_room.seated()) {
    // With seats 1, 3 and 5 and first seat 3 the order becomes 3, 5, 1. If nobody sits there, the
    // order stays as it was.
    std::ranges::rotate(m_waiting, std::ranges::find(m_waiting, firstSeat, &Guest::seat));
}

void TurnBetting::begin() {
    openTurn(pace::forFirstBetInTurn);
}

Result TurnBetting::mayBet(const Guest& guest) const {
    if (&guest == m_turn.get()) return accepted;
    return guest.confirmed ? betsConfirmed : outOfTurn;
}

Result TurnBetting::confirm(Guest& guest, const InitBettingComplete_Req& request) {
    if (const Result refused = mayBet(guest)) return refused;
    // During his turn he can also take back a confirmation; the turn then goes on.
    request.bReadyState ? endTurn() : setConfirmed(guest, false);
    return accepted;
}

void TurnBetting::ready(Guest& guest, Ready state) {
    if (state == Ready::betting && &guest == m_turn.get()) endTurn();
}

void TurnBetting::leave(Guest& guest, Witness witness) {
    Betting::leave(guest, witness);
    std::erase_if(m_waiting, [&](const auto& waiting) { return waiting.get() == &guest; });
    // His turn passes on without the minimum bet that endTurn() would place.
    if (&guest == m_turn.get()) passOn();
}

void TurnBetting::openTurn(Duration time) {
    // Needs at least one waiting player; callNext() checks this before it comes here.
    m_turn = m_waiting.front();
    m_waiting.erase(m_waiting.begin());
    limitTime(time, [this] { endTurn(); });
}

void TurnBetting::endTurn() {
    if (!m_game.findStake(*m_turn, m_turn->seat)) {
        InitBetting_Req minimum;
        minimum.nKey = m_game.key();
        minimum.nBettingSeatId = m_turn->seat;
        minimum.nBettingButton = Button::bet;
        minimum.llBetMoney = m_room.channel.bet.least;
        // Placed while m_turn is still his, since mayBet() accepts no one else.
        bet(*m_turn, minimum);
    }
    setConfirmed(*m_turn, true);
    passOn();
}

void TurnBetting::passOn() {
    m_turn.reset();
    m_alarm.set(m_room.lag(), [this] { callNext(); });
}

void TurnBetting::callNext() {
    if (m_waiting.empty()) return doneAfter(0s);
    // The turn is opened first, because the call names the seat of m_turn.
    openTurn(pace::forBetInTurn);
    InitBettingOrder_Noti call;
    call.nBettingSeatId = m_turn->seat;
    m_room.tellAll(call);
}

}  // namespace marovell::tables
