/*
 * Plays tournaments from entry to payout and compares what the clients hear with what the economy
 * has booked. A parameterised test lets clients play by themselves through ten channels, while the
 * steered tests fix the seat, the bots' bets and the cards, so that stacks and places can be
 * worked out by hand. A steered test opens a channel, enters a client and then walks forward
 * through the messages he hears, so the order of its waits must follow the order of play. The last
 * test needs no table and works out the spin channels' return from their prize lists.
 */
#include "service/economy/Bots.h"
#include "tables/Casino.h"

namespace marovell::tables {
namespace {

using testing::ElementsAre;

// Copies the client's own line out of the last result that he heard. He must have heard one that
// lists him: last() throws without it, and the found position is used unchecked.
TournamentResult_ standingOf(const TableClient& client) {
    const auto& standings = client.last<RoundTournamentResult_Noti>().lstWinners;
    return *std::ranges::find(standings, client.id, &TournamentResult_::strPlayerId);
}

// The parameters are the channel's code and the number of persons, with the other seats left to
// bots.
class EachTournament : public testing::TestWithParam<std::tuple<int, int>> {};

// The seed is the code plus the number of persons, 1002 for channel 1000 with two, so each case
// repeats the same game.
TEST_P(EachTournament, IsPlayedToTheEndAndPaysItsPlaces) {
    const auto [code, persons] = GetParam();
    Casino casino(code + persons);
    casino.open(code);
    const Channel& channel = *casino.channel;
    for (int i = 0; i < persons; ++i) {
        TableClient& client = casino.person(50_M);
        // A channel with a ticket as its entry gets one from each person. Each is given exactly
        // one, so that none left at the end shows that it was spent.
        if (!channel.entry.ticket.empty()) casino.economy().belongings.give(client.uid, channel.entry.ticket);
        casino.playAlone(client);
    }
    // Only the last client is waited for. The second after it lets the result reach the others
    // too, since the loop below reads what every client has heard.
    const auto result = casino.next<RoundTournamentResult_Noti>(casino.clients.back(), 30min);
    casino.wait(1s);

    ASSERT_EQ(std::ssize(result.lstWinners), channel.seats);
    // The list must be ordered by rank without shared places, since ranks count from 1 and
    // positions from 0.
    for (int rank = 1; rank <= channel.seats; ++rank) EXPECT_EQ(result.lstWinners[rank - 1].nRank, rank);
    for (const TableClient& client : casino.clients) {
        const TournamentResult_ standing = standingOf(client);
        // There may be fewer prizes than seats. With two prizes, rank 2 reads the second entry and
        // rank 3 gets 0 instead of reading past the end.
        Money prize = standing.nRank <= std::ssize(channel.prizes) ? channel.prizes[standing.nRank - 1].chips : 0;
        // A spin's first prize is drawn for each game, so it is taken from the message that
        // announced it and not from the channel's list.
        if (standing.nRank == 1 && channel.kind == Channel::spinAndGo) {
            prize = client.last<PrizeInfo_Noti>().nPrizeValue.bits();
        }
        EXPECT_EQ(standing.llPrizeMoney, prize);
        // With an entry of 100K and a prize of 220K this is 50M - 100K + 220K = 50.12M. A channel
        // that takes only a ticket has 0 chips to subtract.
        EXPECT_EQ(casino.wallet(client), 50_M - channel.entry.chips + prize);
        EXPECT_EQ(standing.llTotalMoney, casino.wallet(client));
        EXPECT_EQ(casino.economy().belongings.left(client.uid, channel.entry.ticket), 0);
        // The format's hands are an upper limit, as a tournament can end early.
        EXPECT_LE(client.count<StartGame_Noti>(), channel.format().hands);
        // Goes backwards from the message before the last, which is the tournament's result, and
        // skips eliminations. What it stops at must be the result of the final hand, so nothing
        // else may come between the two.
        const auto beforeResult = std::find_if(client.heard.rbegin() + 1, client.heard.rend(), [](const auto& one) {
            return one.message->GetMessageID() != Elimination_Noti::msgid;
        });
        EXPECT_EQ(beforeResult->message->GetMessageID(), GameResult_Noti::msgid);
    }
    EXPECT_FALSE(casino.economy().openStakes.any());

    casino.wait(2min);  // nobody has closed his connection
    EXPECT_EQ(casino.service->game().directory().size(), 0U);
}

// Ten channels with one or two persons make twenty cases. The empty first argument leaves the
// instantiation without a name prefix.
INSTANTIATE_TEST_SUITE_P(, EachTournament,
                         testing::Combine(testing::Values(1000, 2000, 2002, 3000, 3002, 4000, 4002, 100000, 200000,
                                                          300000),
                                          testing::Values(1, 2)));

// Ann sits at seat 1. The bots bet the minimum and stand.
class SteeredTournament : public testing::Test, public Casino {
protected:
    SteeredTournament() {
        rigging().seat = 1;
        rigging().bots = {.minimums = 1, .alwaysStand = true};
    }

    // Waits until it is the seat's turn to bet. The start message itself names the first seat and
    // no order notice is awaited for it, so both places must be looked at. It uses up the hand's
    // start message, so it may be called once for each hand.
    void awaitBettingTurn(TableClient& client, std::uint32_t seat) {
        if (next<StartGame_Noti>(client).nFirstTurnSeatId == seat) return;
        while (next<InitBettingOrder_Noti>(client).nBettingSeatId != seat) {
        }
    }
    // Every hand has 21 or stands; `cards` has two for each box and the dealer.
    void playHand(std::string_view cards, Money bet = 0) {
        // The cards are laid before her turn, so they are ready when the last bet brings the deal.
        // With a bet of 0 she only confirms, which in rio makes a bet of 5K. The short wait at the
        // end lets in what follows a hand's result, such as an elimination or the standings.
        stack(cards);
        awaitBettingTurn(ann, 1);
        if (bet) ann.bet(1, bet);
        ann.confirm();
        next<GameResult_Noti>(ann);
        wait(100ms);
    }

    // Tests call this twice in a row to show that the second report brings no second prize.
    void endLessons() { economy().tutorial.report(ann.uid, "TT_BLACKJACK", 2); }

    // The pairs belong to seats 1, 2 and 3 and then the dealer. In annWins she has 20 against the
    // dealer's 18 while the others lose with 17; in allPush everyone has 18 and no stack changes.
    static constexpr auto annWins = "S10 S10 D10 D07 C10 C07 H10 H08", allPush = "S10 S08 D10 D08 C10 C08 H10 H08";
    // She is the first person of the casino, so her id is 1, which some expectations spell out.
    TableClient& ann = person(1_M);
};

// Their seats show the pendants that their profiles tell of.
TEST_F(SteeredTournament, ItsBotsCouldPlayThereByTheirOwnRecords) {
    open(macau);
    next<SitDownAll_Noti>(enter(person(10_M), 0));
    int pendants = 0;
    for (const auto& seating : clients.back().all<SitDown_Ans>()) {
        const Uid bot = std::stoll(seating.strPlayerId);
        // The person who has just sat down is answered as well, but only bots have a made-up
        // career to compare with.
        if (!economy::Bot::is(bot)) continue;
        EXPECT_GE(economy::Bot::of(bot).level, channel->level);
        EXPECT_EQ(seating.RTMWinCnt, economy().profiles.career(bot).winsIn(channel->final));
        pendants += seating.RTMWinCnt > 0;
    }
    // Without a bot that shows a pendant, the comparisons above would hold with nothing but zeros.
    EXPECT_GT(pendants, 0);
}

TEST_F(SteeredTournament, FillsTakesTheEntryAndBetsInTurns) {
    open(rio);
    enter(ann, 0);
    const Duration satDown = now();
    next<SitDownAll_Noti>(ann);
    // The bots take the other seats within about three seconds, and only then is the entry of 100K
    // moved from her wallet into open chips.
    EXPECT_NEAR((now() - satDown) / 1ms, 3000, 100);
    EXPECT_EQ(wallet(ann), 900_K);
    EXPECT_EQ(openChips(ann), 100_K);

    const auto start = next<StartGame_Noti>(ann);
    const Duration started = now();
    EXPECT_EQ(told(start.nCurRoundNumber, start.nFirstTurnSeatId, start.lstGamePlayerInfo.at(0).llPlayingMoney),
              "1 1 100000");
    // Box 2 is not hers, so the bet is refused and her turn goes on. Confirming without a bet of
    // her own then places 5K.
    ann.bet(2, 5_K);
    EXPECT_EQ(next<InitBetting_Ans>(ann).eResult, outOfTurn);
    ann.confirm();
    EXPECT_EQ(next<InitBetting_Ans>(ann).llBetMoney, 5_K);
    EXPECT_EQ(next<InitBettingOrder_Noti>(ann).nBettingSeatId, 2U);
    EXPECT_NEAR((now() - started) / 1ms, 4000, 50);

    // The first turn moves on by one seat with the second hand, so now Ann is the one who is too
    // early.
    EXPECT_EQ(next<StartGame_Noti>(ann, 2min).nFirstTurnSeatId, 2U);
    ann.bet(1, 5_K);
    EXPECT_EQ(next<InitBetting_Ans>(ann).eResult, outOfTurn);
    // The throw is what is expected: no bet may be answered within four seconds. Afterwards her
    // own bet of 5K comes although she has sent nothing valid.
    EXPECT_THROW(next<InitBetting_Ans>(ann, 4s), std::runtime_error);
    EXPECT_EQ(nextOwn<InitBetting_Ans>(ann).llBetMoney, 5_K);  // when her time is over
}

TEST_F(SteeredTournament, TheCutTakesTheSmallestStackAndTheWinnerGetsTheFinalsTicket) {
    open(lasVegas);
    enter(ann, 0);
    // Seats 2 and 3 lose three hands alike. In the fourth, seat 2 wins with 20 while seat 3 loses
    // again with 17, so seat 3 alone has the smallest stack at the cut.
    for (const auto cards : {annWins, annWins, annWins, "S10 S10 D10 D10 C10 C07 H10 H08"}) playHand(cards);
    const auto out = ann.last<Elimination_Noti>();
    EXPECT_EQ(told(ann.count<Elimination_Noti>(), out.nSeatId, out.bIsEliminationRound), "1 3 1");

    // After the cut there are three pairs, two boxes and the dealer. All have 18, so the order
    // reached by hand 4 stays until the end.
    for (int hand = 5; hand <= 8; ++hand) playHand("S10 S08 D10 D08 H10 H08");
    const auto& players = ann.last<StartGame_Noti>().lstGamePlayerInfo;
    // Whoever was cut stays in the list of players, but with seat 0 and neither alive nor playing,
    // so he is found by his id and not by his seat.
    const auto eliminated = std::ranges::find(players, out.strPlayerId, &Service::Room::GamePlayerInfo_::strPlayerId);
    EXPECT_EQ(told(eliminated->nSeatId, eliminated->bIsAlive, eliminated->bIsPlayer), "0 0 0");
    EXPECT_EQ(told(standingOf(ann).nRank, standingOf(ann).llPrizeMoney), "1 300000");
    EXPECT_EQ(standingOf(ann).llTournamentChannelCode, lasVegasFinal);
    EXPECT_EQ(economy().belongings.left(ann.uid, Item::lasVegasTicket), 1);
    EXPECT_FALSE(ann.last<RoundTournamentResult_Noti>().bIsTieBreak);
}

TEST_F(SteeredTournament, ASpinAndGoTellsItsPrizeFirstHasNoChangeAndBreaksATieByLot) {
    // Fixes the drawn prize to no chips and one ticket, so the announced value is 0 and the winner
    // can be told by his ticket.
    rigging().spin = Prize{0, Item::lasVegasTicket};
    open(spin);
    const auto prize = next<PrizeInfo_Noti>(enter(ann, 0));
    EXPECT_EQ(told(prize.strPayCode, prize.nPrizeValue), "p_ticket_round_las 0");
    next<SitDownAll_Noti>(ann);
    // Four pushes leave all stacks equal, which forces the lot.
    for (int hand = 1; hand <= 4; ++hand) playHand(allPush);
    for (const auto& turn : ann.all<BettingInfo_Noti>()) {
        EXPECT_THAT(turn.lstEnableButtons, ElementsAre(135, 136, 137, 138));
    }
    EXPECT_TRUE(ann.last<RoundTournamentResult_Noti>().bIsTieBreak);
    EXPECT_TRUE(standingOf(ann).bIsTieUser);
    // The lot may fall on anyone. The comparison counts 1 ticket if Ann came first and 0 if not.
    EXPECT_EQ(economy().belongings.left(ann.uid, Item::lasVegasTicket), standingOf(ann).nRank == 1);
}

TEST_F(SteeredTournament, EachPlayerMayChangeOneCard) {
    open(rio);
    enter(ann, 0);
    for (const bool mayChange : {true, false}) {
        // The ninth card lies behind the eight that are dealt, for the change to draw. It is laid
        // in both hands, though only the first allows a change.
        stack("S10 S03 D10 D08 C10 C08 H10 H08  S08");
        awaitBettingTurn(ann, 1);
        ann.confirm();
        EXPECT_EQ(std::ranges::count(nextOwn<BettingInfo_Noti>(ann).lstEnableButtons, Button::change), mayChange);
        if (mayChange) {
            ann.decide(Button::change, 3);
            // A change does not end her turn: she is asked again and must still stand.
            nextOwn<BettingInfo_Noti>(ann);
        }
        ann.decide(Button::stand);
        next<GameResult_Noti>(ann);
    }
}

TEST_F(SteeredTournament, WhoIsBrokeIsOutAndMayWatchAsLongAsAPersonPlays) {
    constexpr auto annLoses = "S10 S07 D10 D08 C10 C08 S10 S08 D10 D08 H10 H08";
    TableClient& bob = person(10_M);
    economy().wallets.set(ann.uid, 10_M);
    open(macau);
    enter(ann, 0);
    playAlone(bob);
    // She loses with 17 against 18 while the other four push. Two bets of 5M use up her 10M, so
    // she is out without a cut, which the 0 in the next check tells.
    for (int hand = 1; hand <= 2; ++hand) playHand(annLoses, 5_M);
    EXPECT_EQ(told(ann.last<Elimination_Noti>().strPlayerId, ann.last<Elimination_Noti>().bIsEliminationRound), "1 0");
    EXPECT_EQ(openChips(ann), 0);
    ann.sit(0);
    EXPECT_EQ(nextOwn<SitDown_Ans>(ann).eResult, outOfTurn);

    next<DealCard_Noti>(ann);
    // Bob was the last person playing. The tournament ends with the third hand, and he still ranks
    // above Ann, who went out before him.
    bob.vanish();
    const auto standings = next<RoundTournamentResult_Noti>(ann).lstWinners;
    EXPECT_EQ(told(ann.count<StartGame_Noti>(), standings.at(3).strPlayerId, standings.at(4).strPlayerId), "3 2 1");
}

TEST_F(SteeredTournament, NobodyWaitsForTheBotsRest) {
    open(spin);
    enter(ann, 0);
    // She stakes her whole 100K and loses it. Seat 2 pushes and seat 3 loses, so the bots' stacks
    // differ and no lot is needed, though only one of four hands was played.
    playHand("S10 S07 D10 D08 C10 C07 H10 H08", 100_K);
    const auto& result = ann.last<RoundTournamentResult_Noti>();
    EXPECT_EQ(told(ann.count<StartGame_Noti>(), ann.count<Elimination_Noti>(), standingOf(ann).nRank), "1 1 3");
    EXPECT_GT(result.lstWinners.at(0).llPrizeMoney, 0);
    EXPECT_FALSE(result.bIsTieBreak);
}

TEST_F(SteeredTournament, LeaversTakeTheLowestPlacesAndTheLastOnePlaysOneMoreHand) {
    TableClient &bob = person(1_M), &cy = person(1_M);
    open(rio);
    for (TableClient* client : {&ann, &bob, &cy}) playAlone(*client);
    next<DealCard_Noti>(ann);
    // Bob goes during the first hand and Cy after it, so Bob ranks below Cy. Ann wins 220K for an
    // entry of 100K: 1M - 100K + 220K = 1120K.
    bob.vanish();
    next<GameResult_Noti>(ann);
    cy.send(ExitRoom_Req());
    const auto result = next<RoundTournamentResult_Noti>(ann);
    std::vector<std::string> order;
    for (const auto& standing : result.lstWinners) order.push_back(standing.strPlayerId);
    EXPECT_THAT(order, ElementsAre(ann.id, cy.id, bob.id));
    EXPECT_EQ(ann.count<StartGame_Noti>(), 2);
    EXPECT_THAT((std::vector{wallet(ann), wallet(bob), wallet(cy)}), ElementsAre(1120_K, 900_K, 900_K));
    EXPECT_FALSE(economy().openStakes.any());
}

TEST_F(SteeredTournament, WhileItFillsNothingIsTakenAndWhoCannotPayOrDoesNotSitIsReplaced) {
    TableClient &bob = person(1_M), &cy = person(1_M);
    open(rio);
    // Each of the three fails in a different way: Ann does not report ready, Cy asks for no seat,
    // and Bob's wallet falls to 99K, just below the entry. Only Cy and Bob are replaced, and
    // neither pays.
    ann.saysReady = false;
    enter(ann, 0);
    enter(bob, 0);
    enter(cy, {});
    economy().wallets.set(bob.uid, 99_K);
    EXPECT_EQ(next<ExitRoom_Ans>(ann, 21s).strPlayerId, cy.id);
    EXPECT_EQ(next<ExitRoom_Ans>(ann).strPlayerId, bob.id);
    EXPECT_EQ(wallet(ann), 1_M);
    next<SitDownAll_Noti>(ann);
    EXPECT_THAT((std::vector{wallet(ann), wallet(bob), wallet(cy)}), ElementsAre(900_K, 99_K, 1_M));
    ann.send(ExitMatching_Req());  // before she has heard that it begins
    EXPECT_EQ(nextOwn<ExitRoom_Ans>(ann).eResult, outOfTurn);
    // The first request to leave the room is refused and costs her nothing. The second one is
    // taken: her open chips are gone and the table closes, as no other person is there.
    ann.send(ExitRoom_Req());  // her matching screen has given up
    EXPECT_EQ(nextOwn<ExitRoom_Ans>(ann).eResult, outOfTurn);
    EXPECT_EQ(openChips(ann), 100_K);
    ann.send(ExitRoom_Req());
    wait(1s);
    EXPECT_EQ(service->game().directory().size(), 0U);
    EXPECT_EQ(openChips(ann), 0);
}

TEST_F(SteeredTournament, AnEntryIsHisUntilItIsLostAndLostWhenTheHouseCloses) {
    economy().wallets.set(ann.uid, 100_K);
    open(rio);
    next<SitDownAll_Noti>(enter(ann, 0));
    EXPECT_EQ(walletRead(ann), 0);
    service->close();
    restart();
    // An orderly close does not bring the entry back, so the wallet is checked first; walletRead
    // then tells 50K.
    EXPECT_EQ(wallet(ann), 0);
    EXPECT_EQ(walletRead(ann), 50_K);
}

// With the cards and the steps of the client's five lessons, and a pupil who takes his time.
TEST_F(SteeredTournament, TheTutorialFollowsItsLessonsAndPaysOnceItIsReported) {
    // Each stack follows from the one before: 30K + 2K = 32K, then 3K for a blackjack at 3 to 2,
    // then a loss of 4K, a win of 10K and 15K for the second blackjack. A lesson without a
    // decision gives her no turn after the deal.
    const struct {
        const char* cards;
        Money bet;
        std::optional<Button::Code> decision;
        Money stackAfter;
    } lessons[] = {{"H10 S13 S09 C12 D10 S07 C08 C06 H04", 2_K, Button::stand, 32_K},
                   {"H01 C11 H12 D01 D05 C11 H03 S10 H05", 2_K, {}, 35_K},
                   {"C10 D09 S06 H07 S01 C07 D12 S09 S13", 4_K, Button::hit, 31_K},
                   {"S01 C08 C03 D01 H10 S11 H12", 10_K, Button::change, 41_K},
                   {"D05 C10 C01 D10 H10 S09 H12", 10_K, {}, 56_K}};
    // The lessons need bots that play as they normally do, not the fixture's bots that always
    // stand.
    rigging().bots = {};
    economy().tutorial.ask(ann.uid);
    open(tutorial);
    EXPECT_EQ(nextOwn<SitDown_Ans>(enter(ann, 2)).nSeatId, 2U);
    for (const auto& lesson : lessons) {
        const bool first = next<StartGame_Noti>(ann).nFirstTurnSeatId == 2;
        // The cards must be ordered after the hand has started and before she bets, so
        // awaitBettingTurn, which does both waits in one, cannot be used here.
        ann.say("/vanto addcard " + std::string(lesson.cards));
        while (!first && next<InitBettingOrder_Noti>(ann).nBettingSeatId != 2) {
        }
        wait(5min);
        ann.bet(2, lesson.bet);
        ann.confirm();
        if (lesson.decision) {
            nextOwn<BettingInfo_Noti>(ann);
            wait(5min);
            ann.decide(*lesson.decision, 42);
        }
        next<GameResult_Noti>(ann);
        EXPECT_EQ(ann.ledger.seat(ann.id).shown, lesson.stackAfter) << lesson.cards;
        wait(100ms);
        // One player goes out with the third hand and nobody else, so the count is compared with a
        // truth value, 0 or 1.
        EXPECT_EQ(ann.count<Elimination_Noti>(), ann.count<StartGame_Noti>() >= 3);
    }
    ann.playAlone(*channel, 1);
    next<RoundTournamentResult_Noti>(ann, 10min);
    // Neither an entry nor a prize has touched the wallet so far.
    EXPECT_EQ(wallet(ann), 1_M);
    EXPECT_EQ(service->game().directory().listed().size(), 0U);

    // Fixes her place a second time through another bank on the same books. Her wins in rio must
    // not grow, and the two reports after it pay 220K once.
    HouseBank again(economy());
    const int wins = economy().statistics.of(ann.uid).winsIn(rio);
    again.fixPlace(ann.uid, *channel, 1, {220_K}, Witness::table);
    EXPECT_EQ(economy().statistics.of(ann.uid).winsIn(rio), wins);
    for (int time = 0; time < 2; ++time) endLessons();
    EXPECT_EQ(wallet(ann), 1220_K);
}

// A seat alone doesn't do, or two messages would bring the chips.
TEST_F(SteeredTournament, TheTutorialsPrizeIsAlsoForWhoeverLeavesAfterItsFirstDeal) {
    economy().tutorial.ask(ann.uid);
    open(tutorial);
    next<SitDownAll_Noti>(enter(ann, 2));
    awaitBettingTurn(ann, 2);
    // Reported before any deal, the lessons pay nothing. After the deal she may leave, and the
    // same report brings 220K.
    endLessons();
    EXPECT_EQ(wallet(ann), 1_M);
    ann.confirm();
    next<DealCard_Noti>(ann);
    ann.vanish();
    wait(1min);
    EXPECT_EQ(wallet(ann), 1_M);
    for (int time = 0; time < 2; ++time) endLessons();
    EXPECT_EQ(wallet(ann), 1220_K);
}

// First while the seats are drawn, and then in her turn to bet.
TEST_F(SteeredTournament, TheTutorialPlaysOnForAPupilWhoWaitsForTheNextHand) {
    open(tutorial);
    ann.saysReady = false;
    next<SitDownAll_Noti>(enter(ann, 2));
    wait(5min);
    EXPECT_EQ(ann.count<StartGame_Noti>(), 0);
    // The table has waited five minutes for her ready message before the first hand. The same
    // message sent later, in her turn to bet, makes the table bet for her within ten seconds.
    ann.ready(Ready::settlement);
    next<StartGame_Noti>(ann, 10s);

    wait(5min);
    EXPECT_EQ(ann.count<DealCard_Noti>(), 0);
    ann.ready(Ready::settlement);
    const Duration returned = now();
    nextOwn<InitBetting_Ans>(ann);
    EXPECT_LT(now() - returned, 10s);
    next<StartGame_Noti>(ann, 2min);
    wait(5min);
    EXPECT_EQ(ann.count<StartGame_Noti>(), 2) << "in this one she has her time again";
}

TEST(SpinAndGo, ReturnsWhatItsTableSays) {
    for (const auto& [code, final, returned] :
         {std::tuple(100000, 2002, 0.935), {200000, 3002, 0.929}, {300000, 4002, 0.937}}) {
        const Channel &channel = *findChannel(code), &ticketsFinal = *findChannel(final);
        double ticket = 0, mean = 0;
        int chances = 0;
        // A ticket is worth the mean prize of a seat in its final: all prizes in chips divided by
        // the seats.
        for (const Prize& prize : ticketsFinal.prizes) ticket += double(prize.chips) / ticketsFinal.seats;
        for (const Spin& field : channel.spins) {
            chances += field.inThousand;
            // Adds each prize weighted by its chance. A prize of 300K with 500 in a thousand adds
            // 150K; against three entries of 100K that is a return of 0.5.
            mean += field.inThousand *
                    (field.prize.ticket == ticketsFinal.entry.ticket ? ticket : double(field.prize.chips)) / 1000;
        }
        // The weights must fill the thousand exactly, or the mean would be wrong.
        EXPECT_EQ(chances, 1000);
        EXPECT_NEAR(mean / double(channel.seats * channel.entry.chips), returned, 0.001) << code;
    }
}

}  // namespace
}  // namespace marovell::tables
