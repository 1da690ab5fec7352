/*
 * Checks what a seat and the dealer show and sound: money, phrases, totals, marks, cards, the time
 * of a turn and the bets kept for limits. A test acts on a seat directly, advances the simulated
 * loop and then reads the layout, the tally of the table or the list of sounds played. Cards are
 * either laid at once by the staging helpers or sent flying, in which case a wait must follow.
 * Several tests set the local player, on seat 2, against another seat, because the two behave
 * differently.
 */
#include "core/SDefine.h"
#include "pieces/PiecesTest.h"
#include "resources/language/CLanguageContnesManager.h"

namespace marovell {

namespace {

using namespace staging;

std::string plateOf(const BareTable& table, int seat) {
    return table.gs_oGUIManager()
        .getParentChildObject<TextField>("userinfo" + std::to_string(seat), "money_txt")
        ->text();
}

TEST_F(Pieces, MoneyCountsInFiveStepsAndThePlayersOwnWaits) {
    // Another player's money moves by a fifth of the change each 30 ms, here 100,000 at a time.
    table->seat(1).UpdateUserMoneyPlus(chips(-500'000));
    for (const char* shown : {"  400,000", "  300,000", "  200,000", "  100,000", "  0"}) {
        wait(30ms);
        EXPECT_EQ(plateOf(*table, 1), shown);
    }

    CGamePlayer& mine = table->seat(2);
    mine.UpdateUserMoneyPlus(chips(100));
    mine.UpdateUserMoneyPlus(chips(20));
    // The local player's two gains gather in one pile of 120 and are counted together after about
    // 1.2 seconds.
    EXPECT_NEAR(secondsUntil([&] { return mine.gs_llPlayerMoney() == chips(500'120); }), 1.2, 0.02);
    EXPECT_EQ(mine.gs_oTakeChips()->GetChipMoney(), chips(120));

    mine.UpdateUserMoneyPlus(chips(5));
    // Writing the money directly drops the gain still waiting, so the plate does not move on to 12
    // later.
    mine.SetUserMoneyDirectWrite(chips(7));
    wait(2s);
    EXPECT_EQ(plateOf(*table, 2), "  7");
}

TEST_F(Pieces, OnlyThePlayersOwnSeatLacksHisUnshownBonus) {
    SLevelUpInfo levelUp;
    levelUp.gameresultdata.gs_uiLevelId = 7;
    levelUp.gameresultdata.gs_llLevelUpBonusMoney = chips(1000);
    table->pieces().proxy().SetLevelUpInfo(levelUp);
    for (const std::uint32_t seat : {1, 2}) {
        // Leaving and sitting down again makes the seat take its money anew, now that a bonus is
        // pending. The local seat shows 500,000 - 1,000, as that bonus has not been presented yet.
        table->seat(seat).SetChairStandUp();
        table->seat(seat).SetChairSitDown(table->model().getPlayerInfoWithSeatID(seat));
    }
    EXPECT_EQ(money(1), chips(500'000));
    EXPECT_EQ(money(2), chips(499'000));
}

TEST_F(Pieces, EachPhraseIsSeenForItsOwnSecond) {
    const auto words = table->gs_oGUIManager().getParentChildObject<TextField>("userinfo1", "oEMTxt");
    table->seat(1).OnEmoticonShow(11);
    wait(700ms);
    // The second phrase begins at 0.7 s. It must survive the first one's end at 1.0 s, so it is
    // still there at 1.4 s, and it is gone by 1.8 s, after its own end at 1.7 s.
    table->seat(1).OnEmoticonShow(SeatEffects::LAST_EMOTICON);
    wait(700ms);
    EXPECT_EQ(words->text(), "10!!");
    wait(400ms);
    EXPECT_EQ(words->text(), "");
}

TEST_F(Pieces, TheDealersOpenCardIsCountedWhileTheLeaguesBarHidesIt) {
    CGameDealer& dealer = table->pieces().gs_oGameDealer();
    dealer.CardListDirectAdd({10}, {10});
    // The total stands in for the card while the bar covers it and disappears when the card can be
    // seen. Its text is kept in both cases.
    for (const bool isHidden : {true, false}) {
        dealer.gs_oMain().gs_bShowLeagueView(isHidden);
        dealer.showUpCard();
        EXPECT_EQ(dealer.gs_oMain().sum().visible(), isHidden);
    }
    EXPECT_EQ(dealer.gs_oMain().sum().GetText(), "10");
}

TEST_F(Pieces, HandsTakeTheWordsForTheirResultsFromTheLanguage) {
    const auto wordsAfterChange = [&] {
        table->seat(1).ChangeLanguage();
        table->pieces().gs_oGameDealer().ChangeLanguage();
        EXPECT_EQ(table->hand(1, 4).resultWords(), table->pieces().gs_oGameDealer().gs_oMain().resultWords());
        return table->hand(1, 4).resultWords();
    };
    // The default words must be checked before the new text is added, since that changes the
    // shared language manager. The one text is cut at its slashes into win, lose, push and bust,
    // in that order.
    EXPECT_THAT(wordsAfterChange(), testing::ElementsAre("WIN", "LOSE", "PUSH", "BUST"));
    pugi::xml_document words;
    words.load_string(R"(<texts id="blackjack"><text id="result_command" text="WON/LOST/TIE/OVER"/></texts>)");
    CLanguageContnesManager::getInstance().AddXML(&words, SDefine::LANG_ENG);
    EXPECT_THAT(wordsAfterChange(), testing::ElementsAre("WON", "LOST", "TIE", "OVER"));
}

TEST_F(Pieces, BetsAreKeptForTheLimitsAndForARebet) {
    CGamePlayer& seat = table->seat(2);
    seat.SetAccumulationBetInfo(3, "p2", chips(60), 0);
    // Both checks answer true when the limit is kept. The table's minimum is 100, so with 60 down
    // another 40 is enough and 39 is not.
    EXPECT_TRUE(seat.IsBettingMoneyLack(3, 0, chips(40)));
    EXPECT_FALSE(seat.IsBettingMoneyLack(3, 0, chips(39)));
    seat.SetAccumulationBetInfo(3, "p2", chips(99'840), chips(50));
    // 60 and 99,840 make 99,900. Another 100 reaches the maximum of 100,000 exactly, which is
    // still allowed.
    EXPECT_TRUE(seat.IsBettingMoneyOver(3, 0, chips(100)));
    EXPECT_FALSE(seat.IsBettingMoneyOver(3, 0, chips(101)));

    seat.SetAccumulationBetInfo(2, "p2", chips(100), 0);
    seat.setMyBetInfoUndo(2, "p2", chips(-100), 0);
    EXPECT_FALSE(seat.IsMainBetting(2));

    seat.ChangeRebutInfo();
    seat.ChangeRebutInfo();  // a hand without bets
    // The first call moves 60 + 99,840 + 50 into the previous hand and empties the current one.
    // The second finds no bets and must not overwrite that sum with zero.
    EXPECT_EQ(seat.getTotalBetMoneyBefor(), chips(99'950));
    EXPECT_FALSE(seat.IsMainBetting(3));
}

TEST_F(Pieces, TheTimeOfATurnWarnsAndThenActsForThePlayerAlone) {
    for (const auto& [kind, limit] : {std::pair{BareTable::Kind::cash, 11}, {BareTable::Kind::tournament, 8}}) {
        open(kind);
        table->seat(1).CoolTimeStart();
        // The warning comes four seconds before the end: after 7 s for cash and 4 s in a
        // tournament. Another six seconds then run past the limit, where a stranger's turn must
        // have asked nothing of the table.
        EXPECT_NEAR(secondsUntil([] { return heard("fx_timelimit"); }), limit - 4, 0.02);
        wait(6s);
        EXPECT_FALSE(world->sound.playing("fx_timelimit"));
        EXPECT_THAT(table->asked, testing::IsEmpty());

        table->seat(2).CoolTimeStart();
        EXPECT_NEAR(secondsUntil([&] { return table->asked.contains("GameButtonAllDisable"); }), limit, 0.02);
        // Letting the time run out is counted against the local player in a cash game but not in a
        // tournament.
        EXPECT_EQ(table->pieces().proxy().gs_uiLoosePlayerCount(), kind == BareTable::Kind::cash ? 1 : 0);
    }
    table->bettingState = TableContext::STATE_INITBETTING;
    table->pieces().proxy().gs_uiGameState(SBlackjackDefine::GAMESTATE_BETTING);
    table->seat(2).CoolTimeStart();
    const auto isReady = [&] {
        return table->pieces().proxy().gs_uiGameState() == SBlackjackDefine::GAMESTATE_BETTING_TIMEEND;
    };
    // The table open now is the tournament one, yet the betting time is 9 s instead of the 8 s of
    // a turn.
    EXPECT_NEAR(secondsUntil(isReady), 9, 0.02);
    EXPECT_EQ(table->asked["CloseBetPanel"], 1);

    table->pieces().proxy().gs_uiGameState(SBlackjackDefine::GAMESTATE_BETTING);
    table->seat(2).CoolTimeStart();
    wait(8500ms);
    // Removed at 8.5 s, the timer must not fire at 9 s. The game state therefore stays at betting,
    // which the next start relies on.
    table->seat(2).CooltimeRemove();  // the server has answered in the last second
    wait(1s);
    EXPECT_FALSE(isReady());

    table->seat(2).CoolTimeStart();
    table->play().gs_oRoomInfoAni->Start();  // the table is laid out anew, and his turn goes on
    EXPECT_NEAR(secondsUntil(isReady), 9, 0.02);
}

TEST_F(Pieces, TotalsAreShownAndCalledOut) {
    // Seat 0 stands for the dealer. Totals are listed high before low, and the voice is a
    // beginning, since some sounds exist in variants.
    struct Case {
        std::uint32_t seat;
        Rankings totals;
        const char *text, *voice;
        std::optional<Mark> mark = {};
    };
    const Case cases[] = {
        {0, {16, 6}, "6/16", "fx_soft_16"},
        {0, {17, 7}, "17", "fx_17"},
        {0, {22}, "", "fx_dealer_bust_", Mark::bust},
        {1, {18, 8}, "8/18", "fx_soft_18"},
        {1, {21}, "21", "fx_player_21_"},
        {1, {200}, "", "fx_player_blackjack_", Mark::blackjack},
    };
    for (const Case& each : cases) {
        table->clearTable();
        SPlayerHands& hand = each.seat == 0 ? table->pieces().gs_oGameDealer().gs_oMain() : table->hand(each.seat);
        hand.gs_oCards().CardAdd2(2);
        // A first card brings a total of 5, so the tested total has to replace one already shown.
        for (const Rankings& totals : {Rankings{5}, each.totals}) {
            hand.gs_oCards().StartAniamtion({.card = 3, .rankings = totals});
            wait(1s);
        }
        EXPECT_EQ(hand.sum().visible() ? hand.sum().GetText() : "", each.text);
        EXPECT_EQ(hand.mark(), each.mark);
        EXPECT_THAT(world->sound.played.back(), testing::StartsWith(each.voice));
    }
}

TEST_F(Pieces, CardsAndChipsAreHeard) {
    table->hand(1).gs_oCards().StartAniamtion({.card = 3});
    wait(1s);
    EXPECT_TRUE(heard("fx_cardadd"));
    table->play().gs_oBettingAni->ChipBetting({BareTable::idOf(1), 1, 1, 0, chips(300), 0, 0, 0});
    wait(1s);
    EXPECT_EQ(world->sound.played.back(), "fx_chipmoveone");
}

TEST_F(Pieces, ASuitedBlackjackHasItsMarkAndTakesNoOther) {
    // The result must be in the model before the second card lands, because that is when the mark
    // is chosen.
    table->model().gs_vBlackJackResult() = {{"p1", 1, 1, SBlackjackDefine::MEGATOURNAMENT_BLACKJACK_SUITED, 1}};
    for (const int card : {1, 13}) {
        table->seat(1).CardAniStart(1, {.card = card, .rankings = {200}, .showTotal = card > 1});
    }
    wait(1s);
    EXPECT_EQ(table->hand(1).mark(), Mark::suitedBlackjack);
    table->hand(1).HideAllMark();
    // Even after the marks are hidden, losing puts no new mark on this hand.
    table->seat(1).ShowMark(1, Mark::lose);
    EXPECT_EQ(table->hand(1).mark(), std::nullopt);
}

TEST_F(Pieces, TheFifthCardTightensItsRow) {
    SCards& row = table->hand(2).gs_oCards();
    const auto offsets = [&] {
        std::vector<double> found;
        for (const auto& card : row.gs_vCards()) found.push_back(card->x() - row.gs_vCards().front()->x());
        return found;
    };
    for (int card = 1; card <= 6; ++card) {
        row.StartAniamtion({.card = card});
        wait(500ms);
        // Up to four cards lie 39 apart. From the fifth on the whole row closes up to 31, earlier
        // cards included, so the sixth lies at 5 * 31 = 155.
        if (card == 4) EXPECT_THAT(offsets(), testing::ElementsAre(0, 39, 78, 117));
    }
    EXPECT_THAT(offsets(), testing::ElementsAre(0, 31, 62, 93, 124, 155));
}

TEST_F(Pieces, TheCardsThatAreSeenFlyToTheDiscards) {
    SPlayerHands& hand = table->hand(1);
    EXPECT_FALSE(hand.CardBackRotation(true));
    lay(hand, {2, 3, 4}, {});
    const auto& cards = hand.gs_oCards().gs_vCards();
    const Point place = placeOf(*cards[1]), discards = table->pieces().gs_oGameUIPos().gs_poCardGarbage();
    // A card cleared beforehand stays where it lay, while the other two fly. The hand makes one
    // sound, not one for each card.
    cards[1]->Clear();
    EXPECT_TRUE(hand.CardBackRotation(true));
    wait(1s);
    EXPECT_THAT((std::vector{placeOf(*cards[0]), placeOf(*cards[1]), placeOf(*cards[2])}),
                testing::ElementsAre(discards, place, discards));
    EXPECT_EQ(std::ranges::count(world->sound.played, "fx_carddeal"), 1);
    EXPECT_TRUE(std::ranges::none_of(cards, [](const auto& card) { return card->gs_bShow(); }));
}

TEST_F(Pieces, ADoubled21IsCalledOutByTheDealerWhoHasItToo) {
    for (const auto& [dealer, voice] : {std::pair{21u, "fx_dealer_21_1"}, {20u, "fx_player_21_"}}) {
        open(BareTable::Kind::tournament);
        layDealer(*table, {10, 5, 6}, {dealer});
        lay(table->hand(1), {2, 10, 9}, {});
        // The total is set after laying, so it is known but not yet displayed when the double is
        // checked.
        table->hand(1).gs_oCards().SetHandsRanking({21});
        table->seat(1).DoubleDownCard(1);
        EXPECT_TRUE(table->DoubleDownCheck({}));
        wait(500ms);
        EXPECT_THAT(world->sound.played.back(), testing::StartsWith(voice));
    }
}

TEST_F(Pieces, ADoubledHandThatWasCutShortIsNotTurnedLater) {
    lay(table->hand(1), {2, 3, hidden}, {});
    table->seat(1).DoubleDownCard(1);
    // Clearing must forget the pending double; otherwise the new cards laid below would be taken
    // for it.
    table->clearTable();
    lay(table->hand(1), {2, 3, 4}, {9});
    EXPECT_FALSE(table->seat(1).CardConfirm({}));

    lay(table->hand(2), {2, 3}, {5});
    // Only two cards are down and no doubled one has arrived, so there is nothing to turn.
    table->seat(2).DoubleDownCard(1);
    EXPECT_FALSE(table->seat(2).CardConfirm({}));
}

}  // namespace

}  // namespace marovell
