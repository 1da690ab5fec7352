/*
 * Drives a button through the touch input of a stage and checks which of its looks is on show and
 * how often it is triggered. The fixture puts the button on a stage and gives it four quads as
 * looks; a test sends hover, began, moved and ended to the stage's touches, then reads look() and
 * taps. The first argument of began, moved and ended tells the pointers apart, so an ended has to
 * carry the number of its began. Some tests change, cover or end the button between those calls.
 */
#include "display/Button.h"

#include <gtest/gtest.h>

#include <string>

#include "display/Quad.h"
#include "display/Stage.h"
#include "support/TestWorld.h"

namespace marovell {
namespace {

class ButtonTest : public testing::Test {
protected:
    ButtonTest() {
        stage->add(button);
        for (const auto& [state, node] : looks) {
            button->look(state, node);
        }
        button->triggered().add({test, [this](Button&) { ++taps; }});
    }

    // Finds the look by asking which node has a stage, so it relies on the button keeping just the
    // shown one in the tree. The enum value is the index into names, which must therefore keep the
    // order of Button::Look.
    std::string look() const {
        for (const auto& [state, node] : looks) {
            if (node->stage()) return names[static_cast<int>(state)];
        }
        return "none";
    }
    // The default place lies inside the looks, which reach from 0 to 20 both ways.
    void tap(Point place = {5, 5}) {
        touches.began(1, place);
        touches.ended(1, place);
    }

    static constexpr const char* names[] = {"up", "down", "hover", "disabled"};
    TestWorld test;
    std::shared_ptr<Stage> stage = std::make_shared<Stage>();
    Touches& touches = stage->touches();
    std::shared_ptr<Button> button = std::make_shared<Button>();
    const std::pair<Button::Look, std::shared_ptr<Node>> looks[4] = {
        {Button::Look::up, std::make_shared<Quad>(20, 20)},
        {Button::Look::down, std::make_shared<Quad>(20, 20)},
        {Button::Look::hover, std::make_shared<Quad>(20, 20)},
        {Button::Look::disabled, std::make_shared<Quad>(20, 20)},
    };
    int taps = 0;
};

TEST_F(ButtonTest, ShowsTheLookOfItsState) {
    EXPECT_EQ(look(), "up");
    touches.hover({5, 5});
    EXPECT_EQ(look(), "hover");
    touches.began(Touches::mouse, {5, 5});
    EXPECT_EQ(look(), "down");
    // At 30 the mouse is 10 beyond the right edge but still pressed: the button is no longer down,
    // yet does not go back to up until the mouse hovers elsewhere.
    touches.moved(Touches::mouse, {30, 5});
    EXPECT_EQ(look(), "hover");
    touches.moved(Touches::mouse, {6, 5});
    EXPECT_EQ(look(), "down");
    touches.ended(Touches::mouse, {6, 5});
    EXPECT_EQ(look(), "hover");
    touches.hover({40, 5});
    EXPECT_EQ(look(), "up");
    button->enabled(false);
    EXPECT_EQ(look(), "disabled");
    // The button is still disabled here; without a look of its own for that state it falls back to
    // the up look.
    button->look(Button::Look::disabled, std::shared_ptr<Node>());
    EXPECT_EQ(look(), "up");
}

TEST_F(ButtonTest, IsTriggeredByATapThatBeginsAndEndsOnIt) {
    const auto child = std::make_shared<Quad>(5, 5);  // sticks out, and is part of it
    // The child covers 18 to 23, so the touch at 22 in the last case misses the look and hits the
    // child.
    child->x(18);
    button->add(child);
    const struct {
        const char* what;
        Point began, ended;
        int taps;
    } cases[] = {
        {"tap", {5, 5}, {9, 9}, 1},
        {"slides off", {5, 5}, {5, 30}, 0},
        {"slides on", {5, 30}, {5, 5}, 0},
        {"on a child", {22, 2}, {5, 5}, 1},
    };
    for (const auto& c : cases) {
        taps = 0;
        touches.began(1, c.began);
        // The detour far away must not matter: the places of began and ended decide.
        touches.moved(1, {500, 500});
        touches.ended(1, c.ended);
        EXPECT_EQ(taps, c.taps) << c.what;
    }
}

TEST_F(ButtonTest, BelongsToOneFingerAtATime) {
    touches.began(1, {5, 5});
    touches.began(2, {6, 6});
    touches.ended(2, {6, 6});
    EXPECT_EQ(taps, 0);
    EXPECT_EQ(look(), "down");
    touches.ended(1, {5, 5});
    EXPECT_EQ(taps, 1);
}

// Each change comes between began and ended, so a button that checked just at the start would
// count a tap. The second tap runs wholly under the change, the third after it is undone.
TEST_F(ButtonTest, IsNotTriggeredWhenItCannotBeTappedAtTheEnd) {
    const auto cover = std::make_shared<Quad>(100, 100);
    const struct {
        const char* what;
        std::function<void()> change, undo;
    } cases[] = {
        {"disabled", [&] { button->enabled(false); }, [&] { button->enabled(true); }},
        {"untouchable", [&] { button->touchable(false); }, [&] { button->touchable(true); }},
        {"gone from the stage", [&] { button->removeFromParent(); }, [&] { stage->add(button); }},
        {"covered", [&] { stage->add(cover); }, [&] { cover->removeFromParent(); }},
    };
    for (const auto& c : cases) {
        touches.began(1, {5, 5});
        c.change();
        touches.ended(1, {5, 5});
        EXPECT_EQ(taps, 0) << c.what;
        tap();
        EXPECT_EQ(taps, 0) << c.what;
        c.undo();
        EXPECT_EQ(look(), "up") << c.what;
        tap();
        // Sets the count back to 0 for the next case while checking it.
        EXPECT_EQ(std::exchange(taps, 0), 1) << c.what;
    }
}

TEST_F(ButtonTest, HasItsLabelBetweenItsLookAndItsChildren) {
    const auto child = std::make_shared<Quad>(5, 5);
    button->add(child);
    TextField& label = button->label();
    label.text("Join");
    // The child was added first, yet the label goes below it: look at 0, label at 1, child at 2.
    EXPECT_EQ(button->indexOf(label), 1);
    EXPECT_EQ(button->indexOf(*child), 2);
    EXPECT_EQ(label.bounds(*button), (Rect{0, 0, 20, 20}));
    // The label now covers 100 to 120, outside the look. A tap on it there does not trigger the
    // button, unlike one on a child that sticks out.
    label.x(100);
    tap({105, 5});
    EXPECT_EQ(taps, 0);
    EXPECT_EQ(&button->label(), &label);
}

TEST_F(ButtonTest, ClicksUnlessItsSoundIsOff) {
    int clicks = 0;
    Button::clickSoundOfAll({test, [&] { ++clicks; }});
    tap();
    button->clickSound(false);
    tap();
    EXPECT_EQ(taps, 2);
    EXPECT_EQ(clicks, 1);
}

TEST_F(ButtonTest, MayEndItselfAndItsScreenWhenTriggered) {
    // Runs after the fixture's own listener, which has already counted the tap. The button, the
    // fixture's pointer to it and the stage all end while the button is still telling its
    // listeners.
    button->triggered().add({test, [&](Button& tapped) {
                                 tapped.dispose();
                                 button.reset();
                                 stage->dispose();
                             }});
    tap();
    tap();
    EXPECT_EQ(taps, 1);
    EXPECT_TRUE(looks[1].second->disposed());
}

TEST_F(ButtonTest, MayLoseItsLastHolderWhileItIsTold) {
    touches.began(1, {5, 5});
    button->removeFromParent();
    // Lets the turn end, since a removed node is held until then; after that the fixture's pointer
    // can be the last one.
    test.loop.advance(1ms);
    button->touched().add({test, [&](const TouchEvent&) { button.reset(); }});
    touches.ended(1, {5, 5});
    // A null pointer proves that the listener ran, so the touch still reached the button after it
    // had left the stage.
    EXPECT_EQ(button, nullptr);
    EXPECT_EQ(taps, 0);
}

}  // namespace
}  // namespace marovell
