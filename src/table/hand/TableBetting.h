#pragma once

#include "table/TablePart.h"

namespace marovell {

// The betting time. Each tap on a zone is checked against the table's limits and the player's money before it goes to
// the server; the answers, to everybody's bets, make the chips fly. In a tournament the seats bet one after another.
//
// A zone is ZONETYPE_MAIN or ZONETYPE_PAIR, and `betSeatId` the seat on which a bet lies.
class TableBetting : public TablePart {
public:
    explicit TableBetting(CBlackjackView& view) : TablePart(view) {}

    void CallBetting(std::uint32_t betSeatId, int zone);

    // Whether a bet may be sent; the zone tells why not. Of a bet above the maximum, the first sends what is missing to
    // that by itself, and the second lowers the amount.
    bool BettingEnableCheck(std::uint32_t betSeatId, int zone, const BigInt& amount);
    bool DoubleBettingEnableCheck(std::uint32_t betSeatId, int zone, BigInt& amount);

    void OnInitBettingNoti(std::uint32_t seatId);  // whose turn it is to bet
    void openTurnAfter(Duration delay, std::uint32_t seatId);
    void resume();  // what an iPhone has dropped in the background
    void BettingAns(const SInitBettingAns& answer);
    void BettingAnsFail(const SBettingAnsFail& failure);
    void ReBetting(const SReInitBettingAns& answer);
    void Initbettingcomplete_Ans(const SInitBettingCompleteAns& answer);
    void InitbettingResult(const std::vector<SInitBettingResult>& results);
    void forgetHand() override { m_dueTurn.reset(); }

private:
    bool refuse(std::uint32_t error, std::uint32_t betSeatId, int zone);  // answers false
    const BigInt& maximum(int zone) const;
    void send(std::uint32_t betSeatId, int zone, const BigInt& amount);
    void betTheRemainder(std::uint32_t betSeatId, int zone);
    void takeBack(CGamePlayer& bettor, const SInitBettingAns& answer, bool isMine);
    void offerAgain();
    void openDueTurn();
    void OnInitBetting(std::uint32_t seatId);
    void openMyBettingTurn(std::uint32_t seatId);

    std::optional<std::uint32_t> m_dueTurn;  // is not open yet
};

}  // namespace marovell
