/*
 * Plays blackjack hands by basic strategy from one seeded shoe, and prints the house's share of a
 * bet and the processor time of a hand.
 */
#include <algorithm>
#include <cstdio>
#include <ctime>
#include <string>

#include "service/rules/Deal.h"
#include "service/rules/Payouts.h"
#include "service/rules/Strategy.h"

using namespace marovell;
using namespace marovell::rules;

// What basic strategy makes of one bet.
static Money playHand(Shoe& shoe, Money bet) {
    constexpr int boxes[] = {1};
    // Asked between hands, so the shoe is never shuffled in the middle of a deal.
    if (shoe.shuffleDue()) shoe.shuffle();
    Deal deal(shoe, boxes);
    deal.peek();
    // The deal says whose turn it is until it gives null; then the dealer draws.
    while (const Hand* hand = deal.turn()) {
        if (hand->awaitsCard) {
            deal.draw();
        } else {
            deal.decide(basicStrategy(hand->cards, deal.upCard(), deal.choices()));
        }
    }
    while (deal.dealerDraws()) deal.drawForDealer();
    shoe.endHand();

    Money profit = 0;
    for (const Hand& hand : deal.hands()) {
        // A doubled hand is settled for twice the bet, each hand by itself.
        profit += profitOf(outcomeOf(hand, deal.dealer()), hand.doubled ? 2 * bet : bet);
    }
    return profit;
}

static void measureHouseEdge() {
    constexpr int hands = 100'000'000;
    Shoe shoe(Chance(1));
    Money profit = 0;
    const std::clock_t start = std::clock();
    for (int i = 0; i < hands; ++i) profit += playHand(shoe, chips(1));
    const double seconds = double(std::clock() - start) / CLOCKS_PER_SEC;
    // The sign turns the player's profit into the house's: 500,000 chips lost in 100 million hands
    // of one chip are an edge of 0.5 %.
    std::printf("house-edge mine edge %.3f %%\n", -100.0 * double(profit) / chips(1) / hands);
    std::printf("house-edge mine hand %.0f ns\n", seconds * 1e9 / hands);
}

int main(int count, char** names) {
    if (std::count(names + 1, names + count, std::string("house-edge"))) measureHouseEdge();
}
