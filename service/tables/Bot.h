#pragma once

#include <functional>
#include <map>
#include <vector>

#include "platform/Loop.h"
#include "service/rules/Cards.h"
#include "service/rules/Decision.h"
#include "service/tables/Bank.h"
#include "service/tables/Messages.h"
#include "service/tables/Rigging.h"

namespace marovell::tables {

// Plays a seat as a client does: all that he knows comes from the messages that everybody in the room gets, and he acts
// by the same requests. He bets on his own box, plays basic strategy and never insures.
class Bot : public Owner {
public:
    Bot(Uid uid, const Channel& channel, const BotOrders& orders, rules::Chance chance);

    Callback<void(const IKivMsg&)> send;
    std::function<Duration()> lag = [] { return 0s; };  // until a screen would show what he has just heard

    void hear(const IKivMsg& message);

private:
    struct Rival {
        Money stack = 0;  // at the start of the hand
        Money bet = 0;    // with what he has doubled and split for
    };

    void onStart(const StartGame_Noti& start);
    void onBetCalled(const InitBettingOrder_Noti& call);
    void onBet(const InitBetting_Ans& answer);
    void onRebet(const ReInitBetting_Ans& answer);
    void onDeal(const DealCard_Noti& deal);
    void onEarlyPayouts(const PairBetResult_Noti& payouts);
    void onTurn(const BettingInfo_Noti& turn);
    void onDecision(const BettingInfo_Ans& answer);
    void onCard(const DealCardToPlayer_Noti& dealt);

    BotOrders orders() const;
    void placeBet(Duration thinking);
    Money wantedBet();
    int placesAfter(int hand) const;          // that a tournament leaves; 0 when this hand doesn't decide who is out
    Money stackToBeat(bool othersWin) const;  // for one of those that the next decisive hand leaves
    bool needsMoreThanWin() const;
    rules::Choices neededOf(rules::Choices choices) const;
    rules::Decision choose(const rules::Cards& cards, rules::Choices choices) const;
    Duration between(Duration least, Duration most);
    template <class Request>
    void sendAfter(Duration thinking, const Request& request);

    std::string m_id;
    const Channel& m_channel;
    const BotOrders& m_orders;
    rules::Chance m_chance;

    std::uint32_t m_key = 0;
    std::uint32_t m_seat = 0;
    int m_hand = 0;
    std::map<std::string, Rival> m_players;  // he is one of them
    std::vector<rules::Cards> m_hands;       // on his box
    rules::Card m_upCard;
};

}  // namespace marovell::tables
