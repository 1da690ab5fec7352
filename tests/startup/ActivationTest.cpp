/*
 * Sends the app to the background and back, and checks what rests, what goes on and which news the
 * game gets. The outcome depends on the maker of the device, on whether the player is at a table
 * and on how long he was away. Tests sign in first, then leave and return, and read the overheard
 * notifications, which taking also empties. Time passes only as the device's loop is advanced.
 */
#include <gmock/gmock.h>

#include "core/CApplicationFacade.h"
#include "core/time/DelayCallManager.h"
#include "display/motion/StageClock.h"
#include "platform/sound/SilentSound.h"
#include "startup/StartedGame.h"
#include "support/Overheard.h"

namespace marovell {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

class ActivationTest : public testing::Test {
protected:
    // The maker is set before the start. Listening begins after the sign-in, so its notifications
    // don't turn up in the tests.
    void signInOn(const std::string& maker) {
        game.device.device.facts.maker = maker;
        game.start();
        game.seen();
        game.press("guest-button");
        ASSERT_EQ(game.seen(), "sign-out-button");
        heard.emplace(std::vector<std::string_view>{"system_app_activated", "system_app_deactivated",
                                                    "system_app_ingame_disconnected", "lobby_changemsg"});
        CApplicationFacade::getInstance().registerProxy(std::make_shared<Proxy>("blackjack_gameproxy"));
    }
    void playAtTable() { global().gs_oMyInfo().gs_strGameId = "BLACKJACK"; }
    void leaveFor(Duration time) {
        game.device.device.active(false);
        EXPECT_EQ(game.device.sound.volume(), 0);
        game.device.loop.advance(time);
    }
    void comeBack() {
        game.device.device.active(true);
        EXPECT_EQ(game.device.sound.volume(), 1);
    }
    // Tells whether the engine runs: a tween of 10 ms gets 100 ms to finish. Those 100 ms also
    // count towards the time away.
    bool moves() {
        const auto quad = std::make_shared<Container>();
        tween(*quad, 10ms).x(10);
        game.device.loop.advance(100ms);
        return quad->x() == 10;
    }
    static CGlobalInfo& global() { return CGlobalInfo::getInstance(); }

    StartedGame game;
    std::optional<Overheard> heard;  // of the news for whoever comes back to the game
};

TEST_F(ActivationTest, TheEngineRestsInTheBackgroundUnlessAnAndroidPlaysAtATable) {
    signInOn("Android");
    leaveFor(1s);
    EXPECT_FALSE(moves());
    EXPECT_FALSE(global().gs_bAppActivated());
    comeBack();
    EXPECT_TRUE(moves());
    EXPECT_TRUE(global().gs_bAppActivated());

    playAtTable();
    leaveFor(1s);
    EXPECT_TRUE(moves());
    comeBack();
    // Covers both absences: an Android gets none of this news, at a table or not.
    EXPECT_THAT(heard->take(), IsEmpty());
}

TEST_F(ActivationTest, ATableThatIsReachedInTheBackgroundGoesOnExceptOnAnIphone) {
    signInOn("Android");
    for (const bool isIphone : {false, true}) {
        if (isIphone) game.device.device.facts.maker = "iOS";
        leaveFor(1s);
        playAtTable();
        EXPECT_EQ(moves(), !isIphone);
        // Without a table the engine has to rest again, though the app is still in the background.
        // It also clears the way for the next turn.
        global().gs_oMyInfo().gs_strGameId.clear();
        EXPECT_FALSE(moves()) << "home again";
        comeBack();
        EXPECT_TRUE(moves());
    }
}

TEST_F(ActivationTest, AnIphoneDropsTheTablesMessagesAfterAWhile) {
    signInOn("iOS");
    playAtTable();
    // With the 100 ms of moves() he is away for 149.1 s and 151.1 s, so the limit must lie between
    // the two.
    for (const auto& [time, suspended] : {std::pair(149s, false), std::pair(151s, true)}) {
        leaveFor(time);
        EXPECT_FALSE(moves());
        EXPECT_EQ(global().gs_bAppSuspended(), suspended);
        comeBack();
        EXPECT_TRUE(moves());
        EXPECT_FALSE(global().gs_bAppSuspended());
        EXPECT_THAT(heard->take(), ElementsAre("system_app_deactivated", "system_app_activated"));
        // Longer than the limit, but in the foreground: returning must have stopped the count.
        game.device.loop.advance(200s);
        EXPECT_FALSE(global().gs_bAppSuspended());
    }
}

TEST_F(ActivationTest, ARoundThatWasLoadingIsGivenUp) {
    signInOn("iOS");
    playAtTable();
    global().gs_bRoundLoadingDlgOpen(true);
    // Due after half a second, while the app is away for a whole one. It fails the test if the
    // abandoned screen still gets its calls.
    DelayCallManager::GetInstance().CallOnce(
        {World::current().untilItsEnd(), [] { ADD_FAILURE() << "its screen goes on"; }}, 0.5s);
    leaveFor(1s);
    EXPECT_TRUE(global().gs_bReloadInGameResource());
    comeBack();
    // Going home takes the place of the usual pair of deactivated and activated.
    EXPECT_THAT(heard->take(), ElementsAre("lobby_gametohome"));

    leaveFor(1s);
    global().gs_bErrorGotoLoginScene(true);
    comeBack();
    ASSERT_EQ(game.seen(), "sign-out-button");
    leaveFor(1s);
    comeBack();
    EXPECT_THAT(heard->take(), IsEmpty());
}

TEST_F(ActivationTest, ALostConnectionIsToldOnReturnAndTheGameGoesOn) {
    signInOn("iOS");
    playAtTable();
    leaveFor(1s);
    // Throws away the news of leaving, so that what is taken below comes from the return.
    heard->take();
    global().gs_bServerDisconnected(true);
    comeBack();
    EXPECT_THAT(heard->take(), ElementsAre("system_app_ingame_disconnected"));
    EXPECT_TRUE(moves());

    const auto before = CApplicationFacade::getInstance().gs_oParentLayer();
    leaveFor(1s);
    global().gs_bErrorGotoLoginScene(true);
    comeBack();
    EXPECT_EQ(game.seen(), "sign-out-button");
    // Another parent layer shows that the game was built anew, and the old absence must not
    // suspend the new one later.
    EXPECT_NE(CApplicationFacade::getInstance().gs_oParentLayer(), before);
    game.device.loop.advance(200s);
    EXPECT_TRUE(moves());
    EXPECT_FALSE(global().gs_bAppSuspended());
}

}  // namespace
}  // namespace marovell
