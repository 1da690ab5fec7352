/*
 * Signs a scripted player in and checks the home screen and its top bar: the row of cities, the
 * tutorial, the time bonus, the gauge, badges and banners. Each test calls signIn first, since
 * that alone fills home and bar and opens the scope on the player's world. Scripted taps and waits
 * then move the game on, with direct calls to views and managers in between. Tests that must know
 * what the screen asked for also call listen, whose list keeps growing, so an expectation covers
 * everything heard since that call.
 */
#include <gmock/gmock.h>

#include "core/CApplicationFacade.h"
#include "core/CGlobalInfo.h"
#include "core/CSpecialBonusManager.h"
#include "core/CTutorialInfoManager.h"
#include "core/SFacadeMessage.h"
#include "core/SLobbyState.h"
#include "display/motion/StageClock.h"
#include "driver/Script.h"
#include "driver/Sight.h"
#include "home/CHomeView.h"
#include "home/CTopUIView.h"
#include "mvc/Mediator.h"
#include "session/CMegaWheelManager.h"
#include "state/bodies/SLobbyData.h"
#include "state/bodies/SMissionNotice.h"

namespace marovell {
namespace {

using Message = SFacadeMessage;
using testing::ElementsAre;

// Takes the place of the shell's mediator, so that nothing opens: it only notes what the home screen asks for.
class Listener : public Mediator {
public:
    Listener() : Mediator("tessaromediator") {}

    std::vector<std::string_view> listNotificationInterests() const override {
        return {SLobbyState::LOBBY_VIEW_SHOW,
                Message::TYPE_EVENT_TUTORIAL_LOBBY_STEP,
                Message::TYPE_EVENT_SPECIALBONUS_COLLECT,
                Message::DIALOG_SHOW_TOP100,
                Message::DIALOG_SHOW_STOREVIEW,
                Message::DIALOG_SHOW_EVENTMISSION};
    }
    // A request for the lobby is noted as game and channel, such as "BLACKJACK-ROUND 3000";
    // anything else as the notification's name with its type directly behind it.
    void handleNotification(const Notification& sent) override {
        const auto* const lobby = sent.body().as<SLobbyData>();
        heard.push_back(lobby ? lobby->gameid + " " + std::to_string(lobby->iChannelCode) : sent.name() + sent.type());
    }

    std::vector<std::string> heard;
};

class Home : public testing::Test {
protected:
    // The scope has to be open before the views are looked up. A view that isn't there makes at(0)
    // throw; one of another class leaves a null pointer.
    void signIn(const std::string& player) {
        game.play("player " + player + "\n do sign-in \n wait 2s");
        m_scope.emplace(game.player().world());
        home = dynamic_cast<CHomeView*>(sight::find("homeuidata").at(0));
        bar = dynamic_cast<CTopUIView*>(sight::find("topuidata").at(0));
    }
    const std::vector<std::string>& listen() {
        CApplicationFacade::getInstance().registerMediator(m_listener);
        return m_listener->heard;
    }

    Script game;
    CHomeView* home = nullptr;
    CTopUIView* bar = nullptr;

private:
    // Declared after game and so destroyed before it: the scope ends while the script that owns
    // its player still exists.
    std::optional<WorldScope> m_scope;
    std::shared_ptr<Listener> m_listener = std::make_shared<Listener>();
};

TEST_F(Home, OpensOnTheRecommendedCityWhichAloneTakesATap) {
    signIn("level 7 chips 3M");
    const auto& heard = listen();
    // The tap at 1200 300, beside the middle, and the later drag by 6 add nothing to the list. Two
    // taps on the right button lead from channel 3000 only to 4000, the last city of the row.
    game.play(R"(expect sydney/star
                 expect no sydney/levellock
                 expect macau/level "12"
                 tap 1200 300
                 tap 997 380
                 tap oHomeRightBtn
                 tap oHomeRightBtn
                 wait 1s
                 tap 997 380)");
    EXPECT_EQ(CGlobalInfo::getInstance().gs_uiCurrentMaxPlayer(), 5u);
    game.play("drag 997 380 6 0 \n tap free-bet \n tap spin-and-go");
    EXPECT_THAT(heard,
                ElementsAre("BLACKJACK-ROUND 3000", "BLACKJACK-ROUND 4000", "BLACKJACK 0", "BLACKJACK-ROUND 100000"));
    EXPECT_NEAR(home->GetRTObject("BlackJack_Main_Round_Macau")->scaleX(), 0.83, 0.001);
    EXPECT_EQ(home->GetRTObject("BlackJack_Main_Round_LasVegas")->alpha(), 0.3);
}

TEST_F(Home, OffersTheTutorialInPlaceOfACityAndLendsItsTiles) {
    signIn("level 7 chips 3M");
    const auto& heard = listen();
    // With the tutorial's state cleared, the tap in the middle reports a tutorial step and no
    // city, and Rio is then the tile that stands there.
    CTutorialInfoManager::getInstance().clear();
    game.play("tap 997 380");
    const auto rio = home->GetRTObject("BlackJack_Main_Round_Rio");
    EXPECT_NEAR(sight::middleOf(*sight::find("rio/building").at(0)).x, 997, 1);

    home->onTutorialStart();
    bar->onTutorialStart();
    game.play("drag 997 380 -300 0 \n expect locked store \n expect locked free-bet \n tap top100");
    // Rio is lent to the bar here. After a second it must still be the bar's child, so the row
    // hasn't taken it back by itself; ReturnRTObject does that before the tutorial ends.
    home->SetAutoScale(false);
    bar->add(rio);
    game.play("wait 1s");
    EXPECT_EQ(rio->parent(), bar);
    home->ReturnRTObject(rio);
    home->onTutorialEnd();
    bar->onTutorialEnd();
    home->onEnterGame("2", false);
    // The store was locked during the tutorial, so its entry in the list shows that the end
    // unlocked it.
    game.play("tap store");
    EXPECT_THAT(heard, ElementsAre("type_event_tutorial_lobby_step3", "dialog_show_top100", "BLACKJACK-ROUND 2000",
                                   "dialog_show_storeview"));
}

TEST_F(Home, ClaimsTheTimeBonusOnceHoweverLongTheAnswerTakes) {
    signIn("");
    const auto& heard = listen();
    CSpecialBonusManager& bonus = CSpecialBonusManager::getInstance();
    // With 3600 still to go a tap asks for nothing; the calls with 0 below make the bonus ready.
    bonus.setSpecialBonus(3600, false, 0);
    game.play("tap timeBonus \n wait 2s");
    EXPECT_EQ(heard.size(), 0u);

    bonus.setSpecialBonus(0, false, 0);
    // The listener only notes the claim and nothing answers it, so neither the second tap of the
    // pair nor the one three seconds later may claim again. Only the next setSpecialBonus allows
    // another.
    game.play("double-tap timeBonus \n wait 3s \n tap timeBonus \n wait 3s");
    EXPECT_EQ(heard.size(), 1u);

    bonus.setSpecialBonus(0, false, 0);
    game.play("tap timeBonus \n wait 2s");
    EXPECT_EQ(heard.size(), 2u);
}

TEST_F(Home, ShowsTheGaugeAndTheTotalWithinTheirLimits) {
    signIn("");
    SMyInfo& player = CGlobalInfo::getInstance().gs_oMyInfo();
    // The full gauge is 350 wide, so 50 of 100 gives 175. 1 of 100 would give 3.5 but is raised to
    // 45, and 250 of 100 stops at 350. An empty range gives 0 and must not divide by zero.
    const struct {
        int experience, range;
        double width;
    } levels[] = {{0, 100, 0}, {5, 0, 0}, {1, 100, 45}, {50, 100, 175}, {250, 100, 350}};
    for (const auto& [experience, range, width] : levels) {
        player.gs_llMinLevelExp = 1000;
        player.gs_llMaxLevelExp = 1000 + range;
        player.gs_llLevelExp = 1000 + experience;
        bar->setLevel();
        EXPECT_EQ(bar->get("gauge").visible() ? bar->get("gauge").width() : 0, width) << experience;
    }
    // Money counts in hundredths: 10^16 of them are 10^14 chips, written as 10^11 thousands.
    bar->setTotalMoney(BigInt(10'000'000'000'000'000));
    game.play("expect chips \"100,000,000,000k\"");
    bar->setTotalMoney(BigInt(0));
    game.play("expect chips \"0\"");
}

TEST_F(Home, ShowsWhatComesAndGoes) {
    signIn("level 2");
    CMegaWheelManager& wheel = CMegaWheelManager::GetInstance();
    wheel.Count(2u);
    wheel.Coin(0);
    game.play("expect no wheel \n expect no event");
    wheel.Coin(3);
    game.play("expect wheelBadge \"3\"");

    bar->MoveBottomMenu(false, true);
    game.play("wait 0.4s \n expect no wheel");
    EXPECT_EQ(bar->menu().y(), 750.5);
    bar->MoveBottomMenu(true);

    // The cookie has to be set before the notification, which is what brings the event banner.
    CGlobalInfo::getInstance().setCookietoString("tutorial_lobby_completed", "true");
    game.play("notify type_event_tutorial_show_event_banner \n expect event");

    // The second notice replaces the first. Its text is still there 2 seconds after it came and
    // gone after 3.1.
    bar->setMission({SMissionNotice::TYPE_IN_PROGRESS, "first"});
    game.play("wait 2s");
    bar->setMission({SMissionNotice::TYPE_COMPLETE, "second"});
    game.play("wait 2s \n expect missionbanner/message \"second\" \n wait 1.1s \n expect no missionbanner");
}

TEST_F(Home, TellsOfTheResultOfASeasonThatEndedMeanwhile) {
    signIn("");
    game.play("expect no top100Result");
    CGlobalInfo::getInstance().setCookietoString("top100_season", "9999");
    // A new menu, made after the cookie was changed, shows the result in place of the usual button
    // without any further call.
    const auto menu = std::make_shared<BottomMenu>();
    EXPECT_TRUE(menu->get("top100Result").visible());
    EXPECT_FALSE(menu->get("top100").visible());
    menu->onTimer();
    EXPECT_TRUE(menu->get("top100Result").visible()) << "until he has seen it";
}

TEST_F(Home, ADoubleTapOnTheWayOutOfATableOpensNothing) {
    signIn("");
    game.play("enter 100 \n until free BlackJack_Btn_game_back \n double-tap 50 45 \n wait 1s");
    game.play("until free player 1s");
}

TEST_F(Home, PlaysAllItsLightsAgainAfterATable) {
    signIn("");
    // Emptying the clock stops whatever ran on it, so an effect found there afterwards was started
    // by the notification.
    StageClock::current().clear();
    game.play("notify type_event_homeshow");
    for (const char* holder : {"free-bet/titleLight", "rio/titleLight", "wheelIcon", "signIn-sign"}) {
        // The light is the first child of the holder's first child. The casts to references throw
        // if the tree is built in another way.
        const auto& effect =
            dynamic_cast<Container&>(*dynamic_cast<Container&>(*sight::find(holder).at(0)).children().at(0));
        EXPECT_TRUE(StageClock::current().contains(dynamic_cast<Animated&>(*effect.children().at(0)))) << holder;
    }
}

}  // namespace
}  // namespace marovell
