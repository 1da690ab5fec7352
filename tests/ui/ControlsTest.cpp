/*
 * Checks two things that depend on the order of events. A check button is tapped on a real stage,
 * and its log shows when the listener is told and what it is told. A StateManager goes through
 * states that write down when they are entered, run and left, so that one text shows the whole
 * order.
 */
#include <gtest/gtest.h>

#include "display/Display.h"
#include "display/Quad.h"
#include "display/motion/StageClock.h"
#include "support/TestWorld.h"
#include "ui/controls/CCheckButton.h"
#include "ui/state/StateManager.h"

namespace marovell {
namespace {

struct CheckButtonTest : testing::Test {
    CheckButtonTest() {
        stage.add(box);
        stage.add(mark);
        // The button exists by now, as members are initialized before this body runs. It has to
        // respect a place that the mark is given later, which is why the tests expect x = 5.
        mark->x(mark->x() + 5);
    }

    void tap(double x) {
        stage.touches().began(1, {x, 5});
        stage.touches().ended(1, {x, 5});
    }

    TestWorld world;
    Stage& stage = Display::current().stage();
    std::shared_ptr<Quad> box = std::make_shared<Quad>(40, 40), mark = std::make_shared<Quad>(30, 30);
    std::string log;
    std::shared_ptr<CCheckButton> button = std::make_shared<CCheckButton>(
        box, mark,
        CCheckButton::Listener{world, [this](bool on, const std::string& name) { log += name + (on ? "+ " : "- "); }},
        "SEAT1");
};

TEST_F(CheckButtonTest, IsSwitchedByTaps) {
    EXPECT_EQ(mark->bounds(), (Rect{5, 0, 30, 30}));
    // Setting the state from code doesn't tell the listener; the log starts with the first tap.
    button->UnCheck();
    EXPECT_FALSE(mark->visible());
    // The mark begins at 5, so x = 1 touches the box alone.
    tap(1);
    EXPECT_EQ(log, "SEAT1+ ");
    EXPECT_TRUE(button->gs_bCheckFlag());
    world.loop.advance(200ms);
    EXPECT_EQ(mark->bounds(), (Rect{5, 0, 30, 30}));
    EXPECT_EQ(mark->alpha(), 1);

    // Switching on counts at once, but switching off counts when the animation is over: until then
    // the flag stays set and the listener hears nothing.
    tap(20);
    EXPECT_TRUE(button->gs_bCheckFlag());
    world.loop.advance(200ms);
    EXPECT_EQ(log, "SEAT1+ SEAT1- ");
    EXPECT_FALSE(button->gs_bCheckFlag());
    EXPECT_FALSE(mark->visible());
}

TEST_F(CheckButtonTest, ObeysTheLastWord) {
    button->Check();
    // This begins to switch the button off as a tap would, and the next Check() takes it back
    // before it counts, so nothing is logged.
    button->OnCheckState();
    button->Check();
    world.loop.advance(200ms);
    EXPECT_TRUE(button->gs_bCheckFlag());
    EXPECT_TRUE(mark->visible());
    EXPECT_EQ(log, "");

    button->gs_bEnable(false);
    tap(20);
    world.loop.advance(200ms);
    EXPECT_TRUE(button->gs_bCheckFlag());
    // Disabling keeps out taps, while this call from code still switches and tells the listener.
    button->OnCheckState();
    world.loop.advance(200ms);
    EXPECT_EQ(log, "SEAT1- ");

    button->gs_bEnable(true);
    button->dispose();
    tap(1);
    EXPECT_EQ(log, "SEAT1- ");
}

TEST_F(CheckButtonTest, FadesWithItsSeat) {
    button->gs_nAlpha(0.3);
    button->UnCheck();
    EXPECT_EQ(box->alpha(), 0.3);
    EXPECT_FALSE(mark->visible());
    button->gs_nAlpha(1);
    button->Check();
    EXPECT_EQ(box->alpha(), 1);
    EXPECT_EQ(mark->alpha(), 1);
}

// Writes down what happens to it, and may go on to another state at once.
struct Phase : BaseState {
    Phase(
        std::string& written, std::string text, std::function<void()> next = [] {})
        : log(written), name(std::move(text)), onInit(std::move(next)) {}
    // The entry is written before the next state is asked for, so the log has "I( " before
    // anything of "L".
    void OnInit() override {
        log += name + "( ";
        onInit();
    }
    void OnExit() override { log += ")" + name + " "; }
    void onAction() override {
        log += name + " ";
        isCompleted = true;
    }
    std::string& log;
    std::string name;
    std::function<void()> onInit;
};

TEST(StateManagerTest, GoesThroughStatesThatMayChangeAtOnce) {
    TestWorld world;
    std::string log;
    StateManager states;
    const auto phase = [&](const char* name, const char* next) {
        return std::make_shared<Phase>(log, name, [&states, next] { states.ChangeState(next); });
    };
    states.ResetState();
    states.AddState("Insurance", phase("I", "Lose"));
    states.AddState("Lose", phase("L", "Win"));
    states.AddState("Win", std::make_shared<Phase>(log, "W"));
    // A name keeps the state that it got first, so X never shows up in the log.
    states.AddState("Win", std::make_shared<Phase>(log, "X"));
    states.ChangeState("Insurance");
    EXPECT_EQ(log, "I( )I L( )L W( ");
    // A name that isn't known leaves the manager in its present state. Starting twice doesn't run
    // it twice.
    states.ChangeState("Draw");
    states.Start();
    states.Start();
    world.loop.advance(350ms);
    EXPECT_EQ(log, "I( )I L( )L W( W ");  // and no more once it is completed

    log.clear();
    // Changing to the present state leaves it and enters it again.
    states.ChangeState("Win");
    EXPECT_EQ(log, ")W W( ");
    // After this "Win" leads nowhere, and over the three calls the state is left just once.
    states.Clear();
    states.ChangeState("Win");
    states.ResetState();
    EXPECT_EQ(log, ")W W( )W ");
}

}  // namespace
}  // namespace marovell
