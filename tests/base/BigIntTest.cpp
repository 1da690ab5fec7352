/*
 * Checks big integers from reading and arithmetic to order, digits and logging. Three tables
 * compare toString() with decimal texts, so a fault in printing shows up there too. Division has a
 * second check that needs no such texts: random operands must fulfil quotient * divisor +
 * remainder = dividend. The last test collects log lines in a vector to see when a text without a
 * number is reported.
 */
#include "base/BigInt.h"

#include <gtest/gtest.h>

#include "base/CDebug.h"
#include "support/TestWorld.h"

namespace marovell {
namespace {

std::string repeated(std::string_view text, int times) {
    std::string result;
    while (times--) result += text;
    return result;
}

TEST(BigInt, ReadsTexts) {
    // Reading stops at the first character that doesn't fit, and a text that starts with none that
    // fits gives 0. A leading 0 means octal: "010" is 8, while "08" stops before the 8 and gives
    // 0; "0B12" is binary and stops after the 1. The last two are 2^80 and 2^74, beyond 64 bits.
    const std::pair<std::string_view, std::string> cases[] = {
        {"0", "0"},
        {"-0", "0"},
        {"+7", "7"},
        {"-123", "-123"},
        {"12abc", "12"},
        {" 12", "0"},
        {"abc", "0"},
        {"x", "0"},
        {"--5", "0"},
        {"010", "8"},
        {"08", "0"},
        {"0x1F", "31"},
        {"0Xfg", "15"},
        {"0x", "0"},
        {"-0b101", "-5"},
        {"0B12", "1"},
        {"2.9", "2"},
        {"18446744073709551615", "18446744073709551615"},
        {"18446744073709551616", "18446744073709551616"},
        {"-1234567890123456789012345678901234567890.5", "-1234567890123456789012345678901234567890"},
        {"0x100000000000000000000", "1208925819614629174706176"},
        {"04000000000000000000000000", "18889465931478580854784"},
    };
    for (const auto& [text, value] : cases) EXPECT_EQ(BigInt(text).toString(), value) << text;
}

TEST(BigInt, TakesNumbersWithoutTheirFraction) {
    // 1152921504606846976 stands here twice: as a double it takes on its shortest decimal digits,
    // as an integer it stays exact. NaN and infinity give 0.
    const std::pair<BigInt, std::string> cases[] = {
        {2.9, "2"},
        {-2.9, "-2"},
        {-0.5, "0"},
        {3000000000.7, "3000000000"},
        {std::nan(""), "0"},
        {HUGE_VAL, "0"},
        {1.5e21, "15" + repeated("0", 20)},
        {-1e300, "-1" + repeated("0", 300)},
        {1152921504606846976.0, "1152921504606847000"},  // its shortest digits
        {1152921504606846976, "1152921504606846976"},
        {std::numeric_limits<std::int64_t>::min(), "-9223372036854775808"},
        {std::numeric_limits<std::uint64_t>::max(), "18446744073709551615"},
        {std::int8_t{-5}, "-5"},
    };
    for (const auto& [number, value] : cases) EXPECT_EQ(number.toString(), value);
}

TEST(BigInt, Calculates) {
    struct Case {
        BigInt result;
        std::string value;
    };
    // 65535 + 1 and 18446744073709551615 + 1 carry over the edges of 16 and 64 bits. Division cuts
    // toward zero, so -7 by 2 gives -3 and remainder -1. A divisor of 0 gives quotient 0 and
    // leaves the dividend as remainder.
    const Case cases[] = {
        {BigInt::plus("65535", 1), "65536"},
        {BigInt::plus("18446744073709551615", 1), "18446744073709551616"},
        {BigInt::plus(-5, 0), "-5"},
        {BigInt::plus(0, -5), "-5"},
        {BigInt::plus(5, -5), "0"},
        {BigInt::plus(-5, 3), "-2"},
        {BigInt::plus(3, -5), "-2"},
        {BigInt::minus("0", "0"), "0"},
        {BigInt::minus(0, 5), "-5"},
        {BigInt::minus("18446744073709551616", 1), "18446744073709551615"},
        {BigInt::multiply(65536, 65536), "4294967296"},
        {BigInt::multiply(-3, 0), "0"},
        {BigInt::multiply("-4294967296", "4294967296"), "-18446744073709551616"},
        {BigInt::divide(7, 2), "3"},
        {BigInt::divide(-7, 2), "-3"},
        {BigInt::divide(-1, 2), "0"},
        {BigInt::divide(100, 0), "0"},
        {BigInt::divide("-" + repeated("9", 40), repeated("9", 20)), "-100000000000000000001"},
        {BigInt::mod(-7, 2), "-1"},
        {BigInt::mod(7, -2), "1"},
        {BigInt::mod(-7, 7), "0"},
        {BigInt::mod(100, 0), "100"},
        {BigInt::mod("-100000000000000000000", "99999999999999999999"), "-1"},
        {BigInt(5).negative(), "-5"},
        {BigInt(0).negative(), "0"},
        {BigInt(-5).positive(), "5"},
        {BigInt(5).positive(), "5"},
    };
    for (const auto& [result, value] : cases) {
        EXPECT_EQ(result.toString(), value);
        // sign() is true for zero as well.
        EXPECT_EQ(result.sign(), !value.starts_with('-'));
        // A calculated result must equal the same number read from text, so 5 + -5 has to be the
        // plain zero.
        EXPECT_EQ(result, BigInt(value));
    }
}

TEST(BigInt, IsOrdered) {
    const BigInt rising[] = {"-100000000000000000001", "-100000000000000000000", -10, -9, 0, 9, 10,
                             "18446744073709551615",   "18446744073709551616"};
    for (const BigInt& x : rising) {
        for (const BigInt& y : rising) {
            // Addresses in the array give the expected order: 1, 0 or -1 for a later, the same or
            // an earlier element. So rising must stay strictly ascending.
            EXPECT_EQ(BigInt::compare(x, y), (&x > &y) - (&x < &y)) << x << " and " << y;
            EXPECT_EQ(BigInt::IsLeftParamBiggerOrEqual(x, y), &x >= &y) << x << " and " << y;
        }
    }
}

TEST(BigInt, DividesSoThatQuotientAndRemainderMakeTheDividend) {
    // The fixed seed makes a failure repeatable.
    std::mt19937_64 random(1);
    const auto number = [&random] {
        // Many digits that are all ones or all zeros: where a long division errs, if it does.
        std::string hex = random() % 2 ? "-0x" : "0x";
        // Up to 11 groups of four hex digits; with none, "0x" reads as 0, so divisors of 0 can
        // occur too.
        for (auto digits = random() % 12; digits > 0; --digits) {
            const char* const edges[] = {"0000", "0001", "7fff", "8000", "fffe", "ffff"};
            hex += random() % 2 ? edges[random() % 6] : std::to_string(1000 + random() % 9000);
        }
        return BigInt(hex);
    };
    for (int i = 0; i < 50000; ++i) {
        const BigInt x = number(), y = number();
        const BigInt quotient = x / y, remainder = x % y;
        ASSERT_EQ(quotient * y + remainder, x) << y;
        // The equation above holds for 0 as well, with remainder x, but no remainder can be
        // smaller than 0.
        if (y.isZero()) continue;
        ASSERT_LT(remainder.positive(), y.positive()) << x << " by " << y;
        ASSERT_TRUE(remainder.isZero() || remainder.sign() == x.sign()) << x << " by " << y;
    }
}

TEST(BigInt, ShowsItsDigitsAndTexts) {
    const BigInt number = "-123";
    EXPECT_EQ(number.toString(true), "123");
    EXPECT_EQ(number.gs_strNumber(), "-123");
    EXPECT_EQ(number.gs_nNumber(), -123);
    EXPECT_EQ("You lost " + number + " chips", "You lost -123 chips");
    EXPECT_EQ(BigInt("100000000000000000000000").toNumber(), 1e23);

    using Digits = std::vector<std::uint16_t>;
    EXPECT_EQ(BigInt().digits(), Digits{});
    // 65538 is 1 * 65536 + 2: digits have 16 bits, the lowest comes first, and the sign is left
    // out.
    EXPECT_EQ(BigInt(-65538).digits(), (Digits{2, 1}));
    EXPECT_EQ(BigInt("0x50000000000000000").digits(), (Digits{0, 0, 0, 0, 5}));
    EXPECT_EQ(BigInt("0x50000000000000000").length(), 5);
}

TEST(BigInt, KeepsItsValueWhenATextHoldsNoNumber) {
    TestWorld test;
    std::vector<std::string> log;
    CDebug& out = CDebug::getInstance();
    out.s_bLogUsed = true;
    out.viewer = [&](auto, auto, std::string_view line, auto) {
        log.emplace_back(line.substr(line.find(": ") + 2));
        return true;
    };

    BigInt number = 5;
    // An empty text or a bare sign leaves the 5 and logs a line, while "x" below sets 0 without
    // one.
    for (const char* text : {"", "+", "-"}) number.setValueFromAny(text);
    EXPECT_EQ(number, 5);
    EXPECT_EQ(BigInt(""), 0);
    // The fourth line comes from BigInt("").
    EXPECT_EQ(log, (std::vector<std::string>{"setValueFromAny - value:", "setValueFromAny - value:+",
                                             "setValueFromAny - value:-", "setValueFromAny - value:"}));
    number.setValueFromAny("x");
    EXPECT_EQ(number, 0);
    EXPECT_EQ(log.size(), 4u);
}

}  // namespace
}  // namespace marovell
