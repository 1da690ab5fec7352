/*
 * Checks how long an awaited answer keeps the waiting animation up and whether its task still runs
 * when the answer comes. An answer can be called, come too late, lose its screen or be dropped by
 * its holder, and each way has to let go of the animation. Calling it returns whether it was still
 * expected. The fixture counts opened popups and follows the animation through the messages it
 * overhears.
 */
#include "core/Awaited.h"

#include <gtest/gtest.h>

#include "core/CGlobalInfo.h"
#include "core/SDefine.h"
#include "core/SFacadeMessage.h"
#include "support/Overheard.h"
#include "support/TestWorld.h"

namespace marovell {
namespace {

class Answers : public testing::Test {
protected:
    Awaited<void()> open() {
        return {popup, [this] { ++opened; }};
    }
    // Whether the waiting animation lies over the screens.
    bool isHeld() {
        // The last message decides. If none has come since the previous look, the state found then
        // still holds, which is why it is kept in a field.
        for (const std::string& control : heard.take()) {
            held = control == SFacadeMessage::TYPE_WAITINGMOVIECONTROL_START;
        }
        return held;
    }
    void goToTable(int table) {
        global.gs_oMyInfo().gs_strGameId = SDefine::GAMEID_BLACKJACK;
        global.gs_oMyInfo().gs_llTableId = table;
        global.gs_strCurrentStage(SDefine::STAGE_GAME);
    }

    TestWorld world;
    Owner popup;
    Overheard heard{{SFacadeMessage::DIALOG_WAITINGMOVIECONTROL}};
    CGlobalInfo& global = CGlobalInfo::getInstance();
    int opened = 0;
    bool held = false;
};

TEST_F(Answers, HoldTheScreenFromTheTapOnAndOpenOnce) {
    const Awaited<void()> first = open(), second = open();
    // One second short of the 15 seconds after which the next test finds answers too late.
    world.loop.advance(14s);
    EXPECT_TRUE(isHeld());
    EXPECT_TRUE(first());
    EXPECT_TRUE(isHeld()) << "by the second one";
    EXPECT_TRUE(second());
    EXPECT_FALSE(isHeld());
    EXPECT_FALSE(second());
    EXPECT_EQ(opened, 2);
}

TEST_F(Answers, OpenNothingForWhomTheyComeTooLate) {
    int filled = 0, wentOn = 0;
    const Awaited<void()> late = open().orElse({popup, [&] { ++wentOn; }});
    // Such an answer runs its task even after the time is up, though the call still returns false.
    const auto refresh = Awaited<void()>::atAnyTime(popup, [&] { ++filled; });
    world.loop.advance(15s);
    EXPECT_FALSE(isHeld());
    EXPECT_FALSE(late());
    EXPECT_FALSE(refresh());
    EXPECT_EQ(opened, 0);
    EXPECT_EQ(wentOn, 1);
    EXPECT_EQ(filled, 1) << "what is open already is welcome to change";

    // Answered at once, so the substitute task must not run when the 15 seconds have passed.
    open().orElse({popup, [&] { ++wentOn; }})();
    world.loop.advance(15s);
    EXPECT_EQ(wentOn, 1);
}

TEST_F(Answers, BelongToTheScreenOnWhichTheyWereAskedFor) {
    const Awaited<void()> atHome = open();
    goToTable(1);
    EXPECT_FALSE(atHome());
    EXPECT_FALSE(isHeld());

    const Awaited<void()> atTable = open(), atLastTable = open();
    EXPECT_FALSE(isHeld()) << "his turn may come";
    EXPECT_TRUE(atTable());
    goToTable(2);
    EXPECT_FALSE(atLastTable());
    EXPECT_EQ(opened, 1);
}

TEST_F(Answers, ThatNobodyWillGiveHoldNothing) {
    // The returned answer is destroyed at the end of this statement, and its hold on the screen
    // goes with it.
    open();
    EXPECT_FALSE(isHeld());
    const auto forgotten = open();
    // Ends the hold although the answer itself lives on and is called further down.
    WaitingAnimation::leaveScreen();
    EXPECT_FALSE(isHeld());
    {
        const auto hold = WaitingAnimation::hold();
    }
    EXPECT_FALSE(isHeld());
    const auto passing = Awaited<void()>::inPassing(popup, [this] { ++opened; });
    EXPECT_FALSE(isHeld());
    EXPECT_TRUE(passing());
    popup.dispose();
    // True means only that the answer was still expected: its owner is disposed, so the task does
    // not run and the count stays at 1.
    EXPECT_TRUE(forgotten());
    EXPECT_EQ(opened, 1);
}

}  // namespace
}  // namespace marovell
