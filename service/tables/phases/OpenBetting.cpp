/*
 * Lets all playing guests bet at the same time under one overall limit, and ends early once none
 * of them may bet any longer. That early end has its own alarm, so it can be called off while the
 * overall limit runs on.
 */
#include "service/tables/phases/OpenBetting.h"

#include "service/tables/Pace.h"

namespace marovell::tables {

void OpenBetting::begin() {
    doneAfter(pace::forBets);
}

Result OpenBetting::mayBet(const Guest& guest) const {
    if (!guest.playing) return outOfTurn;
    return guest.confirmed || m_timeOver.contains(guest.uid()) ? betsConfirmed : accepted;
}

Result OpenBetting::confirm(Guest& guest, const InitBettingComplete_Req& request) {
    if (!guest.playing) return outOfTurn;
    // After his time is over he may still confirm, but no longer take it back.
    if (!request.bReadyState && m_timeOver.contains(guest.uid())) return betsConfirmed;
    setConfirmed(guest, request.bReadyState);
    closeWhenAllAreThrough();
    return accepted;
}

void OpenBetting::ready(Guest& guest, Ready state) {
    if (state != Ready::betting) return;
    m_timeOver.insert(guest.uid());
    closeWhenAllAreThrough();
}

void OpenBetting::leave(Guest& guest, Witness witness) {
    Betting::leave(guest, witness);
    // Whoever leaves counts as through, so the others don't wait for him.
    ready(guest, Ready::betting);
}

void OpenBetting::closeWhenAllAreThrough() {
    const auto stillBets = [this](const auto& guest) { return mayBet(*guest) == accepted; };
    // Someone who took back his confirmation may bet again, so a closing already set is cancelled.
    if (std::ranges::any_of(m_room.guests(), stillBets)) return m_closing.cancel();
    if (m_closing.isSet()) return;
    const Duration waitedByScreens = m_game.betsRepeated ? pace::repeatedBets : 0s;
    // Time the screens have already waited for repeated bets is subtracted, but never below zero:
    // a lag of 3 s less 1 s leaves 2 s, and 1 s less 3 s leaves none.
    m_closing.set(std::max(m_room.lag() - waitedByScreens, Duration(0)), Task(*this, onDone));
}

}  // namespace marovell::tables
