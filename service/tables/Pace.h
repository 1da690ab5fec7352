#pragma once

#include "platform/Loop.h"

// How long things take at a table. The client shows answers the moment they come, even in the middle of an earlier
// animation, so a table waits out each step before it sends the next, lets a bot think or starts a time limit.
namespace marovell::tables::pace {

// What the client's screen needs. Its own half is in src/table/hand/ and in the animations of src/pieces/.
constexpr Duration shuffle = 2s;
constexpr Duration lastCardsReturn = 1s;  // before a cash table's bets
constexpr Duration handTitle = 4s;        // before a tournament's second bet
constexpr Duration bet = 250ms;
constexpr Duration pairBet = 650ms;
constexpr Duration repeatedBets = 300ms;
constexpr Duration deal = 950ms;
constexpr Duration dealtBox = 550ms;
constexpr Duration peekUnderTen = 1700ms;
constexpr Duration lostPairBets = 1500ms;
constexpr Duration wonPairBet = 200ms;
constexpr Duration insurance = 500ms;
constexpr Duration evenMoney = 1200ms;
constexpr Duration peekUnderAce = 2s;
constexpr Duration lostInsurances = 1s;
constexpr Duration blackjackPayout = 400ms;
constexpr Duration card = 1500ms;
constexpr Duration bust = 3s;
constexpr Duration splitOrSurrender = 1700ms;
constexpr Duration holeCard = 1800ms;
constexpr Duration holeCardTurned = 1200ms;  // then the next card may come
constexpr Duration dealersCard = 1100ms;
constexpr Duration dealersLastCard = 2100ms;
constexpr Duration settlement = 3s;
constexpr Duration lostBets = 500ms;
constexpr Duration insurancePayout = 2s;
constexpr Duration faceDownCard = 1500ms;
constexpr Duration elimination = 4s;

// Pauses.
constexpr Duration withoutBets = 1s;
constexpr Duration beforeFirstHand = 1s;
constexpr Duration beforeHandOfBots = 4s;  // for who has just come, and is about to sit down
constexpr Duration firstBot = 2s;
constexpr Duration nextBot = 1s;

// How long a table waits for a person. His screen decides for him some seconds sooner: its half of these times is in
// CWaitTimeDlg (bets), CCooltimeUI (turns) and EvenInsurDlg (insurances).
constexpr Duration forFirstGuest = 60s;
constexpr Duration forSeatRequest = 20s;
constexpr Duration forWatcher = 60s;  // who then keeps nobody else out
constexpr Duration forSeatDraw = 30s;
constexpr Duration forBets = 18s;
constexpr Duration forFirstBetInTurn = 15s;
constexpr Duration forBetInTurn = 12s;
constexpr Duration forInsurance = 15s;
constexpr Duration forDecision = 14s;
constexpr Duration forTournamentDecision = 12s;
constexpr Duration forGivenUpTurn = 2s;  // of the tutorial's pupil, who has come back in the middle of a hand
constexpr Duration forScreen = 10s;      // beyond what it needs
constexpr Duration forFarewell = 60s;

constexpr Duration stillFound = 30s;  // a table that has ended

}  // namespace marovell::tables::pace
