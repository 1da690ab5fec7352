/*
 * Runs the table's animations and checks when they release the queue, where cards and chips come
 * to rest and whose money changes. A test opens a table or starts a named scene, lays bets or
 * fills in a snapshot, starts an animation, and then waits a set time or measures the seconds
 * until something holds. The pools of cards and chips are singletons, so a test that plays many
 * rounds has to bring them back to where they were in between.
 */
#include "pieces/PiecesTest.h"

namespace marovell {

namespace {

using namespace staging;

TEST_F(Pieces, EverySceneReleasesTheQueueOnceForEachStep) {
    for (const TableScene& scene : tableScenes()) {
        start(scene.name);
        // The extra three seconds let a release that comes late or twice be counted too.
        wait(scene.length + 3s);
        EXPECT_EQ(table->releases.size(), scene.releases) << scene.name;
    }
}

TEST_F(Pieces, ATableThatIsClearedAtAnyMomentComesToRest) {
    for (const TableScene& scene : tableScenes()) {
        if (scene.name == "seats" || scene.name == "emoticons") continue;  // they belong to no hand
        open(scene.kind);
        // The open table may hold chips of its own, so each clearing must return to this count,
        // not to zero.
        const std::size_t slots = CPoolChipsManager::getInstance().gs_iUseCount();
        for (Duration moment = 0s; moment < scene.length; moment += 170ms) {
            SCOPED_TRACE(std::string(scene.name) + " at " + std::to_string(moment / 1ms));
            // One table serves for every moment tried, so what the last round left in the hands,
            // results, game state and double is undone before the scene starts anew.
            for (const auto& seat : table->pieces().gs_vGamePlayerUI()) seat->Clear_GameStart();
            table->model().gs_vEndGameGroupInfo().clear();
            table->pieces().proxy().gs_uiGameState(SBlackjackDefine::GAMESTATE_PLAYING);
            table->isDoubled = false;
            scene.start(*table);
            wait(moment);
            // Cuts the scene off after 0 ms, 170 ms, 340 ms and so on; the cards and small chips
            // must be back in their pools at once, without waiting.
            table->clearTable();
            EXPECT_EQ(CPoolCardManager::getInstance().gs_iUseCount() + CPoolChipsSmall::getInstance().gs_iUseCount(),
                      0u);
            EXPECT_EQ(CPoolChipsManager::getInstance().gs_iUseCount(), slots);

            const auto state = [&] { return std::tuple(table->releases.size(), money(1), money(2), money(3)); };
            const auto before = state();
            // A fresh bet is the bait: an animation that outlived the clearing could sweep it, pay
            // it or release the queue once more within the next three seconds.
            table->seat(2).SetMainChips(chips(100), 1, 2);
            wait(3s);
            EXPECT_EQ(state(), before);
            EXPECT_TRUE(table->seat(2).IsBettingChip());
            EXPECT_EQ(takenByDealer(), 0);
            ASSERT_TRUE(StageClock::current().empty());
            // Takes the test's own bet away, or it would raise the chip count of the next round.
            table->pieces().AllTableChipsclear();
        }
    }
}

TEST_F(Pieces, ACardThatIsTakenAwayInFlightReleasesTheQueueAndLiesStraightNextTime) {
    table->play().gs_oSplitChangeAni->Start(cardFor(1, 1, 5, {12}));
    table->pieces().gs_oGameDealer().Start(cardFor(0, 0, 5, {12}));
    wait(100ms);
    // Both cards are 100 ms on their way when they are taken back, yet each Start must still
    // release the queue once.
    table->seat(1).CardAllCardDirectReturn();
    table->pieces().gs_oGameDealer().CardDirectReturn();
    wait(3s);
    EXPECT_EQ(table->releases.size(), 2u);
    // The pool hands groups out again, so a tilt left from the broken flight would show on the
    // next card.
    EXPECT_EQ(CPoolCardManager::getInstance().GetObject<CCardGroup>(CPoolCardManager::GROUP)->rotation(), 0);
}

TEST_F(Pieces, NumbersThatTheTableLacksAreSkippedButReleased) {
    for (const auto& [seat, hand] : {std::pair{0u, 1u}, {6u, 1u}, {4u, 1u}, {1u, 0u}, {1u, 5u}}) {
        table->releases.clear();
        table->play().gs_oSplitChangeAni->Start(cardFor(seat, hand, 5, {12}));
        table->play().gs_oSplitAni->gs_bOnceCardAni(true);
        for (int bettor = 0; bettor < 2; ++bettor) {
            table->play().gs_oSplitAni->Start({.betseatid = seat, .handsid = hand});
        }
        table->play().gs_oDealCardAni->Start({{{seat, hand, 0, {5}, {2, 3}}}, {5}, {5, 6}});
        table->play().gs_oDoubleDownAni->Start(seat, hand, {});
        table->play().gs_oSurrenderAni->Start(seat, hand, {});
        table->play().gs_oPairResultAni->Start({earlyResult(seat, 100)});
        wait(3s);
        // Seven starts make four releases, whichever of the numbers is the one that is lacking.
        EXPECT_EQ(table->releases.size(), 4u) << seat << " " << hand;
        table->clearTable();
    }
}

TEST_F(Pieces, TheDealKeepsItsTimes) {
    // Each entry of starts is the second at which one more card becomes visible, whoever gets it.
    // First cards come 0.15 apart, the second round begins 0.45 after the dealer's first card, its
    // cards come 0.4 apart, and the release follows 0.4 after the last. One hand thus gives 0,
    // 0.15, 0.6, 1 and 1.4. A 0 in a hand is not counted among its cards but costs time: the
    // dealer's first comes at 0.45 instead of 0.3.
    struct Case {
        std::vector<std::vector<std::uint32_t>> hands;
        std::vector<std::uint32_t> dealer;
        std::vector<double> starts;
        double release;
    };
    const Case cases[] = {
        {{{2, 3}, {4, 5}, {6, 7}}, {8, 9}, {0, 0.15, 0.3, 0.45, 0.9, 1.3, 1.7, 2.1}, 2.5},
        {{{2, 3}}, {1, 9}, {0, 0.15, 0.6, 1}, 1.4},
        {{{2, 3}}, {13, 9}, {0, 0.15, 0.6, 1}, 1.4 + 1.7},                   // he peeks
        {{{2, 3}, {0, 4, 5}}, {8, 9}, {0, 0.15, 0.45, 0.9, 1.3, 1.7}, 2.1},  // the red card
    };
    for (const Case& each : cases) {
        open(BareTable::Kind::cash);
        SDealCard deal{.gs_vCardsInfo = {}, .gs_vDealerHandRanking = {}, .gs_vDealerCardId = each.dealer};
        for (std::uint32_t seat = 1; const auto& cards : each.hands) {
            deal.gs_vCardsInfo.push_back({seat++, 1, 0, {5}, cards});
        }
        table->model().LockQueue();
        table->play().gs_oDealCardAni->Start(deal);

        auto cards = table->pieces().gs_oGameDealer().gs_oMain().gs_oCards().gs_vCards();
        for (const std::uint32_t seat : {1, 2, 3}) {
            std::ranges::copy(table->hand(seat).gs_oCards().gs_vCards(), std::back_inserter(cards));
        }
        ASSERT_EQ(cards.size(), each.starts.size());
        double time = 0;
        for (int flying = 0; const double due : each.starts) {
            // One more visible card than have flown so far marks the next start; each span counts
            // from the one before, so they are added up.
            time += secondsUntil(
                [&] { return std::ranges::count_if(cards, [](auto& card) { return card->visible(); }) > flying; });
            EXPECT_NEAR(time, due, 0.03);
            ++flying;
        }
        EXPECT_NEAR(time + secondsUntilRelease(), each.release, 0.04);
    }
}

TEST_F(Pieces, TheDealerHurriesFromHisThirdCardWhileAnotherWaits) {
    const std::string another = "Blackjack::Room::DealCardToDealer_Noti";
    // A card that meets a hidden one turns it, and the second part of the time stays 0.6 although
    // another is queued. With two open cards it is the third, and that part shrinks to 0.2, but
    // only if the next message is a card for the dealer.
    const std::tuple<std::vector<int>, std::string, double> cases[] = {
        {{5, hidden}, another, 0.2 + 0.6}, {{5, 2}, another, 0.42 + 0.2}, {{5, 2}, "message", 0.42 + 0.6}};
    for (const auto& [cards, next, release] : cases) {
        open(BareTable::Kind::cash);
        table->fillQueue(next);
        layDealer(*table, cards);
        table->pieces().gs_oGameDealer().Start(cardFor(0, 0, 3, {10}));
        EXPECT_NEAR(secondsUntilRelease(), release, frames) << next;
    }
}

TEST_F(Pieces, PairsArePaidFromTheLastSeatDownAfterTheLosses) {
    start("pairs");
    EXPECT_NEAR(secondsUntilRelease(), 1.8, 0.02);
    EXPECT_EQ(takenByDealer(), chips(6'000));
    EXPECT_LT(secondsUntil([&] { return money(3) == chips(572'000); }), 2);
    // Counted from the payment of seat 3, which seat 2 follows by 0.2 seconds.
    EXPECT_NEAR(secondsUntil([&] { return money(2) == chips(572'000); }), 0.2, 0.03);

    table->play().gs_oPairResultAni->Start({});
    EXPECT_NEAR(secondsUntilRelease(), 0.1, 0.02);
}

TEST_F(Pieces, BlackjacksArePaidAsFarAsTheTurnHasCome) {
    // Seats with a result, the number given to Start, seconds until the release, results left.
    // Paying takes 0.1 seconds and 0.2 more for each payout: 0.5 for two, 0.7 for three; an empty
    // list takes 0.2. Given 3, one of three results stays unpaid, yet a lone result of seat 3 is
    // paid even when 2 is given.
    const std::tuple<std::vector<std::uint32_t>, std::uint32_t, double, std::size_t> cases[] = {
        {{1, 2, 3}, 3, 0.5, 1}, {{1, 2, 3}, 6, 0.7, 0}, {{3}, 2, 0.3, 0}, {{}, 6, 0.2, 0}};
    for (const auto& [seats, below, release, left] : cases) {
        open(BareTable::Kind::cash);
        for (const std::uint32_t seat : seats) {
            table->seat(seat).SetMainChips(chips(100), 1, seat);
            table->model().gs_vBlackJackResult().push_back(earlyResult(seat, 150));
        }
        table->play().gs_oBlackjackAni->Start(below);
        EXPECT_NEAR(secondsUntilRelease(), release, 0.02);
        EXPECT_EQ(table->model().gs_vBlackJackResult().size(), left);
        wait(2s);
        if (!seats.empty()) EXPECT_EQ(money(seats.front()), chips(500'250));
    }
}

TEST_F(Pieces, APayoutWhoseStakeIsTakenAwayIsCreditedToNobody) {
    CBlackjackAni& blackjacks = *table->play().gs_oBlackjackAni;
    CPairResultAni& pairs = *table->play().gs_oPairResultAni;
    table->seat(1).SetMainChips(chips(100), 1, 1);
    table->seat(1).SetPairChips(chips(100), 1);
    table->model().gs_vBlackJackResult() = {earlyResult(1, 150)};
    blackjacks.Start(2);
    pairs.Start({earlyResult(1, 500)});
    wait(500ms);  // they lie side by side
    // The pair payout must stay here once its stake is gone, while the one for the blackjack still
    // moves on, though neither is credited.
    const Point besidePair = pairs.gs_vChipManager().at(0)->GetChipAnchor();
    table->seat(1).SetMainChipReset(1, 1);
    table->seat(1).SetPairChipReset(1);
    wait(2s);
    EXPECT_EQ(money(1), chips(500'000));
    EXPECT_EQ(blackjacks.gs_vChipManager().at(0)->GetChipAnchor(),
              table->pieces().gs_oGameUIPos().gs_vPlayerTakeChip2(1));
    EXPECT_EQ(pairs.gs_vChipManager().at(0)->GetChipAnchor(), besidePair);
    table->pieces().AllTableChipsclear();
    EXPECT_TRUE(blackjacks.gs_vChipManager().empty());
}

TEST_F(Pieces, InsuranceIsOfferedWhenTheLastOwnEvenMoneyIsPaid) {
    // Two payouts are awaited. Seat 3 has no bet, but its payout must count as done too, or
    // insurance would not be offered.
    table->pieces().proxy().gs_iEvenMoneySendCount(2);
    table->seat(1).SetMainChips(chips(100), 1, 2);
    for (const std::uint32_t seat : {1, 3}) {  // no bet lies on the second
        table->play().gs_oEvenMoneyAni->Start_Old({seat, "p2", 2, SBlackjackDefine::BET_EVENMONEY, 0, 0});
    }
    EXPECT_NEAR(secondsUntil([&] { return table->asked.contains("ShowInsurance"); }), 0.7, frames);
    wait(1s);
    EXPECT_EQ(money(2), chips(500'200));
}

TEST_F(Pieces, MoneyEndsWhereEachSceneTakesIt) {
    // Changes to the 500'000 of seats 1, 2 and 3; a 0 checks that the seat is left alone.
    const std::pair<const char*, std::array<int, 3>> gains[] = {
        {"insurance", {36'000, -18'000, -27'000}}, {"decisions", {0, 18'000, -54'000}}, {"splits", {0, -72'000, 0}},
        {"settlement", {0, 72'000, 54'000}},       {"insured", {18'000, 54'000, 0}},
    };
    for (const auto& [scene, gain] : gains) {
        start(scene);
        wait(tableScene(scene).length);
        for (const std::uint32_t seat : {1, 2, 3}) EXPECT_EQ(money(seat), chips(500'000 + gain[seat - 1])) << scene;
    }
}

TEST_F(Pieces, AWinIsPaidByItsBetsAndTheGauge) {
    // Total, first bet, added bet, gauge, win. Below a full gauge a total of 20 wins the bets once
    // and 200 wins one and a half times, rounded down: 1001 gives 1501. At 100 both win double, so
    // 1000 + 1000 give 4000, and 200 gives 2000 rather than 3000.
    const std::array<int, 5> cases[] = {
        {20, 1000, 0, 0, 1000},  {20, 1000, 1000, 100, 4000}, {200, 1000, 0, 99, 1500},
        {200, 1001, 0, 0, 1501}, {200, 1000, 0, 100, 2000},
    };
    for (const auto& [total, first, more, gauge, paid] : cases) {
        SEndGamePlayerInfo result;
        result.gs_iRanking = total;
        result.gs_llInitBetMoney = first;
        result.gs_llMoreBetMoney = more;
        EXPECT_EQ(CEndGameAni::WinAmount(result, gauge), paid);
    }
}

TEST_F(Pieces, SplitHandsWaitAtTheirSpotsWithTheirBets) {
    start("splits");
    EXPECT_NEAR(secondsUntilRelease(), 1.55, 0.04);
    wait(11s);
    // In the order of the hand numbers: spot, place of the first card, total shown. Number and
    // spot differ, as hand 1 waits at spot 2 and hand 3 lies at spot 1.
    const std::tuple<std::uint32_t, Point, const char*> hands[] = {
        {2, {766 + 26, 438 + 25}, "18"}, {3, {854 + 26, 438 + 25}, ""}, {1, {592 + 45, 278 + 63}, "11"}};
    for (std::uint32_t number = 1; const auto& [spot, place, total] : hands) {
        const SPlayerHands& hand = table->hand(2, number++);
        EXPECT_EQ(hand.gs_uiCurrentPos(), spot);
        EXPECT_EQ(placeOf(*hand.gs_oCards().gs_vCards().front()), place);
        EXPECT_EQ(hand.sum().visible() ? hand.sum().GetText() : "", total);
    }
    const CGameUIPos& points = table->pieces().gs_oGameUIPos();
    EXPECT_EQ(table->seat(2).GetMainChip(1, 2)->GetChipAnchor(), points.GetOrderToMainChipPos(2, 2, 0));
    EXPECT_EQ(table->seat(2).GetMainChip(2, 2), nullptr);
    EXPECT_EQ(table->seat(2).GetMainChip(3, 2)->GetChipAnchor(), points.GetOrderToMainChipPos(2, 1, 0));
    EXPECT_EQ(takenByDealer(), chips(36'000));
}

TEST_F(Pieces, AHandIsLaidOutPieceByPiece) {
    CGamePlayer& seat = table->seat(2);
    seat.gs_uiSplitCount(1);
    seat.SetMainChips(chips(100), 2, 2);
    seat.gs_uiSplitCount(2);
    seat.ChipsSplitMove(2);
    EXPECT_EQ(seat.GetMainChip(2, 2)->GetChipAnchor(), table->pieces().gs_oGameUIPos().GetOrderToMainChipPos(2, 2, 0));
    seat.SetMainChipAllReset(2);
    EXPECT_FALSE(seat.IsBettingChip());

    seat.SetInsuarChips(chips(50), 2);
    // An update adds to insurance that is there but makes none: bettor 2 goes from 50 to 75,
    // bettor 1 stays without.
    for (const std::uint32_t bettor : {1, 2}) seat.SetInsuarChipMoneyUpdate(chips(25), bettor);
    EXPECT_EQ(seat.GetInsuarChip(1), nullptr);
    EXPECT_EQ(seat.GetInsuarChip(2)->GetChipMoney(), chips(75));

    seat.CardListAdd({5, hidden}, 2);
    const auto& cards = table->hand(2, 2).gs_oCards().gs_vCards();
    ASSERT_EQ(cards.size(), 2u);
    EXPECT_TRUE(!cards[0]->showsBack() && cards[1]->showsBack());
}

TEST_F(Pieces, ASnapshotIsLaidOutByWhoseTurnItIsHoweverOftenItComes) {
    SRoomInfo& room = table->model().gs_myRoominfo();
    room.gs_iPlayState = SPlayStateEnum::PLAYSTATE_PLAYING;
    room.gs_vDealerCards = {5, std::uint32_t(hidden)};
    room.gs_uiPlayingSeatId = room.gs_uiPlayingHandsId = 2;
    for (const std::uint32_t seat : {1, 2}) {
        for (const std::uint32_t hand : {1, 2, 3}) {
            room.gs_vBlackjackHandsInfo.push_back(
                {seat, hand, {1, 7}, {18, 8}, {{BareTable::idOf(seat), 100, 0, 0, 0}}});
        }
    }
    table->play().gs_oRoomInfoAni->Start();
    // The same snapshot comes again without p3 and must replace the first layout: still two cards
    // a hand and bets of 100, not four and 200.
    table->model().GetData("p3")->gs_bIsPlayer = false;
    table->play().gs_oRoomInfoAni->Start();
    EXPECT_FALSE(table->seat(3).gs_bSitDownFlag());

    std::string laid;
    for (const std::uint32_t seat : {1, 2}) {
        for (const std::uint32_t number : {1, 2, 3}) {
            const SPlayerHands& hand = table->hand(seat, number);
            laid += std::to_string(hand.gs_uiCurrentPos()) + ":" + hand.sum().GetText() + " ";
            EXPECT_EQ(hand.gs_oCards().gs_vCards().size(), 2u);
            EXPECT_EQ(table->seat(seat).GetMainChip(number, seat)->GetChipMoney(), 100);
        }
    }
    // The hand in play, the second of seat 2, lies at spot 1 and shows both totals as 8/18; the
    // others show only 18. Seat 1 has had its turn, and its last hand keeps spot 1.
    EXPECT_EQ(laid, "2:18 3:18 1:18 2:18 1:8/18 3:18 ");
    EXPECT_THAT(world->sound.played, testing::IsEmpty());

    table->play().gs_oSplitChangeAni->Start(cardFor(2, 2, 13, {28}));  // the hand in play changes no places
    EXPECT_NEAR(secondsUntilRelease(), 0.35 + 2.5, frames);
    // A total of 28 is over 21, so the bet of that hand goes to the dealer.
    EXPECT_EQ(takenByDealer(), 100);
}

TEST_F(Pieces, WhoJoinsInAHandSeesBlackjacksPaidThatTheTurnHasPassed) {
    SRoomInfo& room = table->model().gs_myRoominfo();
    room.gs_iPlayState = SPlayStateEnum::PLAYSTATE_PLAYING;
    room.gs_vDealerCards = {5};
    room.gs_uiPlayingSeatId = 2;
    room.gs_uiPlayingHandsId = 1;
    const std::tuple<std::uint32_t, std::vector<std::uint32_t>, Rankings> hands[] = {
        {1, {1, 13}, {200}}, {2, {5, 10, 12}, {25}}, {3, {14, 13}, {200}}};
    for (const auto& [seat, cards, totals] : hands) {
        const BigInt payout = totals.front() == 200 ? chips(250) : 0;
        room.gs_vBlackjackHandsInfo.push_back(
            {seat, 1, cards, totals, {{BareTable::idOf(seat), chips(100), 0, 0, payout}}});
    }
    table->play().gs_oRoomInfoAni->Start();
    // The turn is at seat 2. Seat 1 has staked 100 and been paid 250, so it is 150 up and its bet
    // is gone. Seat 2 is over 21 with 25 and has no bet left. Seat 3 is still to come, so despite
    // its 200 it is 100 down and its bet lies there.
    const std::pair<int, int> moneyAndBets[] = {{150, 0}, {0, 0}, {-100, 100}};
    for (std::uint32_t seat = 1; const auto& [gain, bet] : moneyAndBets) {
        EXPECT_EQ(money(seat), chips(500'000 + gain)) << seat;
        EXPECT_EQ(table->seat(seat).GetMainChipMoney(1, seat), chips(bet)) << seat;
        ++seat;
    }
}

TEST_F(Pieces, WhoJoinsInAHandSeesAHoleCardAndThenSeesItTurned) {
    SRoomInfo& room = table->model().gs_myRoominfo();
    room.gs_iPlayState = SPlayStateEnum::PLAYSTATE_PLAYING;
    room.gs_vDealerCards = {5};
    room.gs_vDealerHandRanking = {5};
    table->play().gs_oRoomInfoAni->Start();
    const SPlayerHands& dealer = table->pieces().gs_oGameDealer().gs_oMain();
    const auto& cards = dealer.gs_oCards().gs_vCards();
    // The snapshot has one dealer card; a covered one is laid beside it and the total stays
    // hidden.
    ASSERT_EQ(cards.size(), 2u);
    EXPECT_TRUE(cards[1]->showsBack());
    EXPECT_FALSE(dealer.sum().visible());

    table->pieces().gs_oGameDealer().Start(cardFor(0, 0, 13, {15}));
    secondsUntilRelease();
    // The 13 turns the covered card over instead of coming as a third, and the total appears.
    ASSERT_EQ(cards.size(), 2u);
    EXPECT_EQ(cards[1]->gs_uiCardId(), 13);
    EXPECT_FALSE(cards[1]->showsBack());
    EXPECT_EQ(dealer.sum().GetText(), "15");
}

}  // namespace

}  // namespace marovell
