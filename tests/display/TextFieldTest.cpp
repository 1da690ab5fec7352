/*
 * Measures text fields and reads the patches they would paint, to check sizes, places of letters,
 * carets, effects and the pages that hold the pictures of letters. A changed text, width or style
 * counts at the next reading, with no frame in between. Only the test of pixel density needs a
 * stage, since scale and density there decide how large a letter is drawn. Expected places come
 * from a second, fresh field or from the numbers of a small bitmap font.
 */
#include "display/TextField.h"

#include "display/Stage.h"
#include "display/drawing/Page.h"
#include "display/text/BitmapFont.h"
#include "support/GameFonts.h"
#include "support/TestWorld.h"

namespace marovell {
namespace {

// Opens the painting of a field to the tests: paint fills the list that patches() returns, so
// places, inks and pages can be compared without a screen.
class PaintedText : public TextField {
public:
    using TextField::TextField;

    std::vector<Patch> patches() const {
        std::vector<Patch> patches;
        paint(patches);
        return patches;
    }
};

class TextFieldTest : public testing::Test {
protected:
    TextFieldTest() { addGameFonts(fonts); }

    // Made before the reference below is fetched, since a new world starts without fonts, as the
    // test of missing fonts shows.
    TestWorld world;
    Fonts& fonts = Fonts::getInstance();
};

TEST_F(TextFieldTest, ItsSizeIsKnownAsSoonAsTheTextIsSet) {
    TextField field(200, 40, "100", "nanumgothic", 20);
    EXPECT_EQ(field.width(), 200);
    EXPECT_EQ(field.height(), 40);

    field.autoSize(AutoSize::both);
    const double width = field.width();
    EXPECT_NEAR(width, 36, 4);
    EXPECT_NEAR(field.height(), 23, 0.01);
    field.text("100100");
    EXPECT_NEAR(field.width(), 2 * width, 0.01);
    // The width includes the scale, so twice the text at half the scale is as wide as the first
    // one.
    field.scaleX(0.5);
    EXPECT_NEAR(field.width(), width, 0.01);
}

TEST_F(TextFieldTest, AChangedTextStandsWhereANewOneDoes) {
    PaintedText counter(200, 40, "", "nanumgothic", 20);
    // The counter keeps replacing its text, while the fresh field has never held another, so any
    // place left over from an old text shows as a difference. The texts below change digits,
    // length, blanks and lines, and return to "12345" both after a line break and after Thai
    // marks.
    const auto expectPlaces = [&](const char* text) {
        counter.text(text);
        PaintedText fresh(200, 40, text, "nanumgothic", counter.size());
        fresh.horizontalAlign(counter.horizontalAlign());
        const std::vector<Patch> now = counter.patches(), wanted = fresh.patches();
        // Leaves the lambda if the counts differ, so that the loop cannot read past the shorter
        // list.
        ASSERT_EQ(now.size(), wanted.size()) << text;
        for (std::size_t i = 0; i < now.size(); ++i) {
            EXPECT_EQ(now[i].left, wanted[i].left) << text << ", letter " << i;
            EXPECT_EQ(now[i].top, wanted[i].top) << text << ", letter " << i;
        }
    };
    for (const char* text : {"1,234", "5,678", "5 678", "12,345", "1\n234", "12345", "WiWiW", "ก็๑๒๓", "12345"}) {
        expectPlaces(text);
    }
    counter.horizontalAlign(HorizontalAlign::left);
    expectPlaces("67890");
    counter.size(24);
    expectPlaces("12345");
}

TEST_F(TextFieldTest, AFontIsKnownInAnyCaseAndAWrongOneIsAnError) {
    std::string errors;
    // Set before the first look-up, so the empty string below proves that another case of the name
    // raises no error.
    world.loop.onError = [&](std::string_view message) { errors += message; };
    EXPECT_EQ(fonts.typeface("NanumGothic")->regular, fonts.typeface("nanumgothic")->regular);
    EXPECT_EQ(errors, "");
    // An unknown name is reported, but still gives fonts to write with.
    EXPECT_FALSE(fonts.typeface("lobyfont")->regular.empty());
    EXPECT_NE(errors.find("there is no font \"lobyfont\""), errors.npos);
}

TEST_F(TextFieldTest, WritingItsSizeChangesTheBoxAndNotTheLetters) {
    TextField field(200, 40, "Leave the table?", "nanumgothic", 20);
    field.scaleX(2);
    field.autoSize(AutoSize::downwards);
    const double oneLine = field.height();
    // At scale 2 a width of 200 leaves a box of 100 units, too narrow for the sentence, which
    // therefore takes two lines. The scale stays as it was.
    field.width(200);
    EXPECT_EQ(field.width(), 200);
    EXPECT_EQ(field.scaleX(), 2);
    EXPECT_NEAR(field.height(), 2 * oneLine, 0.01);

    field.scaleX(0);  // about to pop up
    // No box times a scale of zero is 300 wide, so the number must count as the width of the box
    // itself.
    field.width(300);
    field.scaleX(1);
    EXPECT_EQ(field.width(), 300);
}

TEST_F(TextFieldTest, WithoutFontsItIsEmptyUntilTheyCome) {
    TestWorld other;
    TextField field(200, 40, "100");
    field.autoSize(AutoSize::both);
    EXPECT_EQ(field.width(), 0);
    // Asks for the instance again, since the fixture's reference was fetched before the second
    // world was made. The field itself is not touched and must notice the fonts on its own.
    addGameFonts(Fonts::getInstance());
    EXPECT_GT(field.width(), 0);
}

TEST_F(TextFieldTest, ACaretStandsBetweenLetters) {
    TextField field(200, 100, "año\n\n1", "nanumgothic", 20);
    field.horizontalAlign(HorizontalAlign::left);
    field.verticalAlign(VerticalAlign::top);
    // Byte offsets: ñ takes bytes 1 and 2, so there is no caret at 2. The first line ends at 4,
    // the empty line is at 5, and 6 and 7 are the two sides of the last digit.
    const std::size_t letters[] = {0, 1, 3, 4, 5, 6, 7};
    // Lies to the left of the first caret, so that index 0 passes the check for progress too.
    Rect before{-1, 0, 0, 0};
    for (const std::size_t index : letters) {
        const Rect caret = field.caret(index);
        EXPECT_TRUE(caret.y > before.y || caret.x > before.x) << index;
        // One unit further down is within the line and not on its upper edge.
        EXPECT_EQ(field.indexAt({caret.x, caret.y + 1}), index);
        before = caret;
    }
    EXPECT_EQ(field.indexAt({-50, -50}), 0U);
    EXPECT_EQ(field.indexAt({500, 500}), 7U);
    // A point to the right of the first line belongs to its end, before the line break.
    EXPECT_EQ(field.indexAt({500, 1}), 4U);
}

TEST_F(TextFieldTest, EffectsAreDrawnBehindAllLetters) {
    PaintedText field(200, 40, "A B", "nanumgothic", 20, 0xFF0000);
    ASSERT_EQ(field.patches().size(), 2U);

    // Set in the opposite order to the one expected below, so the order of painting cannot come
    // from the order of these calls.
    field.outline(TextOutline{0x00FF00});
    field.shadow(TextShadow{0x0000FF, 0.5});
    field.glow(TextGlow{0xFFFFFF});
    std::vector<Ink> inks;
    for (const Patch& patch : field.patches()) inks.push_back(patch.ink);
    const Ink glow(0xFFFFFF), shadow(0x0000FF, 0.5), outline(0x00FF00), letter(0xFF0000);
    // Each layer has two patches, as the blank paints none. Since the layers are not mixed, the
    // glow of B cannot cover the letter A. The extra parentheses keep the commas in the braces
    // from splitting the macro's argument.
    EXPECT_EQ(inks, (std::vector{glow, glow, shadow, shadow, outline, outline, letter, letter}));
}

TEST_F(TextFieldTest, LettersAreDrawnForThePixelsThatTheyCover) {
    const auto stage = std::make_shared<Stage>();
    const auto field = std::make_shared<PaintedText>(200, 100, "M", "nanumgothic", 50);
    stage->add(field);
    // Gives the width of the letter in page pixels after some frames. With zero frames it reads
    // what the last update left.
    const auto pixels = [&](int frames = 3) {
        for (int frame = 0; frame < frames; ++frame) stage->drawList().update();
        const Patch letter = field->patches()[0];
        return (letter.pageRight - letter.pageLeft) / Patch::steps;
    };
    const int usual = pixels();
    stage->density(2);
    EXPECT_NEAR(pixels(), 2 * usual, 5);
    // Half the scale at twice the density needs as many pixels as at the start.
    stage->scaleX(0.5);
    stage->scaleY(0.5);
    EXPECT_EQ(pixels(), usual);

    // Letters that pop up from a tiny size, or come down from a huge one, are not drawn for that size all the way.
    for (const double start : {0.1, 8.0}) {
        // Five frames, of which only the last has full size. As pixels(0) adds none, the letter
        // must by then be drawn for density 2 at scale 1.
        for (const double scale : {start, start, start, 0.9, 1.0}) {
            stage->scaleX(scale);
            stage->scaleY(scale);
            stage->drawList().update();
        }
        EXPECT_NEAR(pixels(0), 2 * usual, 5) << start;
    }
}

TEST_F(TextFieldTest, ABitmapFontShowsPartsOfItsTexture) {
    const std::string description = R"(<?xml version="1.0"?><font>
        <info face="money" size="-40"/><common lineHeight="50" base="40" scaleW="128" scaleH="64"/>
        <pages><page id="0" file="money.png"/></pages>
        <chars count="2">
            <char id="49" x="0" y="0" width="20" height="40" xoffset="2" yoffset="5" xadvance="24"/>
            <char id="48" x="32" y="8" width="16" height="32" xoffset="0" yoffset="10" xadvance="20"/>
        </chars>
        <kernings count="1"><kerning first="49" second="48" amount="-4"/></kernings></font>)";
    const auto page = std::make_shared<Page>(Pixels(256, 256));
    // The font's picture begins at 128, 64 on a larger page, so the places in the description must
    // be shifted by that much.
    const auto region = std::make_shared<Texture>(page, Rect{128, 64, 128, 64}, Point{}, 128, 64);
    fonts.add("money", std::make_shared<BitmapFont>(description, region));

    PaintedText field(100, 50, "10", "money", 20, 0xFFEA79);
    field.autoSize(AutoSize::both);
    EXPECT_EQ(field.width(), 20);  // half of 24 - 4 + 20
    EXPECT_EQ(field.height(), 25);

    const std::vector<Patch> patches = field.patches();
    ASSERT_EQ(patches.size(), 2U);
    EXPECT_EQ(patches[1].page, page.get());
    // The 0 lies at 32, 8 in the picture and is 32 high, which puts its left edge at 160 and its
    // bottom at 104 on the page.
    EXPECT_EQ(patches[1].pageLeft, (128 + 32) * Patch::steps);
    EXPECT_EQ(patches[1].pageBottom, (64 + 8 + 32) * Patch::steps);
    EXPECT_EQ(patches[1].ink, Ink(0xFFEA79));
    // The font is made for size 40 and shown at 20, which halves its numbers: the offsets 2 and 5
    // become 1 and 2.5. The 0 begins at (24 - 4) / 2 = 10 and is 16 / 2 = 8 wide.
    EXPECT_FLOAT_EQ(patches[0].left, 1);
    EXPECT_FLOAT_EQ(patches[0].top, 2.5F);
    EXPECT_FLOAT_EQ(patches[1].left, 10);
    EXPECT_FLOAT_EQ(patches[1].right, 18);

    field.text(" 10");  // the font has no blank, and needs none
    EXPECT_EQ(field.patches().size(), 2U);
    EXPECT_EQ(field.patches()[0].page, page.get());
    EXPECT_THROW(BitmapFont("<font/>", region), std::runtime_error);
    EXPECT_THROW(BitmapFont("1,2,3", region), std::runtime_error);
}

TEST_F(TextFieldTest, PicturesOfLettersStayAsLongAsATextShowsThem) {
    PaintedText still(200, 40, "Still", "nanumgothic", 20);
    const std::vector<Patch> shown = still.patches();
    const PaintedText large(1000, 1000, "MWQGODNHBRAVXKUSEPCZ&%", "nanumgothic", 700);
    large.patches();  // more than the atlas holds at a time
    // The first field keeps its page although the atlas has begun anew. Painting that field again
    // moves it to the page that new texts use, so that check comes last.
    EXPECT_EQ(shown[0].page->width(), TileGrid::inner);
    const PaintedText later(200, 40, "Still", "nanumgothic", 20);
    EXPECT_NE(later.patches()[0].page, shown[0].page);
    EXPECT_EQ(still.patches()[0].page, later.patches()[0].page);

    // The atlas begins anew between two parts of a text that have the same style.
    PaintedText marked(1000, 1000, "M<b>WQGODNHBRAVXKUSEPCZ&amp;%</b>M", "nanumgothic", 690);
    marked.markup(true);
    // The same plain M stands before and after the bold part, and the page of the first one must
    // outlast the new beginning of the atlas.
    for (const Patch& patch : marked.patches()) EXPECT_GT(patch.page->width(), 0);
}

}  // namespace
}  // namespace marovell
