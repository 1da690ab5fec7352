/*
 * Checks a whole number without limits that has 64 bits only on the wire. Texts, comparisons and
 * arithmetic keep the full value, while bits, Save and Load work with the lowest 64 bits, read as
 * signed. The tests take values on both sides of the 64-bit limits, where the two views part.
 */
#include "protocol/Int64.h"

#include <gtest/gtest.h>

#include <limits>

#include "protocol/ByteStream.h"

namespace marovell {
namespace {

// Neither type turns into the other or compares with it, so mixing them up fails to compile.
static_assert(!std::is_constructible_v<Int64, BigInt> && !std::is_constructible_v<BigInt, Int64>);
static_assert(!std::is_assignable_v<Int64&, BigInt> && !std::is_assignable_v<BigInt&, Int64>);
static_assert(!std::equality_comparable_with<Int64, BigInt>);

TEST(Int64, CutsOnlyItsWireFormTo64Bits) {
    constexpr auto least = std::numeric_limits<std::int64_t>::min(), most = std::numeric_limits<std::int64_t>::max();
    // The third value is the number modulo 2^64, as signed. So 2^63 becomes the least value, one
    // below the least becomes the greatest, and 1e19 becomes 1e19 - 2^64 = -8446744073709551616.
    const std::tuple<Int64, std::string, std::int64_t> cases[] = {
        {0, "0", 0},
        {-5, "-5", -5},
        {258u, "258", 258},
        {"9223372036854775807", "9223372036854775807", most},
        {"9223372036854775808", "9223372036854775808", least},
        {"-9223372036854775808", "-9223372036854775808", least},
        {"-9223372036854775809", "-9223372036854775809", most},
        {std::numeric_limits<std::uint64_t>::max(), "18446744073709551615", -1},
        {"1000000000000000000000001", "1000000000000000000000001", 2003764205206896641},
        {"-1000000000000000000000001", "-1000000000000000000000001", -2003764205206896641},
        {1e19, "10000000000000000000", -8446744073709551616},
    };
    for (const auto& [number, text, bits] : cases) {
        EXPECT_EQ(number.toString(), text);
        EXPECT_EQ(number.bits(), bits) << text;
        Int64 read = number;
        // Setting the bits replaces the whole number by the signed value, so whatever was above 64
        // bits is gone, while a copy keeps it.
        read.bits(number.bits());
        EXPECT_EQ(read, bits);
        const Int64 copy = number;
        EXPECT_EQ(copy, number);
        EXPECT_EQ(Int64(text), number);
    }
}

TEST(Int64, IsWrittenInTheOrderOfTheStream) {
    const struct {
        Int64 number;
        std::endian order;
        std::vector<std::uint8_t> bytes;
    } cases[] = {
        {256, std::endian::big, {0, 0, 0, 0, 0, 0, 1, 0}},
        {258, std::endian::little, {2, 1, 0, 0, 0, 0, 0, 0}},
        {-2, std::endian::big, {255, 255, 255, 255, 255, 255, 255, 254}},
    };
    for (const auto& [number, order, bytes] : cases) {
        ByteStream stream;
        stream.order = order;
        EXPECT_TRUE(number.Save(stream));
        EXPECT_TRUE(std::ranges::equal(stream.unread(), bytes)) << number;
        // Starts beyond 64 bits, to show that Load leaves nothing of the old value.
        Int64 read = "99999999999999999999";
        EXPECT_TRUE(read.Load(stream));
        EXPECT_EQ(read, number);
        // The eight bytes are used up, so a second read must fail.
        EXPECT_FALSE(read.Load(stream));
    }
}

TEST(Int64, CalculatesWithoutLimits) {
    EXPECT_EQ(Int64::minus(0, 5), -5);
    EXPECT_EQ(Int64::plus(-5, 0), -5);
    EXPECT_EQ(Int64::plus(0, -5), -5);
    EXPECT_EQ(Int64::multiply("9223372036854775807", 4).toString(), "36893488147419103228");
    EXPECT_EQ(Int64("36893488147419103228") / 4, "9223372036854775807");
    // The remainder takes the sign of the dividend.
    EXPECT_EQ(Int64(-7) % 2, -1);
    EXPECT_LT(Int64("-9223372036854775809"), Int64("-9223372036854775808"));
    EXPECT_GT(Int64("9223372036854775808"), 1);

    Int64 number = "123456789012345678901234567890";
    // Assigning a number to itself must keep it, here one too long for 64 bits.
    number = std::as_const(number);
    EXPECT_EQ(number.toString(), "123456789012345678901234567890");
    number.setValueFromAny(BigInt("-42").gs_strNumber());
    EXPECT_EQ(number, -42);
}

}  // namespace
}  // namespace marovell
