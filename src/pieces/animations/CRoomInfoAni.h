#pragma once

#include "pieces/animations/CAnimationBase.h"

namespace marovell {

struct SHandsInfo;
struct SRoomInfo;

// Lays the table out as the model's snapshot of the room has it, all at once: players, cards, bets and whose turn it
// is. It takes the seat that was chosen in the lobby, and releases the queue.
class CRoomInfoAni : public CAnimationBase {
public:
    using CAnimationBase::CAnimationBase;

    void Start();

private:
    void emptyTable();
    void showState(const SRoomInfo& room);
    void seatPlayers(const SRoomInfo& room);
    void takeDirectSeat();
    void layCards(const SRoomInfo& room);
    void layBets(const SRoomInfo& room, const SHandsInfo& hand, CGamePlayer& seat);
};

}  // namespace marovell
