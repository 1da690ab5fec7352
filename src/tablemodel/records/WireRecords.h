#pragma once

// The parts of messages from which the table's records are filled, for headers that only name them.

namespace marovell::Service::Room {
class SitDown_Ans;
}  // namespace marovell::Service::Room

namespace marovell::Blackjack::Room {
class BettingPlayerInfo_;
class CardsInfo_;
class EndGamePlayerInfo_;
class IntermediateResult_;
class RoomInfo_Noti;
}  // namespace marovell::Blackjack::Room

namespace marovell::FBCommon::Room {
class EndGamePlayerInfo_;
class GamePlayerInfo_;
class LevelExpInfo_;
}  // namespace marovell::FBCommon::Room
