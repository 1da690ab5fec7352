/*
 * Checks how UTF-8 text is split into letters and cleared of control characters, with malformed
 * bytes passing through both unchanged.
 */
#include "base/Utf8.h"

#include <gmock/gmock.h>

namespace marovell {
namespace {

using testing::ElementsAre;

TEST(Utf8, ATextFallsIntoItsLettersWhateverItsBytesAre) {
    EXPECT_THAT(lettersOf("aé한🂡"), ElementsAre("a", "é", "한", "🂡"));
    // The space breaks off a three-byte letter, so each stray byte counts as a letter of its own.
    EXPECT_THAT(lettersOf("\xed\x95 \x80"), ElementsAre("\xed", "\x95", " ", "\x80"));
    EXPECT_THAT(lettersOf(""), ElementsAre());
}

TEST(Utf8, NoControlCharacterGetsToATerminalUnlessItIsKept) {
    constexpr std::string_view text = "한\x1b[2J\x7f\u009b2J\n\té\xc2";
    // U+009B is two bytes long but leaves one space.
    EXPECT_EQ(withoutControls(text), "한 [2J  2J  é\xc2");
    EXPECT_EQ(withoutControls(text, "\n\t"), "한 [2J  2J\n\té\xc2");
}

}  // namespace
}  // namespace marovell
