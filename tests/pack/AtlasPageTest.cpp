/*
 * Checks how pictures are laid out on an atlas page, with random boxes from a fixed seed, and how
 * a picture is cropped to what can be seen of it.
 */
#include "pack/picture/AtlasPage.h"

#include <gtest/gtest.h>

#include <random>

namespace marovell::pack {
namespace {

// Boxes that merely touch don't overlap, as the comparisons are strict.
bool overlap(const Box& a, const Box& b) {
    return a.x < b.x + b.width && b.x < a.x + a.width && a.y < b.y + b.height && b.y < a.y + a.height;
}

TEST(AtlasPage, FindsAPlaceOfItsOwnForEachPictureAndWastesLittle) {
    std::mt19937 random(7);
    for (int round = 0; round < 10; ++round) {
        std::vector<Box> boxes(60);
        double area = 0;
        for (Box& box : boxes) {
            box = {0, 0, 4 + int(random() % 300), 4 + int(random() % 200)};
            area += box.width * box.height;
        }
        const Box page = arrange(boxes, 4096);

        // At least four fifths of the page have to be covered.
        EXPECT_LT(page.width * page.height, area * 1.25);
        for (std::size_t i = 0; i < boxes.size(); ++i) {
            EXPECT_GE(std::min(boxes[i].x, boxes[i].y), 0);
            EXPECT_LE(boxes[i].x + boxes[i].width, page.width);
            EXPECT_LE(boxes[i].y + boxes[i].height, page.height);
            for (std::size_t j = 0; j < i; ++j) ASSERT_FALSE(overlap(boxes[i], boxes[j]));
        }
    }
}

TEST(AtlasPage, KeepsATransparentBorderAroundWhatCanBeSeen) {
    struct Case {
        int left, top, right, bottom;
        Box expected;
    };
    // The border of 2 is added first, then the edges move outward to even numbers: 7, 5, 12, 9
    // grows to 5, 3, 14, 11 and then to 4, 2, 14, 12, which is 10 x 10 at 4, 2. An empty picture
    // still gets a part of 2 x 2.
    for (const Case& test : {Case{7, 5, 12, 9, {4, 2, 10, 10}}, Case{0, 0, 20, 16, {-2, -2, 24, 20}},
                             Case{1, 2, 19, 15, {-2, 0, 24, 18}}, Case{0, 0, 0, 0, {0, 0, 2, 2}}}) {
        Pixels picture(20, 16);
        for (int y = test.top; y < test.bottom; ++y) {
            for (int x = test.left; x < test.right; ++x) picture.at(x, y)[3] = 1;
        }
        const Box part = visiblePart(picture, 2);
        EXPECT_EQ(std::tie(part.x, part.y, part.width, part.height),
                  std::tie(test.expected.x, test.expected.y, test.expected.width, test.expected.height));
    }
}

}  // namespace
}  // namespace marovell::pack
