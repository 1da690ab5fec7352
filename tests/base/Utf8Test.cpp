#include "base/Utf8.h"

#include <gmock/gmock.h>

namespace marovell {
namespace {

using testing::ElementsAre;

TEST(Utf8, ATextFallsIntoItsLettersWhateverItsBytesAre) {
    EXPECT_THAT(lettersOf("aé한🂡"), ElementsAre("a", "é", "한", "🂡"));
    EXPECT_THAT(lettersOf("\xed\x95 \x80"), ElementsAre("\xed", "\x95", " ", "\x80"));
    EXPECT_THAT(lettersOf(""), ElementsAre());
}

}  // namespace
}  // namespace marovell
