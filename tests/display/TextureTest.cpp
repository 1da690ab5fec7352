/*
 * Checks which piece of a page an image or sliced image paints and where it lands, and how a clip
 * runs through its textures. Pixels on the page and units of a node are kept apart: a texture
 * leads from one to the other by its pixels per unit and by the margin that an atlas has cut off.
 * Patches are turned into short strings, so that one comparison covers both sides.
 */
#include "display/Texture.h"

#include "display/FrameClip.h"
#include "display/SlicedImage.h"
#include "display/Textures.h"
#include "display/drawing/Page.h"
#include "support/TestWorld.h"

namespace marovell {
namespace {

// Tells what a node would draw.
template <class Kind>
struct Shown : Kind {
    using Kind::Kind;
    std::vector<Patch> patches() const {
        std::vector<Patch> painted;
        // Kind is a template parameter, so a plain paint would not be looked up in it.
        Kind::paint(painted);
        return painted;
    }
};

// Gives place and size on the page in pixels, then the same on the node in units, as in "40,60
// 60x40 at 10,0 30x20". Fractions are cut off.
std::string describe(const Patch& patch) {
    const double pixel = Patch::steps;
    const auto numbers = [](double x, double y, double right, double bottom) {
        return std::to_string(int(x)) + "," + std::to_string(int(y)) + " " + std::to_string(int(right - x)) + "x" +
               std::to_string(int(bottom - y));
    };
    return numbers(patch.pageLeft / pixel, patch.pageTop / pixel, patch.pageRight / pixel, patch.pageBottom / pixel) +
           " at " + numbers(patch.left, patch.top, patch.right, patch.bottom);
}

class TextureTest : public testing::Test {
protected:
    TestWorld world;
    std::shared_ptr<Page> page = std::make_shared<Page>(Pixels(128, 128));
    // 40 x 20 units at two pixels each, of which an atlas has kept the part from 10, 0 on.
    TexturePtr trimmed = std::make_shared<Texture>(page, Rect{40, 60, 60, 40}, Point{20, 0}, 80, 40, 2);
    TexturePtr square = std::make_shared<Texture>(page, Rect{0, 0, 30, 30}, Point{}, 30, 30);
};

TEST_F(TextureTest, WhatAnAtlasCutOffStillCounts) {
    Shown<Image> image(trimmed);
    EXPECT_EQ(image.width(), 40);
    // At two pixels each, the margin of 20 pixels becomes 10 units, and 60 x 40 pixels become 30 x
    // 20.
    EXPECT_EQ(describe(image.patches().at(0)), "40,60 60x40 at 10,0 30x20");

    Shown<Image> part(trimmed->part({5, 5, 15, 10}));
    EXPECT_EQ(part.width(), 15);
    // The part spans pixels 10 to 40 of the whole picture, which the atlas has kept only from 20
    // on. So 20 pixels remain, from 40 on the page, and are drawn 5 units in.
    EXPECT_EQ(describe(part.patches().at(0)), "40,70 20x20 at 5,0 10x10");
    // Ends at pixel 10, wholly within the margin that was cut off.
    EXPECT_TRUE(Shown<Image>(trimmed->part({0, 0, 5, 5})).patches().empty());
}

TEST_F(TextureTest, AnImageKeepsItsSizeUntilItIsToldToTakeTheNewOne) {
    Shown<Image> image;
    EXPECT_EQ(image.width(), 0);
    EXPECT_TRUE(image.patches().empty());
    image.texture(square);
    // The first texture gives the empty image its size, and later ones leave it alone.
    EXPECT_EQ(image.width(), 30);
    image.texture(trimmed);
    EXPECT_EQ(image.width(), 30);
    image.takeSize();
    EXPECT_EQ(image.width(), 40);
    image.texture(nullptr);
    EXPECT_EQ(image.width(), 40);
    EXPECT_TRUE(image.patches().empty());
}

TEST_F(TextureTest, NineSlicesKeepTheirCorners) {
    Shown<NineSlice> box(square, Rect{10, 10, 10, 10});
    box.width(100);
    box.height(50);
    EXPECT_EQ(box.scaleX(), 1);
    const auto patches = box.patches();
    ASSERT_EQ(patches.size(), 9u);
    EXPECT_EQ(describe(patches[0]), "0,0 10x10 at 0,0 10x10");
    // The patches run row by row, so 4 is the middle: 100 - 20 wide and 50 - 20 high.
    EXPECT_EQ(describe(patches[4]), "10,10 10x10 at 10,10 80x30");
    EXPECT_EQ(describe(patches[8]), "20,20 10x10 at 90,40 10x10");

    box.width(10);  // no room for the middle
    // The corners would need 20 and share the 10 evenly. The middle column is left out, so patch 1
    // is now the upper right corner.
    ASSERT_EQ(box.patches().size(), 6u);
    EXPECT_EQ(describe(box.patches()[1]), "20,0 10x10 at 5,0 5x10");
    box.width(-5);
    EXPECT_TRUE(box.patches().empty());

    // Even on a mirrored and doubled node, the width reads back as it was set.
    box.scaleX(-2);
    box.width(100);
    EXPECT_EQ(box.width(), 100);
}

TEST_F(TextureTest, ThreeSlicesStretchOneWay) {
    Shown<ThreeSlice> bar(square, 14, 2);
    bar.width(100);
    ASSERT_EQ(bar.patches().size(), 3u);
    // Both ends keep their 14, which leaves 72 for the middle.
    EXPECT_EQ(describe(bar.patches()[1]), "14,0 2x30 at 14,0 72x30");
    bar.height(60);  // the ends grow with it
    EXPECT_EQ(describe(bar.patches()[0]), "0,0 14x30 at 0,0 28x60");
    // At double height each end would be 28 wide. They share the 28 instead, 14 each, and the
    // middle is left out.
    bar.width(28);
    EXPECT_EQ(describe(bar.patches()[1]), "16,0 14x30 at 14,0 14x60");

    Shown<ThreeSlice> tower(square, 14, 2, ThreeSlice::Direction::vertical);
    tower.height(50);
    EXPECT_EQ(describe(tower.patches()[1]), "0,14 30x2 at 0,14 30x22");
}

TEST_F(TextureTest, AClipPlaysTheTexturesOfAName) {
    Textures textures;
    // Added out of order, and with two names that lack the beginning asked for, to show that the
    // frames are chosen and sorted by name.
    for (const char* name : {"coin_02", "coin_01", "coin", "cup", "coin_03"}) {
        textures.add(name, std::make_shared<Texture>(page));
    }
    EXPECT_EQ(textures.find("nothing"), nullptr);
    const auto frames = textures.startingWith("coin_");
    ASSERT_EQ(frames.size(), 3u);
    EXPECT_EQ(frames[0], textures.find("coin_01"));

    const auto clip = std::make_shared<FrameClip>(frames);
    Owner listener;
    int rounds = 0;
    clip->completed().add({listener, [&] { ++rounds; }});
    // Each 17 ms lead one frame on. The third step goes from the last frame back to the first,
    // which completes a round.
    clip->advance(17ms);
    EXPECT_EQ(clip->texture(), frames[1]);
    clip->advance(17ms);
    clip->advance(17ms);
    EXPECT_EQ(clip->frame(), 0u);
    EXPECT_EQ(rounds, 1);

    clip->loop(false);
    // Long enough to run past the end. Without the loop the clip stops on its last frame and
    // reports that once, and more time changes nothing.
    clip->advance(1s);
    EXPECT_EQ(clip->frame(), 2u);
    EXPECT_FALSE(clip->playing());
    clip->advance(1s);
    EXPECT_EQ(rounds, 2);
    // A clip without frames has nothing to step through and must still bear the passing of time.
    FrameClip({}).advance(1s);
}

}  // namespace
}  // namespace marovell
