#include "service/tables/phases/DealersTurn.h"

#include "service/tables/Pace.h"

namespace marovell::tables {

template <class Notice>
void DealersTurn::tell(rules::Card card) {
    Notice notice;
    notice.nCardId = card.id;
    notice.lstHandRanking = totalsOfDealer(m_game.deal().dealer());
    m_room.tellAll(notice);
}

void DealersTurn::begin() {
    const Duration lag = m_game.takeLagBefore(m_room.channel.seats + 1);
    m_game.openHoleCard();
    tell<OpenDealerCard_Noti>(m_game.deal().dealer()[1]);
    if (!m_game.dealerDraws()) return doneAfter(lag + pace::holeCard);
    m_alarm.set(lag + pace::holeCardTurned, [this] { draw(); });
}

void DealersTurn::draw() {
    tell<DealCardToDealer_Noti>(m_game.deal().drawForDealer());
    if (!m_game.dealerDraws()) return doneAfter(pace::dealersLastCard);
    m_alarm.set(pace::dealersCard, [this] { draw(); });
}

}  // namespace marovell::tables
