/*
 * Gives the default replies to late requests and runs the time limit of a turn. In the tutorial
 * the limit's action is kept in m_timeUp instead, until hurry() sets the alarm for it.
 */
#include "service/tables/phases/Phase.h"

#include <algorithm>

#include "service/tables/Pace.h"
#include "service/tables/Refusals.h"

namespace marovell::tables {

Result Phase::insure(Guest& guest, const SelectInsurance_Req& request) {
    // A key the room once gave means the offer has closed, so he is told it was declined; any
    // other key is refused.
    if (!m_room.gaveKey(request.nKey)) return outOfTurn;
    auto answer = answerFor<SelectInsurance_Ans>(guest.id());
    answer.nBettingSeatId = request.nBettingSeatId;
    answer.nSelectedButton = Button::noBet;
    guest.tell(answer);
    return accepted;
}

Result Phase::decide(Guest&, const BettingInfo_Req& request) {
    return m_room.gaveKey(request.nKey) ? accepted : outOfTurn;
}

void Phase::limitTime(Duration time, std::function<void()> timeUp) {
    if (m_room.channel.kind != Channel::tutorial) return m_alarm.set(time, std::move(timeUp));
    m_alarm.cancel();
    m_timeUp = std::move(timeUp);
    // A pupil who already waits for the next hand won't act, so the turn is hurried from its
    // start.
    if (std::ranges::any_of(m_room.persons(), [](const auto& pupil) { return pupil->awaitsHand; })) hurry();
}

void Phase::hurry() {
    // Outside the tutorial m_timeUp is empty and nothing happens. An alarm already running isn't
    // started again.
    if (m_timeUp && !m_alarm.isSet()) m_alarm.set(pace::forGivenUpTurn, m_timeUp);
}

}  // namespace marovell::tables
