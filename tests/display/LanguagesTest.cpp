/*
 * Checks how texts in several languages become glyphs: which font is chosen, how wide they run,
 * where lines may break and how accents are drawn. The fixture loads the fonts; set() shapes plain
 * text and setMarked() text with markup, both into the same ShapedText, so a result has to be read
 * before the next call. Font choice is read from its styles, width from its glyphs. The tests on
 * accents and line breaks skip shaping and ask the font or the breaker directly.
 */
#include "display/text/TextLayout.h"
#include "display/text/TrueTypeFont.h"
#include "support/GameFonts.h"
#include "support/TestWorld.h"

namespace marovell {
namespace {

// Texts of the game's nine languages in its own typefaces.
class LanguagesTest : public testing::Test {
protected:
    // The members are ready before this body runs, with the world first, so fonts already refers
    // to the instance that gets filled.
    LanguagesTest() { addGameFonts(fonts); }

    void set(std::string_view text, const std::string& font = "nanumgothic") {
        shaped.set(text, false, *fonts.typeface(font), 0, fonts.lineBreaks());
    }
    void setMarked(std::string_view text) {
        shaped.set(text, true, *fonts.typeface("nanumgothic"), 0xFFFFFF, fonts.lineBreaks());
    }
    std::shared_ptr<Font> font(const std::string& name) { return fonts.typeface(name)->regular.front(); }

    // Gives one font per style, in the order of the styles. Comparing the shared pointers asks for
    // the very same font, not for an equal one.
    std::vector<std::shared_ptr<Font>> used() const {
        std::vector<std::shared_ptr<Font>> used;
        for (const TextStyle& style : shaped.styles()) used.push_back(style.font);
        return used;
    }
    float width() const {
        float width = 0;
        for (const TextGlyph& glyph : shaped.glyphs()) width += glyph.advance;
        return width;
    }

    TestWorld world;
    Fonts& fonts = Fonts::getInstance();
    ShapedText shaped;
};

TEST_F(LanguagesTest, ATextIsSetWhollyInAFontThatHasItsLetters) {
    struct Case {
        const char* text;
        std::vector<std::string> fonts;
    };
    // One missing letter moves the whole text to the next font, so that it does not mix two
    // designs: "Möchten" stays in the first font, but the capital "Ä" takes its sentence to
    // notosans. Thai needs two fonts, as its letters are in one of their own. If no font has a
    // letter, the text stays in the first.
    const Case cases[] = {
        {"Leave the table?", {"nanumgothic"}},
        {"게임을 나가시겠습니까? OK", {"nanumgothic"}},
        {"Voulez-vous quitter la table à présent ?", {"nanumgothic"}},
        {"Möchten Sie den Tisch verlassen?", {"nanumgothic"}},
        {"ÄRGERLICH: 7 übrig", {"notosans"}},
        {"Vuoi lasciare il tavolo? Così è", {"notosans"}},
        {"Bạn có muốn rời bàn không?", {"notosans"}},
        {"Deseja sair? Não, obrigado", {"notosans"}},
        {"¿Quieres salir de la mesa, señor?", {"nanumgothic"}},
        {"Blackjack ที่โต๊ะ 7", {"notosans", "notosansthai"}},
        {"No such letter \U0001F0A1", {"nanumgothic"}},  // a playing card that no font has
    };
    for (const Case& text : cases) {
        std::vector<std::shared_ptr<Font>> expected;
        for (const std::string& name : text.fonts) expected.push_back(font(name));
        set(text.text);
        EXPECT_EQ(used(), expected) << text.text;
    }
    set("ÄRGER", "nanumgothicbold");
    // A bold text falls back to a bold font.
    EXPECT_EQ(used(), std::vector{font("notosansbold")});
}

TEST_F(LanguagesTest, TheShortWayForPlainLettersGivesTheSameText) {
    // Pairs such as "AV" and "To" are drawn closer together by kerning, so a short way that
    // skipped it would give a different width.
    for (const char* text : {"1,284,560,300", "AVATAR To. Yes, LT V.", "Müßig, où? «É»", "축하합니다! 1등"}) {
        set(text);
        const float plain = width();
        setMarked(text);
        EXPECT_NEAR(width(), plain, 1e-4) << text;
    }
}

TEST_F(LanguagesTest, CapitalsWithAccentsAreAsHighAsPlainOnes) {
    constexpr float size = 100;
    for (const char* name : {"nanumgothic", "nanumgothicbold", "notosans"}) {
        const auto face = std::dynamic_pointer_cast<TrueTypeFont>(font(name));
        const auto top = [&](char32_t letter) { return face->draw(face->letter(letter).glyph, {size}, 0).top; };
        // The mark of this letter hangs below, so its top should be that of a plain C, give or
        // take 2 at a size of 100.
        EXPECT_NEAR(top(U'Ç'), top(U'C'), 2) << name;
        EXPECT_GT(top(U'É'), top(U'E') + 12) << name;
        // The accent must stay below the ascent, or it would stick out of the top of its line.
        EXPECT_LT(top(U'É'), size * face->ascent()) << name;
    }
}

TEST_F(LanguagesTest, AnOutlineRunsAroundAccentsToo) {
    constexpr float size = 100, outline = 5;
    for (const char* name : {"nanumgothic", "nanumgothicbold", "notosansbold"}) {
        const auto face = std::dynamic_pointer_cast<TrueTypeFont>(font(name));
        for (char32_t letter = U'À'; letter <= U'ÿ'; ++letter) {
            const std::uint32_t glyph = face->letter(letter).glyph;
            // Glyph 0 is what a font gives for a letter it lacks.
            if (glyph == 0) continue;
            const int plain = face->draw(glyph, {size}, 0).top, outlined = face->draw(glyph, {size, outline}, 0).top;
            // An outline of 5 should lift the top by 5. If it ran around the base letter alone,
            // the accent would keep its old top and the difference would be near 0.
            EXPECT_NEAR(outlined - plain, outline, 1) << name << ", letter " << std::hex << int(letter);
        }
    }
}

TEST_F(LanguagesTest, ThaiBreaksBetweenItsWords) {
    const std::u32string text = U"คุณได้รับชิปฟรี";  // "you get free chips", written without blanks
    const std::vector<bool> breaks = fonts.lineBreaks().after(text);
    std::vector<std::size_t> words;
    for (std::size_t i = 0; i < breaks.size(); ++i) {
        // An entry says that a line may end after that letter, so one more is the number of
        // letters before the break. The text has 15 letters in five words of three; its end is not
        // reported as a break.
        if (breaks[i]) words.push_back(i + 1);
    }
    EXPECT_EQ(words, (std::vector<std::size_t>{3, 6, 9, 12}));
}

TEST_F(LanguagesTest, ThaiMarksStandOverTheirLetters) {
    set("กี่");  // one consonant, a vowel above it and a tone above both
    const float whole = width();
    ASSERT_EQ(shaped.glyphs().size(), 3U);
    set("ก");
    // The vowel and the tone have glyphs but add nothing to the width.
    EXPECT_FLOAT_EQ(width(), whole);
}

TEST_F(LanguagesTest, MarkupGivesBoldAndColor) {
    setMarked("You won <font color=\"#FFEA79\">1,500 <b>chips</b></font>!<br/>a < b &amp; c <i>d</i></b>");
    // Three styles are enough, since the text after the colored part goes back to the first one.
    const std::vector<TextStyle> expected = {
        {font("nanumgothic"), 0xFFFFFF}, {font("nanumgothic"), 0xFFEA79}, {font("nanumgothicbold"), 0xFFEA79}};
    EXPECT_EQ(shaped.styles(), expected);
    // Counts one glyph per character, the line break included. The lone "<" stays, "&amp;" becomes
    // one character, and the unknown tag and the surplus closing one vanish.
    EXPECT_EQ(shaped.glyphs().size(), std::string_view("You won 1,500 chips!\na < b & c d").size());
}

TEST_F(LanguagesTest, BrokenTextIsShownAsFarAsItGoes) {
    // Bytes that are not valid UTF-8, a letter cut off in the middle, an encoded surrogate, a form
    // that is too long, and tags that do not close. Each must still leave something to show, with
    // markup and without.
    for (const char* text :
         {"\xFF\xC3", "a\xE2\x82", "\xED\xA0\x80", "\xF8\x88\x80\x80\x80", "<font color=#12>x", "<"}) {
        set(text);
        EXPECT_FALSE(shaped.glyphs().empty()) << text;
        setMarked(text);
        EXPECT_FALSE(shaped.glyphs().empty()) << text;
    }
}

}  // namespace
}  // namespace marovell
