#include <pugixml.hpp>

#include "core/CGlobalInfo.h"
#include "core/SDefine.h"
#include "core/SFacadeMessage.h"
#include "pieces/animations/CScrollBattingAni.h"
#include "pieces/animations/HandAnimations.h"
#include "protocol/CommonConnector.h"
#include "resources/language/CLanguageContnesManager.h"
#include "resources/loading/CAssetManager.h"
#include "session/proxies/CJovChangeMsgProxy.h"
#include "state/CMissionManager.h"
#include "table/AtTheTable.h"
#include "table/dialogs/CEvenInsurManager.h"
#include "table/dialogs/CLevelUpDlg.h"
#include "table/dialogs/CWaitTimeDlg.h"
#include "table/hand/TableNotices.h"
#include "table/hand/TableSettlement.h"
#include "table/hand/TableTurns.h"
#include "table/panels/CBackUI.h"
#include "table/panels/CBetButtonUI.h"
#include "table/panels/CRoundEventGageUI.h"
#include "table/tournament/TableTournament.h"
#include "widgets/Popup.h"

namespace marovell {
namespace {

class Hand : public AtTheTable {
protected:
    void playToMyTurn() {
        sitDown();
        game.play("cards H10 S09 H02 S03 D10 C08 C09 D08 D02 D02 \n do bet \n do my-turn");
    }
    bool mayDecide() { return game.player().reach("BlackJack_Btn_Bet_Stand").has_value(); }
    static std::size_t myCardCount() {
        return view().GetMyPlayerUI()->GetPlayerHands(1)->gs_oCards().gs_vCards().size();
    }
};

TEST_F(Hand, OnlyAClearGestureOnTheFeltDecides) {
    playToMyTurn();
    for (const char* nothing : {"tap 450 250 \n wait 0.6s \n tap 450 250", "double-tap 100 120", "drag 450 300 90 0",
                                "drag 450 400 0 200", "double-tap 450 590"}) {
        game.play(std::string(nothing) + "\n wait 0.6s");
        EXPECT_TRUE(mayDecide()) << nothing;
    }
    game.play("double-tap 450 250 \n wait 0.2s");
    EXPECT_FALSE(mayDecide());
    game.play("drag 300 250 300 0 3s");  // begins before the next turn, and ends in it
    EXPECT_TRUE(mayDecide());
    game.play("drag 450 300 0 -120 \n until oEmoticonMotionContainer|oBottomTxt");
    EXPECT_EQ(myCardCount(), 3u);

    game.play("drag 450 300 300 0");
    for (const auto& sign : view().pieces().animations().gs_oScrollBattingAni->children()) {
        for (const auto& clip : static_cast<const CClipEffect&>(*sign).children()) {
            EXPECT_FALSE(clip->visible()) << "out of turn";
        }
    }
}

TEST_F(Hand, WhatLiesOverTheTableKeepsTouchesFromIt) {
    sitDown();
    game.play(R"(cards H10 S09 H02 S03 D10 C08 S01 D07 D02 D02
                 tap mainzone3
                 tap BlackJack_Btn_emoticon
                 tap 134 262
                 wait 0.7s)");
    EXPECT_TRUE(view().pieces().seat(3)->gs_vPairChips().empty()) << "between the phrases";
    game.play("tap BlackJack_Btn_emoticon \n do bet \n until insuarancedlg \n tap 667 520 \n wait 0.7s");
    EXPECT_FALSE(Popup::find<Popup>()) << "between the buttons of an offer";
    game.play("tap insuarancedlg/decline \n do my-turn \n tap BlackJack_Btn_emoticon \n tap 997 690");
    game.play("tap BlackJack_Btn_emoticon \n wait 0.3s");
    EXPECT_TRUE(mayDecide()) << "between the emoticons";
    game.play("tap leagueHandle \n wait 0.5s \n drag 800 70 -200 0 \n wait 0.3s");
    EXPECT_TRUE(mayDecide()) << "in the league's ranking";
    game.play("tap leagueHandle \n double-tap 1050 470 \n tap profileuidata/close \n wait 0.3s");
    EXPECT_TRUE(mayDecide()) << "on a picture";
}

TEST_F(Hand, ADoubleTapOnAFreeSeatOpensNoProfile) {
    game.play(R"(player level 30 chips 1M
                 do sign-in
                 bots stand
                 enter 100
                 wait 2s
                 double-tap joinbtn2
                 wait 0.5s)");
    scope.emplace(game.player().world());
    EXPECT_TRUE(view().GetMyPlayerUI());
    EXPECT_FALSE(Popup::find<Popup>());
}

TEST_F(Hand, WhoHasBeenStoodUpDoesNotStandUpAgain) {
    sitDown();
    game.play("tap BlackJack_Btn_StandUp \n expect alert-yes");
    model().sendStandUp();  // as the server does with who is idle
    game.play("wait 2s \n tap alert-yes \n wait 1s");
    EXPECT_TRUE(game.player().reach("joinbtn2")) << "he may sit down again at once";
}

TEST_F(Hand, WhoStillTapsWhereTheDecisionsWereDoesNotBetByThat) {
    const auto playUntilBetsAreTaken = [this](const std::string& meanwhile) {
        game.play("do my-turn \n tap BlackJack_Btn_Bet_Stand");
        while (view().proxy().gs_uiGameState() != GAMESTATE_BETTING) game.play(meanwhile);
    };
    const auto mayRebet = [this] { return game.player().reach("BlackJack_Btn_Bet_RebetDeal").has_value(); };
    sitDown();
    game.play("cards H10 S09 H02 S03 D10 C08 C09 D08 D02 D02 \n do bet");
    playUntilBetsAreTaken("wait 0.1s");
    EXPECT_TRUE(mayRebet()) << "nobody has tapped there for long";

    game.play("cards H10 S09 H02 S03 D10 C08 C09 D08 D02 D02 \n tap BlackJack_Btn_Bet_RebetDeal");
    playUntilBetsAreTaken("tap 1132 690 \n wait 0.25s");
    for (int tap = 0; tap < 4; ++tap) {
        EXPECT_FALSE(mayRebet());
        game.play("tap 1132 690 \n wait 0.25s");
    }
    game.play("wait 0.5s");
    EXPECT_TRUE(mayRebet());
    EXPECT_EQ(myBetOn(2), 0);
}

TEST_F(Hand, AStartThatOvertakesTheSettlementEndsIt) {
    playToMyTurn();
    game.play("tap BlackJack_Btn_Bet_Stand \n until oEmoticonMotionContainer|oBottomTxt");
    tell(BLACKJACK_STARTGAMENOTI);
    game.play("wait 5s \n expect wait_dlg");
    EXPECT_EQ(view().proxy().gs_uiGameState(), GAMESTATE_BETTING);
}

TEST_F(Hand, ABustThatIsShownLateTakesNoBetOfTheNextOne) {
    sitDown();
    view().gs_oWaitDlg().CloseWindow();
    view().proxy().gs_uiGameState(GAMESTATE_WAIT);
    view().pieces().animations().gs_oBustAni->StartLater(2, 1);
    tell(BLACKJACK_STARTGAMENOTI);
    game.play("tap mainzone2 \n wait 2s");
    EXPECT_EQ(myBetOn(2), chips(5'000));
}

TEST_F(Hand, ABettingTimeThatWasMissedIsNotOpenedAfterAll) {
    playToMyTurn();
    game.play("tap BlackJack_Btn_Bet_Stand \n until oEmoticonMotionContainer|oBottomTxt \n wait 3s");
    tell(BLACKJACK_STARTGAMENOTI);
    view().proxy().gs_uiGameState(GAMESTATE_PLAYING);
    tell(BLACKJACK_INITBETTINGRESULT, {});
    game.play("wait 1.5s \n expect no wait_dlg");
    EXPECT_FALSE(game.player().reach("BlackJack_Btn_Bet_RebetDeal"));
    EXPECT_EQ(view().proxy().gs_uiGameState(), GAMESTATE_PLAYING);
}

TEST_F(Hand, AStepWithWrongNumbersIsSkippedAndReleased) {
    sitDown();
    game.play("expect error \"the table has no\"");
    SBettingInfo turn;
    turn.gs_strPlayerID = view().GetMyPlayerUI()->gs_strPlayerID();
    turn.gs_uiBetSeatId = 9;
    const std::function<void()> steps[] = {
        [&] { tell(BLACKJACK_BETTINGINFONOTI, turn); },
        [] { tell(BLACKJACK_BETTINGINFOANS, {.betseatid = 2, .handsid = 5}); },
        [] { tell(BLACKJACK_DEALCARDTOPLAYERNOTI, {.gs_uiSeatId = 0, .gs_uiHandsId = 1}); },
    };
    for (const auto& step : steps) {
        model().ClearQueue();
        step();
        game.play("wait 0.3s");
        EXPECT_EQ(model().GetIgnoreTimeCallCount(), 1);
    }
    tell(BLACKJACK_USERCHAT, {.seatid = 7, .msg = "/emoti/3"});
    tell(BLACKJACK_STANDUP, {.id = "nobody", .seatid = 6});
    tell(BLACKJACK_BETTINGANS_FAIL, {.betseatid = 0});
    tell(BLACKJACK_ELIMINATION_NOTI, {.strPlayerId = turn.gs_strPlayerID});
    view().tournament().EliminationProcess(false);
    view().tournament().emptyLostSeats();
}

TEST_F(Hand, WhoLeavesReleasesNoStepButHisOwn) {
    playToMyTurn();
    const auto released = [] { return model().GetIgnoreTimeCallCount(); };
    const SRoomExit decider{.id = "somebody", .seatid = 2};
    tell(BLACKJACK_STANDUP, {.id = "nobody", .seatid = 3});
    EXPECT_EQ(released(), 0);
    tell(BLACKJACK_ROOMEXIT, decider);
    EXPECT_EQ(released(), 1) << "his turn was on show";

    game.play("tap BlackJack_Btn_Bet_Stand");
    while (released() > 0) game.play("wait 0.1s");
    tell(BLACKJACK_STANDUP, {.id = "nobody", .seatid = 3});
    tell(BLACKJACK_ROOMEXIT, decider);
    EXPECT_EQ(released(), 0) << "the next card would cut off the one that flies";

    model().gs_bMySelectInsuranceReceived(true);
    tell(BLACKJACK_STANDUP, {.id = view().GetMyPlayerUI()->gs_strPlayerID(), .seatid = 2});
    EXPECT_EQ(released(), 1) << "the offer was his";
}

TEST_F(Hand, ASplitMayComeWhenItsCardsHaveLeftWithThePlayer) {
    playToMyTurn();
    view().settlement().AllCardDirectReturn();  // as when he stands up and nobody else plays
    model().ClearQueue();
    tell(BLACKJACK_BETTINGINFOANS, {.betseatid = 2, .handsid = 2, .data = {{.gs_uiSelectedButton = BET_SPLIT}}});
    game.play("wait 0.3s");
    EXPECT_EQ(model().GetIgnoreTimeCallCount(), 1);
}

TEST_F(Hand, AnUnpaidEvenMoneyDoesNotHoldBackLaterInsurance) {
    sitDown();
    view().proxy().gs_iEvenMoneySendCount(1);
    game.play(R"(until no wait_dlg
                 until wait_dlg 60s
                 cards H10 S09 S01 H12 D10 C08 D01 H07
                 tap mainzone1
                 do bet
                 expect simple_insuarancedlg/title "EVEN MONEY"
                 double-tap simple_insuarancedlg/decline
                 expect simple_insuarancedlg/title "INSURANCE?"
                 wait 4.5s
                 expect simple_insuarancedlg
                 until no simple_insuarancedlg 1s
                 until oEmoticonMotionContainer|oBottomTxt)");
}

TEST_F(Hand, ClosedOffersAreNotShownAfterAll) {
    sitDown();
    tell(BLACKJACK_SELECTINSURANCENOTI, {{.gs_uiKey = 1, .gs_uiBettingSeatId = 2, .gs_vEnableButtons = {131, 133}}});
    view().gs_oEvenInsurManager().CloseWindow();
    game.play("wait 1s \n expect no simple_insuarancedlg \n expect no oDealerCheck");
}

TEST_F(Hand, ATurnEndsTheOffersThatAreStillOpen) {
    sitDown();
    game.play("cards H10 S10 H02 S03 D10 C10 S09 H12 D04 \n do bet \n do my-turn");
    tell(BLACKJACK_SELECTINSURANCENOTI, {{.gs_uiKey = 1, .gs_uiBettingSeatId = 2, .gs_vEnableButtons = {131, 133}}});
    game.play("until simple_insuarancedlg \n do decide Hit \n until no simple_insuarancedlg 3s");
}

TEST_F(Hand, TheGaugeRisesWithEachPointAndIsFullWithTheLast) {
    sitDown();
    const auto bar = view().gs_oGUIManager().getDisplayObject("BlackJack_Table_Gauge_Bar");
    double lastTop = bar->clip()->area.y;
    for (const int percent : {1, 50, 99, 100}) {
        view().part<CRoundEventGageUI>().OnMoveGage(percent, 0);
        game.play("wait 1.1s");
        EXPECT_LT(bar->clip()->area.y, lastTop) << percent;
        lastTop = bar->clip()->area.y;
    }
    EXPECT_EQ(lastTop, 0);
}

TEST_F(Hand, TheGaugeIsRightAgainInTheHandAfterAPhoneCall) {
    game.play("device iOS");
    sitDown();
    const auto bar = view().gs_oGUIManager().getDisplayObject("BlackJack_Table_Gauge_Bar");
    CRoundEventGageUI& gauge = view().part<CRoundEventGageUI>();
    gauge.OnMoveGage(100, 0);
    game.play("minimise \n wait 1s \n restore");
    gauge.OnCheckBonusStage(100, {});
    game.play("wait 1.1s");
    EXPECT_EQ(bar->clip()->area.y, 0);
    gauge.OnCheckBonusStage(0, {});
    game.play("minimise \n wait 1s \n restore");
    gauge.OnCheckBonusStage(0, {});  // nobody has bet meanwhile
    game.play("wait 1.1s");
    EXPECT_GT(bar->clip()->area.y, 20);
}

TEST_F(Hand, TheBonusBannerOpensNoBettingTimeThatIsOver) {
    sitDown();
    view().gs_oWaitDlg().CloseWindow();
    view().part<CRoundEventGageUI>().OnMoveGage(100, 0);
    view().proxy().gs_nBettingGauge(100);
    tell(BLACKJACK_STARTGAMENOTI);
    game.play("wait 1s \n expect no wait_dlg");
    view().proxy().gs_uiGameState(GAMESTATE_PLAYING);
    game.play("wait 3s \n expect no wait_dlg");
}

TEST_F(Hand, APhoneCallInTheBonusBannerOpensTheBettingTime) {
    game.play("device iOS");
    sitDown();
    view().gs_oWaitDlg().CloseWindow();
    view().part<CRoundEventGageUI>().OnMoveGage(100, 0);
    view().proxy().gs_nBettingGauge(100);
    tell(BLACKJACK_STARTGAMENOTI);
    game.play("wait 1.5s \n expect no wait_dlg \n minimise \n wait 1s \n restore \n expect wait_dlg");
}

TEST_F(Hand, OffersNoBetsOnceTheyAreClosed) {
    sitDown();
    game.play("do win \n until wait_dlg 40s");
    view().gs_oWaitDlg().CloseWindow();
    view().gs_oBetButtonUI().RebetCheck();
    game.play("expect BlackJack_Btn_Bet_RebetDeal");
    model().gs_myUserinfo()->gs_bIsAlive = false;
    tell(BLACKJACK_INITBETTINGRESULT, {{.gs_uiBetPlayerSeatId = 1}});
    game.play("expect no BlackJack_Btn_Bet_RebetDeal");
}

TEST_F(Hand, AGuestWhoDoesNotFollowADoubleStakesNothing) {
    sitDown();
    game.play("cards H05 S06 H02 S03 D10 C08 C09 D08 \n tap mainzone1 \n do bet \n do my-turn");
    const BigInt bet = myBetOn(1);
    ASSERT_FALSE(bet.isZero());
    const auto doubleWithMe = [&](std::uint32_t myDecision) {
        const SBettingResult owner{
            .gs_uiSelectedButton = BET_DOUBLEDOWN, .gs_uiBetPlayerSeatId = 1, .gs_llBetMoney = bet};
        const SBettingResult me{.gs_uiSelectedButton = myDecision, .gs_uiBetPlayerSeatId = 2, .gs_llBetMoney = bet};
        tell(BLACKJACK_BETTINGINFOANS, {.betseatid = 1, .handsid = 1, .data = {owner, me}});
        game.play("wait 2s");
        return myBetOn(1);
    };
    EXPECT_EQ(doubleWithMe(BET_STAND), bet);
    EXPECT_EQ(doubleWithMe(BET_DOUBLEDOWN), bet * 2);

    const std::string ownerId = view().pieces().seat(1)->gs_strPlayerID();
    const SBettingResult owner{.gs_strBetPlayerId = ownerId,
                               .gs_uiSelectedButton = BET_DOUBLEDOWN,
                               .gs_uiBetPlayerSeatId = 1,
                               .gs_llBetMoney = bet};
    const SBettingResult guest{.gs_uiSelectedButton = BET_STAND, .gs_uiBetPlayerSeatId = 2};
    tell(BLACKJACK_BETTINGINFOANS, {.betseatid = 1, .handsid = 1, .data = {guest, owner}, .mainbetplayerid = ownerId});
    EXPECT_TRUE(view().turns().gs_bDoubleDownBetting());
}

TEST_F(Hand, TheShuffleIsShownUntilTheNextHandStarts) {
    sitDown();
    tell(BLACKJACK_SHUFFLECARDSSTATENOTI);
    game.play("wait 2s \n expect shuffling_dlg");
    tell(BLACKJACK_STARTGAMENOTI);
    game.play("until no shuffling_dlg 3s \n expect wait_dlg");
}

TEST_F(Hand, EachLevelUpIsCreditedOnce) {
    sitDown();
    for (const std::uint32_t level : {31u, 32u, 32u}) {
        SGameResult result;
        result.gs_uiLevelId = level;
        result.gs_llLevelUpBonusMoney = chips(1'000);
        view().proxy().SetLevelUpInfo({result});
    }
    tell(LEVELUP_REFRESH);
    tell(LEVELUP_REFRESH);
    EXPECT_EQ(myMoney(), chips(1'002'000));
    game.play(
        "expect oLevelupLeveltxt \"32\" \n tap BlackJack_Btn_game_back \n until no table \n expect no levelExdlg");
}

TEST_F(Hand, ALevelsBannerLeavesByItselfUnlessItCanBeShared) {
    sitDown();
    SGameResult result;
    result.gs_uiLevelId = 31;
    result.gs_llLevelUpBonusMoney = chips(1'000);
    view().part<CLevelUpDlg>().ShowPopup(result);
    game.play("wait 2.8s \n expect levelExdlg \n wait 0.6s \n expect no levelExdlg");

    CGlobalInfo::getInstance().gs_bFBLogin(true);
    ++result.gs_uiLevelId;
    view().part<CLevelUpDlg>().ShowPopup(result);
    game.play("do bet \n do my-turn \n expect levelExdlg \n tap levelExdlg/collect \n until no levelExdlg 1s");
}

TEST_F(Hand, ALevelsBonusComesWithItsBannerOnly) {
    playToMyTurn();
    SGameResult result;
    result.gs_strPlayerId = view().GetMyPlayerUI()->gs_strPlayerID();
    result.gs_llTotalMoney = chips(1'310'000);
    result.gs_llLevelUpBonusMoney = chips(310'000);
    tell(BLACKJACK_GAMERESULTNOTI, {result});
    view().settlement().CheckGameResultMoney();
    EXPECT_EQ(myMoney(), chips(1'000'000));
}

TEST_F(Hand, ALevelUpIsCollectedOnceAndTheNextOneAgain) {
    sitDown();
    for (const std::uint32_t level : {31u, 32u}) {
        SGameResult result;
        result.gs_uiLevelId = level;
        result.gs_llLevelUpBonusMoney = chips(1'000);
        view().proxy().SetLevelUpInfo({result});
        tell(LEVELUP_REFRESH);
        game.play("tap levelExdlg/collect \n expect locked levelExdlg/collect \n until no levelExdlg");
    }
}

TEST_F(Hand, ALevelOfAHandThatHeHasLeftIsToldAfterTheNextTable) {
    game.play(R"(player level-3 chips 500K
                 do sign-in
                 do take-a-seat 100
                 cards H10 S09 H13 S10 D10 C08 C10 D07
                 do bet
                 do my-turn
                 tap BlackJack_Btn_game_back
                 until settings
                 wait 20s
                 expect no levelupdata
                 enter 100
                 until joinbtn2
                 tap BlackJack_Btn_game_back
                 expect oLeveltxt "3"
                 tap levelupdata/collect
                 do collect missioneventdata none
                 expect wallet)");
}

TEST_F(Hand, MySeatShowsTheAvatarThatIsChosenMeanwhile) {
    sitDown();
    const auto isShown = [](const std::string& avatar) {
        const auto photo = view().pieces().view().gs_oGUIManager().getParentChildObject<Container>(
            "userinfo2", "blackjack_profile_bg");
        const auto& holder = dynamic_cast<const Container&>(*photo->children().front());
        return dynamic_cast<const Image&>(*holder.children().front()).texture() ==
               CAssetManager::getInstance().getTexture(avatar);
    };
    EXPECT_FALSE(isShown("avata6"));
    CGlobalInfo::getInstance().gs_oMyInfo().gs_iCurrentAvataId = 6;
    CApplicationFacade::getInstance().sendNotification(SFacadeMessage::TYPE_EVENT_AVATARCHANGE);
    EXPECT_TRUE(isShown("avata6"));
}

TEST_F(Hand, LobbyLeadsHomeWhenTheGameServerIsGone) {
    sitDown();
    CApplicationFacade::getInstance().gs_oGameSock()->close();
    game.play("tap BlackJack_Btn_game_back \n until settings");
}

TEST_F(Hand, MissionsAreShownOneAfterAnother) {
    sitDown();
    CMissionManager& missions = CMissionManager::getinstance();
    const int type = missions.gs_vTodayMissionTable().front().iType;
    missions.gs_vCurrentMissionList({{.type = -1}, {.type = type, .num = 1}, {.type = type, .num = 2}});
    EXPECT_TRUE(view().notices().missionProcess());
    game.play(R"(expect oBottomTxt has "(1 / "
                 expect oBottomTxt has "(2 / "
                 until no oBottomTxt 3s)");
    view().gs_oBackUI().bottomBar().OnBottomEventBar(TableNotice::takeASeat);
    EXPECT_FALSE(view().notices().missionProcess());
    game.play("expect no oBottomTxt");
}

TEST_F(Hand, ThatAnIPhoneHasGivenUpRunsIntoNoTimeLimit) {
    game.play("device iOS");
    sitDown();
    game.play("cards H10 S09 H02 S03 D10 C08 C09 D08 \n do bet \n wait 1s \n minimise \n wait 5s");
    ASSERT_GT(model().gs_oGameQueue().GetQueueCount(), 0);
    game.player().network().weather().silent = true;  // so that the hand lasts
    game.play("wait 52s");
    EXPECT_EQ(model().gs_oGameQueue().timeouts(), 0);
}

TEST_F(Hand, ThatIsReachedWhileAnIPhoneRingsRunsIntoNoTimeLimit) {
    playToMyTurn();
    game.play(R"(as Ben
                 device iOS
                 player level 20 chips 1M
                 do sign-in
                 enter 100
                 wait 0.15s
                 minimise
                 wait 1s
                 as Ann
                 tap BlackJack_Btn_Bet_Stand
                 wait 3s
                 as Ben)");
    scope.emplace(game.player().world());
    ASSERT_EQ(view().proxy().gs_uiGameState(), GAMESTATE_PLAYING);
    ASSERT_GT(model().gs_oGameQueue().GetQueueCount(), 0);
    game.player().network().weather().silent = true;  // so that the hand lasts
    game.play("wait 52s");
    EXPECT_EQ(model().gs_oGameQueue().timeouts(), 0);
}

TEST_F(Hand, BeginsWithTheServersMoneyAfterOneThatWasCutShort) {
    game.play("device iOS");
    sitDown();
    game.play("do win \n minimise \n wait 1s \n restore \n until wait_dlg 40s");
    EXPECT_EQ(myMoney(), game.playground().wallet(game.player()));
}

TEST_F(Hand, AsksNobodyToBetAnyMoreWhoMissedTheEndOfTheBetting) {
    game.play("player level 20 chips 1M \n do sign-in \n enter 100 \n until wait_dlg 40s");
    scope.emplace(game.player().world());
    CGlobalInfo::getInstance().gs_bAppSuspended(true);
    game.play("wait 4s");
    CGlobalInfo::getInstance().gs_bAppSuspended(false);
    tell(SYSTEM_APP_ACTIVATED);
    EXPECT_FALSE(view().gs_oWaitDlg().IsOpen());
}

TEST_F(Hand, TheOverlayDoesNotWaitForEverForOneThatNeverComes) {
    playToMyTurn();
    tell(SYSTEM_APP_ACTIVATED);
    model().sendStandUp();
    game.play("expect Txt_Reloading \n until no Txt_Reloading 2s \n tap joinbtn2 \n do bet \n do my-turn");

    tell(SYSTEM_APP_ACTIVATED);
    CGlobalInfo::getInstance().gs_bAppSuspended(true);  // no hand reaches him
    game.play("expect Txt_Reloading \n until no table 100s");
}

TEST_F(Hand, TheDropNoticeTakesThePlaceOfTheOverlayAndAnswersOnce) {
    playToMyTurn();
    int answers = 0;
    tell(SYSTEM_APP_ACTIVATED);
    game.play("expect Txt_Reloading \n expect locked BlackJack_Btn_Bet_Stand");
    Task onOk(view(), [&] { ++answers; });
    CApplicationFacade::getInstance().sendNotification(SYSTEM_APP_INGAME_DISCONNECTED, onOk);
    tell(SYSTEM_APP_ACTIVATED);
    game.play("tap reloadingDlg/ok \n expect locked reloadingDlg/ok \n expect Txt_Sorry");
    EXPECT_EQ(answers, 1);
    EXPECT_TRUE(CGlobalInfo::getInstance().gs_bReloadingDlgOpen());
}

TEST_F(Hand, TheSeatsReadTheirWordsAnewWhenTheLanguageChanges) {
    sitDown();
    pugi::xml_document words;
    words.load_string(R"(<texts id="gamecommon"><text id="player_joinbtn" text="SIT HERE"/></texts>)");
    CLanguageContnesManager::getInstance().AddXML(&words, SDefine::LANG_ENG);

    auto* const shell = CApplicationFacade::getInstance().retrieveProxy<CJovChangeMsgProxy>(CJovChangeMsgProxy::NAME);
    shell->languageLoading().Loading(std::string(SDefine::LANG_ENG));
    EXPECT_EQ(view().gs_oGUIManager().getDisplayObject<Button>("joinbtn1")->label().text(), "SIT HERE");
}

TEST(TableChat, OnlyAnEmoticonHasANumber) {
    const std::pair<const char*, std::optional<int>> lines[] = {
        {"/emoti/3", 3}, {"/emoti/14.9", 14}, {"/emoti/wow", 0}, {"/emoti", 0},
        {"/chat/3", {}}, {"emoti", {}},       {"", {}},
    };
    for (const auto& [line, number] : lines) EXPECT_EQ(CEmoticonUI::numberIn(line), number) << line;
}

}  // namespace
}  // namespace marovell
