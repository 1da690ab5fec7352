/*
 * Stages moments of a blackjack game on a bare table, each under a name by which it can be looked
 * up. A scene lays bets and cards at once, writes into the model what a server would have sent,
 * and then starts the animations, directly or at set times. Those times all count from the start
 * of the scene, not from the step before. Bets are laid before results, because the results read
 * their stakes from the chips on the table.
 */
#include "pieces/TableScenes.h"

namespace marovell {

void staging::lay(SPlayerHands& hand, const std::vector<int>& cards, const Rankings& totals) {
    for (const int card : cards) hand.gs_oCards().CardAdd2(card, hand.isWaiting());
    hand.gs_oCards().SetHandsRanking(totals);
    // Without totals the cards lie with no sum shown, as for a dealer whose second card is hidden.
    if (!totals.empty()) hand.gs_oCards().DisplaySum(false, false);
}

void staging::layDealer(BareTable& table, const std::vector<int>& cards, const Rankings& totals) {
    lay(table.pieces().gs_oGameDealer().gs_oMain(), cards, totals);
}

SCardsInfo staging::cardFor(std::uint32_t seat, std::uint32_t hand, int card, Rankings totals) {
    return {seat, hand, card, std::move(totals), {}};
}

SIntermediateResult staging::earlyResult(std::uint32_t seat, std::int64_t change, double event) {
    // The seat is given twice because the player bets on his own box. The change is in whole chips
    // and negative for a loss.
    return {BareTable::idOf(seat), seat, seat, event, BareTable::chips(change)};
}

void staging::split(BareTable& table, std::uint32_t seat, std::uint32_t newHand, std::int64_t bet) {
    // The seat counts its split before the animation starts, so the new hand's place is worked out
    // for the larger number of hands.
    ++table.seat(seat).gs_uiSplitCount();
    const SBettingResult stake{BareTable::idOf(seat), SBlackjackDefine::BET_SPLIT, seat, BareTable::chips(bet), 0};
    table.play().gs_oSplitAni->Start({.betseatid = seat, .handsid = newHand, .data = {stake}});
    table.play().gs_oSplitAni->gs_bOnceCardAni(true);
}

namespace {

using namespace staging;
using Codes = SBlackjackDefine;
constexpr auto chips = BareTable::chips;

void betEverywhere(BareTable& table) {
    for (const auto& seat : table.pieces().gs_vGamePlayerUI()) {
        // Each stake is 18,000 times the seat: 18,000, 36,000 and 54,000, and on to 90,000 at a
        // table for five. The amounts in the scenes below follow from these.
        seat->SetMainChips(chips(18'000 * seat->gs_uiSeatId()), 1, seat->gs_uiSeatId());
    }
}

// A blackjack on seat 1, eights on seat 2 and fives on seat 3, against an ace.
void dealt(BareTable& table) {
    betEverywhere(table);
    // A card is its suit plus a rank from 1, the ace, to 13, the king. A total of 200 stands for a
    // blackjack, apart from an ordinary 21.
    lay(table.hand(1), {spades + 1, hearts + 13}, {200});
    lay(table.hand(2), {clubs + 8, diamonds + 8}, {16});
    lay(table.hand(3), {hearts + 5, spades + 5}, {10});
    layDealer(table, {diamonds + 1, hidden});
}

void bets(BareTable& table) {
    CBettingAni& betting = *table.play().gs_oBettingAni;
    betting.ChipBetting({"p2", 2, 2, Codes::BET_BET, chips(27'000), chips(5'000), 0, 0}, false, true);
    table.at(300ms, [&] { betting.ChipBetting({"p1", 1, 2, Codes::BET_BET, chips(61'000), 0, 0, 0}); });
    table.at(700ms, [&] {
        betting.RebetChipBetting({"p3", 3, 3, Codes::BET_BET, chips(60'600'000), 700, 0, 0}, true, false);
    });
    // Takes back part of the local player's first bet, leaving 10,000 of the 27,000, and the whole
    // pair bet.
    table.at(1300ms, [&] { betting.ReturnBetChipUndo(2, 2, chips(-17'000), chips(-5'000), true); });
    table.at(1s, [&] { table.seat(1).ReadyShow(); });
}

void deal(BareTable& table) {
    betEverywhere(table);
    // The queue is already full of messages, so it is locked before the first card flies.
    table.model().LockQueue();
    table.play().gs_oDealCardAni->Start({.gs_vCardsInfo = {{1, 1, 0, {200}, {spades + 1, hearts + 13}},
                                                           {2, 1, 0, {17, 7}, {hearts + 1, clubs + 6}},
                                                           {3, 1, 0, {20}, {diamonds + 12, clubs + 11}}},
                                         .gs_vDealerHandRanking = {10},
                                         .gs_vDealerCardId = {spades + 10, 99}});
}

void pairs(BareTable& table) {
    dealt(table);
    for (const std::uint32_t seat : {1, 2, 3}) table.seat(seat).SetPairChips(chips(6'000), seat);
    // Each pair bet is 6,000. Seat 1 loses it, and the others win eleven times as much, 66,000.
    table.play().gs_oPairResultAni->Start({earlyResult(1, -6'000),
                                           earlyResult(2, 66'000, Codes::MEGATOURNAMENT_PAIR_SAMECOLORED),
                                           earlyResult(3, 66'000, Codes::MEGATOURNAMENT_PAIR_SUITED)});
}

void blackjack(BareTable& table) {
    dealt(table);
    // Start is given no amount, so the win goes into the model first: 27,000, one and a half times
    // the 18,000 on seat 1.
    table.model().gs_vBlackJackResult() = {earlyResult(1, 27'000)};
    table.play().gs_oBlackjackAni->Start(2);
}

void insurance(BareTable& table) {
    dealt(table);
    table.play().gs_oEvenMoneyAni->Start_Old({1, "p1", 1, Codes::BET_EVENMONEY, 0, 0});
    // Insurance is half the stake: 18,000 on 36,000, and 27,000 on 54,000.
    table.play().gs_oInsuaranceAni->Start({2, "p2", 2, Codes::BET_INSURANCE, chips(18'000), 0});
    table.play().gs_oInsuaranceAni->Start({3, "p3", 3, Codes::BET_INSURANCE, chips(27'000), 0});
    table.at(1s, [&] { table.pieces().gs_oGameDealer().InsuaranceToDealer(); });
}

void decisions(BareTable& table) {
    dealt(table);
    table.seat(2).SetBetCommandMark(Codes::BET_SURRENDER);
    // Giving up returns nothing of half the stake, hence -18,000 for seat 2's 36,000.
    table.play().gs_oSurrenderAni->Start(2, 1, {"p2", Codes::BET_SURRENDER, 2, 0, chips(-18'000)});
    table.seat(3).SetBetCommandMark(Codes::BET_DOUBLEDOWN);
    table.play().gs_oDoubleDownAni->Start(3, 1, {"p3", Codes::BET_DOUBLEDOWN, 3, chips(54'000), 0});
    // Set before the card at 300 ms arrives, so that card counts as the doubled one. The two fives
    // and a king make 20.
    table.isDoubled = true;
    table.at(300ms, [&] { table.play().gs_oSplitChangeAni->Start(cardFor(3, 1, clubs + 13, {20})); });
}

void splits(BareTable& table) {
    // The card is copied into the step, because the parameter is gone by the time the step runs.
    const auto hit = [&table](Duration time, const SCardsInfo& card) {
        table.at(time, [&table, card] { table.play().gs_oSplitChangeAni->Start(card); });
    };
    dealt(table);
    split(table, 2, 2, 36'000);
    hit(1600ms, cardFor(2, 1, hearts + 8, {16}));
    // The first hand has drawn another eight, so it is split again and three hands begin with an
    // eight each. They end at 8 + 12th rank = 18, 8 + 7 + 9 = 24, which is bust, and 8 + 3 = 11.
    table.at(3s, [&] { split(table, 2, 2, 36'000); });
    hit(4600ms, cardFor(2, 1, spades + 12, {18}));
    hit(6s, cardFor(2, 2, clubs + 7, {15}));
    hit(7500ms, cardFor(2, 2, hearts + 9, {24}));
    hit(10'500ms, cardFor(2, 3, diamonds + 3, {11}));
}

void result(BareTable& table, std::uint32_t seat, std::uint32_t outcome, int total, std::int64_t insured = 0) {
    // The stake is read from the seat's chips, so the bettor must already have a main bet there.
    const BigInt bet = table.seat(seat).GetMainChip(1, seat)->GetChipMoney();
    if (insured > 0) table.seat(seat).SetInsuarChips(chips(insured), seat);
    // Each call adds a group with a single result, one box with one bettor.
    table.model().gs_vEndGameGroupInfo().push_back(
        {{BareTable::idOf(seat), seat, seat, 1, outcome, total, bet, 0, chips(insured), 0, bet, 0, {}}});
}

void settlement(BareTable& table) {
    betEverywhere(table);
    lay(table.hand(1), {spades + 10, hearts + 7}, {17});
    lay(table.hand(2), {spades + 8, diamonds + 3, hearts + 9}, {20});
    lay(table.hand(3), {clubs + 12, diamonds + 8}, {18});
    layDealer(table, {diamonds + 1, hidden});
    // The hidden card turns out to be a four, making the ace 15 or 5, and a three then brings 18
    // or 8. Against that 18, seat 1's 17 loses, seat 2's 20 wins and seat 3's 18 is a push.
    table.pieces().gs_oGameDealer().Start(cardFor(0, 0, clubs + 4, {15, 5}));
    table.at(900ms, [&] { table.pieces().gs_oGameDealer().Start(cardFor(0, 0, hearts + 3, {18, 8})); });
    result(table, 1, Codes::RESULT_LOSE, 17);
    result(table, 2, Codes::RESULT_WIN, 20);
    result(table, 3, Codes::RESULT_PUSH, 18);
    table.model().gs_oEndGameInfo().gs_iDealerRanking = 18;
    table.at(2s, [&] { table.play().gs_oEndGameAni->Start(); });
    table.at(4800ms, [&] { table.play().gs_oEndGameAni->CardReturn(); });
}

// All three have bet on the middle box, and win.
void sharedBox(BareTable& table) {
    // One group holds all three results, as the bettors share a box. The owner comes first and the
    // stakes are 36,000, 18,000 and 54,000.
    auto& results = table.model().gs_vEndGameGroupInfo().emplace_back();
    for (const std::uint32_t bettor : {2, 1, 3}) {
        const BigInt bet = chips(18'000 * bettor);
        table.seat(2).SetMainChips(bet, 1, bettor);
        results.push_back({BareTable::idOf(bettor), bettor, 2, 1, Codes::RESULT_WIN, 20, bet, 0, 0, 0, bet, 0, {}});
    }
    lay(table.hand(2), {spades + 8, diamonds + 12, hearts + 2}, {20});
    layDealer(table, {diamonds + 10, clubs + 8}, {18});
    table.model().gs_oEndGameInfo().gs_iDealerRanking = 18;
    table.play().gs_oEndGameAni->Start();
}

void insured(BareTable& table) {
    dealt(table);
    // The king completes the dealer's blackjack. Seat 1 has one too and keeps its stake, while
    // seat 2 loses but is insured for half of its 36,000.
    table.pieces().gs_oGameDealer().Start(cardFor(0, 0, clubs + 13, {200}));
    result(table, 1, Codes::RESULT_PUSH, 200);
    result(table, 2, Codes::RESULT_LOSE, 16, 18'000);
    result(table, 3, Codes::RESULT_LOSE, 10);
    table.model().gs_oEndGameInfo().gs_iDealerRanking = 200;
    table.at(1s, [&] { table.play().gs_oEndGameAni->Start(); });
}

// A card is changed, and a doubled one stays face down until the end.
void tournament(BareTable& table) {
    dealt(table);
    lay(table.hand(4), {clubs + 11, diamonds + 2}, {12});
    lay(table.hand(5), {hearts + 12, spades + 13}, {20});
    for (const auto& seat : table.pieces().gs_vGamePlayerUI()) seat->onRoundTMCurrentRank(int(seat->gs_uiSeatId()));
    // The eight of clubs is chosen and replaced 300 ms later by an ace, so 16 becomes 19 or 9.
    table.seat(2).CardSpecialChanage(clubs + 8, 1);
    table.seat(2).OnHideSpecialChangeHide();
    table.at(300ms, [&] { table.play().gs_oSplitChangeAni->Start(cardFor(2, 1, spades + 1, {19, 9})); });
    table.at(1800ms, [&] {
        table.seat(2).OnNormalCardScale();
        // Set only now, so the changed card at 300 ms is not taken for a doubled one. Seat 4's 12
        // becomes 22 with the ten, which is why its result is a loss.
        table.isDoubled = true;
        table.play().gs_oSplitChangeAni->Start(cardFor(4, 1, hearts + 10, {22}));
    });
    table.at(2s, [&] { table.pieces().gs_oGameDealer().Start(cardFor(0, 0, spades + 8, {19, 9})); });
    result(table, 4, Codes::RESULT_LOSE, 22);
    table.at(2600ms, [&] { table.play().gs_oEndGameAni->Start(); });
}

void seats(BareTable& table) {
    table.seat(2).showLightRMStartMineEffect();
    table.seat(2).CoolTimeStart();
    table.seat(1).OnRoundExitProcess({.bEliminationRound = true, .strPlayerId = "p1", .strName = {}, .llTotalMoney = 0},
                                     {});
    table.seat(5).OnRoundExitProcess({}, {});
    table.seat(4).setExitonHold(true);
    table.at(1s, [&] { table.seat(3).OnFinalWinner({567, 290}, {}, 1); });
    table.at(3s, [&] { table.play().gs_oScrollBattingAni->StartMove("HIT"); });
    table.at(5s, [&] { table.play().gs_oScrollBattingAni->StartMove("STAND"); });
}

void emoticons(BareTable& table) {
    for (const auto& seat : table.pieces().gs_vGamePlayerUI()) {
        for (const int round : {0, 1, 2}) {
            // Three rounds of five seats show phrases 1 to 15: seat 5 in the last round gives 2 *
            // 5 + 5. The round is copied, since the loop has moved on when the step runs.
            table.at(round * 2s, [round, &seat] { seat->OnEmoticonShow(round * 5 + int(seat->gs_uiSeatId())); });
        }
    }
}

constexpr auto cash = BareTable::Kind::cash, round = BareTable::Kind::tournament;
// A scene's time has to reach past its last step: the last card of the splits comes at 10.5 s of
// 12.5 s.
constexpr TableScene scenes[] = {
    {"bets", cash, 2s, 0, bets},
    {"deal", cash, 4500ms, 1, deal},
    {"pairs", cash, 4s, 1, pairs},
    {"blackjack", cash, 2s, 1, blackjack},
    {"insurance", cash, 2s, 0, insurance},
    {"decisions", cash, 2s, 1, decisions},
    {"splits", cash, 12500ms, 7, splits},
    {"settlement", cash, 5600ms, 3, settlement},
    {"shared-box", cash, 3s, 1, sharedBox},
    {"insured", cash, 6s, 2, insured},
    {"tournament", round, 8s, 5, tournament},
    {"seats", round, 9500ms, 0, seats},
    {"emoticons", round, 5500ms, 0, emoticons},
};

}  // namespace

std::span<const TableScene> tableScenes() {
    return scenes;
}

const TableScene& tableScene(std::string_view name) {
    // The name must be one of those listed above, because the result is dereferenced without a
    // search for a substitute.
    return *std::ranges::find(scenes, name, &TableScene::name);
}

}  // namespace marovell
