/*
 * Checks the tree of display nodes: order and ownership of children, news of coming to and leaving
 * the stage, the geometry of place, scale and rotation, and which node a point hits. Most tests
 * build a small tree of containers and quads, change it and read it back from the stage or a
 * parent. Several let a listener change the tree while a change is under way, so add() and
 * remove() have to cope with a tree that differs after telling their listeners.
 */
#include <gmock/gmock.h>

#include <numbers>

#include "display/Container.h"
#include "display/Quad.h"
#include "display/Stage.h"
#include "support/TestWorld.h"

namespace marovell {
namespace {

using testing::ElementsAre;

constexpr double pi = std::numbers::pi;

// Compares with a tolerance, since matrices made from angles carry small rounding errors.
void expectNear(const Matrix& one, const Matrix& other) {
    EXPECT_NEAR(one.a, other.a, 1e-5);
    EXPECT_NEAR(one.b, other.b, 1e-5);
    EXPECT_NEAR(one.c, other.c, 1e-5);
    EXPECT_NEAR(one.d, other.d, 1e-5);
    EXPECT_NEAR(one.tx, other.tx, 1e-5);
    EXPECT_NEAR(one.ty, other.ty, 1e-5);
}

class NodeTest : public testing::Test {
protected:
    std::shared_ptr<Quad> quad(const std::string& name, double x = 0, double y = 0) {
        // Every quad is 10 wide and 20 high; the sizes and hits expected below are worked out from
        // that.
        auto made = std::make_shared<Quad>(10, 20);
        made->name(name);
        made->x(x);
        made->y(y);
        return made;
    }
    // Lists the children from the bottom to the top.
    static std::vector<std::string> names(const Container& container) {
        std::vector<std::string> all;
        for (const auto& child : container.children()) all.push_back(child->name());
        return all;
    }

    TestWorld world;
    std::shared_ptr<Stage> stage = std::make_shared<Stage>();
};

TEST_F(NodeTest, ChildrenKeepTheOrderTheyAreGiven) {
    const auto a = quad("a"), b = quad("b"), c = quad("c"), d = quad("d");
    stage->add(a);
    stage->add(b);
    stage->add(c, 0);
    EXPECT_THAT(names(*stage), ElementsAre("c", "a", "b"));
    stage->add(c);  // it is there already, so it moves to the top
    EXPECT_THAT(names(*stage), ElementsAre("a", "b", "c"));
    stage->move(*c, 1);
    // An index beyond the end means the top.
    stage->add(d, 99);
    EXPECT_THAT(names(*stage), ElementsAre("a", "c", "b", "d"));
    stage->swap(*a, *d);
    EXPECT_THAT(names(*stage), ElementsAre("d", "c", "b", "a"));
    EXPECT_EQ(stage->indexOf(*b), 2);
    EXPECT_EQ(stage->find("c"), c.get());
    EXPECT_EQ(stage->find("nobody"), nullptr);

    stage->remove(*c);
    // Removing a node that is no longer a child does nothing, whereas moving one, below, throws.
    stage->remove(*c);
    EXPECT_THAT(names(*stage), ElementsAre("d", "b", "a"));
    EXPECT_EQ(stage->indexOf(*c), -1);
    EXPECT_THROW(stage->move(*c, 0), std::invalid_argument);
    stage->removeAll();
    EXPECT_TRUE(stage->children().empty());
}

TEST_F(NodeTest, AChildOfAnotherParentLeavesItAndKeepsItsPlace) {
    const auto first = std::make_shared<Container>(), second = std::make_shared<Container>();
    const auto child = quad("child", 3, 4);
    first->add(child);
    second->x(100);
    second->add(child);
    EXPECT_TRUE(first->children().empty());
    EXPECT_EQ(child->parent(), second.get());
    // The place is kept relative to the parent, so the child would now be seen 100 further right.
    EXPECT_EQ(child->x(), 3);

    second->add(first);
    // The first is inside the second by now, so this would close a ring and walks through the tree
    // would not end. A node within itself is refused for the same reason.
    EXPECT_THROW(first->add(second), std::invalid_argument);
    EXPECT_THROW(first->add(first), std::invalid_argument);
    EXPECT_THROW(first->add(nullptr), std::invalid_argument);
}

TEST_F(NodeTest, ComingAndGoingIsToldAtOnceAlsoThroughAncestors) {
    std::string told;
    Owner listener;
    const auto branch = std::make_shared<Container>();
    const auto leaf = quad("leaf");
    branch->add(leaf);
    // A "?" would show that the news came at the wrong time: a node must have its stage when told
    // that it was added, and have lost it when told that it was removed.
    leaf->addedToStage().add({listener, [&] { told += leaf->stage() ? "+" : "?"; }});
    leaf->removedFromStage().add({listener, [&] { told += leaf->stage() ? "?" : "-"; }});
    EXPECT_EQ(told, "");
    stage->add(branch);
    EXPECT_EQ(told, "+");
    branch->removeFromParent();
    EXPECT_EQ(told, "+-");
    stage->add(branch);  // it comes back with its listeners
    EXPECT_EQ(told, "+-+");
    // Changing the parent within one stage counts as leaving and coming back, so both are told.
    stage->add(leaf);
    EXPECT_EQ(told, "+-+-+");
}

TEST_F(NodeTest, AListenerMayUndoWhatItIsToldOf) {
    Owner listener;
    const auto branch = std::make_shared<Container>();
    const auto one = quad("one"), two = quad("two");
    branch->add(one);
    branch->add(two);
    int twoCame = 0;
    // The first child's listener takes the branch away before the second child's turn. The second
    // must then not hear of a stage it is no longer on.
    one->addedToStage().add({listener, [&] { branch->removeFromParent(); }});
    two->addedToStage().add({listener, [&] { ++twoCame; }});
    stage->add(branch);
    EXPECT_EQ(branch->stage(), nullptr);
    EXPECT_EQ(twoCame, 0);

    const auto other = std::make_shared<Container>();
    stage->add(two);
    // While the node is on its way to the branch, its listener puts it elsewhere. The later
    // decision wins: the branch has to notice and must not take it as well.
    two->removedFromStage().add({listener, [&] { other->add(two); }});
    branch->add(two);
    EXPECT_EQ(two->parent(), other.get());
    EXPECT_THAT(names(*branch), ElementsAre("one"));
}

TEST_F(NodeTest, ARemovedNodeLivesToTheEndOfTheTurn) {
    std::weak_ptr<Node> weak;
    {
        const auto child = quad("child");
        stage->add(child);
        weak = child;
    }
    // The removal runs as a job of the loop, so that there is a turn whose end can be seen. Within
    // it the node must still be alive, as callers further up may be using it.
    world.loop.post({world, [&] {
                         stage->removeAll();
                         EXPECT_FALSE(weak.expired());
                     }});
    world.loop.advance(1ms);
    EXPECT_TRUE(weak.expired());
}

TEST_F(NodeTest, DisposingEndsAllThatIsInside) {
    const auto branch = std::make_shared<Container>();
    const auto leaf = quad("leaf");
    branch->add(leaf);
    stage->add(branch);
    branch->dispose();
    EXPECT_TRUE(leaf->disposed());
    EXPECT_EQ(leaf->parent(), nullptr);
    // Disposing also takes the branch out of its parent.
    EXPECT_TRUE(stage->children().empty());
}

TEST_F(NodeTest, ANodeThatEndsWhenItLeavesTheStageJoinsNoOtherParent) {
    const auto other = std::make_shared<Container>();
    const auto leaf = quad("leaf");
    stage->add(leaf);
    // The move to the other container takes the leaf off the stage first, which ends it halfway
    // through add(). A disposed node must not be taken in.
    leaf->removedFromStage().add({*leaf, [&] { leaf->dispose(); }});
    other->add(leaf);
    EXPECT_TRUE(other->children().empty());
}

TEST_F(NodeTest, ANodeOutlivesItsParentAndItsStage) {
    const auto leaf = quad("leaf");
    stage->add(leaf);
    stage.reset();
    // The leaf must forget its parent when that ends, or it would be left with a dangling pointer.
    // Changing it afterwards has to work without a stage.
    EXPECT_EQ(leaf->parent(), nullptr);
    EXPECT_EQ(leaf->stage(), nullptr);
    leaf->visible(false);
}

TEST_F(NodeTest, PlaceScaleAndRotationMakeTheMatrix) {
    const auto node = quad("node", 100, 50);
    node->pivotX(5);
    node->pivotY(10);
    node->scaleX(2);
    node->rotation(pi / 2);
    // A quarter turn with a scale of 2 gives b = 2 and c = -1. The pivot (5, 10) lands at (-10,
    // 10) and is taken off the place: 100 + 10 = 110 and 50 - 10 = 40.
    expectNear(node->matrix(), {0, 2, -1, 0, 110, 40});

    node->rotation(3 * pi);
    // Angles are brought into the range from -pi to pi. Three half turns land on its edge, where
    // rounding may give either sign, so the sign is not checked.
    EXPECT_NEAR(std::abs(node->rotation()), pi, 1e-5);
    node->rotation(-2.5 * pi);
    EXPECT_NEAR(node->rotation(), -pi / 2, 1e-5);
}

TEST_F(NodeTest, AnyMatrixCanBeWrittenAndReadBack) {
    // Among them are mirrored and skewed matrices, and a last one that flattens everything to a
    // line and so has no inverse.
    const Matrix matrices[] = {{1, 0, 0, 1, 5, 6},        {-1, 0, 0, 1, 0, 0},     {1, 0, 0, -1, 0, 0},
                               {0, 2, -3, 0, 1, 1},       {1, 0.5, 0.25, 2, 9, 8}, {-1, 0.5, 0.25, 2, 9, 8},
                               {-1, -0.2, 0.1, -1, 0, 0}, {0.5, 0, 0.5, 0, 1, 2}};
    for (const Matrix& matrix : matrices) {
        const auto node = quad("node");
        // The place has to make up for the pivot, or the matrix would come back shifted.
        node->pivotX(7);
        node->matrix(matrix);
        expectNear(node->matrix(), matrix);
        node->rotation(node->rotation());  // the same one, now made from its parts
        expectNear(node->matrix(), matrix);
    }
    const auto mirrored = quad("mirrored");
    mirrored->matrix({-1, 0, 0, 1, 0, 0});
    // Scaling y by -1 with a half turn would give the same matrix; the mirror is expected where it
    // was put, on x.
    EXPECT_EQ(mirrored->scaleX(), -1);
    EXPECT_EQ(mirrored->rotation(), 0);
}

TEST_F(NodeTest, SizeIsWhatIsSeenAndWritingItScales) {
    const auto box = std::make_shared<Container>();
    EXPECT_EQ(box->width(), 0);
    box->add(quad("a", 0, 0));
    box->add(quad("b", 30, 5));
    // The second quad starts at 30 and is 10 wide, and reaches down to 5 + 20 = 25.
    EXPECT_EQ(box->width(), 40);
    EXPECT_EQ(box->height(), 25);
    box->width(80);
    EXPECT_EQ(box->scaleX(), 2);
    box->scaleX(-1);
    box->width(20);
    // Writing a width keeps the mirroring: 20 of 40 gives a half, with the old sign.
    EXPECT_EQ(box->scaleX(), -0.5);
    box->scaleX(0);
    box->width(40);
    // With a scale of 0 the width is 0 too and gives nothing to scale from, so the unscaled width
    // of 40 is used.
    EXPECT_EQ(box->scaleX(), 1);

    box->clip(Rect{0, 0, 35, 10});
    EXPECT_EQ(box->bounds(), (Rect{0, 0, 35, 10}));

    const auto outer = std::make_shared<Container>();
    outer->x(1000);
    outer->scaleX(2);
    outer->add(box);
    stage->add(outer);
    // The clip of 35 by 10 replaces the larger content. The outer scale doubles the width to 70
    // and its place adds 1000.
    EXPECT_EQ(box->bounds(*stage), (Rect{1000, 0, 70, 10}));
    EXPECT_EQ(stage->bounds(*box), (Rect{0, 0, 35, 10}));
}

TEST_F(NodeTest, PointsGoToTheStageAndBack) {
    const auto outer = std::make_shared<Container>();
    const auto inner = quad("inner", 10, 0);
    outer->add(inner);
    outer->x(100);
    outer->rotation(pi / 2);
    stage->add(outer);
    const Point there = inner->toStage({1, 2});
    // The point (1, 2) is (11, 2) in the outer container. A quarter turn makes it (-2, 11), and
    // the outer x of 100 moves it to (98, 11).
    EXPECT_NEAR(there.x, 98, 1e-5);
    EXPECT_NEAR(there.y, 11, 1e-5);
    const Point back = inner->fromStage(there);
    EXPECT_NEAR(back.x, 1, 1e-5);
    EXPECT_NEAR(back.y, 2, 1e-5);
}

TEST_F(NodeTest, TheUppermostNodeThatCanBeTouchedIsHit) {
    const auto below = quad("below"), above = quad("above", 5, 5);
    const auto box = std::make_shared<Container>();
    box->add(below);
    box->add(above);
    stage->add(box);
    // Lies in both quads: the lower one covers 0 to 10 across and the upper one 5 to 15.
    const Point both{7, 7};
    EXPECT_EQ(stage->hitTest(both), above.get());
    EXPECT_EQ(stage->hitTest({2, 2}), below.get());
    EXPECT_EQ(stage->hitTest({500, 500}), nullptr);

    above->alpha(0);  // not seen, but there
    EXPECT_EQ(stage->hitTest(both), above.get());
    above->touchable(false);
    EXPECT_EQ(stage->hitTest(both), below.get());
    above->touchable(true);
    above->visible(false);
    EXPECT_EQ(stage->hitTest(both), below.get());
    above->visible(true);
    // Squeezed to no width, the node covers no point, and its matrix cannot be inverted to find
    // one.
    above->scaleX(0);
    EXPECT_EQ(stage->hitTest(both), below.get());
    // Switching off touches for a container covers its children too, though they are touchable
    // themselves.
    box->touchable(false);
    EXPECT_EQ(stage->hitTest(both), nullptr);
}

TEST_F(NodeTest, ClipsCutOffTouchesInTheirOwnSpace) {
    const auto list = std::make_shared<Container>(), row = std::make_shared<Container>();
    const auto item = quad("item");
    row->add(item);
    list->add(row);
    stage->add(list);
    list->x(100);
    list->clip(Clip{{0, 0, 8, 8}, 4});
    row->clip(Rect{4, 0, 100, 100});
    EXPECT_EQ(stage->hitTest({105, 5}), item.get());
    EXPECT_EQ(stage->hitTest({109, 5}), nullptr);
    // In the list this is (3, 5), inside its clip of 8 by 8 but left of the row's, which starts at
    // 4. The one before is at 9 and misses the list's own clip. A point has to pass the clips of
    // its ancestors, each in that node's own space.
    EXPECT_EQ(stage->hitTest({103, 5}), nullptr);
    row->clip(std::nullopt);
    EXPECT_EQ(stage->hitTest({103, 5}), item.get());
}

}  // namespace
}  // namespace marovell
