#include "service/PracticeService.h"
#include "service/economy/Economy.h"
#include "table/AtTheTable.h"
#include "table/dialogs/CWaitTimeDlg.h"
#include "table/hand/BetLocks.h"
#include "table/panels/CBetButtonUI.h"

namespace marovell {
namespace {

class Betting : public AtTheTable {
protected:
    void give(std::int64_t count) {
        const std::int64_t uid = game.player().uid();
        const WorldScope inService(game.playground().serviceWorld());
        game.playground().service().economy().wallets.pay(uid, count * 100, "CF1121000003");
    }
    // Sits down, plays a hand, and waits for the next one.
    void playAHand() {
        sitDown();
        game.play(R"(cards H10 S09 H13 S10 D10 C08 C10 D07
                     do bet
                     do decide Stand
                     until free BlackJack_Btn_Bet_Rebet 40s)");
    }
    void repeatBetInNextHand() {
        playAHand();
        game.play("tap BlackJack_Btn_Bet_Rebet \n until free BlackJack_Btn_Bet_Clear");
    }
    static BigInt chosenChip() { return view().gs_oBetButtonUI().chips().gs_llSelectBetMoney(); }
};

TEST_F(Betting, ATableOffersTheChipsOfItsRowOrOfTheNextLowerOne) {
    sitDown();
    const struct {
        const char* group;
        std::int64_t minimum, smallest, largest;
    } rows[] = {
        {"betchips", 5'000, 100, 50'000},
        {"betchips", 70'000, 1'000, 500'000},
        {"betchips", 20, 100, 50'000},
        {"betchips_round", 500'000'000, 50'000'000, 5'000'000'000},
        {"betchips_spinandgo", 9'000'000, 100'000, 10'000'000},
    };
    for (const auto& row : rows) {
        const std::vector<BigInt> offered = ChipSelector::chipsFor(row.group, chips(row.minimum));
        EXPECT_EQ(offered.front(), chips(row.smallest)) << row.minimum;
        EXPECT_EQ(offered.back(), chips(row.largest)) << row.minimum;
    }
}

TEST_F(Betting, TheChoiceFollowsWhatThePlayerCanPay) {
    sitDown("11K");
    const ChipSelector& strip = view().gs_oBetButtonUI().chips();
    game.play("tap bettingchip5");
    EXPECT_EQ(strip.gs_llSelectBetMoney(), chips(5'000));
    game.play("tap bettingchip4 \n tap mainzone2 \n wait 2s \n expect bettingchip0");
    EXPECT_EQ(strip.gs_llSelectBetMoney(), chips(1'000));
    const std::string chosen = "bettingchip" + std::to_string(strip.gs_iSelectChipIndex());
    EXPECT_EQ(sight::find(chosen).at(0)->alpha(), 1) << "he can just pay it";
    game.play("tap mainzone2 \n wait 2s");
    EXPECT_EQ(strip.gs_iSelectChipIndex(), ChipSelector::noChip);
}

TEST_F(Betting, ChipsFromOutsideMoveTheChoiceAndCountAtOnceButReturnedOnesLeaveIt) {
    sitDown("10K");
    game.play("tap mainzone2 \n wait 0.5s \n tap mainzone2 \n wait 0.5s");
    EXPECT_EQ(chosenChip(), 0);
    give(20'000);
    game.play("wait 0.5s");
    EXPECT_EQ(chosenChip(), chips(10'000));
    game.play("tap mainzone2 \n wait 0.5s");
    EXPECT_EQ(myBetOn(2), chips(20'000));
    game.play("tap bettingchip3 \n tap BlackJack_Btn_Bet_Clear \n wait 2s");
    EXPECT_EQ(chosenChip(), chips(5'000));
}

TEST_F(Betting, DealAndClearTakeNoTapWhileHisChipsFly) {
    sitDown();
    game.play(R"(tap mainzone2
                 expect locked BlackJack_Btn_Bet_Deal
                 expect locked BlackJack_Btn_Bet_Clear
                 tap 1070 680
                 tap 850 680
                 wait 1s
                 expect wait_dlg)");
    EXPECT_EQ(myBetOn(2), chips(5'000));
}

TEST_F(Betting, AnAllInThatIsTakenBackCanBeRepeatedAsSoonAsThatIsOffered) {
    sitDown("10K");
    game.play(R"(cards H10 S09 H10 S08 D10 C08 C10 D08
                 tap mainzone2
                 wait 0.5s
                 do bet
                 do decide Stand
                 until free BlackJack_Btn_Bet_Rebet 40s
                 tap BlackJack_Btn_Bet_Rebet
                 tap BlackJack_Btn_Bet_Clear
                 tap BlackJack_Btn_Bet_Rebet
                 until free BlackJack_Btn_Bet_Deal 2s)");
    EXPECT_EQ(myBetOn(2), chips(10'000));
}

TEST_F(Betting, ABetInTheAirLocksNothingOnceItsPlayerHasStoodUp) {
    sitDown();
    game.play("tap mainzone2 \n wait 0.1s");
    ASSERT_TRUE(view().locks().isLocked());
    tell(BLACKJACK_STANDUP, {view().GetMyPlayerUI()->gs_strPlayerID(), 2, ""});
    game.play("wait 1s");
    EXPECT_FALSE(view().locks().isLocked());
}

TEST_F(Betting, WhatTheServerRefusesIsOfferedAgain) {
    sitDown();
    game.play(R"(scene InitBettingComplete_Req:refused
                 tap mainzone2
                 tap BlackJack_Btn_Bet_Deal
                 wait 0.5s
                 scene BettingInfo_Req:error
                 cards H10 S09 H10 S08 D10 C08 C10 D08
                 tap BlackJack_Btn_Bet_Deal
                 do my-turn
                 tap BlackJack_Btn_Bet_Stand
                 wait 1s
                 scene ReInitBetting_Req:refused
                 tap BlackJack_Btn_Bet_Stand
                 until free BlackJack_Btn_Bet_Rebet 40s
                 tap BlackJack_Btn_Bet_Rebet
                 wait 0.5s
                 scene normal
                 tap BlackJack_Btn_Bet_Rebet
                 until free BlackJack_Btn_Bet_Deal 2s)");
}

TEST_F(Betting, AZoneKeepsABetWithinTheLimitsAndSaysSo) {
    sitDown();
    game.play(R"(tap bettingchip2
                 tap mainzone2
                 expect oZoneTips has "Min bet"
                 tap bettingchip4
                 tap mainzone2
                 tap bettingchip5
                 tap mainzone2
                 expect oZoneTips has "50K"
                 wait 1s)");
    EXPECT_EQ(myBetOn(2), chips(50'000));
    EXPECT_EQ(myMoney(), chips(950'000));
}

TEST_F(Betting, ADoubledRebetStopsAtTheMaximum) {
    sitDown();
    game.play(R"(cards H10 S09 H10 S08 D10 C08 C10 D08
                 tap mainzone1
                 tap bettingchip2
                 tap pairzone1
                 tap bettingchip5
                 do bet
                 do decide Stand
                 until wait_dlg 40s
                 tap BlackJack_Btn_Bet_Double
                 until free BlackJack_Btn_Bet_Deal
                 wait 1s)");
    EXPECT_EQ(myBetOn(1), chips(10'000));
    EXPECT_EQ(view().pieces().seat(1)->GetPairChip(2)->GetChipMoney(), chips(2'000));
    EXPECT_EQ(myBetOn(2), chips(50'000));
}

TEST_F(Betting, NeitherARefusedNorAClearedBetUsesUpMoney) {
    sitDown("10K");
    model().gs_myRoominfo().gs_llMinBetMoney = chips(1'000);  // the server knows better
    game.play("tap bettingchip2 \n tap mainzone2 \n expect oZoneTips has \"No bet\"");
    game.play("tap bettingchip3 \n tap mainzone2 \n wait 0.5s \n tap mainzone2 \n wait 0.5s");
    EXPECT_EQ(myBetOn(2), chips(10'000));
    game.play("tap BlackJack_Btn_Bet_Clear \n wait 2s \n tap bettingchip3 \n tap mainzone2 \n wait 0.5s");
    EXPECT_EQ(myBetOn(2), chips(5'000));
}

TEST_F(Betting, WhoHasJustTheLeastBetLeftStaysAndIsOfferedNoDoubleOne) {
    sitDown("10K");
    view().gs_oWaitDlg().gs_iWaitingCount(4);
    game.play(R"(cards H10 S09 H10 S07 D10 C08 C10 D09
                 do bet
                 do decide Stand
                 until free BlackJack_Btn_Bet_Rebet 40s
                 expect locked BlackJack_Btn_Bet_Double)");
    EXPECT_EQ(view().gs_oWaitDlg().gs_iWaitingCount(), 0) << "idle times are counted in a row";
}

TEST_F(Betting, AFlightThatNeverLandedLocksNoLaterHand) {
    sitDown();
    view().locks().lock();
    game.play("until no wait_dlg \n until wait_dlg 60s \n tap mainzone2 \n until free BlackJack_Btn_Bet_Deal 2s");
}

TEST_F(Betting, ABetThatWasNeverPlayedOpensNoPairBetInALaterHand) {
    sitDown();
    CGamePlayer& seat = *view().GetMyPlayerUI();
    seat.SetAccumulationBetInfo(2, seat.gs_strPlayerID(), chips(5'000), 0);
    game.play("until no wait_dlg \n until wait_dlg 60s \n tap pairzone2 \n expect oZoneTips has \"Main bet first\"");
}

TEST_F(Betting, RebetIsOfferedAfterAHandThatTheScreenDidNotFinishInTime) {
    sitDown();
    game.play(R"(cards H10 S09 H13 S10 D10 C08 C10 D07
                 do bet
                 do decide Stand
                 until oEmoticonMotionContainer|oBottomTxt 40s)");
    view().handSteps().end();
    game.play("until wait_dlg 40s");
    EXPECT_EQ(model().gs_myUserinfo()->gs_llPlayingMoney, chips(1'005'000));
    EXPECT_EQ(myMoney(), chips(1'005'000));
    game.play("tap BlackJack_Btn_Bet_Rebet \n wait 1s");
    EXPECT_EQ(myBetOn(2), chips(5'000));
    game.play("tap BlackJack_Btn_game_back \n expect wallet 1005K");
}

TEST_F(Betting, AStartThatIsToldTwiceLeavesTheBettingAsItIs) {
    playAHand();
    for (const char* bet : {"tap BlackJack_Btn_Bet_Rebet", "tap mainzone2"}) {
        game.play(std::string(bet) + " \n wait 0.1s");
        tell(BLACKJACK_STARTGAMENOTI);  // while his chips fly
        game.play("until free BlackJack_Btn_Bet_Deal 2s");
    }
    view().gs_oBetButtonUI().gs_bDealButtonClick(true);
    tell(BLACKJACK_STARTGAMENOTI);
    EXPECT_TRUE(view().gs_oWaitDlg().IsOpen());
    EXPECT_TRUE(view().gs_oBetButtonUI().gs_bDealButtonClick());
    EXPECT_EQ(view().GetMyPlayerUI()->gs_vTempAccumulateBetManager().size(), 1U);
    EXPECT_EQ(myBetOn(2), chips(10'000));
}

TEST_F(Betting, OnASlowLineRebetStaysOffUntilItIsAnswered) {
    repeatBetInNextHand();
    game.player().network().weather().delay = 500ms;
    game.play(R"(tap BlackJack_Btn_Bet_Clear
                 until free BlackJack_Btn_Bet_Rebet
                 tap BlackJack_Btn_Bet_Rebet
                 wait 0.7s)");
    ASSERT_FALSE(view().locks().isLocked()) << "the cleared chips are back";
    EXPECT_FALSE(game.player().reach("BlackJack_Btn_Bet_Rebet"));
    game.play("until free BlackJack_Btn_Bet_Deal");
    EXPECT_EQ(myBetOn(2), chips(5'000));
}

TEST_F(Betting, ADoubleTapOnClearDoesNotBetAgain) {
    repeatBetInNextHand();
    game.play("double-tap BlackJack_Btn_Bet_Clear \n wait 1s");
    EXPECT_EQ(myBetOn(2), 0);
}

TEST_F(Betting, ChipsThatComeBackAfterTheBetsAreClosedOfferNoNewOnes) {
    repeatBetInNextHand();
    game.play("tap BlackJack_Btn_Bet_Clear \n wait 0.1s");
    ASSERT_TRUE(view().locks().isLocked());
    EXPECT_TRUE(game.player().reach("BlackJack_Btn_Bet_Rebet")) << "as soon as they have left the table";
    tell(BLACKJACK_INITBETTINGRESULT, {});
    game.play("wait 1s");
    EXPECT_FALSE(view().locks().isLocked());
    EXPECT_FALSE(game.player().reach("BlackJack_Btn_Bet_Rebet"));
}

TEST_F(Betting, WhoSitsDownTooLateToBetIsToldToWaitForTheNextHand) {
    game.play(R"(player level 30 chips 1M
                 do sign-in
                 bots none
                 as Ben
                 player level 30 chips 1M
                 do sign-in
                 do take-a-seat 100
                 as Ann
                 enter 100
                 until wait_dlg 40s
                 tap joinbtn1
                 until no oBottomTxt
                 tap mainzone1
                 expect oBottomTxt has "next one"
                 until no wait_dlg
                 until wait_dlg
                 expect no oBottomTxt
                 tap mainzone1
                 until free BlackJack_Btn_Bet_Deal 2s)");
}

TEST_F(Betting, OnlyHisOwnRebetDealsForThePlayer) {
    sitDown();
    view().gs_oBetButtonUI().gs_bRebetandDealFlag(true);
    tell(BLACKJACK_REINITBETTING_ANS,
         {.strBetPlayerId = view().pieces().seat(1)->gs_strPlayerID(), .uiBetPlayerSeatId = 1});
    EXPECT_FALSE(view().gs_oBetButtonUI().gs_bDealButtonClick());
}

TEST_F(Betting, DealIsOfferedAfterARebetButNotAfterRebetAndDeal) {
    sitDown();
    CBetButtonUI& panel = view().gs_oBetButtonUI();
    CGamePlayer& seat = *view().GetMyPlayerUI();
    seat.SetAccumulationBetInfo(2, seat.gs_strPlayerID(), chips(5'000), 0);
    for (const bool deals : {false, true}) {
        panel.gs_bRebetandDealFlag(deals);
        view().locks().lockForRebet();
        view().locks().onRebetLanded();
        EXPECT_EQ(panel.gs_oDealBtnEnable(), !deals);
    }
}

TEST_F(Betting, TheFifthIdleTimeTellsTheServerNothing) {
    sitDown();
    view().gs_oWaitDlg().gs_iWaitingCount(4);
    game.play("until no wait_dlg");
    EXPECT_EQ(view().proxy().gs_uiGameState(), GAMESTATE_BETTING);
    EXPECT_EQ(view().gs_oWaitDlg().gs_iWaitingCount(), 0);
}

}  // namespace
}  // namespace marovell
