#include "tables/Ledger.h"

#include "service/tables/Codes.h"
#include "service/tables/Routes.h"

namespace marovell::tables {

void Ledger::hear(const IKivMsg& message) {
    static const Routes<Ledger> routes(&Ledger::onStart, &Ledger::onBet, &Ledger::onRebet, &Ledger::onEarlyPayouts,
                                       &Ledger::onInsurance, &Ledger::onDecision, &Ledger::onCard, &Ledger::onEnd,
                                       &Ledger::onResults);
    m_sawStart |= message.GetMessageID() == StartGame_Noti::msgid;
    if (m_sawStart) routes(*this, message);
}

void Ledger::stake(const std::string& player, Money amount) {
    m_seats[player].shown -= amount;
    m_seats[player].undecided += amount;
    if (m_seats[player].shown < 0) faults.push_back(player + " has staked more than he has");
}

void Ledger::settle(const std::string& player, Money stake, Money profit) {
    m_seats[player].shown += stake + profit;
    m_seats[player].undecided -= stake;
}

void Ledger::onStart(const StartGame_Noti& start) {
    m_bets.clear();
    m_bonusHand = false;
    for (const auto& player : start.lstGamePlayerInfo) {
        m_seats[player.strPlayerId] = {player.llPlayingMoney.bits()};
        m_bonusHand |= player.nBettingGauge == 100;
    }
}

void Ledger::onBet(const InitBetting_Ans& answer) {
    if (answer.eResult != accepted) return;
    Bet& bet = m_bets[{answer.strPlayerId, answer.nBettingSeatId}];
    bet.main += answer.llBetMoney.bits();
    bet.pair += answer.llPairBetMoney.bits();
    stake(answer.strPlayerId, answer.llBetMoney.bits() + answer.llPairBetMoney.bits());
}

void Ledger::onRebet(const ReInitBetting_Ans& answer) {
    for (const InitBetting_Ans& bet : answer.lstInitBetting) onBet(bet);
}

void Ledger::onEarlyPayouts(const PairBetResult_Noti& payouts) {
    for (const auto& pair : payouts.lstPairBetResult) {
        settle(pair.strPlayerId, m_bets[{pair.strPlayerId, pair.nBettingSeatId}].pair, pair.llChangedMoney.bits());
    }
    for (const auto& paid : payouts.lstBlackjackResult) {
        settle(paid.strPlayerId, m_bets[{paid.strPlayerId, paid.nBettingSeatId}].main, paid.llChangedMoney.bits());
    }
}

void Ledger::onInsurance(const SelectInsurance_Ans& answer) {
    const Money bet = m_bets[{answer.strPlayerId, answer.nBettingSeatId}].main;
    if (answer.nSelectedButton == Button::insurance) stake(answer.strPlayerId, answer.llBetMoney.bits());
    if (answer.nSelectedButton == Button::evenMoney) settle(answer.strPlayerId, bet, bet);
}

void Ledger::onDecision(const BettingInfo_Ans& answer) {
    if (answer.eResult == accepted) m_lastDecision = answer.lstResult;
    for (const BettingResult_& result : answer.lstResult) {
        stake(result.strPlayerId, result.llBetMoney.bits());
        settle(result.strPlayerId, -2 * result.llChangedMoney.bits(), result.llChangedMoney.bits());  // a surrender
    }
}

void Ledger::onCard(const DealCardToPlayer_Noti& dealt) {
    if (dealt.lstHandRanking.front() <= rules::bestTotal) return;
    for (const BettingResult_& result : m_lastDecision) {
        const Money lost = m_bets[{result.strPlayerId, dealt.nSeatId}].main + result.llBetMoney.bits();
        settle(result.strPlayerId, lost, -lost);
    }
}

void Ledger::onEnd(const EndGame_Noti& end) {
    for (const EndGamePlayerInfo_& hand : end.lstEndGameInfo) {
        Seat& seat = m_seats[hand.strPlayerId];
        const Money staked = hand.llInitBetMoney.bits() + hand.llMoreBetMoney.bits(),
                    profit = hand.llChangedMoney.bits();
        if (hand.cGameResult == '0' || profit > 0) seat.shown += staked + profit;
        if (end.nDealerRanking == blackjackTotal) seat.shown += 3 * hand.llInsuranceBetMoney.bits();
        seat.undecided = 0;
        checkOutcome(hand, end.nDealerRanking);
    }
}

void Ledger::checkOutcome(const EndGamePlayerInfo_& hand, int dealer) {
    const Money staked = hand.llInitBetMoney.bits() + hand.llMoreBetMoney.bits(), profit = hand.llChangedMoney.bits();
    const bool blackjack = hand.nRanking == blackjackTotal;
    const bool paidEarly = blackjack && hand.cGameResult == '1' && profit == 0;
    const bool surrendered = hand.lstCardId.size() == 2 && profit == -staked / 2;
    if (paidEarly || surrendered) return;

    const auto bust = [](int total) { return total > rules::bestTotal && total != blackjackTotal; };
    const Money win = m_bonusHand ? 2 * staked : blackjack ? staked * 3 / 2 : staked;
    const int lead = bust(hand.nRanking) ? -1 : bust(dealer) ? 1 : hand.nRanking - dealer;
    if (profit != (lead > 0 ? win : lead < 0 ? -staked : 0)) faults.push_back("wrongly paid: " + hand.toJsonString());
}

void Ledger::onResults(const GameResult_Noti& results) {
    for (const auto& result : results.lstFBGameResult) {
        Seat& seat = m_seats[result.strPlayerId];
        seat.shown += result.llLevelUpBonusMoney.bits();
        if (seat.shown == result.llTotalMoneyInRoom.bits()) continue;
        faults.push_back("the seat shows " + std::to_string(seat.shown) + " against " + result.toJsonString());
    }
}

}  // namespace marovell::tables
