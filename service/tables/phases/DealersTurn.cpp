#include "service/tables/phases/DealersTurn.h"

#include "service/tables/Pace.h"

namespace marovell::tables {

template <class Notice>
void DealersTurn::show(rules::Card card, Duration lag) {
    Notice notice;
    notice.nCardId = card.id;
    notice.lstHandRanking = totalsOfDealer(m_game.deal().dealer());
    m_room.tellAll(notice);
    m_alarm.set(lag + pace::card, [this] { draw(); });
}

void DealersTurn::begin() {
    m_game.openHoleCard();
    show<OpenDealerCard_Noti>(m_game.deal().dealer()[1], m_game.takeLagBefore(m_room.channel.seats + 1));
}

void DealersTurn::draw() {
    if (!m_game.dealerDraws()) return onDone();
    show<DealCardToDealer_Noti>(m_game.deal().drawForDealer(), 0s);
}

}  // namespace marovell::tables
