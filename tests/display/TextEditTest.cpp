/*
 * Edits strings through TextEdit and compares text, caret and selection after each step. Positions
 * are byte offsets into the text, so the caret can be drawn by inserting a mark into a
 * std::string. The first test carries one edit through all its steps, so each expectation rests on
 * those above it.
 */
#include "display/TextEdit.h"

#include <gtest/gtest.h>

namespace marovell {
namespace {

// The text with a "|" at the caret, and with the selection in brackets.
std::string shown(const TextEdit& edit) {
    std::string text = edit.text();
    if (edit.selected().empty()) return text.insert(edit.caret(), "|");
    // The closing bracket goes in first, since inserting at the beginning would shift the end. For
    // "abxc" with 1 to 3 selected and the caret at 1, this gives "abx]c" and then "a[|bx]c".
    text.insert(edit.end(), edit.caret() == edit.end() ? "|]" : "]");
    return text.insert(edit.begin(), edit.caret() == edit.begin() ? "[|" : "[");
}

TEST(TextEdit, WritesSelectsAndErases) {
    TextEdit edit;
    edit.insert("ab");
    edit.insert("c");
    edit.move(edit.before());
    EXPECT_EQ(shown(edit), "ab|c");
    edit.insert("x");
    EXPECT_EQ(shown(edit), "abx|c");
    edit.move(edit.before(), true);
    edit.move(edit.before(), true);
    EXPECT_EQ(shown(edit), "a[|bx]c");
    edit.insert("-");
    EXPECT_EQ(shown(edit), "a-|c");
    edit.eraseTo(edit.before());
    EXPECT_EQ(shown(edit), "a|c");
    edit.eraseTo(edit.behind());
    edit.eraseTo(edit.behind());
    EXPECT_EQ(shown(edit), "a|");
    edit.selectAll();
    EXPECT_EQ(shown(edit), "[a|]");
    edit.eraseTo(edit.before());
    edit.eraseTo(edit.before());
    EXPECT_EQ(shown(edit), "|");
    edit.text("new");
    EXPECT_EQ(shown(edit), "new|");
}

TEST(TextEdit, StepsOverWholeLettersWithTheirMarks) {
    const struct {
        const char* text;
        std::vector<std::string> letters;
    } cases[] = {
        {"a\u00e9b", {"a", "\u00e9", "b"}},
        {"e\u0301x", {"e\u0301", "x"}},                                  // an accent of its own
        {"\ud55c\uae00", {"\ud55c", "\uae00"}},                          // Korean
        {"\u0e17\u0e35\u0e48\u0e19", {"\u0e17\u0e35\u0e48", "\u0e19"}},  // Thai, with vowel and tone above
    };
    for (const auto& c : cases) {
        TextEdit edit;
        edit.text(c.text);
        edit.move(0);
        std::vector<std::string> forwards, backwards;
        while (edit.behind() != edit.caret()) {
            // Selecting up to the next stop makes selected() return one letter. The plain move
            // afterwards drops the selection, or the next round would only make it longer. With
            // the accent of its own, the stops are at bytes 0, 3 and 4.
            edit.move(edit.behind(), true);
            forwards.emplace_back(edit.selected());
            edit.move(edit.caret());
        }
        while (edit.before() != edit.caret()) {
            edit.move(edit.before(), true);
            // Put in front, so that the walk from the end gives reading order too.
            backwards.emplace(backwards.begin(), edit.selected());
            edit.move(edit.caret());
        }
        EXPECT_EQ(forwards, c.letters);
        EXPECT_EQ(backwards, c.letters);
    }
}

}  // namespace
}  // namespace marovell
