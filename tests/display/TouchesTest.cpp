/*
 * Feeds fingers, a pointer and a wheel by hand into the touches of a stage, and checks which nodes
 * hear of them, in which order and in which coordinates. The tests build small trees of containers
 * and quads, and many let watch() write what each node is told into one shared log. An event goes
 * to the topmost node first and then up through its ancestors, so the text of the log shows the
 * path as well as the place. took() empties the log, so that a comparison covers just what
 * happened since the one before.
 */
#include "display/Touches.h"

#include <gtest/gtest.h>

#include <numbers>
#include <string>

#include "display/Button.h"
#include "display/Display.h"
#include "display/Quad.h"
#include "display/Stage.h"
#include "support/TestWorld.h"

namespace marovell {
namespace {

class TouchesTest : public testing::Test {
protected:
    TestWorld test;
    std::shared_ptr<Stage> stage = std::make_shared<Stage>();
    std::string log;

    // Writes down what a node is told, as "name:phase@x,y ", in the node's own space.
    void watch(Node& node, const std::string& name) {
        node.name(name);
        const auto note = [this, &node](bool fingers, const TouchEvent& touch) {
            // The number of the phase is the index here, so the words must stand in the order of
            // the enum's values.
            static const char* phases[] = {"hover", "left", "began", "moved", "ended", "wheel"};
            const std::string phase = phases[static_cast<int>(touch.phase)];
            // Fingers and pointer have signals of their own: touched() carries began, moved and
            // ended, pointed() carries hover, left and wheel. A phase that comes by the wrong
            // signal fails here.
            EXPECT_EQ(fingers, phase == "began" || phase == "moved" || phase == "ended");
            const Point place = touch.in(node);
            log += node.name() + ":" + phase + "@" + std::to_string(std::lround(place.x)) + "," +
                   std::to_string(std::lround(place.y)) + " ";
        };
        node.touched().add({test, std::bind_front(note, true)});
        node.pointed().add({test, std::bind_front(note, false)});
    }
    std::shared_ptr<Container> addContainer(Container& parent, double x, double y) {
        const auto container = std::make_shared<Container>();
        container->x(x);
        container->y(y);
        parent.add(container);
        return container;
    }
    std::shared_ptr<Quad> addQuad(Container& parent, const Rect& area) {
        const auto quad = std::make_shared<Quad>(area.width, area.height);
        quad->x(area.x);
        quad->y(area.y);
        parent.add(quad);
        return quad;
    }
    // Hands out the log and leaves it empty in one step.
    std::string took() { return std::exchange(log, ""); }
};

TEST_F(TouchesTest, FindAPlaceThatNothingCovers) {
    Display& display = Display::current();
    const auto button = addQuad(display.stage(), {100, 100, 40, 40});
    EXPECT_EQ(display.placeToTouch(*button), (Point{120, 120}));
    // The banner covers x from 115 to 175 and with it the centre at 120, so the place moves into
    // the free strip between 100 and 115.
    const auto banner = addQuad(display.stage(), {115, 90, 60, 60});
    EXPECT_EQ(display.placeToTouch(*button), (Point{110, 120}));
    // From 90 to 150 the banner hides the whole button, and there is no place left to return.
    banner->x(90);
    EXPECT_FALSE(display.placeToTouch(*button));
}

TEST_F(TouchesTest, BelongToTheNodeWhereTheyBeganAndBubble) {
    const auto panel = addContainer(*stage, 100, 100);
    const auto low = addQuad(*panel, {0, 0, 50, 50});
    const auto high = addQuad(*panel, {25, 0, 50, 50});
    watch(*panel, "panel");
    watch(*low, "low");
    watch(*high, "high");
    Touches& touches = stage->touches();
    // Both quads contain the point, but high was added later and lies on top. Its left edge is at
    // 100 + 25, so x 130 becomes 5 in high and 30 in the panel. Low is a sibling, not an ancestor,
    // and hears nothing.
    EXPECT_TRUE(touches.began(1, {130, 110}));
    EXPECT_EQ(took(), "high:began@5,10 panel:began@30,10 ");
    // The finger is far outside now, yet the touch stays with high: 0 - 125 gives -125.
    touches.moved(1, {0, 0});
    EXPECT_EQ(took(), "high:moved@-125,-100 panel:moved@-100,-100 ");
    touches.ended(1, {110, 110});
    EXPECT_EQ(took(), "high:ended@-15,10 panel:ended@10,10 ");
    // The touch is over, so a late move or end of the same finger reaches nobody.
    touches.moved(1, {110, 110});
    touches.ended(1, {110, 110});
    EXPECT_EQ(took(), "");
    EXPECT_FALSE(touches.began(1, {900, 700}));
}

TEST_F(TouchesTest, KeepFingersApart) {
    watch(*addQuad(*stage, {0, 0, 10, 10}), "one");
    watch(*addQuad(*stage, {100, 0, 10, 10}), "two");
    Touches& touches = stage->touches();
    touches.began(1, {0, 0});
    touches.began(2, {100, 0});
    // Finger 1 now lies over "two", but its touch began on "one" and is told there, at 101 in the
    // space of "one".
    touches.moved(1, {101, 0});
    touches.ended(2, {1, 0});
    touches.ended(1, {102, 0});
    EXPECT_EQ(took(), "one:began@0,0 two:began@0,0 one:moved@101,0 two:ended@-99,0 one:ended@102,0 ");
    touches.began(1, {1, 0});
    // A second beginning of the same finger first ends the old touch, at the new place, so that
    // "one" still hears an end for each beginning.
    touches.began(1, {2, 0});  // the end between was lost
    EXPECT_EQ(took(), "one:began@1,0 one:ended@2,0 one:began@2,0 ");
}

TEST_F(TouchesTest, MeetOnlyWhatCanBeTouched) {
    const auto panel = addContainer(*stage, 100, 100);
    const auto quad = addQuad(*panel, {0, 0, 100, 100});
    const auto hit = [&](Point point) { return stage->hitTest(point) == quad.get(); };
    const Point inside{110, 120}, outside{99, 120};
    EXPECT_TRUE(hit(inside));
    EXPECT_FALSE(hit(outside));
    // Each case changes one thing, asks for the point that is 10, 20 in the quad, and takes the
    // change back. A clip that starts at x 20 leaves this point out, one that ends there keeps it.
    // Mirrored or turned by a quarter, the quad lies to the left of x 100 and misses it.
    const struct {
        const char* what;
        std::function<void()> change, undo;
        bool touched;
    } cases[] = {
        {"transparent", [&] { quad->alpha(0); }, [&] { quad->alpha(1); }, true},
        {"in a transparent panel", [&] { panel->alpha(0); }, [&] { panel->alpha(1); }, true},
        {"invisible", [&] { quad->visible(false); }, [&] { quad->visible(true); }, false},
        {"in an invisible panel", [&] { panel->visible(false); }, [&] { panel->visible(true); }, false},
        {"untouchable", [&] { quad->touchable(false); }, [&] { quad->touchable(true); }, false},
        {"in an untouchable panel", [&] { panel->touchable(false); }, [&] { panel->touchable(true); }, false},
        {"clipped away", [&] { panel->clip(Rect{20, 0, 80, 100}); }, [&] { panel->clip(std::nullopt); }, false},
        {"clipped beside", [&] { panel->clip(Rect{0, 0, 20, 100}); }, [&] { panel->clip(std::nullopt); }, true},
        {"clipped by itself", [&] { quad->clip(Rect{0, 30, 9, 9}); }, [&] { quad->clip(std::nullopt); }, false},
        {"scaled to nothing", [&] { panel->scaleX(0); }, [&] { panel->scaleX(1); }, false},
        {"mirrored", [&] { quad->scaleX(-1); }, [&] { quad->scaleX(1); }, false},
        {"turned away", [&] { quad->rotation(std::numbers::pi / 2); }, [&] { quad->rotation(0); }, false},
    };
    for (const auto& c : cases) {
        c.change();
        EXPECT_EQ(hit(inside), c.touched) << c.what;
        c.undo();
        // If a change were not fully undone, the cases after it would be judged by the wrong tree.
        EXPECT_TRUE(hit(inside)) << c.what;
    }
}

TEST_F(TouchesTest, MeetNothingBesideTheStage) {
    watch(*addQuad(*stage, {-10, 700, 100, 100}), "menu");  // it reaches into the bands of the window
    Touches& touches = stage->touches();
    // The quad reaches down to y 800, but the stage ends at 750, and no touch may begin beyond it.
    EXPECT_FALSE(touches.began(1, {5, 760}));
    EXPECT_FALSE(touches.hover({-1, 710}));
    EXPECT_EQ(took(), "");
    EXPECT_TRUE(touches.began(2, {5, 740}));
    // Just the beginning has to lie on the stage. The move beyond it is still told: 760 - 700
    // gives 60.
    touches.moved(2, {5, 760});
    EXPECT_EQ(took(), "menu:began@15,40 menu:moved@15,60 ");
}

TEST_F(TouchesTest, OfADoubleTapMeetOnlyTheButtonThatItIsMeantFor) {
    const auto buy = std::make_shared<Button>(), close = std::make_shared<Button>();
    int bought = 0;
    buy->triggered().add({test, [&](Button&) { ++bought; }});
    close->triggered().add({test, [](Button& button) { button.visible(false); }});
    // The order matters: close is added last and covers buy, so the first tap hides close and the
    // second falls on buy.
    for (const auto& button : {buy, close}) {
        button->look(Button::Look::up, std::make_shared<Quad>(100, 100));
        stage->add(button);
    }
    const auto tap = [&](Point place) {
        EXPECT_TRUE(stage->touches().began(1, place));
        stage->touches().ended(1, place);
    };
    // After 350 ms and 2 points away, the second tap belongs to a double tap on close and buys
    // nothing. After 450 ms, or about 64 points away at 5, 5, it is a tap of its own.
    const struct {
        const char* when;
        Duration pause;
        Point second;
        int buys;
    } cases[] = {{"at once", 350ms, {52, 50}, 0}, {"later", 450ms, {52, 50}, 1}, {"elsewhere", 200ms, {5, 5}, 1}};
    for (const auto& c : cases) {
        close->visible(true);
        tap({50, 50});
        test.loop.advance(c.pause);
        tap(c.second);
        EXPECT_EQ(std::exchange(bought, 0), c.buys) << c.when;
        // The rest keeps the last tap of one case from pairing with the first tap of the next.
        test.loop.advance(1s);
    }
    // The last case has left close hidden, so these quick taps all meet buy.
    for (int taps = 0; taps < 3; ++taps) tap({50, 50});
    EXPECT_EQ(bought, 3) << "a button that stays is tapped as often as the player likes";
}

TEST_F(TouchesTest, HoverUntilThePointerLeaves) {
    const auto panel = addContainer(*stage, 0, 0);
    watch(*panel, "panel");
    watch(*addQuad(*panel, {0, 0, 10, 10}), "one");
    watch(*addQuad(*panel, {10, 0, 10, 10}), "two");
    Touches& touches = stage->touches();
    touches.hover({5, 5});
    EXPECT_EQ(took(), "one:hover@5,5 panel:hover@5,5 ");
    // The panel is under the pointer before and after, so it gets another hover and no left.
    touches.hover({15, 5});
    EXPECT_EQ(took(), "one:left@15,5 two:hover@5,5 panel:hover@15,5 ");
    touches.hover({-1, 5});
    EXPECT_EQ(took(), "two:left@-11,5 panel:left@-1,5 ");
}

TEST_F(TouchesTest, TurnTheWheelWhereThePointerIsAndAlwaysOnTheStage) {
    double panelSteps = 0, stageSteps = 0;
    const auto panel = addContainer(*stage, 0, 0);
    addQuad(*panel, {0, 0, 10, 10});
    panel->pointed().add({test, [&](const TouchEvent& touch) { panelSteps += touch.wheel; }});
    stage->pointed().add({test, [&](const TouchEvent& touch) { stageSteps += touch.wheel; }});
    stage->touches().wheel({5, 5}, -2);
    // Nothing lies at 500, 5, so just the stage counts these steps: -2 + 5 gives 3.
    stage->touches().wheel({500, 5}, 5);
    EXPECT_EQ(panelSteps, -2);
    EXPECT_EQ(stageSteps, 3);
}

TEST_F(TouchesTest, FollowWhoLeavesTheTreeButNotTheDisposed) {
    const auto panel = addContainer(*stage, 0, 0);
    const auto row = addContainer(*panel, 0, 0);
    const auto quad = addQuad(*row, {0, 0, 10, 10});
    watch(*panel, "panel");
    watch(*row, "row");
    watch(*quad, "quad");
    Touches& touches = stage->touches();
    touches.began(1, {5, 5});
    // The path was fixed when the touch began. The row and its quad leave the tree, yet the move
    // still goes through quad, row and panel.
    row->removeFromParent();
    took();
    touches.moved(1, {6, 6});
    EXPECT_EQ(took(), "quad:moved@6,6 row:moved@6,6 panel:moved@6,6 ");
    quad->dispose();
    touches.moved(1, {7, 7});
    EXPECT_EQ(took(), "row:moved@7,7 panel:moved@7,7 ");
    panel->dispose();
    row->dispose();
    touches.ended(1, {7, 7});
    EXPECT_EQ(took(), "");
}

// A listener bound by object and method, which is how remove() finds it again. It counts its calls
// and then runs whatever the test gave it.
struct Closer : Owner {
    explicit Closer(std::function<void()> act) : act(std::move(act)) {}
    void onTouch(const TouchEvent&) {
        ++calls;
        act();
    }
    std::function<void()> act;
    int calls = 0;
};

TEST_F(TouchesTest, ListenersMayRemoveThemselvesEachOtherAndTheirNodes) {
    const auto panel = addContainer(*stage, 0, 0);
    auto quad = addQuad(*panel, {0, 0, 10, 10});
    Node& node = *quad;
    Closer second([] {});
    // Takes itself and the listener after it away while the signal is still calling its listeners.
    // Second must then stay silent, even for the event that is under way.
    Closer first([&] {
        node.touched().remove(first, &Closer::onTouch);
        node.touched().remove(second, &Closer::onTouch);
    });
    // Drops the test's own hold on the quad from within the quad's listener, after its panel was
    // disposed and taken off the stage. The touch has to get through this, and the panel must hear
    // nothing more.
    Closer above([&] {
        panel->dispose();
        stage->removeAll();
        quad.reset();
    });
    node.touched().add(first, &Closer::onTouch);
    // Added twice, first must still be called just once over the began and the ended.
    node.touched().add(first, &Closer::onTouch);
    node.touched().add(second, &Closer::onTouch);
    stage->touches().began(1, {5, 5});
    stage->touches().ended(1, {5, 5});
    EXPECT_EQ(first.calls, 1);
    EXPECT_EQ(second.calls, 0);

    node.touched().add(above, &Closer::onTouch);
    watch(*panel, "panel");
    stage->touches().began(1, {5, 5});
    stage->touches().moved(1, {5, 5});
    EXPECT_EQ(above.calls, 1);
    EXPECT_EQ(log, "");
}

TEST_F(TouchesTest, AnErrorInANodeDoesNotHideTheEndFromItsAncestors) {
    // Errors go into the same log as the events, which shows that the panel is told after the quad
    // has failed.
    test.loop.onError = [&](std::string_view message) { log += message; };
    const auto panel = addContainer(*stage, 0, 0);
    addQuad(*panel, {0, 0, 10, 10})->touched().add({test, [](const TouchEvent&) {
                                                        throw std::runtime_error("broken ");
                                                    }});
    watch(*panel, "panel");
    stage->touches().began(1, {5, 5});
    EXPECT_EQ(log, "broken panel:began@5,5 ");
}

}  // namespace
}  // namespace marovell
