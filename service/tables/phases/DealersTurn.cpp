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
    Duration time = m_game.takeLagBefore(m_room.channel.seats + 1) + pace::holeCard;
    m_game.openHoleCard();
    tell<OpenDealerCard_Noti>(m_game.deal().dealer()[1]);
    if (m_game.dealerDraws()) time += pace::dealersTotal;
    for (; m_game.dealerDraws(); time += pace::dealersCard) tell<DealCardToDealer_Noti>(m_game.deal().drawForDealer());
    doneAfter(time);
}

}  // namespace marovell::tables
