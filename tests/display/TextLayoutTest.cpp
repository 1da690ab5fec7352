/*
 * Shapes short texts with a font of equal letters, places them in a box and compares lines, sizes
 * and glyph positions with sums that can be done by hand. A text goes to ShapedText first.
 * TextLayout then takes it with the format, chooses the lines and writes the places into the
 * shaped glyphs. A test reuses the same members for each text, so layout and glyphs tell of the
 * last one.
 */
#include "display/text/TextLayout.h"

namespace marovell {
namespace {

// Every letter is half an em wide; "é" is missing. A line is one em high.
class SquareFont : public Font {
public:
    SquareFont() {
        // With these numbers the baseline of a line of size 10 lies 7.5 below its top.
        m_ascent = 0.75F;
        m_descent = 0.25F;
        m_lineHeight = 1;
    }

    const std::shared_ptr<GlyphSheet>& sheet(const GlyphLook&) override { return m_noPictures; }

private:
    // The code itself serves as the glyph, which lets lines() turn glyphs back into letters. Zero
    // stands for a missing one.
    Letter findLetter(char32_t code) override { return {code == U'é' ? 0 : code, 0.5F}; }
    float findKerning(char32_t left, char32_t right) override { return left == 'A' && right == 'V' ? -0.25F : 0; }

    std::shared_ptr<GlyphSheet> m_noPictures;
};

class TextLayoutTest : public testing::Test {
protected:
    TextLayoutTest() {
        // A letter is 5 wide at this size, so the box has room for 20 letters in a line and for 5
        // lines.
        format.size = 10;
        format.width = 100;
        format.height = 50;
        format.horizontalAlign = HorizontalAlign::left;
        format.verticalAlign = VerticalAlign::top;
    }

    // The lines as they are read, without the blanks at their ends.
    std::vector<std::string> lines(const std::string& text) {
        shaped.set(text, false, {{font}, {font}}, 0, breaks);
        layout.place(shaped, format);
        std::vector<std::string> lines;
        for (const TextLayout::Line& line : layout.lines()) {
            std::string read;
            for (std::size_t i = line.begin; i < line.end; ++i) read += static_cast<char>(shaped.glyphs()[i].glyph);
            // If there are only blanks, the search gives npos, and npos + 1 is 0, so the whole
            // string is erased.
            read.erase(read.find_last_not_of(" \n") + 1);
            lines.push_back(read);
        }
        return lines;
    }

    std::shared_ptr<Font> font = std::make_shared<SquareFont>();
    LineBreaks breaks;
    ShapedText shaped;
    TextLayout layout;
    TextFormat format;
};

using Lines = std::vector<std::string>;

TEST_F(TextLayoutTest, BreaksLinesBetweenWords) {
    format.width = 30;  // six letters
    // Blanks at a break may hang over the edge. A word longer than a line begins a new one and is
    // torn after six letters. A line may end behind a hyphen, but not behind the minus of "-500".
    // A lone question mark takes the word before it along, as in "lors ?", unless that word
    // already begins the line. A line break at the end leaves an empty line.
    const std::pair<const char*, Lines> cases[] = {
        {"", {""}},
        {"one", {"one"}},
        {"one two", {"one", "two"}},
        {"a bc de", {"a bc", "de"}},
        {"123456 78", {"123456", "78"}},
        {"123456   78", {"123456", "78"}},
        {"12345678", {"123456", "78"}},
        {"a 12345678", {"a", "123456", "78"}},
        {"spin-and-go", {"spin-", "and-go"}},
        {"one\ntwo\n", {"one", "two", ""}},
        {"\n\none", {"", "", "one"}},
        {"alors ?", {"alors", "?"}},
        {"a lors ?", {"a", "lors ?"}},
        {"ab -500", {"ab", "-500"}},
    };
    for (const auto& [text, expected] : cases) EXPECT_EQ(lines(text), expected) << text;
}

TEST_F(TextLayoutTest, LeavesNoWordAloneUnderAParagraphUnlessItBeginsAtTheLeft) {
    format.width = 60;  // twelve letters
    // Filling the first line would leave "ten" alone under "one two six", so "six" moves down with
    // it. Each paragraph is judged by itself: "be" stays alone because line breaks surround it.
    const std::pair<const char*, Lines> cases[] = {
        {"one two six ten", {"one two", "six ten"}},
        {"one two six seven", {"one two six", "seven"}},  // long enough
        {"123456789012 a", {"123456789012", "a"}},        // there is no better way
        {"one two six ten\nbe\n", {"one two", "six ten", "be", ""}},
        {"be\none two six ten", {"be", "one two", "six ten"}},
        {"1234567890123456 a b", {"123456789012", "3456 a b"}},
    };
    format.horizontalAlign = HorizontalAlign::center;
    for (const auto& [text, expected] : cases) EXPECT_EQ(lines(text), expected) << text;
    // Belongs to the last case, whose longest line has twelve letters of 5.
    EXPECT_EQ(layout.textWidth(), 60);

    format.horizontalAlign = HorizontalAlign::right;
    EXPECT_EQ(lines("one two six ten"), (Lines{"one two", "six ten"}));
    format.horizontalAlign = HorizontalAlign::left;
    EXPECT_EQ(lines("one two six ten"), (Lines{"one two six", "ten"}));
}

TEST_F(TextLayoutTest, TheBoxFollowsTheTextOnTheChosenSides) {
    struct Case {
        AutoSize autoSize;
        float width, height;
    };
    // The text needs 35 in one line. A fixed width of 30 breaks it into two lines, which are 20
    // high, while a width that may grow keeps it in one. A side that is not free keeps its number
    // from the format.
    for (const Case& sizes : {Case{AutoSize::none, 30, 50}, Case{AutoSize::sideways, 35, 50},
                              Case{AutoSize::downwards, 30, 20}, Case{AutoSize::both, 35, 10}}) {
        format.width = 30;
        format.autoSize = sizes.autoSize;
        lines("one two");
        EXPECT_EQ(layout.width(), sizes.width);
        EXPECT_EQ(layout.height(), sizes.height);
    }
}

TEST_F(TextLayoutTest, AlignsEachLineAndTheWholeText) {
    format.horizontalAlign = HorizontalAlign::right;
    format.verticalAlign = VerticalAlign::bottom;
    lines("one\nfour ");
    // "one" is 15 wide and begins at 100 - 15. The two lines fill the lowest 20 of 50, so the
    // first baseline is at 30 + 7.5.
    EXPECT_EQ(shaped.glyphs()[0].x, 85);
    EXPECT_EQ(shaped.glyphs()[0].y, 37.5F);
    // Glyph 4 is the f, as the line break has a glyph too. The blank at the end does not count,
    // which gives 100 - 20.
    EXPECT_EQ(shaped.glyphs()[4].x, 80);
    EXPECT_EQ(shaped.glyphs()[4].y, 47.5F);

    format.horizontalAlign = HorizontalAlign::center;
    format.verticalAlign = VerticalAlign::center;
    lines("four");
    // Across it is (100 - 20) / 2, and down (50 - 10) / 2 + 7.5.
    EXPECT_EQ(shaped.glyphs()[0].x, 40);
    EXPECT_EQ(shaped.glyphs()[0].y, 27.5F);
}

TEST_F(TextLayoutTest, ShrinksUntilAllFits) {
    format.autoScale = true;
    format.width = 40;
    format.height = 10;
    EXPECT_EQ(lines("leave it"), Lines{"leave it"});
    EXPECT_EQ(layout.size(), 10);
    EXPECT_EQ(lines("leave the table"), Lines{"leave the table"});
    // Fifteen letters take 37.5 at size 5, but would take 41.25 at 5.5.
    EXPECT_EQ(layout.size(), 5);

    format.height = 16;  // room for two lines of size 8
    EXPECT_EQ(lines("leave the table"), (Lines{"leave the", "table"}));
    EXPECT_EQ(layout.size(), 8);

    // Words are not torn, they shrink.
    EXPECT_EQ(lines("surrendering"), Lines{"surrendering"});
    // Twelve letters take 39 at this size and 42 at 7. Size 8 would have fitted in two lines, but
    // only with the word torn.
    EXPECT_EQ(layout.size(), 6.5F);
}

TEST_F(TextLayoutTest, KernsPairs) {
    format.autoSize = AutoSize::both;
    lines("AVAV");
    // Each of the two AV pairs takes 2.5 from the 20, and the VA between them takes nothing.
    EXPECT_EQ(layout.width(), 15);
    lines("A V");
    // The blank parts the pair, so the three glyphs keep their full 15.
    EXPECT_EQ(layout.width(), 15);
}

}  // namespace
}  // namespace marovell
