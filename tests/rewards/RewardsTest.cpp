#include <gtest/gtest.h>

#include "core/CApplicationFacade.h"
#include "core/CCompositClassManager.h"
#include "core/CGlobalInfo.h"
#include "core/SFacadeMessage.h"
#include "core/ShownChips.h"
#include "driver/Script.h"
#include "resources/storage/IURLs.h"
#include "rewards/CEventDialogManager.h"
#include "rewards/missions/CCongratulationsResultView.h"
#include "rewards/start/CFanpageevenFailView.h"
#include "rewards/start/CFirstConnectionBonusView.h"
#include "rewards/start/CRateView.h"
#include "rewards/start/CWelcomeBounsView.h"
#include "session/CJovModel.h"
#include "session/proxies/CLobbyChangeMsgProxy.h"
#include "state/CMissionManager.h"
#include "support/Overheard.h"

namespace marovell {
namespace {

TEST(LinkToken, IsCutOutOfTheLink) {
    const std::pair<const char*, const char*> cases[] = {
        {"play?eventtoken=a%2Bb&eventtype=feed", "a%2Bb"},
        {"eventtype=feed&eventtoken=102", "102"},
        {"NULL", ""},
        {"eventtoken", ""},
        {"eventtoken=", ""},
        {"eventtokeneventtype", ""},
        {"eventtoken=eventtype", ""},
        {"eventtoken=&eventtype=feed", ""},
    };
    for (const auto& [link, token] : cases) EXPECT_EQ(CEventDialogManager::tokenOf(link), token) << link;
}

TEST(Wheels, StopOnTheFirstFieldThatShowsThePrize) {
    using enum Wheel::Mode;
    const std::pair<Wheel::Prize, Wheel::Angles> cases[] = {
        {{MODE_DAILY, 500'000, 7, 0}, {-1560, 1470}},
        {{MODE_DAILY, 50'000, 5, 0}, {-1440, 1530}},
        {{MODE_DAILY, 750'000, 70, 0}, {-1440, 1440}},
        {{MODE_MEGA, 50'000'000, 70, 0}, {-1770, 1470}},
    };
    for (const auto& [prize, angles] : cases) {
        EXPECT_EQ(Wheel::anglesOf(prize).amounts, angles.amounts);
        EXPECT_EQ(Wheel::anglesOf(prize).multipliers, angles.multipliers);
    }
    EXPECT_EQ(Wheel::megaPrize(50'000'000, 70).credit.toString(), "3500000000");
}

class Rewards : public testing::Test {
protected:
    template <class Action>
    void inGame(Action action) {
        const WorldScope scope(game.player().world());
        action();
    }
    static CMissionManager& reachLevel(const char* level, int bonus) {
        CMissionManager& missions = CMissionManager::getinstance();
        missions.onStartGame();
        CGlobalInfo::getInstance().gs_oMyInfo().gs_strLevel = level;
        missions.gs_nLevelupBonusMoney(bonus);
        missions.onGameOver();
        return missions;
    }

    Script game;
};

TEST_F(Rewards, ArePaidOnceWhenTheProgramIsKilledInTheMiddle) {
    game.play(R"(
        player new
        tap guest-button
        tap collect
        start
        expect wallet 500K
        expect no collect
        player jackpot
        start
        tap spin
        start
        until chips
        expect wallet
        expect no spin)");
}

TEST_F(Rewards, AMegaSpinIsPaidThoughTheWheelWasClosedDuringALongDraw) {
    game.play("player mega \n do sign-in \n tap wheel \n wait 1s");
    game.player().network().weather().delay = 8s;  // and 8 s back
    game.play("tap spin \n tap megawheeldata/close \n wait 5s \n expect wallet \n expect no collect");
    EXPECT_GT(game.player().readChips(), 100'000);
}

TEST_F(Rewards, TheFanPageCanBeTriedAgainAfterNoBrowserCouldOpenIt) {
    game.play(R"(
        player fan
        tap sign-in-button
        tap 100000000000001
        tap like
        no-browser
        tap fanpagelikedata/panel
        expect otxtType1 "No browser could open the page."
        tap alert-ok)");
    game.person().device().device.hasBrowser = true;
    game.play("tap fanpagelikedata/panel \n expect opened \"/jov/web/fb.html\" \n expect locked fanpagelikedata/panel");
}

TEST_F(Rewards, TheWeeklyBonusShowsTheRowOfThePlayersLevel) {
    game.play(R"(player level 10
                 do sign-in
                 notify dialog_show_weeklybouns
                 until weeklybonus
                 expect levels "1~10")");
}

TEST_F(Rewards, AWeeklyBonusThatMakesNoSenseHoldsNobodyUp) {
    game.play("do sign-in");
    inGame([] {
        CGlobalInfo::getInstance().gs_bWeeklyBouns(true);
        CGlobalInfo::getInstance().gs_iWeeklyCurrentDay(0);
    });
    game.play("notify dialog_show_weeklybouns \n until done \n expect no collect \n tap done \n until no weeklybonus");

    const WorldScope scope(game.player().world());
    CMissionManager::getinstance().gs_vWeeklyBonusTable().clear();
    game.play("expect error \"no row\" \n notify dialog_show_weeklybouns \n wait 2s \n expect no weeklybonus");
    game.play("until free settings");

    CGlobalInfo::getInstance().gs_bWeeklyBouns(true);
    CGlobalInfo::getInstance().gs_bRateshow(true);
    CEventDialogManager start({});
    start.startEventPopup();
    game.play("until ratedata");
}

TEST_F(Rewards, OnlyTheFirstReadAfterAGameStepsTheChain) {
    game.play("do sign-in");
    inGame([] {
        CMissionManager& missions = reachLevel("3", 30'000'00);
        missions.onAssetsRefreshed();
        missions.onAssetsRefreshed();
    });
    game.play(R"(
        expect oLevelupBonusMoney "30,000"
        tap levelupdata/close
        expect oRoundTournamentTxt "Las Vegas"
        expect chips "130,000")");
}

TEST_F(Rewards, ChipsAreReadAgainOnceTheNewsOfALevelIsClosed) {
    game.play("do sign-in");
    inGame([&] {
        CApplicationFacade::getInstance().sendNotification(SFacadeMessage::DIALOG_SHOW_LEVELUP, int{2});
        game.play("tap levelupdata/ok \n until no levelupdata");
        Overheard read({SFacadeMessage::MAIN_SET_MYMONEY});
        ShownChips::getInstance().doubt();
        game.play("wait 3s");
        EXPECT_EQ(read.take().size(), 1u);
    });
}

TEST_F(Rewards, ThePopupAboveTheNewsOfALevelLeavesTheNextToThem) {
    game.play("do sign-in");
    inGame([] {
        reachLevel("3", 30'000'00).onAssetsRefreshed();
        CApplicationFacade::getInstance().sendNotification(SFacadeMessage::DIALOG_SHOW_CONGRATULATIONSRESULT, 1e8, "1");
    });
    game.play(R"(
        tap congratulationspopupuidata/ok
        wait 3s
        tap levelupdata/collect
        until oRoundTournamentTxt
        expect chips "130,000")");
}

TEST_F(Rewards, ALevelsBonusIsNotAddedOnceItWasReadWithTheChips) {
    const auto read = [] { CLobbyChangeMsgProxy::askForAssets(); };
    game.play("do sign-in");
    for (const bool whileCoinsFly : {false, true}) {
        inGame([] { reachLevel("2", 20'000'00).onAssetsRefreshed(); });
        if (!whileCoinsFly) inGame(read);
        game.play("wait 1s \n tap levelupdata/collect");
        if (whileCoinsFly) inGame(read);
        game.play("until no levelupdata \n wait 3s \n expect chips \"100,000\"");
    }
}

TEST_F(Rewards, InABrowserTheWelcomeFliesAndNobodyIsAskedToRate) {
    game.play("player new \n tap guest-button \n until free collect");
    const WorldScope scope(game.player().world());
    CGlobalInfo& global = CGlobalInfo::getInstance();
    global.gs_strWebResourceUrl(CCompositClassManager::getInterface().gs_oURLs()->BaseURL());
    global.gs_bWeb(true);
    global.gs_bRateshow(true);
    Overheard landings({SFacadeMessage::MAIN_CHANGEMSG}, [](const Notification& sent) { return sent.type(); });
    game.play("tap collect \n until no welcomeeventuidata \n expect no ratedata \n expect chips \"500,000\"");
    EXPECT_EQ(std::ranges::count(landings.take(), SFacadeMessage::MAIN_MYINFOUPDATE), 1);
}

TEST_F(Rewards, EachPopupOfTheStartAsksOnceForTheNext) {
    game.play("do sign-in");
    const WorldScope scope(game.player().world());
    const std::pair<std::function<void()>, std::string> popups[] = {
        {[] { Popup::open<CWelcomeBounsView>(BigInt()); }, "collect"},
        {[] { Popup::open<CFirstConnectionBonusView>(BigInt()); }, "collect"},
        {[] { Popup::open<CCongratulationsResultView>(BigInt(), CCongratulationsResultView::FEED_TYPE); },
         "congratulationspopupuidata/ok"},
        {[] { Popup::open<CFanpageevenFailView>(); }, "fanpageeventdata/close"},
        {[] { Popup::open<CRateView>(); }, "ratedata/later"},
    };
    Overheard steps({SFacadeMessage::TYPE_EVENT_START_EVENTPAGE});
    for (const auto& [open, lastButton] : popups) {
        open();
        game.play("tap " + lastButton + "\n wait 3s");
        EXPECT_EQ(steps.take().size(), 1u) << lastButton;
    }
}

TEST_F(Rewards, WithItsBonusADayBringsNewInvitations) {
    game.play("do sign-in");
    const WorldScope scope(game.player().world());
    CGlobalInfo& global = CGlobalInfo::getInstance();
    global.setCookietoString(CJovModel::INVITATIONS_COOKIE, "50");
    global.gs_bIsTodayReceivedDailyBonus(true);
    CEventDialogManager({}).startEventPopup();
    EXPECT_EQ(global.getCookietoString(CJovModel::INVITATIONS_COOKIE), "0");
}

TEST_F(Rewards, ANewFanIsThankedAtTheStart) {
    game.play("player fan \n do sign-in-social 1");
    inGame([] {
        CGlobalInfo::getInstance().gs_bFanPageLikeEventAccept(true);
        CEventDialogManager({}).startEventPopup();
    });
    game.play("until fanpagethanksdata");
}

TEST_F(Rewards, ANewFanWhoseBonusWasReadWithHisChipsIsThankedAndGetsItOnce) {
    game.play("player fan \n do sign-in-social 1 \n expect wallet");
    inGame([] {
        CJovModel::current()->onGetFanPageLikeInfo_Req();
        CLobbyChangeMsgProxy::askForAssets();
    });
    game.play("tap fanpagethanksdata/collect \n until no fanpagethanksdata \n expect wallet \n wait 20s");
}

TEST_F(Rewards, TheQueueWaitsForThePhonesFirstAnswerOnly) {
    game.play("device iOS with-services \n player level 5");
    ScriptedPhone& phone = game.person().device().phone;
    game.play("tap guest-button \n until pushacceptdata");
    const WorldScope scope(game.player().world());
    Overheard steps({SFacadeMessage::TYPE_EVENT_START_EVENTPAGE});
    game.play("tap pushacceptdata/ok \n wait 1s");
    EXPECT_TRUE(steps.take().empty());
    for (const char* answer : {"denied", "authorised"}) {
        phone.authorisation = answer;
        phone.notifications->authorisationChanged();
    }
    EXPECT_EQ(steps.take().size(), 1u);
}

}  // namespace
}  // namespace marovell
