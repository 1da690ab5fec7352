/*
 * Checks that a CClipSprite shows one texture of a list that it shares with its maker, using
 * textures of different widths so that the width tells which one is shown.
 */
#include "ui/clips/CClipSprite.h"

#include <gtest/gtest.h>

#include "display/drawing/Page.h"
#include "support/TestWorld.h"

namespace marovell {
namespace {

TEST(ClipSprites, ShowOnePictureOfTheirList) {
    TestWorld world;
    const auto textures = std::make_shared<std::vector<TexturePtr>>();
    for (int i = 0; i < 10; ++i) {
        textures->push_back(std::make_shared<Texture>(std::make_shared<Page>(Pixels(i + 1, 1))));
    }
    const TexturePtr extra = std::make_shared<Texture>(std::make_shared<Page>(Pixels(99, 1)));
    const auto clip = std::make_shared<CClipSprite>(textures);
    const auto shown = [&clip] { return clip->width(); };  // the first picture is 1 wide, and so on
    EXPECT_EQ(shown(), 1);
    // An index outside the list is moved to its nearest end: -2 shows the first picture, 25 the
    // last.
    for (const auto& [index, width] : {std::pair(3, 4), {-2, 1}, {25, 10}}) {
        clip->gotoAndStop(index);
        EXPECT_EQ(shown(), width);
    }

    clip->addTexture(extra);
    clip->addTexture(nullptr);
    // The list now holds 11 textures, as null isn't added, and this returns the last index, not
    // the count.
    EXPECT_EQ(clip->totoalFrame(), 10u);
    EXPECT_TRUE(clip->containsTexture(extra));
    EXPECT_FALSE(clip->containsTexture(nullptr));
    clip->gotoAndStop(10);
    EXPECT_EQ(shown(), 99);

    clip->removeTexture(extra);
    EXPECT_EQ(shown(), 0);
    // Ten textures are left, so index 10 is past the end and removes nothing. Removing index 0
    // then leaves nine, and the one 2 wide comes first.
    clip->removeTextureAt(10);
    clip->removeTextureAt(0);
    EXPECT_EQ(clip->gs_vImages().size(), 9u);
    clip->gotoAndStop(0);
    EXPECT_EQ(shown(), 2);

    clip->dispose();
    EXPECT_TRUE(textures->empty());
}

}  // namespace
}  // namespace marovell
