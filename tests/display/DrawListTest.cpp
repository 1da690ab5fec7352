/*
 * Checks what a stage's draw list makes of the node tree: the vertices, the batches and whether an
 * update found any work. Squares stands in for real content, emitting a row of 10 by 10 patches
 * and counting its paint calls, which tells repainting from mere moving. A test changes nodes,
 * calls update() and then reads the list, which holds the state of the last update. The helper
 * seen() runs an update itself, so it also uses up pending changes.
 */
#include "display/drawing/DrawList.h"

#include "display/Image.h"
#include "display/Quad.h"
#include "display/Stage.h"
#include "display/drawing/Page.h"
#include "support/TestWorld.h"

namespace marovell {
namespace {

// Shows as many squares as it is told to, and counts how often it is asked.
class Squares : public Node {
public:
    explicit Squares(int squares, const Page* picture = nullptr) : count(squares), page(picture) {}
    Rect content() const override { return {0, 0, 10.0 * count, 10}; }
    // Assigning count alone would leave the old quads in the list; repaint() is what asks for a
    // new paint.
    void change(int squares) {
        count = squares;
        repaint();
    }

    int count;
    const Page* page;
    mutable int painted = 0;
    bool letters = false;
    // The value last handed to drawFor(), kept so that a test can see when letters are redrawn for
    // a new size.
    double scale = 0;

protected:
    bool sharp() const override { return letters; }
    void drawFor(double now) override { scale = now; }
    void paint(std::vector<Patch>& patches) const override {
        ++painted;
        // A negative count plays a node that fails. The call is counted before it throws.
        if (count < 0) throw std::runtime_error("no squares");
        for (int i = 0; i < count; ++i) {
            const Rect place{10.0 * i, 0, 10, 10};
            patches.push_back(page ? Patch(*page, {0, 0, 1, 1}, place) : Patch(place, Ink(0xFF0000)));
        }
    }
};

class DrawListTest : public testing::Test {
protected:
    std::shared_ptr<Squares> add(int squares, const Page* page = nullptr) {
        auto made = std::make_shared<Squares>(squares, page);
        stage->add(made);
        return made;
    }
    // The left edges of all quads that can be seen.
    std::vector<float> seen() {
        list.update();
        std::vector<float> edges;
        for (std::size_t i = 0; i < list.vertices().size(); i += 4) {
            // Four vertices make a quad, and the first two are its left and right corners. Where
            // both have the same x the quad has no width and cannot be seen, so it is left out.
            if (list.vertices()[i].x != list.vertices()[i + 1].x) edges.push_back(list.vertices()[i].x);
        }
        return edges;
    }

    TestWorld world;
    std::shared_ptr<Stage> stage = std::make_shared<Stage>();
    DrawList& list = stage->drawList();
    Page atlas{Pixels(4, 4)}, photo{Pixels(4, 4)};
};

TEST_F(DrawListTest, OnlyWhatChangedIsWorkedOn) {
    const auto one = add(1), two = add(2);
    two->x(100);
    EXPECT_TRUE(list.update());
    EXPECT_FALSE(list.update());

    one->x(5);
    EXPECT_TRUE(list.update());
    EXPECT_EQ(seen(), (std::vector<float>{5, 100, 110}));
    // One paint for each node: moving the first to 5 gave it new vertices without painting it
    // again.
    EXPECT_EQ(one->painted + two->painted, 2);

    stage->move(*one, 1);  // the order changes, what they show does not
    EXPECT_EQ(seen(), (std::vector<float>{100, 110, 5}));
    EXPECT_EQ(one->painted + two->painted, 2);

    two->change(1);
    EXPECT_EQ(seen(), (std::vector<float>{100, 5}));
    // Growing from one square to four needs more room in the middle of the list, and the neighbour
    // must come through it unpainted and in its place.
    two->change(4);
    EXPECT_EQ(seen(), (std::vector<float>{100, 110, 120, 130, 5}));
    EXPECT_EQ(one->painted, 1);
}

TEST_F(DrawListTest, WhatCannotBeSeenCausesNoWork) {
    const auto box = std::make_shared<Container>();
    const auto child = std::make_shared<Squares>(1);
    box->add(child);
    stage->add(box);
    add(1)->x(50);
    list.update();

    box->visible(false);
    EXPECT_EQ(seen(), (std::vector<float>{50}));
    // None of these changes under the hidden box may cause an update, but they must not be lost:
    // once the box is visible the child shows two squares from 20 on.
    child->x(20);
    child->change(2);
    child->visible(false);
    child->visible(true);
    const auto guest = std::make_shared<Squares>(1);
    box->add(guest);
    EXPECT_FALSE(list.update());
    guest->removeFromParent();
    EXPECT_FALSE(list.update());
    box->visible(true);
    EXPECT_EQ(seen(), (std::vector<float>{20, 30, 50}));

    stage->visible(false);
    EXPECT_EQ(seen(), std::vector<float>());
    stage->visible(true);
    EXPECT_EQ(seen(), (std::vector<float>{20, 30, 50}));

    box->removeFromParent();
    // Takes in the removal itself, so that the next update would report just the changes made to
    // the detached child.
    list.update();
    child->x(30);
    child->change(1);
    EXPECT_FALSE(list.update());
}

TEST_F(DrawListTest, ANodeThatFailsDoesNotStopTheOthers) {
    int errors = 0;
    world.loop.onError = [&errors](std::string_view) { ++errors; };
    add(-1);
    const auto other = add(2);
    EXPECT_EQ(seen(), (std::vector<float>{0, 10}));
    // This node has painted well before. When its new paint fails, its old quads go too.
    other->change(-1);
    EXPECT_EQ(seen(), std::vector<float>());
    EXPECT_EQ(errors, 2);
    // A failed node is not tried again until it changes, so one fault is not reported in each
    // frame.
    list.update();
    EXPECT_EQ(errors, 2);
}

TEST_F(DrawListTest, PlaceAndColourComeDownTheTree) {
    const auto outer = std::make_shared<Container>(), inner = std::make_shared<Container>();
    const auto leaf = std::make_shared<Squares>(1);
    stage->add(outer);
    outer->add(inner);
    inner->add(leaf);
    outer->x(100);
    outer->scaleX(2);
    outer->alpha(0.5);
    inner->x(10);
    inner->alpha(0.5);
    leaf->x(1);
    list.update();
    // From the leaf up: 1 + 10 = 11, doubled by the outer scale to 22, plus 100 gives 122. The
    // square's width of 10 doubles too, so its right edge is at 142.
    EXPECT_EQ(list.vertices()[0].x, 122);
    EXPECT_EQ(list.vertices()[1].x, 142);
    // Alpha is 0.5 * 0.5 = 0.25, and 255 * 0.25 rounds to 64.
    EXPECT_EQ(list.vertices()[0].ink.red, 64);  // multiplied by alpha
    EXPECT_EQ(list.vertices()[0].ink.alpha, 64);

    outer->alpha(1);
    outer->tint(0x800000);
    leaf->blend(Blend::add);
    list.update();
    // The tint halves red (0x80 of 0xFF) and the inner alpha halves it again, which gives 64 once
    // more.
    EXPECT_EQ(list.vertices()[0].ink.red, 64);
    EXPECT_EQ(list.vertices()[0].ink.alpha, 0);  // it only adds light
}

TEST_F(DrawListTest, OneCallDrawsWhatSharesBlendAndEffect) {
    const auto batches = [this] {
        list.update();
        return list.batches().size();
    };
    add(1, &atlas);
    const auto plain = add(1);
    add(2, &photo);
    // Two different pages and a patch without any still fit into one call.
    EXPECT_EQ(batches(), 1u);
    plain->blend(Blend::add);  // added light goes along
    EXPECT_EQ(batches(), 1u);
    plain->blend(Blend::screen);
    // The node in the middle cannot share a call now, so its neighbours are split: one batch
    // before it, its own and one after it. A clip does the same below.
    EXPECT_EQ(batches(), 3u);
    plain->blend(Blend::normal);
    plain->clip(Rect{0, 0, 5, 5});
    EXPECT_EQ(batches(), 3u);
    plain->clip(std::nullopt);
    EXPECT_EQ(batches(), 1u);
}

TEST_F(DrawListTest, LettersRestOnWholePixels) {
    const auto group = std::make_shared<Container>();
    const auto letters = std::make_shared<Squares>(1);
    letters->letters = true;
    letters->x(0.3);
    group->add(letters);
    stage->add(group);
    stage->density(2);
    // At density 2 a pixel is half a unit wide. 0.3 units are 0.6 pixels, rounded to 1 pixel,
    // which is 0.5 units.
    EXPECT_EQ(seen(), std::vector{0.5F});

    group->x(10.3);  // while they move they don't jump from pixel to pixel
    EXPECT_EQ(seen(), std::vector{10.6F});
    // The second update finds the group at rest: 10.6 units are 21.2 pixels, rounded to 21, which
    // is 10.5. So a move needs one more update after it, and then the list is quiet.
    EXPECT_EQ(seen(), std::vector{10.5F});
    EXPECT_FALSE(list.update());

    add(1)->x(50);  // what comes and goes elsewhere does not disturb them
    EXPECT_EQ(seen(), (std::vector{10.5F, 50.0F}));

    EXPECT_EQ(letters->scale, 1);
    group->scaleX(0.5);
    group->scaleY(0.5);
    list.update();
    // While the scale is changing the letters keep the size they were drawn for; the next update,
    // with nothing moving, asks for 0.5.
    EXPECT_EQ(letters->scale, 1);
    list.update();
    EXPECT_EQ(letters->scale, 0.5);
}

TEST_F(DrawListTest, LongListsAreDrawnInPartsThatCanBeCounted) {
    // Fills one batch to the brim, so a single further quad with the same page must open a second.
    // Here count and first are measured in quads.
    add(DrawList::quadsAtOnce, &atlas);
    add(1, &atlas);
    list.update();
    ASSERT_EQ(list.batches().size(), 2u);
    EXPECT_EQ(list.batches()[0].count, DrawList::quadsAtOnce);
    EXPECT_EQ(list.batches()[1].first, DrawList::quadsAtOnce);
}

}  // namespace
}  // namespace marovell
