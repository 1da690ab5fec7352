/*
 * Checks that a number becomes the shortest decimal text that reads back as the same double, in
 * plain digits or with an exponent depending on its size, and that zero loses its sign.
 */
#include "base/NumberText.h"

#include <gtest/gtest.h>

#include <cmath>
#include <limits>
#include <random>

namespace marovell {
namespace {

TEST(NumberText, IsTheShortestThatReadsBack) {
    const std::pair<double, std::string> cases[] = {
        {0, "0"},
        {-0.0, "0"},
        {2, "2"},
        {-2.5, "-2.5"},
        {100, "100"},
        {0.1 + 0.2, "0.30000000000000004"},
        {1499.99, "1499.99"},
        {0.000001, "0.000001"},
        {0.00000015, "1.5e-7"},
        {9007199254740993, "9007199254740992"},
        {1152921504606846976, "1152921504606847000"},
        {123456789012345680000.0, "123456789012345680000"},
        {1e21, "1e+21"},
        {-1.5e21, "-1.5e+21"},
        {5e-324, "5e-324"},
        {std::numeric_limits<double>::max(), "1.7976931348623157e+308"},
        {std::numeric_limits<double>::infinity(), "Infinity"},
        {-std::numeric_limits<double>::infinity(), "-Infinity"},
        {std::nan(""), "NaN"},
    };
    for (const auto& [number, text] : cases) EXPECT_EQ(numberText(number), text);
    // An integer is written digit for digit; by way of a double this one would end in 6000 instead
    // of 5808.
    EXPECT_EQ(numberText(-9223372036854775807 - 1), "-9223372036854775808");

    std::mt19937_64 random(1);
    for (int i = 0; i < 10000; ++i) {
        // Scales 64-bit integers by 2^-130 to 2^69, so the samples reach up to about 2^133 and
        // both notations get tried.
        const double number = std::ldexp(static_cast<double>(random()), static_cast<int>(random() % 200) - 130);
        EXPECT_EQ(std::stod(numberText(number)), number);
    }
}

}  // namespace
}  // namespace marovell
