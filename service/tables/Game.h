#pragma once

#include <list>
#include <memory>
#include <optional>
#include <vector>

#include "service/rules/Deal.h"
#include "service/tables/Room.h"

namespace marovell::tables {

// What one player has on one hand.
struct Stake {
    std::shared_ptr<Guest> bettor;
    int box = 0;
    int hand = 1;

    Money bet = 0;
    Money doubled = 0;
    Money pair = 0;
    Money insurance = 0;

    std::optional<Money> profit = {};  // of bet and double, once they are settled
    Money pairProfit = 0;
    Money insuranceProfit = 0;
    bool paidEarly = false;              // a win that didn't wait for the end
    bool leftBehind = false;             // he has gone, and it plays on unseen
    std::optional<Money> cameBack = {};  // since then

    Money amount() const { return bet + doubled; }
    Witness witness() const { return leftBehind ? Witness::platform : Witness::table; }
};

// One hand at a table from the first bet to the settlement: the stakes and the cards. It books, but tells nobody and
// knows no time. That is left to the phases, which act on it one after another.
class Game {
public:
    Game(Room& room, rules::Shoe& shoe);

    // Somebody has repeated his bets. Screens then wait until all chips lie there before they deal.
    bool betsRepeated = false;

    Room& room() const { return m_room; }
    std::uint32_t key() const { return m_key; }
    bool bonus() const { return m_bonus; }

    // In the order in which they were first placed.
    std::list<Stake>& stakes() { return m_stakes; }
    const std::list<Stake>& stakes() const { return m_stakes; }
    Stake* findStake(const Guest& bettor, int box);
    std::vector<Stake*> stakesOn(int box, int hand);
    std::vector<Stake*> stakesOn(const rules::Hand& hand) { return stakesOn(hand.box, hand.number); }
    std::vector<int> boxes() const;  // with a bet, ascending
    Room::Guests bettors() const;    // who are still there
    void leaveBehind(const Guest& bettor);
    bool ofBots() const;  // no person is seated or has a stake in it

    // Deals, and settles the pair bets and the blackjacks that need not wait for the end.
    void start();
    bool dealt() const { return m_deal.has_value(); }
    rules::Deal& deal() { return m_deal.value(); }
    const rules::Deal& deal() const { return m_deal.value(); }
    const rules::Hand& handOf(const Stake& stake) const;

    // The box's owner if he has a stake on the hand, else the earliest bettor; none when all have gone.
    Stake* decider(const rules::Hand& hand);

    void peek();  // insurance is lost here, unless the dealer has a blackjack
    void openHoleCard() { m_holeCardOpen = true; }
    rules::Cards openCardsOfDealer() const { return m_holeCardOpen ? deal().dealer() : rules::Cards{deal().upCard()}; }
    bool doublesFaceDown() const { return m_room.channel.tournament(); }
    bool allLost() const { return deal().allLost(doublesFaceDown()); }
    bool dealerDraws() const { return deal().dealerDraws(doublesFaceDown()); }

    // What screens still have to show, once, before a turn on a box: the peek under an ace, and the payouts of the
    // blackjacks on lower boxes.
    Duration takeLagBefore(int box);

    // A blackjack that is settled, but that screens pay only when the play passes its box.
    bool paysLater(const Stake& stake) const;

    void settle(Stake& stake, Money profit);
    void settleByCards(Stake& stake);

    // It ends here. What is undecided goes back.
    void callOff();

    // Settles all that is left, as the cards lie or with a stand on every open hand, and tells the platform.
    void finish();
    bool finished() const { return m_finished; }
    Money levelUpBonus(const Guest& bettor) const;

private:
    void payPairsAndBlackjacks();
    void playOut();
    HandReport reportOf(const Guest& bettor) const;
    void report(Guest& bettor);

    Room& m_room;
    rules::Shoe& m_shoe;
    std::uint32_t m_key;
    bool m_bonus;
    std::list<Stake> m_stakes;
    std::optional<rules::Deal> m_deal;
    bool m_peeked = false;
    bool m_holeCardOpen = false;
    bool m_finished = false;
    bool m_peekToShow = false;
    std::vector<int> m_blackjacksToShow;  // their boxes
    std::map<const Guest*, Money> m_levelUpBonuses;
};

}  // namespace marovell::tables
