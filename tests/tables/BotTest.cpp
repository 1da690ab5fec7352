/*
 * Tests what bots bet and decide, first with one bot alone and then at whole tables. BotTest plays
 * the table for him: bets() tells him the stacks and the rivals' bets and lets a second of test
 * time pass, decides() deals and asks for a decision, and the requests he sends are caught in bet
 * and decision. bets() has to come before decides(), since the cards belong to the hand it starts.
 * The later tests run real hands through Casino, to compare profiles with results and to count
 * tournament wins.
 */
#include "service/economy/Bots.h"
#include "service/tables/Refusals.h"
#include "tables/Casino.h"

namespace marovell::tables {
namespace {

using rules::cardsOf;
using rules::Decision;

// A bot of the Macau final, where bets are from half a million to five, alone with the messages that a test tells him.
class BotTest : public testing::Test {
protected:
    struct Rival {
        Money stack, bet;
    };

    BotTest() {
        bot.send = {bot, [this](const IKivMsg& request) {
                        if (request.GetMessageID() == InitBetting_Req::msgid) {
                            bet = static_cast<const InitBetting_Req&>(request).llBetMoney.bits();
                        } else if (request.GetMessageID() == BettingInfo_Req::msgid) {
                            decision = Button::decision(static_cast<const BettingInfo_Req&>(request).nBettingButton);
                        }
                    }};
    }

    // He bets last.
    void bets(int hand, Money stack, const std::vector<Rival>& rivals) {
        StartGame_Noti start;
        start.nCurRoundNumber = hand;
        start.nFirstTurnSeatId = 2;
        const auto sits = [&](int seat, Money chips) {
            auto& player = start.lstGamePlayerInfo.emplace_back();
            player.strPlayerId = std::to_string(seat);
            player.nSeatId = seat;
            player.bIsAlive = true;
            player.llPlayingMoney = chips;
        };
        sits(1, stack);
        for (int seat = 2; const Rival& rival : rivals) sits(seat++, rival.stack);
        bot.hear(start);
        for (int seat = 2; const Rival& rival : rivals) hearBet(seat++, rival.bet);
        InitBettingOrder_Noti turn;
        turn.nBettingSeatId = 1;
        bot.hear(turn);
        world.loop.advance(1s);
        // The table answers who has bet as well as the others, so he hears his own bet accepted
        // before the cards come.
        hearBet(1, bet);
    }

    void hearBet(int seat, Money amount) {
        auto answer = answerFor<InitBetting_Ans>(std::to_string(seat));
        answer.llTotalBetMoney = amount;
        bot.hear(answer);
    }

    // The dealer's card comes last.
    void decides(std::string_view cards) {
        const auto dealt = cardsOf(cards).value();
        DealCard_Noti deal;
        deal.lstCardsInfo.emplace_back().nSeatId = 1;
        deal.lstCardsInfo.back().lstCardId = {dealt[0].id, dealt[1].id};
        // The second card is told as 1, as in the deals that CashTableTest expects while the hole
        // card is closed.
        deal.lstDealerCardId = {dealt[2].id, 1};
        bot.hear(deal);
        BettingInfo_Noti turn;
        turn.strBettingPlayerId = "1";
        turn.nBettingSeatId = turn.nHandsId = 1;
        turn.lstEnableButtons =
            Button::of({Decision::surrender, Decision::hit, Decision::stand, Decision::doubleDown, Decision::split});
        bot.hear(turn);
        world.loop.advance(1s);
    }

    TestWorld world{1};
    BotOrders noOrders;
    Bot bot{1, *findChannel(4002), noOrders, rules::Chance(1)};
    Money bet = 0;
    std::optional<Decision> decision;
};

// The bets aim at the stacks after an even win. In the second case the rival may reach 11.5 + 5 =
// 16.5 million, and 14 + 3 = 17 beats that. In the fourth, 8 + 5 = 13 stays below 14.5, so he
// doubles on 15 to reach 18. In the last, the smallest rival gets to 6 + 1 = 7 at best, below 9 -
// 0.5 = 8.5, so the least bet keeps him in.
TEST_F(BotTest, StakesWhatADecisiveHandTakesAndNoMore) {
    constexpr int beforeLast = 11, last = 12, cutToThree = 8;
    const struct {
        const char* situation;
        int hand;
        Money stack;
        std::vector<Rival> rivals;
        Money bet;
        const char* cards;
        Decision decision;
    } cases[] = {
        {"leads", last, 14_M, {{11'500_K, 2_M}, {9_M, 5_M}}, 500_K, "S02 D02 H06", Decision::hit},
        {"leads, but may be overtaken", last, 14_M, {{11'500_K, 5_M}}, 3_M, "S05 D06 H06", Decision::hit},
        {"is behind", last, 10_M, {{13_M, 500_K}}, 4_M, "S10 D06 H10", Decision::hit},
        {"is so far behind that a win isn't enough",
         last,
         8_M,
         {{14_M, 500_K}},
         5_M,
         "S10 D05 H10",
         Decision::doubleDown},
        {"is behind before the last hand",
         beforeLast,
         10_M,
         {{12_M, 1_M}},
         3500_K,
         "S05 D06 H06",
         Decision::doubleDown},
        {"stays in by the last one's stack",
         cutToThree,
         9_M,
         {{14_M, 5_M}, {12_M, 5_M}, {6_M, 1_M}},
         500_K,
         "S08 D08 H06",
         Decision::stand},
    };
    for (const auto& one : cases) {
        bets(one.hand, one.stack, one.rivals);
        EXPECT_EQ(bet, one.bet) << one.situation;
        decides(one.cards);
        EXPECT_EQ(decision, one.decision) << one.situation;
    }
}

TEST(Bots, HaveProfilesThatFollowWhatTheyDoAtTheTable) {
    Casino casino;
    casino.open(novice);
    TableClient& ann = casino.playAlone(casino.person(5_M), 2);
    constexpr int hands = 5;
    for (int hand = 0; hand < hands; ++hand) casino.next<GameResult_Noti>(ann);
    int bots = 0;
    for (const auto& player : ann.last<StartGame_Noti>().lstGamePlayerInfo) {
        const Uid uid = std::stoll(player.strPlayerId);
        if (!economy::Bot::is(uid)) continue;
        // Bot::of gives the career to start from, which the profile must exceed by the deals
        // played here. Wins depend on the cards, so they just may not shrink.
        const economy::Career before = economy::Bot::of(uid).career(), now = casino.economy().profiles.career(uid);
        EXPECT_EQ(now.deals, before.deals + hands);
        EXPECT_GE(now.handsWon, before.handsWon);
        EXPECT_EQ(casino.service->game().directory().chipsOf(uid), ann.ledger.seat(player.strPlayerId).shown);
        ++bots;
    }
    // Shows that the checks in the loop ran: without bots at the table they would pass unseen.
    EXPECT_EQ(bots, 2);
}

// Each hand he bets the least, when his time is over, and stands.
TEST(Final, IsSeldomWonByWhoNeverActs) {
    Casino casino;
    int wins = 0;
    for (int nth = 0; nth < 80; ++nth) {
        casino.open(macauFinal);
        TableClient& idler = casino.person();
        casino.economy().belongings.give(idler.uid, casino.channel->entry.ticket);
        casino.enter(idler, 0);
        const auto result = casino.next<RoundTournamentResult_Noti>(idler, 1h);
        wins += result.lstWinners.front().strPlayerId == idler.id;
        // Each final gets a new idler, so this one leaves before the next is opened.
        idler.vanish();
        casino.wait(1s);
    }
    EXPECT_LE(wins, 3);
}

}  // namespace
}  // namespace marovell::tables
