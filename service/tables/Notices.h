#pragma once

#include "service/tables/Game.h"
#include "service/tables/Messages.h"

// The messages that tell how a room or a game stands. None has the hole card before it is open.
namespace marovell::tables {

RoomInfo_Noti snapshotOf(const Room& room, const rules::Shoe& shoe, Game* game);
JoinedPlayerInfo_Noti arrivalOf(const Room& room, const Guest& guest);
SitDown_Ans seatingOf(const Room& room, const Guest& guest);
ExitRoom_Ans exitOf(const Room& room, const Guest& guest);

StartGame_Noti startOf(const Game& game, const rules::Shoe& shoe);
InitBettingResult_Noti betsOf(const Game& game);
DealCard_Noti dealOf(const Game& game);
PairBetResult_Noti earlyPayoutsOf(Game& game);
EndGame_Noti endOf(Game& game);
GameResult_Noti resultsOf(const Game& game);

}  // namespace marovell::tables
