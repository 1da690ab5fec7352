/*
 * Checks touch scrolling on two levels. ScrollerTest feeds positions straight into a Scroller,
 * while ScrollViewTest sends touches and wheel turns through the stage to a CDisplayScroll. Both
 * fixtures connect signals that append words to log, so one string comparison proves which events
 * came and in what order. Time passes through world.loop.advance, so a test has to move it on
 * before it can see a throw, a return or a fade.
 */
#include <gtest/gtest.h>

#include "display/Button.h"
#include "display/Display.h"
#include "display/Quad.h"
#include "resources/loading/CAssetManager.h"
#include "support/TestWorld.h"
#include "ui/scroll/CDisplayScroll.h"

namespace marovell {
namespace {

// The content is 1000 high in a window of 400, so y may rest anywhere from 0 down to -600.
struct ScrollerTest : testing::Test {
    ScrollerTest() {
        scroller.importProp({.boundHeight = 400, .orientation = Orientation::VERTICAL});
        const auto note = [this](Signal<>& signal, const char* text) {
            signal.add({world, [this, text] { log += text; }});
        };
        note(scroller.MOUSE_DOWN, "down ");
        note(scroller.MOUSE_MOVE, "move ");
        note(scroller.MOUSE_UP, "up ");
        note(scroller.TOUCH_TWEEN_COMPLETE, "rest ");
        note(scroller.TOUCH_TWEEN_DIFF_START, "end ");
    }

    // Drags from one place of the content to where it would be if it followed the finger everywhere.
    double dragged(double from, double to) {
        // The first startScroll is the press and the second the move. The finger stays down on
        // return, so the callers end the drag with fling() or killTween().
        content.y = from;
        scroller.startScroll({0, 0});
        scroller.startScroll({0, to - from});
        return content.y;
    }

    // Members are built in this order: the world comes before everything else, and the content
    // before the scroller that works on it.
    TestWorld world;
    CContainer content{0, 0, 100, 1000};
    Scroller scroller{content};
    std::string log;
};

TEST_F(ScrollerTest, FollowsTheFingerOutsideOfTheHoldArea) {
    scroller.startScroll({50, 300});
    // The finger has moved 40 sideways but just 9 along the scrolled axis, which is still within
    // the hold area.
    scroller.startScroll({90, 291});
    EXPECT_EQ(content.y, 0);
    EXPECT_EQ(log, "down ");
    // At 12 units the hold area is left, and the content catches up with the full 12 instead of
    // the excess. From then on small distances count too: back at 291 it stands at -9.
    scroller.startScroll({90, 288});
    EXPECT_EQ(content.y, -12);
    scroller.startScroll({90, 291});
    EXPECT_EQ(content.y, -9);
    EXPECT_EQ(content.x, 0);
    EXPECT_TRUE(scroller.isHoldAreaDone());
    EXPECT_EQ(log, "down move move ");
}

TEST_F(ScrollerTest, StretchesBeyondTheEndsUnlessItSticks) {
    // Beyond an end the loose content follows at half the way: 40 gives 20, and -640 gives -600 -
    // 40 / 2 = -620. Stuck content stops at the end. The percentage is the part of the 600 units
    // passed, kept within 0 and 100.
    const struct {
        double finger, loose, stuck, percentage;
    } cases[] = {{40, 20, 0, 0}, {-300, -300, -300, 50}, {-600, -600, -600, 100}, {-640, -620, -600, 100}};
    for (const bool isStuck : {false, true}) {
        // Changing an exported copy keeps the bounds and the orientation set by the fixture.
        ScrollProp prop = scroller.exportProp();
        prop.isStickTouch = isStuck;
        scroller.importProp(prop);
        for (const auto& one : cases) {
            EXPECT_EQ(dragged(-200, one.finger), isStuck ? one.stuck : one.loose);
            EXPECT_EQ(scroller.exportProp().yPerc, one.percentage);
            // Passing the lower end is what reports "end "; standing exactly at -600 does not, nor
            // does passing the upper end.
            EXPECT_EQ(log.find("end") != log.npos, !isStuck && one.finger < -600);
            // The search above looks through the whole log, so the words of one case must be gone
            // before the next.
            scroller.killTween();
            log.clear();
        }
    }
}

TEST_F(ScrollerTest, ThrowsAtTheSpeedOfTheHandAndRestsWithinBounds) {
    // Times are counted from the start of the loop, so the loop is advanced by the difference
    // alone.
    const auto move = [this](Duration time, double y) {
        world.loop.advance(time - world.loop.now());
        scroller.startScroll({0, y});
    };
    move(0ms, 0);
    move(66ms, -40);
    move(83ms, -50);
    move(133ms, -80);
    // The release comes at 140 ms. Since the move at 83 ms the hand went from -50 to -80, which is
    // 30 units in 57 ms.
    world.loop.advance(7ms);
    scroller.fling();
    EXPECT_EQ(log, "down move move move up ");
    // At first it goes on at the speed of the last 57 ms: 526 units a second.
    world.loop.advance(17ms);
    EXPECT_LT(content.y, -80);
    EXPECT_TRUE(world.loop.advanceUntil([this] { return log.ends_with("rest "); }, 11s));
    EXPECT_LT(content.y, -100);
    EXPECT_GE(content.y, -600);

    // A press holds it where it is.
    dragged(0, -300);
    scroller.fling();
    world.loop.advance(30ms);
    const double place = content.y;
    EXPECT_LT(place, -300);
    // The content is still flying at this moment; the following second would carry it on if the
    // press did not stop it.
    scroller.startScroll({0, 0});
    world.loop.advance(1s);
    EXPECT_EQ(content.y, place);

    // Thrown beyond an end it comes back, and a tap throws it without speed.
    for (const double goal : {-900., 300.}) {
        dragged(-300, goal);
        scroller.fling();
        world.loop.advance(12s);
        EXPECT_NEAR(content.y, goal < 0 ? -600 : 0, 1e-6);
    }
    log.clear();
    scroller.startScroll({0, 0});
    scroller.fling();
    // Even without speed the rest is reported with a delay, somewhere between 250 and 350 ms after
    // the release.
    world.loop.advance(250ms);
    EXPECT_EQ(log, "down up ");
    world.loop.advance(100ms);
    EXPECT_EQ(log, "down up rest ");
}

TEST_F(ScrollerTest, GoesToAPercentage) {
    ScrollProp prop = scroller.exportProp();
    prop.yPerc = 25;
    scroller.importProp(prop);
    // The import starts a movement instead of a jump, so nothing has changed yet. The goal is 25
    // percent of 600, which is -150.
    EXPECT_EQ(content.y, 0);
    world.loop.advance(600ms);
    EXPECT_EQ(content.y, -150);
    // A smaller window lengthens the way to 1000 - 200 = 800, so the same 25 percent now lie at
    // -200.
    prop.boundHeight = 200;
    scroller.importProp(prop);
    world.loop.advance(600ms);
    EXPECT_EQ(content.y, -200);
}

TEST_F(ScrollerTest, RestsNarrowContentAtTheRightWhenReversed) {
    // Content of 60 in a window of 200 has nothing to scroll, so the 30 units of the finger count
    // half. Reversed, it rests against the far side, at 200 - 60 = 140.
    content = {0, 0, 60, 50};
    scroller.importProp({.boundWidth = 200, .orientation = Orientation::HORIZONTAL, .reverse = true});
    scroller.startScroll({0, 0});
    scroller.startScroll({30, 0});
    EXPECT_EQ(content.x, 15);
    scroller.fling();
    world.loop.advance(12s);
    EXPECT_NEAR(content.x, 140, 1e-6);
}

// The pictures are 500 + 300 = 800 high in a window of 313, so the content ends at -487. The
// button covers the upper 500, which puts the touches of these tests on it.
struct ScrollViewTest : testing::Test {
    // Two tall pictures in a small window; with one finger.
    ScrollViewTest() {
        grid->add(button);
        button->look(Button::Look::up, std::make_shared<Quad>(610, 500));
        const auto rest = std::make_shared<Quad>(610, 300);
        rest->y(500);
        grid->add(rest);
        button->triggered().add({world, [this](Button&) { log += "tap "; }});
        open();
    }
    // May be called again to replace the view. The grid is handed on to the next one, which works
    // because disposing a view leaves its content alive.
    void open(bool showsBar = true) {
        if (view) view->dispose();
        view = std::make_shared<CDisplayScroll>(610, 313, grid, false, Orientation::VERTICAL, showsBar);
        view->setScrollBar(600, 3);
        view->EVENT_SCROLLMOVE.add({world, [this] { log += "move "; }});
        view->EVENT_SCROLLCOMPLETE.add({world, [this] { log += "complete "; }});
        stage.add(view);
    }
    // Relies on the bar being the last child of the view and a Container. An invisible bar is
    // given as an empty Rect, so that tests can compare both cases alike.
    Rect bar() const {
        const auto& bar = static_cast<const Container&>(*view->children().back());
        return bar.children().front()->visible() ? bar.bounds() : Rect();
    }
    // Leaves finger 1 down; a test that wants a tap or a throw ends the touch itself.
    void drag(double from, double to) {
        stage.touches().began(1, {50, from});
        stage.touches().moved(1, {50, to});
    }

    TestWorld world;
    Stage& stage = Display::current().stage();
    std::shared_ptr<Container> grid = std::make_shared<Container>();
    std::shared_ptr<Button> button = std::make_shared<Button>();
    std::shared_ptr<CDisplayScroll> view;
    std::string log;
};

TEST_F(ScrollViewTest, ShowsWhereItStands) {
    // The bar is to the window as the window is to the content: 313 * 313 / 800 gives 122. At the
    // end of the content it stands at 313 - 122 = 191.
    EXPECT_EQ(bar(), (Rect{600, 0, 3, 122}));
    view->MoveListLast();
    EXPECT_EQ(view->gs_oContainer()->y(), -487);
    EXPECT_EQ(bar(), (Rect{600, 191, 3, 122}));
    view->OnReset();
    drag(20, 60);
    EXPECT_EQ(view->gs_oContainer()->y(), 20);
    // The bar leaves its track along with the stretched content: 20 * 191 / 487 = 7.84 above the
    // top.
    EXPECT_NEAR(bar().y, -7.84, 0.01);

    grid->children().back()->y(29700);  // much longer
    view->onResizeScrollBar();
    // For 30000 units the proportion would give about 3, so the bar is held at its least height of
    // 15.
    EXPECT_EQ(bar().height, 15);
    grid->remove(*grid->children().back());
    // The button alone now fills the window exactly, which leaves nothing to scroll and hides the
    // bar.
    button->look(Button::Look::up, std::make_shared<Quad>(610, 313));
    view->onResizeScrollBar();
    EXPECT_EQ(bar(), Rect());
}

TEST_F(ScrollViewTest, HasABarAsWideAsItsSkin) {
    CAssetManager::getInstance().assetLoadProcess("skin", Pixels(6, 20));
    // The width of the picture wins over the given 3, which applies again when no such picture is
    // found. The height still follows from the content.
    view->setScrollBar(600, 3, "skin");
    EXPECT_EQ(bar(), (Rect{600, 0, 6, 122}));
    view->setScrollBar(600, 3, "missing");
    EXPECT_EQ(bar(), (Rect{600, 0, 3, 122}));
}

TEST_F(ScrollViewTest, TellsDragsFromTaps) {
    drag(100, 100);
    stage.touches().ended(1, {50, 100});
    EXPECT_EQ(log, "tap ");
    // The view counts as moving until the scroller has come to rest, even after a tap that moved
    // nothing.
    EXPECT_TRUE(view->gs_bMove());
    world.loop.advance(400ms);
    EXPECT_EQ(log, "tap complete ");
    EXPECT_FALSE(view->gs_bMove());

    log.clear();
    drag(200, 150);
    stage.touches().began(2, {50, 10});  // another finger changes nothing
    stage.touches().moved(2, {50, 300});
    EXPECT_TRUE(view->gs_bMove());
    EXPECT_EQ(view->gs_oContainer()->y(), -50);
    stage.touches().ended(1, {50, 150});
    EXPECT_EQ(log, "move ");  // and the button was not tapped
    world.loop.advance(12s);
    EXPECT_FALSE(view->gs_bMove());
    EXPECT_EQ(log, "move complete ");
    EXPECT_LT(view->gs_oContainer()->y(), -50);
}

TEST_F(ScrollViewTest, StopsAtItsEndsUnderTheWheel) {
    const auto turn = [this](double steps) {
        // One step is worth 20 units. Unlike a finger, the wheel cannot stretch the content beyond
        // its ends.
        stage.touches().wheel({50, 50}, steps);
        return view->gs_oContainer()->y();
    };
    EXPECT_EQ(turn(-2), -40);
    EXPECT_EQ(turn(1), -20);
    EXPECT_EQ(turn(3), 0);
    EXPECT_EQ(turn(-50), -487);
    // The last argument replaces the measured way of 487, so the end moves to -640.
    view->setScrollBar(600, 3, "", 640);
    EXPECT_EQ(turn(-50), -640);
}

TEST_F(ScrollViewTest, IsNudgedSideways) {
    const auto strip =
        std::make_shared<CDisplayScroll>(860, 340, std::make_shared<Quad>(2000, 100), false, Orientation::HORIZONTAL);
    // A nudge acts like a short drag with a release: 9 units stay within the hold area, while 12
    // move the strip at once and then throw it on.
    strip->MoveList(-9);
    world.loop.advance(1s);
    EXPECT_EQ(strip->gs_oContainer()->x(), 0);
    strip->MoveList(-12);
    EXPECT_EQ(strip->gs_oContainer()->x(), -12);
    world.loop.advance(12s);
    EXPECT_LT(strip->gs_oContainer()->x(), -100);
}

TEST_F(ScrollViewTest, CanHideItsBarWhileItRests) {
    open(false);
    const auto alpha = [this] { return view->children().back()->alpha(); };
    EXPECT_EQ(alpha(), 0);
    drag(100, 100);
    EXPECT_EQ(alpha(), 1);
    stage.touches().ended(1, {50, 100});
    world.loop.advance(900ms);
    EXPECT_LT(alpha(), 1);
    // Touching again during the fade has to bring the bar back in full at once.
    drag(100, 100);
    EXPECT_EQ(alpha(), 1);
    stage.touches().ended(1, {50, 100});
    world.loop.advance(2s);
    EXPECT_EQ(alpha(), 0);

    view->dispose();
    EXPECT_FALSE(grid->disposed());
}

}  // namespace
}  // namespace marovell
