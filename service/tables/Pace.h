#pragma once

#include "platform/Loop.h"

// How long things take at a table. The client shows answers the moment they come, even in the middle of an earlier
// animation, so a table waits out each step before it sends the next, lets a bot think or starts a time limit.
namespace marovell::tables::pace {

// What the client's screen needs.
constexpr Duration shuffle = 3s;
constexpr Duration handTitle = 4s;  // before a tournament's second bet
constexpr Duration deal = 1300ms;
constexpr Duration dealtBox = 550ms;
constexpr Duration peekUnderTen = 1700ms;
constexpr Duration pairBets = 2s;
constexpr Duration insurance = 1500ms;
constexpr Duration peekUnderAce = 3s;
constexpr Duration blackjackPayout = 1s;
constexpr Duration card = 1800ms;
constexpr Duration bust = 3200ms;
constexpr Duration splitOrSurrender = 1700ms;
constexpr Duration settlement = 3500ms;
constexpr Duration insurancePayout = 2s;
constexpr Duration faceDownCard = 1500ms;
constexpr Duration elimination = 3s;

// Pauses.
constexpr Duration lastBet = 1s;
constexpr Duration withoutBets = 1s;
constexpr Duration betweenHands = 1s;
constexpr Duration firstBot = 2s;
constexpr Duration nextBot = 1s;

// How long a table waits for a person.
constexpr Duration forFirstGuest = 60s;
constexpr Duration forSeatRequest = 20s;
constexpr Duration forSeatDraw = 30s;
constexpr Duration forBets = 18s;
constexpr Duration forFirstBetInTurn = 15s;
constexpr Duration forBetInTurn = 12s;
constexpr Duration forInsurance = 15s;
constexpr Duration forDecision = 14s;
constexpr Duration forTournamentDecision = 12s;
constexpr Duration forScreen = 10s;  // beyond what it needs
constexpr Duration forFarewell = 60s;

constexpr Duration stillFound = 30s;  // a table that has ended

}  // namespace marovell::tables::pace
