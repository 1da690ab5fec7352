/*
 * Checks that expressions in braces are replaced by their values, and that wrong ones throw.
 */
#include "pack/source/Expression.h"

#include <gtest/gtest.h>

namespace marovell::pack {
namespace {

TEST(Expression, FillsBraces) {
    const Values values = {{"colour", "red"}, {"width", "30"}, {"no", "x"}};
    // Angles are in degrees, and results are rounded to four decimals: with a width of 30, (30 -
    // 2) / -3 gives -9.3333, and 10 * sin(30) gives 5.
    for (const auto& [text, filled] : std::map<std::string, std::string>{
             {"btn-{colour}-glow", "btn-red-glow"},
             {"{width - 2 * 3}", "24"},
             {"{(width - 2) / -3}", "-9.3333"},
             {"M{10 * cos(60)} {10*sin(width)}", "M5 5"},
             {"{0 - 0}", "0"},
             {"plain", "plain"},
         }) {
        EXPECT_EQ(fill(text, values), filled);
    }
    for (const char* wrong : {"{height}", "{width +}", "{width", "{(width}", "{no * 2}", "{1 2}"}) {
        EXPECT_THROW(fill(wrong, values), std::runtime_error) << wrong;
    }
}

}  // namespace
}  // namespace marovell::pack
