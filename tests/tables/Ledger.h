#pragma once

#include <map>
#include <string>
#include <vector>

#include "service/tables/Channel.h"
#include "service/tables/Messages.h"

namespace marovell::tables {

// Counts the chips of every seat from the messages alone, as a client's screen does, and notes where a table's results
// differ from that count or from the totals that it has told.
class Ledger {
public:
    struct Seat {
        Money shown = 0;
        Money undecided = 0;  // of his stakes
    };

    void hear(const IKivMsg& message);

    Seat seat(const std::string& player) const { return m_seats.contains(player) ? m_seats.at(player) : Seat(); }
    std::vector<std::string> faults;

private:
    struct Bet {
        Money main = 0;
        Money pair = 0;
    };

    void onStart(const StartGame_Noti& start);
    void onBet(const InitBetting_Ans& answer);
    void onRebet(const ReInitBetting_Ans& answer);
    void onEarlyPayouts(const PairBetResult_Noti& payouts);
    void onInsurance(const SelectInsurance_Ans& answer);
    void onDecision(const BettingInfo_Ans& answer);
    void onCard(const DealCardToPlayer_Noti& dealt);
    void onEnd(const EndGame_Noti& end);
    void onResults(const GameResult_Noti& results);

    void stake(const std::string& player, Money amount);
    void settle(const std::string& player, Money stake, Money profit);
    void checkOutcome(const EndGamePlayerInfo_& hand, int dealer);

    bool m_sawStart = false;
    bool m_bonusHand = false;
    std::map<std::string, Seat> m_seats;
    std::map<std::pair<std::string, std::uint32_t>, Bet> m_bets;  // by player and box
    std::vector<BettingResult_> m_lastDecision;
};

}  // namespace marovell::tables
