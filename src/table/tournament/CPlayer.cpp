/*
 * Shows one player during the draw for seats. The constructor fills the layout and fades it in,
 * turnCard() starts the card, and OnStartPlayerPosition() sends the picture to the seat given at
 * the start.
 */
#include "table/tournament/CPlayer.h"

#include "pieces/seats/SeatPanel.h"
#include "table/tournament/CRTMCardGroup.h"
#include "tablemodel/records/SPlayerInfo.h"

namespace marovell {

CPlayer::CPlayer(const SPlayerInfo& player, bool mine, Point seat, Task onCardTurned)
    : LayoutView("matchingplayer"),
      m_card(std::make_shared<CRTMCardGroup>(int(player.gs_uiSeatId), mine, std::move(onCardTurned))),
      m_seat(seat) {
    picture("frame", mine ? "BlackJack_User_Photo_Me" : "BlackJack_User_photo");
    write(mine ? "myName" : "name", player.gs_strName);
    SeatPanel::showPicture(get<Container>("photo"), player);
    get<Container>("card").add(m_card);
    alpha(0.3);
    m_motion.tween(*this, 150ms).delay(300ms).alpha(1);
}

void CPlayer::turnCard() {
    m_card->onStart();
}

void CPlayer::OnStartPlayerPosition(Task onArrived) {
    for (const char* part : {"shadow", "dressing"}) show(part, false);
    // It fades to nothing on the way, so it can't be seen any more when `onArrived` is called.
    m_motion.tween(*this, 300ms).x(m_seat.x).y(m_seat.y).alpha(0).onEnd(std::move(onArrived));
}

void CPlayer::onDispose() {
    // The motion ends first, so that no tween goes on with a view that is being disposed.
    m_motion.end();
    LayoutView::onDispose();
}

}  // namespace marovell
