/*
 * Plays cash hands through clients and checks the messages, wallets and delays that result. The
 * fixture opens a novice table without bots; its helpers stack cards, bet and confirm, then read
 * on in a client's heard messages up to the kind that a step waits for. The order of a script
 * matters: cards are stacked before the bets are confirmed, and reading goes forward from where
 * the last step stopped. Card strings list two cards for each box with a bet, then the dealer's
 * open card and hole card, then the cards drawn.
 */
#include "FBCommon/Channel/JoinTable_Ans.h"
#include "tables/Casino.h"

namespace marovell::tables {
namespace {

using testing::ElementsAre;

// A cash table without bots, at whose seat 2 Ann has just been called to bet.
class CashHand : public testing::Test, public Casino {
protected:
    CashHand() {
        rigging().withBots = false;
        open(novice);
    }

    void start() { next<StartGame_Noti>(enter(ann, 2)); }
    void startWithBob() {
        enter(ann, 2);
        next<StartGame_Noti>(enter(bob, 3));
    }
    // Returns once the pair bets are settled, so an offer of insurance or a turn is still unread.
    // Ann's bet goes on box 2; her bets on other boxes have to be placed before, since this
    // confirms them.
    void deal(std::string_view cards, Money bet = 10_K) {
        stack(cards);
        ann.bet(2, bet);
        ann.confirm();
        next<PairBetResult_Noti>(ann);
    }
    void dealToBoth(std::string_view cards) {  // on Ann's box, where Bob was first
        bob.bet(2, 5_K);
        bob.confirm();
        // Lets Bob's bet arrive first, so that a test can tell that box 2 is led by who sits there
        // and not by who bet first.
        wait(100ms);
        deal(cards);
    }
    void play(TableClient& client, Button::Code button) {
        nextOwn<BettingInfo_Noti>(client);
        client.decide(button);
    }
    int resultOfBet(TableClient& client, int box, Money main, Money pair = 0) {
        // Answers to earlier bets arrive in this time and are then skipped, so the result read
        // below belongs to this bet.
        wait(10ms);
        client.read = client.heard.size();
        client.bet(box, main, pair);
        return nextOwn<InitBetting_Ans>(client).eResult;
    }
    void expectMoney(Money money) {
        EXPECT_EQ(wallet(ann), money);
        EXPECT_EQ(ann.ledger.seat(ann.id).shown, money);
    }

    // Both are initialized before the constructor's body runs, and in this order, which makes Ann
    // player 1 and Bob player 2, as the tests expect in strPlayerId.
    TableClient& ann = person();
    TableClient& bob = person();
};

// The money in thousands: 100 less 10 and 1 staked is 89; the pair of eights brings 6 and its
// stake back, 96; insurance 5, split 10 and double 10 leave 71. Hand 1 makes 8 + 3 + 10 = 21
// against 17 and returns 40, hand 2 makes 8 + 9 = 17 and returns its 10: 121.
TEST_F(CashHand, TheWorkedHandFieldByField) {
    const auto start = next<StartGame_Noti>(enter(ann, 2));
    const auto& player = start.lstGamePlayerInfo.at(0);
    EXPECT_EQ(
        told(player.llTotalMoney, player.llPlayingMoney, player.bIsAlive, player.bIsPlayer, start.nFirstTurnSeatId),
        "100000 100000 1 1 1");
    EXPECT_EQ(start.tCurTime, start.tStartGameTime);
    stack("S08 H08 D01 C06  D03 S10 C09");

    // The first and third number are what this request added, the second and fourth what then lies
    // on the box.
    const auto amounts = [](const InitBetting_Ans& bet) {
        return told(bet.llBetMoney, bet.llTotalBetMoney, bet.llPairBetMoney, bet.llTotalPairBetMoney);
    };
    ann.bet(2, 10_K);
    EXPECT_EQ(amounts(next<InitBetting_Ans>(ann)), "10000 10000 0 0");
    expectMoney(90_K);
    ann.bet(2, 0, 1_K);
    EXPECT_EQ(amounts(next<InitBetting_Ans>(ann)), "0 10000 1000 1000");
    expectMoney(89_K);

    ann.confirm();
    const auto bet = next<InitBettingResult_Noti>(ann).lstResult.at(0);
    EXPECT_EQ(told(bet.strPlayerId, bet.nBettingSeatId, bet.llBetMoney, bet.llPairBetMoney), "1 2 10000 1000");
    const auto deal = next<DealCard_Noti>(ann);
    // Card ids rise by 13 for each suit in the order S, D, H, C: H08 is 26 + 8 = 34 and D01 is 13
    // + 1 = 14. The hole card is told as 1 until it is opened as C06, 39 + 6 = 45.
    EXPECT_EQ(told(deal.lstCardsInfo.at(0).lstCardId, deal.lstCardsInfo[0].lstHandRanking, deal.lstDealerCardId,
                   deal.lstDealerHandRanking),
              "[8 34] [16] [14 1] [11 1]");
    const auto pair = next<PairBetResult_Noti>(ann).lstPairBetResult.at(0);
    EXPECT_EQ(told(pair.llChangedMoney, pair.nTypeMegaTMEvent), "6000 100");
    expectMoney(96_K);

    EXPECT_THAT(next<SelectInsurance_Noti>(ann).lstInsuranceInfo.at(0).lstEnableButtons, ElementsAre(131, 133));
    ann.insure(2, Button::insurance);
    const auto insurance = next<SelectInsurance_Ans>(ann);
    EXPECT_EQ(told(insurance.nSelectedButton, insurance.llBetMoney), "133 5000");
    expectMoney(91_K);

    const auto decide = [&](Button::Code button) {
        play(ann, button);
        const auto answer = next<BettingInfo_Ans>(ann);
        return told(answer.lstResult.at(0).nSelectedButton, answer.nHandsId, answer.lstResult[0].llBetMoney,
                    answer.nBettingGauge);
    };
    const auto card = [&] {
        const auto dealt = next<DealCardToPlayer_Noti>(ann);
        return told(dealt.nHandsId, dealt.nCardId, dealt.lstHandRanking);
    };
    // Hand 1 gets its second card at once and is played out before hand 2 gets one, so D03 and S10
    // go to hand 1 and C09 to hand 2.
    EXPECT_EQ(decide(Button::split), "139 2 10000 1");
    expectMoney(81_K);
    EXPECT_EQ(card(), "1 16 [11]");
    EXPECT_EQ(decide(Button::doubleDown), "138 1 10000 2");
    expectMoney(71_K);
    EXPECT_EQ(card(), "1 10 [21]");
    EXPECT_EQ(card(), "2 48 [17]");
    EXPECT_EQ(decide(Button::stand), "137 2 0 3");
    // Two hands of 10K and the double. The insurance is gone from the table, as the ace hid no
    // blackjack.
    EXPECT_EQ(openChips(ann), 30_K);

    // Ace and six count 17 or 7, and the dealer stands on them: he draws no third card.
    const auto hole = next<OpenDealerCard_Noti>(ann);
    EXPECT_EQ(told(hole.nCardId, hole.lstHandRanking), "45 [17 7]");
    const auto end = next<EndGame_Noti>(ann);
    EXPECT_EQ(told(end.bIsLastResult, end.lstDealerCardId, end.nDealerRanking), "1 [14 45] 17");
    std::vector<std::string> hands;
    for (const auto& hand : end.lstEndGameInfo) {
        hands.push_back(told(hand.nHandsId, char(hand.cGameResult), hand.nRanking, hand.llInitBetMoney,
                             hand.llMoreBetMoney, hand.llPairBetMoney, hand.llPairBetResultMoney,
                             hand.llInsuranceBetMoney, hand.llChangedMoney));
    }
    // Pair and insurance are listed with hand 1 alone, and its 20000 leave them out: the hand as a
    // whole earned 20 + 6 - 5 = 21 thousand.
    EXPECT_THAT(hands, ElementsAre("1 1 21 10000 10000 1000 6000 5000 20000", "2 0 17 10000 0 0 0 0 0"));
    const auto result = next<GameResult_Noti>(ann).lstFBGameResult.at(0);
    EXPECT_EQ(told(result.llTotalMoney, result.llTotalMoneyInRoom, result.llBuyinMoney), "121000 121000 0");
    expectMoney(121_K);
    EXPECT_EQ(openChips(ann), 0);
}

TEST_F(CashHand, WaitsOutEachStepOfTheScreen) {
    start();
    deal("S10 S02 H10 H02  S03 S10");
    // The argument just names the type of message to wait for. Times are rounded to 50 ms, so
    // smaller delays on the way don't count.
    const auto after = [&]<class Message>(const Message&) {
        const Duration before = now();
        next<Message>(ann);
        return std::chrono::round<std::chrono::duration<int, std::ratio<1, 20>>>(now() - before);
    };
    EXPECT_EQ(after(BettingInfo_Noti()), 950ms + 550ms + 1700ms);
    ann.decide(Button::hit);
    EXPECT_EQ(after(BettingInfo_Noti()), 1500ms);
    EXPECT_EQ(after(BettingInfo_Ans()), 14s);  // a stand for who is silent
    EXPECT_EQ(after(EndGame_Noti()), 1800ms + 1100ms + 400ms);
    EXPECT_EQ(after(StartGame_Noti()), 3s);
    // Nobody bets in this hand: the betting time runs out, and the next hand starts a second
    // later.
    EXPECT_EQ(after(InitBettingResult_Noti()), 18s);
    EXPECT_EQ(after(StartGame_Noti()), 1s);
    // A client that doesn't say it is ready is waited for, so 10 s take the place of the 1700 ms
    // above.
    ann.saysReady = false;
    deal("S10 S02 H09 H08");
    EXPECT_EQ(after(BettingInfo_Noti()), 950ms + 550ms + 10s);
}

// One hand is given up, the other busts with 10 + 6 + 10 = 26. Either way the end tells just the
// dealer's open ten, and the hole card stays closed.
TEST_F(CashHand, EndsWithoutTheDealerWhenEveryHandIsLost) {
    struct {
        const char* cards;
        Button::Code button;
        Duration shown;
    } const cases[] = {{"S10 S06 H10 H06", Button::surrender, 1700ms}, {"S10 S06 H10 H06 D10", Button::hit, 3s}};
    start();
    for (const auto& [cards, button, shown] : cases) {
        deal(cards);
        play(ann, button);
        const Duration decided = now();
        const auto end = next<EndGame_Noti>(ann);
        // Multiplied by ten before rounding to seconds, so that tenths of a second are compared.
        EXPECT_EQ(std::chrono::round<std::chrono::seconds>(10 * (now() - decided)), 10 * shown) << cards;
        EXPECT_EQ(told(end.lstDealerCardId, end.nDealerRanking), "[36] 10");
        next<StartGame_Noti>(ann);
    }
    EXPECT_EQ(ann.count<OpenDealerCard_Noti>(), 0);
}

TEST_F(CashHand, RefusesBetsThatDoNotFit) {
    startWithBob();  // who keeps the betting open
    EXPECT_EQ(resultOfBet(ann, 2, 4_K), beyondLimits);
    EXPECT_EQ(resultOfBet(ann, 2, 51_K), beyondLimits);
    EXPECT_EQ(resultOfBet(ann, 2, 5_K + 1), beyondLimits);
    EXPECT_EQ(resultOfBet(ann, 2, 0, 1_K), beyondLimits);
    EXPECT_EQ(resultOfBet(ann, 2, 5_K, 6_K), beyondLimits);
    // Both amounts are multiples of 100, so they aren't refused for an odd remainder, and their
    // sum overflows 64 bits: a check that adds before it compares could see a negative number.
    EXPECT_EQ(resultOfBet(ann, 2, INT64_MAX / 100 * 100, INT64_MAX / 100 * 100), beyondLimits);
    EXPECT_EQ(resultOfBet(ann, 4, 5_K), outOfTurn);
    EXPECT_EQ(resultOfBet(ann, 1, 50_K), accepted);
    EXPECT_EQ(resultOfBet(ann, 1, -5_K), beyondLimits);
    EXPECT_EQ(resultOfBet(ann, 2, 46_K), accepted);
    // 50K and 46K are staked, so 4K are left, too little for a bet that the limits of the table
    // allow. The refusal repeats the box and the amount asked for.
    EXPECT_EQ(resultOfBet(ann, 3, 5_K), beyondLimits);
    EXPECT_EQ(told(ann.last<InitBetting_Ans>().nBettingSeatId, ann.last<InitBetting_Ans>().llBetMoney), "3 5000");

    ann.confirm();
    EXPECT_EQ(resultOfBet(ann, 2, 1_K), betsConfirmed);
    // Taking the confirmation back lets her change her bets, and noBet then returns the whole 50K
    // of box 1, whatever amounts go with it.
    ann.confirm(false);
    ann.bet(1, 1, 1, Button::noBet);
    EXPECT_EQ(next<InitBetting_Ans>(ann).llBetMoney, -50_K);
    wait(2s);
    // After Ready::betting, confirm(false) no longer reopens her bets. The 46K on box 2 stay,
    // which leaves 54K.
    ann.ready(Ready::betting);
    ann.confirm(false);
    EXPECT_EQ(resultOfBet(ann, 2, 1_K), betsConfirmed);
    expectMoney(54_K);
    bob.confirm();
    next<DealCard_Noti>(ann, 2s);
    EXPECT_EQ(resultOfBet(ann, 2, 1_K), outOfTurn);
}

TEST_F(CashHand, ARebetPlacesWhatFits) {
    start();
    const auto rebet = [&](std::vector<Money> bets) {
        ReInitBetting_Req request;
        for (const Money money : bets) {
            auto& bet = request.lstInitBetting.emplace_back();
            bet.nKey = ann.last<StartGame_Noti>().nKey;
            // size() is read after the insertion, so the first amount goes on box 1.
            bet.nBettingSeatId = static_cast<std::uint32_t>(request.lstInitBetting.size());
            bet.nBettingButton = Button::bet;
            bet.llBetMoney = money;
        }
        ann.send(request);
        const auto answer = next<ReInitBetting_Ans>(ann);
        return told(answer.eResult, answer.lstInitBetting.size());
    };
    // 60K is over the limit of 50K and is left out while the others are placed, so 10K remain.
    // Then box 1 would rise to 55K and box 2 would need 20K: nothing fits, and the answer is a
    // refusal with an empty list.
    EXPECT_EQ(rebet({50_K, 60_K, 40_K}), "0 2");
    EXPECT_EQ(rebet({5_K, 20_K}), "12005 0");
    expectMoney(10_K);
}

// profit is the change over the whole hand, atTheEnd what EndGame_Noti tells. A blackjack earns
// 15K on 10K, or 20K with a full gauge. Against an open ten it is paid before the end, unless the
// dealer has one too; against an ace the offer comes first. The insured 19 loses 10K while its
// insurance of 5K wins 10K, so the profit is 0.
TEST_F(CashHand, BlackjacksInsuranceAndTheBonusHandPayAsTheyShould) {
    const struct {
        const char* cards;
        int gauge;
        std::optional<Button::Code> offerTaken;
        std::size_t paidEarly;
        Money profit, atTheEnd;
    } cases[] = {
        {"S01 S13 H10 H09", 0, {}, 1, 15_K, 0},
        {"S01 S13 H10 H09", 100, {}, 1, 20_K, 0},
        {"S01 S13 H10 H01", 0, {}, 0, 0, 0},
        {"S01 S13 H01 H09", 0, Button::noBet, 0, 15_K, 15_K},
        {"S01 S13 H01 H10", 100, Button::evenMoney, 0, 10_K, 0},
        {"S09 S13 H01 H10", 0, Button::insurance, 0, 0, -10_K},
    };
    enter(ann, 2);
    for (const auto& one : cases) {
        SCOPED_TRACE(one.cards);
        // What counts is the gauge that a hand starts with, so it is set before the start is
        // awaited.
        rigging().gauge = one.gauge;
        const Money before = next<StartGame_Noti>(ann).lstGamePlayerInfo.at(0).llTotalMoney.bits();
        deal(one.cards);
        EXPECT_EQ(ann.last<PairBetResult_Noti>().lstBlackjackResult.size(), one.paidEarly);
        if (one.offerTaken) {
            next<SelectInsurance_Noti>(ann);
            ann.insure(2, *one.offerTaken);
        }
        EXPECT_EQ(next<EndGame_Noti>(ann).lstEndGameInfo.at(0).llChangedMoney, one.atTheEnd);
        EXPECT_EQ(wallet(ann) - before, one.profit);
    }
    // Blackjacks ask for no decision, and the dealer's own ends the hand before one.
    EXPECT_EQ(ann.count<BettingInfo_Noti>(), 0);
}

TEST_F(CashHand, TheGaugeFillsWithDecisionsAndIsEmptyAfterItsHand) {
    rigging().gauge = 99;
    start();
    // Decisions fill the gauge up to 100 and no further. The first hand starts at 99 and pays a
    // plain 10K for 20 against 17, though the gauge gets full during it. The second starts at 100,
    // pays double and leaves 0.
    for (const auto& [profit, nextGauge] : {std::pair(10_K, 100U), {20_K, 0U}}) {
        deal("S10 S05 H10 H07  S05");
        play(ann, Button::hit);
        const auto snapshot = next<RoomInfo_Noti>(enter(person(), {}));
        EXPECT_EQ(snapshot.lstGamePlayerInfo.at(0).nBettingGauge, profit == 20_K ? 100U : 0U);  // of the running hand
        play(ann, Button::stand);
        EXPECT_EQ(next<BettingInfo_Ans>(ann).nBettingGauge, 100U);
        EXPECT_EQ(next<EndGame_Noti>(ann).lstEndGameInfo.at(0).llChangedMoney, profit);
        EXPECT_EQ(next<StartGame_Noti>(ann).lstGamePlayerInfo.at(0).nBettingGauge, nextGauge);
    }
}

// 26K less two bets of 10K leaves 6K. Insurance costs half a bet, 5K, so box 1 is offered it, and
// box 2 gets just 131, which is noBet.
TEST_F(CashHand, OffersInsuranceForAsManyBoxesAsHeCanPay) {
    economy().wallets.set(ann.uid, 26_K);
    start();
    ann.bet(1, 10_K);
    deal("S09 S08 D09 D08 H01 H05");
    const auto offers = next<SelectInsurance_Noti>(ann).lstInsuranceInfo;
    EXPECT_EQ(told(offers.at(0).lstEnableButtons, offers.at(1).lstEnableButtons), "[131 133] [131]");
}

TEST_F(CashHand, AnOfferThatIsNotAnsweredInTimeIsDeclined) {
    start();
    deal("S09 S13 H01 H05");
    next<SelectInsurance_Noti>(ann);
    // Even money is refused because nine and king are no blackjack, and the offer stays open until
    // its time is over. Insurance asked for after that gets the old answer, noBet, and takes no
    // money.
    ann.insure(2, Button::evenMoney);
    EXPECT_EQ(next<SelectInsurance_Ans>(ann).eResult, outOfTurn);
    EXPECT_EQ(next<SelectInsurance_Ans>(ann, 16s).nSelectedButton, Button::noBet);
    ann.insure(2, Button::insurance);
    const auto late = next<SelectInsurance_Ans>(ann);
    EXPECT_EQ(told(late.eResult, late.nSelectedButton), "0 131");
    expectMoney(90_K);
}

TEST_F(CashHand, ARefusedDecisionBringsTheSameTurnWithItsOldDeadline) {
    economy().wallets.set(ann.uid, 20_K);  // just enough to double
    startWithBob();
    dealToBoth("S10 S02 H09 H08  S02");
    const auto turn = nextOwn<BettingInfo_Noti>(ann);
    // 139, the split, is missing: ten and two are no pair.
    EXPECT_THAT(turn.lstEnableButtons, ElementsAre(135, 136, 137, 138));
    wait(10s);
    bob.decide(Button::hit);
    EXPECT_EQ(nextOwn<BettingInfo_Ans>(bob).eResult, outOfTurn);
    ann.decide(Button::change, 10);
    EXPECT_EQ(next<BettingInfo_Ans>(ann).eResult, outOfTurn);
    EXPECT_EQ(next<BettingInfo_Noti>(ann).nKey, turn.nKey);
    // 10 s of the 14 s are over, so the stand for who is silent comes within 4 s. A deadline set
    // anew by the refusal would be too late for this.
    EXPECT_EQ(next<BettingInfo_Ans>(ann, 4s).lstResult.at(0).nSelectedButton, Button::stand);
    ann.decide(Button::hit);
    next<EndGame_Noti>(ann);
    // The refusal and the stand. The late hit got no answer, and Ann wasn't told of Bob's refusal.
    EXPECT_EQ(ann.count<BettingInfo_Ans>(), 2);
}

// Bob's 12K less 5K pays for the first split and leaves 2K, too little for the second split or the
// double. The second split makes a new hand 2 and the former hand 2 becomes 3, so Bob is in 1 and
// 3. Against 17, hand 1 wins with 8 + 3 + 10 = 21, hand 2 with 18, and hand 3 loses with 15: Bob
// wins 5K and loses 5K.
TEST_F(CashHand, OthersFollowTheOwnerAsFarAsTheirChipsGo) {
    economy().wallets.set(bob.uid, 12_K);
    startWithBob();
    dealToBoth("S08 H08 H10 H07  C08 S03 S10 S10 S07");
    play(ann, Button::split);
    EXPECT_EQ(next<BettingInfo_Ans>(ann).lstResult.size(), 2U);
    play(ann, Button::split);
    EXPECT_EQ(next<BettingInfo_Ans>(ann).lstResult.size(), 1U);
    for (const auto button : {Button::doubleDown, Button::stand, Button::stand}) play(ann, button);

    std::vector<std::string> hands;
    for (const auto& hand : next<EndGame_Noti>(ann).lstEndGameInfo) {
        hands.push_back(told(hand.nHandsId, hand.strPlayerId, hand.llChangedMoney));
    }
    EXPECT_THAT(hands, testing::UnorderedElementsAre("1 1 20000", "1 2 5000", "2 1 10000", "3 1 -10000", "3 2 -5000"));
    EXPECT_EQ(wallet(bob), 12_K);
}

// Ann's 5K lie on Bob's box and have to come back too. The pay code tells the ways of leaving
// apart: one for who vanishes, another for who stands up.
TEST_F(CashHand, WhoLeavesWhileBettingIsPaidBack) {
    startWithBob();
    bob.bet(3, 5_K, 1_K);
    ann.bet(3, 5_K);
    wait(1s);
    std::string payCode;
    economy().wallets.paid.add({*service, [&](const Payment& payment) { payCode = payment.payCode; }});
    bob.vanish();
    EXPECT_EQ(next<ExitRoom_Ans>(ann).strPlayerId, bob.id);
    EXPECT_EQ(payCode, PayCode::TABLE_CLOSE_PAYCODE);
    ann.send(StandUp_Req());
    EXPECT_EQ(next<StandUp_Ans>(ann).nSeatId, 2U);
    EXPECT_EQ(payCode, PayCode::BLACKJACK_GAMEREPORT_PAYCODE);
    EXPECT_EQ(wallet(ann) + wallet(bob), 200_K);
    EXPECT_FALSE(economy().openStakes.any());
}

// Ann leaves in her own turn: box 1 stands for her, and box 2 becomes Bob's to decide. Her two
// hands of 19 still beat 18 and earn 20K + 10K, but the results that Bob is told hold just his
// own.
TEST_F(CashHand, StakesLeftBehindPlayOnUnseen) {
    startWithBob();
    ann.bet(1, 20_K);
    dealToBoth("S10 S09 D10 D09 H10 H08");
    nextOwn<BettingInfo_Noti>(ann);
    ann.send(ExitRoom_Req());
    EXPECT_EQ(next<BettingInfo_Ans>(bob).lstResult.at(0).nSelectedButton, Button::stand);
    next<ExitRoom_Ans>(bob, 100ms);
    play(bob, Button::stand);
    EXPECT_EQ(next<EndGame_Noti>(bob).lstEndGameInfo.size(), 1U);
    EXPECT_EQ(next<GameResult_Noti>(bob).lstFBGameResult.size(), 1U);
    EXPECT_EQ(wallet(ann), 130_K);
}

// The blackjack takes the bet of 10K, and the insurance returns its 5K with 10K more, so she is
// back at 100K.
TEST_F(CashHand, AnInsuranceThatPaysAfterItsPlayerHasLeftIsToldToHimAtHome) {
    start();
    deal("S10 S09 D01 D13");
    next<SelectInsurance_Noti>(ann);
    std::vector<std::string> payCodes;
    economy().wallets.paid.add({*service, [&](const Payment& payment) { payCodes.emplace_back(payment.payCode); }});
    ann.insure(2, Button::insurance);
    next<SelectInsurance_Ans>(ann);
    ann.send(ExitRoom_Req());
    wait(20s);
    EXPECT_EQ(wallet(ann), 100_K);
    EXPECT_EQ(payCodes.back(), PayCode::TABLE_CLOSE_PAYCODE);
}

// Her 13 stands and wins, since the dealer's 16 draws a ten and busts with 26. She has left her
// seat but not the room, so the table lasts until she vanishes.
TEST_F(CashHand, WithoutABettorItEndsWithoutMessagesAndTheTableGoesWithItsLastPerson) {
    start();
    deal("S10 S03 H10 H06  H10");
    ann.send(StandUp_Req());
    wait(20s);
    EXPECT_EQ(ann.count<EndGame_Noti>() + ann.count<OpenDealerCard_Noti>(), 0);
    EXPECT_EQ(wallet(ann), 110_K);
    ann.vanish();
    wait(1s);
    EXPECT_EQ(service->game().directory().size(), 0U);
}

TEST_F(CashHand, WhoHasStakedEverythingIsRescuedWhenTheLastOfItIsLost) {
    std::vector<Duration> rescues;
    const auto count = [&](const Payment& payment) {
        if (payment.payCode == PayCode::ADMINRECOVERMONEY_PAYCODE) rescues.push_back(now());
    };
    economy().wallets.paid.add({*service, count});
    const auto read = [&] { return walletRead(ann); };
    start();
    ann.bet(1, 50_K);
    deal("S10 S06 D10 D06 H10 H10", 50_K);
    // An empty wallet alone is no reason for a rescue: 100K are still in play.
    EXPECT_EQ(read(), 0);
    play(ann, Button::stand);
    play(ann, Button::stand);
    next<StandUp_Ans>(ann);
    wait(1min);
    EXPECT_EQ(wallet(ann), 0) << "his client makes him an offer";
    ann.sit(2);
    EXPECT_EQ(nextOwn<SitDown_Ans>(ann).llBuyinMoney, 50_K);
    EXPECT_EQ(rescues.size(), 1U);

    next<StartGame_Noti>(ann);
    deal("S10 S06 H10 H10", 50_K);
    // Now she leaves with her last 50K in play. The rescue has to wait until they are lost, and
    // then comes without her sitting down again.
    ann.send(ExitRoom_Req());
    EXPECT_EQ(read(), 0) << "what he has left behind still plays";
    wait(10s);
    EXPECT_EQ(wallet(ann), 50_K);
    EXPECT_EQ(rescues.size(), 2U);
}

// 16 against 20 loses. Closing plays a dealt hand to its end, so the 40K are gone, while bets that
// wait for a deal are paid back. A restart without close() is the crash, after which the stakes of
// a dealt hand come back as well.
TEST_F(CashHand, ClosingTheHouseSettlesItAndACrashGivesTheStakesBack) {
    enum class End { closed, crashed };
    const struct {
        bool dealt;
        End end;
        Money left;
    } cases[] = {{false, End::closed, 100_K},
                 {false, End::crashed, 100_K},
                 {true, End::closed, 60_K},
                 {true, End::crashed, 100_K}};
    for (const auto& [dealt, end, left] : cases) {
        SCOPED_TRACE(dealt);
        TableClient& player = person();
        open(novice);
        next<StartGame_Noti>(enter(player, 2));
        stack("S10 S06 H10 H10");
        player.bet(2, 40_K);
        if (dealt) {
            player.confirm();
            nextOwn<BettingInfo_Noti>(player);
        }
        wait(100ms);
        if (end == End::closed) service->close();
        restart();
        rigging().withBots = false;
        EXPECT_EQ(wallet(player), left);
    }
}

// She sits down in each phase of such a hand. Only its result is shown to the end. Their seats are right all the while:
// see Casino.
TEST_F(CashHand, BotsPlayOnForWhoWatchesAndMakeWayForHerAtOnce) {
    rigging().withBots = true;
    rigging().gauge = 100;
    stack("S01 S13 D10 D08 C10 C08 H10 H08");
    enter(ann, {});
    const std::function<void()> moments[] = {
        [] {},
        [this] { next<StartGame_Noti>(ann); },
        [this] { next<InitBetting_Ans>(ann); },
        [this] { next<DealCard_Noti>(ann); },
        [this] { next<BettingInfo_Ans>(ann, 3min); },
        [this] { next<OpenDealerCard_Noti>(ann); },
        [this] { next<GameResult_Noti>(ann); },
    };
    for (const auto& comes : moments) {
        comes();
        ann.sit(2);
        EXPECT_EQ(nextOwn<SitDown_Ans>(ann).eResult, accepted);
        // The loop takes references, so the address tells the last moment. There a result is on
        // the screen and may stay, hence 5 s; in the other phases her hand has to start within 1.5
        // s.
        const auto start = next<StartGame_Noti>(ann, &comes == std::end(moments) - 1 ? 5s : 1500ms);
        EXPECT_EQ(start.lstGamePlayerInfo.at(0).nBettingGauge, ann.count<StandUp_Ans>() == 0 ? 100U : 99U);
        // Two bots bet beside her. Her own 5K come back when she stands up during the betting, so
        // she has 100K again after each round.
        for (int bot = 0; bot < 2; ++bot) EXPECT_NE(next<InitBetting_Ans>(ann, 2s).strPlayerId, ann.id);
        EXPECT_EQ(resultOfBet(ann, 2, 5_K), accepted);
        ann.send(StandUp_Req());
        next<StandUp_Ans>(ann);
        EXPECT_EQ(wallet(ann), 100_K);
    }
    EXPECT_EQ(rigging().deals.size(), 1U) << "stacked cards wait for her";
    for (int hand = 0; hand < 10; ++hand) next<GameResult_Noti>(ann);
    EXPECT_EQ(ann.last<StartGame_Noti>().lstGamePlayerInfo.at(1).nBettingGauge, 99U);
    ann.vanish();
    wait(100ms);
    EXPECT_EQ(service->game().directory().size(), 0U);
}

// Two who only watch don't keep a table to themselves.
TEST_F(CashHand, WhoOnlyWatchesForLongKeepsNobodyOut) {
    rigging().withBots = true;
    enter(ann, {});
    enter(bob, {});
    TableClient& carl = enter(person(), 2);
    const auto bots = [&] {
        const auto isBot = [](const auto& player) { return player.strPlayerId.size() > 5; };
        return std::ranges::count_if(next<StartGame_Noti>(carl).lstGamePlayerInfo, isBot);
    };
    // Two watchers and Carl fill the three places, so no bot comes and Dora is refused. After a
    // minute the watchers no longer count, and Carl gets one bot rather than two.
    EXPECT_EQ(bots(), 0);
    TableClient &dora = person(), &emil = person();
    EXPECT_NE(next<FBCommon::Channel::JoinTable_Ans>(enter(dora, 3)).eResult, accepted);
    wait(60s);
    // Skips the starts heard during that minute, so that bots() looks at a later hand.
    carl.read = carl.heard.size();
    carl.playAlone(*channel, 1);
    EXPECT_EQ(bots(), 1);
    EXPECT_EQ(next<FBCommon::Channel::JoinTable_Ans>(enter(emil, {})).eResult, accepted);
    for (const int seat : {1, 3}) ann.sit(seat);
    wait(100ms);
    const auto isSeated = [&](const auto& answer) {
        return answer.strPlayerId == ann.id && answer.eResult == accepted;
    };
    EXPECT_EQ(std::ranges::count_if(ann.all<SitDown_Ans>(), isSeated), 1) << "a seat stays free of bots";
}

TEST_F(CashHand, StandsUpWhoCannotPayTheMinimumOrDoesNotBet) {
    constexpr int gambler = 200;
    open(gambler);
    economy().wallets.set(ann.uid, 16_K);
    startWithBob();
    // 17 against 19 costs Ann 10K of her 16K, and 6K are too little to stay.
    deal("S10 S07 H10 H09");
    play(ann, Button::stand);
    EXPECT_EQ(next<StandUp_Ans>(bob).strPlayerId, ann.id);
    ann.sit(2);
    EXPECT_EQ(nextOwn<SitDown_Ans>(ann).eResult, notQualified);
    next<StartGame_Noti>(bob);
    bob.bet(3, 10_K);
    EXPECT_EQ(next<StandUp_Ans>(bob, 200s).strPlayerId, bob.id);
    // The hand that Ann bets in, the one that Bob bets in, and five more without a bet of his,
    // after which he is stood up.
    EXPECT_EQ(bob.count<StartGame_Noti>(), 7);
}

TEST_F(CashHand, ANewcomerSeesWhatLiesOnTheTableButNotTheHoleCard) {
    start();
    ann.bet(1, 5_K);
    deal("S01 S13 D05 D06 H01 H10");
    const auto snapshot = next<RoomInfo_Noti>(enter(bob, 3));
    // The dealer has a blackjack, but the snapshot tells just the ace, 26 + 1 = 27, and its values
    // 11 and 1.
    EXPECT_EQ(told(snapshot.clRoomInfo.nPlayState, snapshot.lstDealerCards, snapshot.lstDealerHandRanking),
              "1 [27] [11 1]");
    EXPECT_EQ(told(snapshot.clBlackjackRoomInfo.nCurSeatId, snapshot.clRoomInfo.nCurPlayerSeatId), "2 2");
    const auto& blackjack = snapshot.lstBlackjackHandsInfo.at(0);
    EXPECT_EQ(told(blackjack.lstHandRanking, blackjack.lstBettingPlayerInfo.at(0).llInitBetMoney), "[200] 5000");
    // 15K of 100K are staked, which leaves 85K. The 5K on box 1 are counted in already, since a
    // blackjack lies there, told as 200.
    EXPECT_EQ(snapshot.lstGamePlayerInfo.at(0).llPlayingMoney, 85_K + 5_K);
    EXPECT_EQ(told(snapshot.lstGamePlayerInfo.at(1).nSeatId, snapshot.lstPokerGamePlayerInfo.size(),
                   snapshot.lstFBCommonPlayerInfo.size()),
              "0 2 2");
}

TEST_F(CashHand, ANewcomerSeesTheBlackjacksBehindTheTurnBeforeTheyArePaid) {
    start();
    ann.bet(1, 5_K);
    ann.bet(3, 5_K);
    deal("S01 S13 D05 D06 C01 C13 H09 H10");
    const auto snapshot = next<RoomInfo_Noti>(enter(bob, {}));
    const auto& passed = snapshot.lstBlackjackHandsInfo.at(0);
    const auto& waiting = snapshot.lstBlackjackHandsInfo.at(2);
    EXPECT_EQ(told(passed.lstHandRanking, passed.lstBettingPlayerInfo.size()), "[200] 0");
    EXPECT_EQ(told(waiting.lstHandRanking, waiting.lstBettingPlayerInfo.at(0).llInitBetMoney,
                   waiting.lstBettingPlayerInfo.at(0).llBlackjackResult),
              "[200] 5000 7500");
    // 20K staked leave 80K, and both blackjacks return 5K + 7.5K each: 105K in the wallet. The
    // snapshot tells 7.5K less, because the win of box 3 is still to be shown.
    EXPECT_EQ(wallet(ann), 105_K);
    EXPECT_EQ(snapshot.lstGamePlayerInfo.at(0).llPlayingMoney, chips(97'500));
}

TEST_F(CashHand, AWeakConnectionIsToldToThoseWhoAreThereAndWhoComeLater) {
    start();
    enter(bob, {});
    SitDown_Req request;
    request.nSeatId = 3;
    request.nPing = 900;
    next<RoomInfo_Noti>(bob);
    bob.send(request);
    EXPECT_EQ(nextOwn<SitDown_Ans>(bob).nPing, 900);
    EXPECT_EQ(next<RoomInfo_Noti>(enter(person(), {})).lstFBCommonPlayerInfo.at(1).nPing, 900);
}

TEST_F(CashHand, ASceneRefusesRequestsAndADecisionIsAskedForAgain) {
    start();
    service->play("InitBetting_Req:error");
    ann.bet(1, 5_K);
    EXPECT_EQ(nextOwn<InitBetting_Ans>(ann).eResult, 500);
    // Takes the place of the first scene, so the bet in deal() is accepted again and just the
    // decision is refused.
    service->play("BettingInfo_Req:refused");
    deal("D05 D06 H09 H10");
    const std::uint32_t key = next<BettingInfo_Noti>(ann).nKey;
    ann.decide(Button::stand);
    EXPECT_EQ(nextOwn<BettingInfo_Ans>(ann).eResult, 1);
    EXPECT_EQ(next<BettingInfo_Noti>(ann).nKey, key);
    service->play("normal");
    ann.decide(Button::stand);
    EXPECT_EQ(nextOwn<BettingInfo_Ans>(ann).eResult, accepted);
    // 11 loses to 19. Just the 10K of deal() are gone, so the refused 5K were not taken.
    EXPECT_EQ(wallet(ann), 90_K);
}

// Two hands that differ only in the hole card sound the same until it is opened.
TEST(CashTable, NothingTellsTheHoleCard) {
    // Each call builds its own house, so that two runs differ in the hole card alone. The times
    // belong to the texts, since a longer pause would tell as much as a message. Bob comes after
    // the deal, which adds the snapshot for a newcomer to the comparison.
    const auto heardUntilOpened = [](std::string_view cards) {
        Casino casino;
        casino.open(novice);
        casino.rigging().bots.alwaysStand = true;
        casino.stack("S10 S09 D10 D08 C10 C09 " + std::string(cards));
        TableClient& ann = casino.playAlone(casino.person(), 2);
        casino.next<DealCard_Noti>(ann);
        TableClient& bob = casino.enter(casino.person(), {});
        casino.next<OpenDealerCard_Noti>(ann);
        std::vector<std::string> texts;
        for (const TableClient* client : {&ann, &bob}) {
            for (const auto& [message, time] : client->heard) {
                if (message->GetMessageID() == OpenDealerCard_Noti::msgid) break;
                texts.push_back(told(time.count(), message->toJsonString()));
            }
        }
        return texts;
    };
    EXPECT_EQ(heardUntilOpened("H01 H09"), heardUntilOpened("H01 S02"));
    EXPECT_EQ(heardUntilOpened("H10 H10"), heardUntilOpened("H10 C06"));
}

TEST_F(CashHand, OfChatOnlyEmoticonsArePassedOnAndCardCommandsOnlyWhenSwitchedOn) {
    start();
    for (const auto line : {"hello", "/emoti/21", "/emoti/0", "/emoti/20", "/vanto addcard S01 S01 H10 H10"}) {
        ann.say(line);
    }
    deal("S10 S09 H10 H08");
    // Of the emoticons, 20 is passed on while 0 and 21 are not. The card command had no effect, as
    // her cards are the ones that deal() stacked.
    EXPECT_EQ(told(ann.count<ChatMsg_Ans>(), ann.last<DealCard_Noti>().lstCardsInfo.at(0).lstCardId), "1 [10 9]");

    service->play("card-commands");
    next<StartGame_Noti>(ann);
    for (const auto line :
         {"/vanto addcard C02", "/vanto clearcard", "/vanto addcarddealer H05", "/vanto addcard S01 S02"})
        ann.say(line);
    // Stacks nothing, so the cards come from the commands: C02 was cleared away, S01 S02 go to her
    // box, and H05, 26 + 5 = 31, to the dealer.
    deal("");
    const auto& dealt = ann.last<DealCard_Noti>();
    EXPECT_EQ(told(dealt.lstCardsInfo.at(0).lstCardId, dealt.lstDealerCardId), "[1 2] [31 1]");
}

TEST(CashTable, BotsAndPersonsMakeThreeThroughShufflesAndLevels) {
    Casino casino;
    casino.open(novice);
    TableClient& ann = casino.playAlone(casino.person(5_M, 1), 2);
    // Each call waits for the start of another hand, so persons() and players() called in turn
    // look at different hands.
    const auto players = [&] { return casino.next<StartGame_Noti>(ann, 100s).lstGamePlayerInfo; };
    const auto persons = [&] {
        return std::ranges::count_if(players(), [](const auto& one) { return one.strPlayerId.size() < 5; });
    };
    EXPECT_EQ(persons(), 1);

    TableClient& bob = casino.playAlone(casino.person(5_M), 1);
    EXPECT_EQ(bob.last<SitDown_Ans>().eResult, seatTaken);
    // A bot has the seat that Bob wants. He watches until it leaves, and asks again.
    casino.next<ExitRoom_Ans>(bob, 100s);
    bob.sit(1);
    for (int hand = 0; hand < 25; ++hand) EXPECT_EQ(players().size(), 3U);
    EXPECT_EQ(persons(), 2);
    EXPECT_GE(ann.count<ShuffleCardsState_Noti>(), 1);
    EXPECT_GE(ann.last<GameResult_Noti>().lstFBGameResult.size(), 3U);
    EXPECT_GT(casino.economy().players.get(ann.uid).level().number, 1);

    bob.vanish();
    casino.next<ExitRoom_Ans>(ann);
    // A bot has taken Bob's place, so there are three again with Ann as the one person.
    EXPECT_EQ(players().size(), 3U);
    EXPECT_EQ(persons(), 1);
}

}  // namespace
}  // namespace marovell::tables
