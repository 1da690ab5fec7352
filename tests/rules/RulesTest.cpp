#include <gmock/gmock.h>

#include "service/rules/Deal.h"
#include "service/rules/Payouts.h"
#include "service/rules/Standings.h"
#include "service/rules/Strategy.h"

namespace marovell::rules {
namespace {

using enum Decision;
using testing::ElementsAre;
using testing::IsEmpty;

Cards handOf(std::string_view text) {
    Cards cards;
    const auto named = cardsOf(text);
    for (const Card card : named.value()) cards.add(card);
    return cards;
}

// One box, or more, with the cards that a test names.
struct Stacked {
    explicit Stacked(std::string_view cards, std::vector<int> boxes = {1}) {
        shoe.stack(cardsOf(cards).value());
        deal.emplace(shoe, boxes);
        deal->peek();
    }
    void play(Decision decision, Card given = {}) {
        deal->decide(decision, given);
        while (deal->turn() && deal->turn()->awaitsCard) deal->draw();
    }
    Deal* operator->() { return &*deal; }

    Shoe shoe{Chance(1)};
    std::optional<Deal> deal;
};

TEST(Card, IsReadFromItsCode) {
    EXPECT_THAT(cardsOf(" S01  D01 H10 C13").value(), ElementsAre(Card{1}, Card{14}, Card{36}, Card{52}));
    for (const auto text : {"S", "S00", "S14", "X01", "S1x", "S-1", "H10 no"}) EXPECT_FALSE(cardsOf(text)) << text;
}

TEST(Shoe, HoldsSixDecksAndTakesBackOnlyDiscardsWhenItRunsOut) {
    Shoe shoe{Chance(1)};
    std::array<int, Card::inDeck + 1> onTable{};
    for (int i = 0; i < 200; ++i) shoe.draw();
    shoe.endHand();
    EXPECT_FALSE(shoe.shuffleDue());
    for (int i = 0; i < Shoe::size; ++i) ++onTable[shoe.draw().id];
    EXPECT_EQ(std::ranges::count(onTable, 6), Card::inDeck);
    EXPECT_TRUE(shoe.shuffleDue());
}

TEST(Shoe, DealsEveryCardEquallyOftenAlsoFromTheSystemsRandomness) {
    for (const Chance& chance : {Chance(7), Chance::unpredictable()}) {
        constexpr int each = 200;
        Shoe shoe(chance);
        std::array<int, Card::inDeck> counts{};
        for (int i = 0; i < each * Card::inDeck; ++i, shoe.shuffle()) ++counts[shoe.draw().id - 1];
        double chiSquare = 0;
        for (const int count : counts) chiSquare += double(count - each) * (count - each) / each;
        EXPECT_LT(chiSquare, 140);  // a fair shoe fails once in billions of runs
    }
}

TEST(Payouts, FollowFromTheCards) {
    const struct {
        const char *hand, *dealer;
        Money profit, inBonusHand;
    } cases[] = {{"S01 S13", "H10 H09", 150, 200},          {"S01 S13", "H01 H10", 0, 0},
                 {"S01 S13", "H07 H07 H07", 150, 200},      {"S07 S07 S07", "H01 H10", -100, -100},
                 {"S10 S09", "H10 H08", 100, 200},          {"S10 S08", "H10 H08", 0, 0},
                 {"S01 S06", "H10 H08", -100, -100},        {"S10 S02", "H10 H06 H10", 100, 200},
                 {"S10 S06 S10", "H10 H06 H10", -100, -100}};
    for (const auto& one : cases) {
        const Outcome outcome = outcomeOf({.cards = handOf(one.hand)}, handOf(one.dealer));
        EXPECT_EQ(profitOf(outcome, chips(1)), one.profit) << one.hand << " against " << one.dealer;
        EXPECT_EQ(profitOf(outcome, chips(1), true), one.inBonusHand) << one.hand << " against " << one.dealer;
    }
    EXPECT_EQ(profitOf(Outcome::surrendered, chips(1), true), -50);
}

TEST(Payouts, ThePairBetLoses19In311) {
    const Card first{5};
    Money profit = -profitOf(pairOf(first, first), 1);  // that card is out of the shoe
    for (std::uint8_t id = 1; id <= Card::inDeck; ++id) profit += 6 * profitOf(pairOf(first, {id}), 1);
    EXPECT_EQ(profit, -19);
}

TEST(Deal, SplitsEqualValuesUpToFourHandsAndNumbersThemInOrder) {
    Stacked deal("S10 S13 H05 H06 D06 D10  S12 S11 S10", {1, 3});
    for (int i = 0; i < 3; ++i) {
        EXPECT_TRUE(deal->choices().has(split));
        deal.play(split);
    }
    EXPECT_EQ(deal->choices(), (Choices{hit, stand, doubleDown}));
    std::vector<std::tuple<int, int, int>> hands;
    for (const Hand& hand : deal->hands()) hands.emplace_back(hand.box, hand.number, hand.cards[0].rank());
    EXPECT_EQ(hands, (decltype(hands){{1, 1, 10}, {1, 2, 11}, {1, 3, 12}, {1, 4, 13}, {3, 1, 5}}));
}

TEST(Deal, SplitAcesGetOneCardMayOnlyBeSplitAgainAndMakeNoBlackjack) {
    Stacked deal("S01 H01 D10 D09  C01 S13 S05 S02");
    deal.play(split);
    EXPECT_EQ(deal->choices(), (Choices{stand, split}));
    deal.play(split);
    EXPECT_FALSE(deal->turn());
    EXPECT_EQ(outcomeOf(deal->hands()[0], deal->dealer()), Outcome::won);
}

TEST(Deal, AChangeTakesTheNamedCardAndMakesNoBlackjack) {
    Stacked deal("C03 D01 H10 S11  H12");
    deal.play(change, handOf("C03")[0]);
    EXPECT_TRUE(std::ranges::equal(deal->hands()[0].cards, handOf("D01 H12")));
    EXPECT_FALSE(deal->turn());
    EXPECT_EQ(outcomeOf(deal->hands()[0], deal->dealer()), Outcome::won);
}

TEST(Deal, SurrenderIsOnlyTheFirstDecision) {
    Stacked deal("S02 S03 H10 H07  S04");
    EXPECT_EQ(deal->choices(), (Choices{surrender, hit, stand, doubleDown, change}));
    deal.play(hit);
    EXPECT_EQ(deal->choices(), (Choices{hit, stand}));
}

TEST(Deal, TheDealerStandsOnSoft17AndDrawsOnlyWhileAHandDependsOnIt) {
    Stacked soft("S10 S08 H01 H06");
    soft.play(stand);
    EXPECT_FALSE(soft->dealerDraws());

    Stacked bust("S10 S06 H10 H02  S10");
    bust.play(doubleDown);
    EXPECT_FALSE(bust->dealerDraws());
    EXPECT_TRUE(bust->dealerDraws(true));

    EXPECT_FALSE(Stacked("S01 S10 H10 H02")->dealerDraws());
    EXPECT_FALSE(Stacked("S05 S10 H10 H01")->turn());
}

TEST(Strategy, TakesTheFirstAdviceThatIsOffered) {
    const Choices all = {surrender, hit, stand, doubleDown, split}, later = {hit, stand};
    const struct {
        const char *hand, *upCard;
        Choices choices;
        Decision best;
    } cases[] = {{"S08 H08", "D01", all, split},       {"S08 H08", "D01", {surrender, hit, stand}, surrender},
                 {"S09 H09", "D07", all, stand},       {"S05 H05", "D09", all, doubleDown},
                 {"S05 H06", "D01", all, hit},         {"S01 H07", "D03", all, doubleDown},
                 {"S01 H03 H04", "D03", later, stand}, {"S01 H07", "D09", all, hit},
                 {"S10 H02", "D03", all, hit},         {"S10 H02", "D04", all, stand},
                 {"S01 H01", "D04", {stand}, stand}};
    for (const auto& one : cases) {
        EXPECT_EQ(basicStrategy(handOf(one.hand), handOf(one.upCard)[0], one.choices), one.best)
            << one.hand << " " << one.upCard;
    }
}

Verdict judged(int hand, const std::vector<Money>& stacks, std::uint64_t seed = 1) {
    std::vector<Contender> contenders;
    for (const Money stack : stacks) contenders.push_back({std::ssize(contenders) + 1, stack});
    Chance lot(seed);
    return judge({.hands = 12, .cuts = {{4, 4}, {8, 3}}, .leastStack = 10, .paidPlaces = 2}, hand, contenders, lot);
}

TEST(Standings, ACutTakesOnlyAsManyAsNeededAndSparesThoseTiedAcrossItsLine) {
    EXPECT_THAT(judged(3, {50, 40, 30, 20, 10}).places, IsEmpty());
    EXPECT_THAT(judged(3, {50, 9, 30, 0, 10}).places, ElementsAre(Place{2, 4}, Place{4, 5}));
    EXPECT_THAT(judged(4, {50, 15, 30, 20, 40}).places, ElementsAre(Place{2, 5}));
    EXPECT_THAT(judged(4, {50, 15, 30, 20, 0}).places, ElementsAre(Place{5, 5}));
    EXPECT_THAT(judged(4, {50, 20, 30, 20, 40}).places, IsEmpty());
    EXPECT_THAT(judged(8, {50, 20, 30, 25, 40}).places, ElementsAre(Place{4, 4}, Place{2, 5}));
    EXPECT_FALSE(judged(8, {50, 20, 30, 25, 40}).over);
}

TEST(Standings, ItEndsWithTheLastHandOrTheLastPlayer) {
    EXPECT_THAT(judged(12, {20, 40, 30}).places, ElementsAre(Place{2, 1}, Place{3, 2}, Place{1, 3}));
    EXPECT_THAT(judged(2, {5, 40}).places, ElementsAre(Place{2, 1}, Place{1, 2}));
    EXPECT_TRUE(judged(2, {5, 0}).over);
}

TEST(Standings, TheLotIsFairAndToldOfOnlyForAPaidPlace) {
    int firstWins = 0;
    for (std::uint64_t seed = 0; seed < 200; ++seed) {
        const auto places = judged(12, {50, 30, 30, 20, 20}, seed).places;
        for (const Place& place : places) EXPECT_EQ(place.byLot, place.rank == 2 || place.rank == 3);
        firstWins += places[1].player == 2;
    }
    EXPECT_NEAR(firstWins, 100, 30);
    for (const Place& place : judged(12, {50, 40, 20, 20}).places) EXPECT_FALSE(place.byLot);
}

}  // namespace
}  // namespace marovell::rules
