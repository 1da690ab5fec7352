/*
 * Drives entries on a stage as a player would, by touches, keys and composed letters, and checks
 * their text, their caret and which entry holds the keyboard. Touches go through the stage to the
 * entry under them. Keys and letters go to an entry directly, or through the one current Keyboard
 * to the entry that holds it. Tests build on the state left by their earlier steps, so the order
 * of the lines matters.
 */
#include "display/TextEntry.h"

#include <gtest/gtest.h>

#include "display/Stage.h"
#include "support/GameFonts.h"
#include "support/TestWorld.h"

namespace marovell {
namespace {

class TextEntryTest : public testing::Test {
protected:
    TextEntryTest() { addGameFonts(Fonts::getInstance()); }

    std::shared_ptr<TextEntry> addEntry(TextEntry::Lines lines = TextEntry::Lines::one, double height = 30) {
        const auto entry = std::make_shared<TextEntry>(200, height, lines);
        stage->add(entry);
        return entry;
    }
    void tap(Point place) {
        stage->touches().began(1, place);
        stage->touches().ended(1, place);
    }

    // Made before the stage and the keyboard reference, and destroyed after the stage, as members
    // follow the order of their declaration.
    TestWorld test;
    std::shared_ptr<Stage> stage = std::make_shared<Stage>();
    Keyboard& keyboard = Keyboard::current();
};

TEST_F(TextEntryTest, TapsBringAndReleaseTheKeyboard) {
    const auto first = addEntry();
    const auto second = addEntry();
    // The entries now cover 0 to 30 and 100 to 130 downwards, so a tap at 5 meets the first, at
    // 105 the second and at 300 neither.
    second->y(100);
    EXPECT_EQ(keyboard.entry(), nullptr);
    tap({5, 5});
    EXPECT_EQ(keyboard.entry(), first.get());
    tap({5, 105});
    EXPECT_EQ(keyboard.entry(), second.get());
    tap({5, 300});
    EXPECT_EQ(keyboard.entry(), nullptr);
    // Works on an entry that does not hold the keyboard, and goes round from the last entry to the
    // first.
    second->press(Key::next);
    EXPECT_EQ(keyboard.entry(), first.get());
    first->press(Key::next);
    EXPECT_EQ(keyboard.entry(), second.get());
    first->focus();
    first->press(Key::enter);
    EXPECT_EQ(keyboard.entry(), nullptr);
    first->focus();
    first->removeFromParent();
    EXPECT_EQ(keyboard.entry(), nullptr);
    const auto early = std::make_shared<TextEntry>(200, 30);
    early->focus();  // before it is shown
    stage->add(early);
    // An entry that took the focus before it joined the stage must still lose the keyboard to a
    // tap elsewhere.
    tap({5, 300});
    EXPECT_EQ(keyboard.entry(), nullptr);
    second->focus();
    second->dispose();
    EXPECT_EQ(keyboard.entry(), nullptr);
}

TEST_F(TextEntryTest, ReportsWhatThePlayerWritesAndComposes) {
    const auto entry = addEntry();
    int changes = 0;
    entry->changed().add({test, [&] { ++changes; }});
    entry->text("ab");
    EXPECT_EQ(changes, 0);
    entry->focus();
    // Setting the text left the caret at its end, so this puts it between a and b, where the
    // composed letter will be written.
    entry->press(Key::left);
    entry->compose("\u3131");
    entry->compose("\uac00");
    EXPECT_EQ(entry->text(), "ab");
    entry->write("\uac00");
    EXPECT_EQ(entry->text(), "a\uac00b");
    entry->press(Key::backspace);
    entry->press(Key::erase);
    EXPECT_EQ(entry->text(), "a");
    // One for the write and one for each of the two erasures. Setting the text, moving the caret
    // and composing do not count.
    EXPECT_EQ(changes, 3);
}

TEST_F(TextEntryTest, TouchesPlaceTheCaretAndSelect) {
    const auto entry = addEntry();
    entry->text("hello world");
    tap({0, 15});
    entry->write("(");
    tap({199, 15});
    entry->write(")");
    EXPECT_EQ(entry->text(), "(hello world)");
    // The touch starts to the right of the text and ends outside the box on the left, which
    // selects everything in between.
    stage->touches().began(1, {150, 15});
    stage->touches().moved(1, {-50, 15});
    stage->touches().ended(1, {-50, 15});
    entry->press(Key::cut);
    EXPECT_EQ(entry->text(), "");
    entry->press(Key::paste);
    // Lands behind the first paste, so pasting leaves neither a selection nor the caret in front
    // of what it put in.
    entry->press(Key::paste);
    EXPECT_EQ(entry->text(), "(hello world)(hello world)");
}

TEST_F(TextEntryTest, ALetterStaysWhereItWasComposedAndIsWrittenOnce) {
    const auto entry = addEntry();
    const auto next = addEntry();
    next->y(100);
    const std::function<void()> endings[] = {
        [&] { tap({199, 15}); },    [&] { tap({5, 105}); },     [&] { tap({5, 300}); },
        [&] { keyboard.settle(); }, [&] { keyboard.escape(); },
    };
    // Each ending must write the composed letter at the place where it was composed, even if a tap
    // has moved the caret or given the keyboard to the other entry. The second round then sends
    // the same letter again, which must neither double it nor reach the other entry.
    for (const bool isWrittenAllTheSame : {false, true}) {
        for (const auto& end : endings) {
            entry->text("\u00e9\u00e9");
            tap({0, 15});
            keyboard.compose("\u3131");
            keyboard.compose("\uac00");
            end();
            if (isWrittenAllTheSame) keyboard.write("\uac00");
            EXPECT_EQ(entry->text(), "\uac00\u00e9\u00e9");
            EXPECT_EQ(next->text(), "");
        }
    }
    tap({199, 15});
    keyboard.compose("\uac00");
    keyboard.settle();  // by a key that writes a blank
    keyboard.write(" ");
    // Repeats the settled letter and adds nothing, even with a blank written in between. The
    // letter composed anew below does count, so only one of these two writes shows in the result.
    keyboard.write("\uac00");
    keyboard.compose("\uac00");  // the same letter once more
    keyboard.write("\uac00");
    EXPECT_EQ(entry->text(), "\uac00\u00e9\u00e9\uac00 \uac00");
}

TEST_F(TextEntryTest, KeepsTheCaretInTheBox) {
    for (const auto lines : {TextEntry::Lines::one, TextEntry::Lines::several}) {
        const auto entry = addEntry(lines, 80);
        entry->focus();
        // This makes 440 characters, and the loop below takes 500 steps to the left. The last 60
        // press against the beginning of the text, where the caret must stay in the box as well.
        for (int i = 0; i < 40; ++i) entry->write("many words ");
        const Rect box{0, 0, 200, 80};
        const auto inside = [&] {
            const Rect caret = entry->caretOnStage();
            // The caret lies wholly inside if cutting it to the box changes nothing.
            return intersection(caret, box) == caret;
        };
        EXPECT_TRUE(inside());
        for (int i = 0; i < 500; ++i) {
            entry->press(Key::left);
            ASSERT_TRUE(inside()) << i;
        }
        EXPECT_LT(entry->caretOnStage().x, 1);
        entry->press(Key::selectAll);
        EXPECT_TRUE(inside());
        entry->press(Key::backspace);
        EXPECT_TRUE(inside());
        EXPECT_LT(entry->caretOnStage().x, 1);
    }
}

TEST_F(TextEntryTest, MovesBetweenLines) {
    const auto entry = addEntry(TextEntry::Lines::several, 200);
    entry->focus();
    entry->write("first\r\nsecond\n\nlast");
    EXPECT_EQ(entry->text(), "first\nsecond\n\nlast");
    const struct {
        std::vector<Key> keys;
        const char* text;
    } cases[] = {
        {{Key::home}, "first\nsecond\n\n|last"},
        {{Key::up, Key::up, Key::end}, "first\nsecond|\n\nlast"},
        {{Key::up, Key::up, Key::up, Key::home}, "|first\nsecond\n\nlast"},
        {{Key::home, Key::up}, "first\nsecond\n|\nlast"},
        {{Key::down}, "first\nsecond\n\nlast|"},
    };
    const std::string text = entry->text();
    for (const auto& c : cases) {
        // Puts the caret at the end of "last", where each case starts. Up twice and then end, for
        // example, crosses the empty line and stops behind "second". The bar written afterwards
        // marks where the keys have led.
        entry->text(text);
        for (const Key key : c.keys) entry->press(key);
        entry->write("|");
        EXPECT_EQ(entry->text(), c.text);
    }
    const auto line = addEntry();
    // A single line takes a line break and a tab as blanks, and drops the backspace character.
    line->write("first\nsecond\tthird\b");
    EXPECT_EQ(line->text(), "first second third");
}

}  // namespace
}  // namespace marovell
