#pragma once

#include "Blackjack/Room/BettingInfo_Ans.h"
#include "Blackjack/Room/BettingInfo_Noti.h"
#include "Blackjack/Room/BettingInfo_Req.h"
#include "Blackjack/Room/DealCardToDealer_Noti.h"
#include "Blackjack/Room/DealCardToPlayer_Noti.h"
#include "Blackjack/Room/DealCard_Noti.h"
#include "Blackjack/Room/Elimination_Noti.h"
#include "Blackjack/Room/EndGame_Noti.h"
#include "Blackjack/Room/ExitMatching_Req.h"
#include "Blackjack/Room/InitBettingOrder_Noti.h"
#include "Blackjack/Room/InitBettingResult_Noti.h"
#include "Blackjack/Room/InitBetting_Ans.h"
#include "Blackjack/Room/InitBetting_Req.h"
#include "Blackjack/Room/OpenDealerCard_Noti.h"
#include "Blackjack/Room/PairBetResult_Noti.h"
#include "Blackjack/Room/PrizeInfo_Noti.h"
#include "Blackjack/Room/ReInitBetting_Ans.h"
#include "Blackjack/Room/ReInitBetting_Req.h"
#include "Blackjack/Room/RoomInfo_Noti.h"
#include "Blackjack/Room/RoundTournamentResult_Noti.h"
#include "Blackjack/Room/SelectInsurance_Ans.h"
#include "Blackjack/Room/SelectInsurance_Noti.h"
#include "Blackjack/Room/SelectInsurance_Req.h"
#include "Blackjack/Room/SitDownAll_Noti.h"
#include "Blackjack/Room/SitDownAniOK_Req.h"
#include "Blackjack/Room/SitDownAniOK_Res.h"
#include "Blackjack/Room/StartGame_Noti.h"
#include "FBCommon/Room/GameResult_Noti.h"
#include "FBCommon/Room/InitBettingComplete_Ans.h"
#include "FBCommon/Room/InitBettingComplete_Req.h"
#include "FBCommon/Room/JoinedPlayerInfo_Noti.h"
#include "Poker/Room/ShuffleCardsState_Noti.h"
#include "Service/Room/ChangeRoomInfo_Ans.h"
#include "Service/Room/ChangeRoomInfo_Req.h"
#include "Service/Room/ChatMsg_Ans.h"
#include "Service/Room/ChatMsg_Req.h"
#include "Service/Room/ExitRoom_Ans.h"
#include "Service/Room/ExitRoom_Req.h"
#include "Service/Room/IamReadyForGameState_Req.h"
#include "Service/Room/SitDown_Ans.h"
#include "Service/Room/SitDown_Req.h"
#include "Service/Room/StandUp_Ans.h"
#include "Service/Room/StandUp_Req.h"

// The messages of a table. Several layers of the protocol have one of the same name: these are the ones that it speaks.
namespace marovell::tables {

using namespace Blackjack::Room;
using FBCommon::Room::GameResult_Noti;
using FBCommon::Room::InitBettingComplete_Ans;
using FBCommon::Room::InitBettingComplete_Req;
using FBCommon::Room::JoinedPlayerInfo_Noti;
using Poker::Room::ShuffleCardsState_Noti;
using Service::Room::ChangeRoomInfo_Ans;
using Service::Room::ChangeRoomInfo_Req;
using Service::Room::ChatMsg_Ans;
using Service::Room::ChatMsg_Req;
using Service::Room::ExitRoom_Ans;
using Service::Room::ExitRoom_Req;
using Service::Room::IamReadyForGameState_Req;
using Service::Room::SitDown_Ans;
using Service::Room::SitDown_Req;
using Service::Room::StandUp_Ans;
using Service::Room::StandUp_Req;

}  // namespace marovell::tables
