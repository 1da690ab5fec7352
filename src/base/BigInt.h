#pragma once

#include <concepts>
#include <cstdint>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "base/Arithmetic.h"

namespace marovell {

// A number that a big integer takes; truth values and single characters are none.
template <class Value>
concept Numeric =
    (std::integral<Value> || std::floating_point<Value>) && !std::same_as<Value, bool> && !std::same_as<Value, char>;

// A signed whole number without limits: chip amounts, in hundredths of a chip, and the ids of players and tables.
// Numbers below 2^64 cost no allocation. Division cuts toward zero, the remainder has the dividend's sign, and a
// division by zero gives zero and leaves the dividend as the remainder.
//
// Numbers lose their fraction. Texts are read up to the first character that is no digit, and a text without digits is
// zero; 0x, 0b and a leading 0 make them hexadecimal, binary and octal. A text that is empty or only a sign is logged
// as an error. The protocol's Int64 is another type on purpose: pass its gs_strNumber().
class BigInt : Arithmetic<BigInt> {
public:
    static BigInt plus(const BigInt& x, const BigInt& y);
    static BigInt minus(const BigInt& x, const BigInt& y) { return plus(x, y.negative()); }
    static BigInt multiply(const BigInt& x, const BigInt& y);
    static BigInt divide(const BigInt& x, const BigInt& y);
    static BigInt mod(const BigInt& x, const BigInt& y);
    static int compare(const BigInt& x, const BigInt& y);  // -1, 0 or 1
    static bool IsLeftParamBiggerOrEqual(const BigInt& x, const BigInt& y) { return compare(x, y) >= 0; }
    static BigInt ZERO() { return {}; }

    // Nothing when the text is empty or only a sign.
    static std::optional<BigInt> parse(std::string_view text);

    BigInt() = default;
    template <Numeric Number>
    BigInt(Number number) {
        if constexpr (std::floating_point<Number>) {
            *this = cut(number);
        } else {
            m_negative = number < 0;
            m_magnitude = m_negative ? 0 - static_cast<std::uint64_t>(number) : number;
        }
    }
    template <TextLike Text>
    BigInt(const Text& text) : BigInt(parse(text).value_or(BigInt())) {}

    // Replaces the value; a text that is empty or only a sign leaves it as it is.
    void setValueFromAny(const BigInt& value) { *this = value; }
    void setValueFromAny(const TextLike auto& text) { *this = parse(text).value_or(*this); }
    void makeZero() { *this = {}; }

    BigInt clone() const { return *this; }
    BigInt negative() const;
    BigInt positive() const { return m_negative ? negative() : *this; }

    std::string toString(bool skipSign = false) const;
    double toNumber() const;  // exact up to 2^53
    std::string gs_strNumber() const { return toString(); }
    double gs_nNumber() const { return toNumber(); }

    bool sign() const { return !m_negative; }
    bool isZero() const { return m_magnitude == 0 && !m_large; }
    std::vector<std::uint16_t> digits() const;  // to the base 65536, the least first, without leading zeros
    int length() const { return static_cast<int>(digits().size()); }

    // The lowest 64 bits in two's complement.
    std::int64_t lowBits() const;

private:
    struct Large;

    BigInt(bool negative, std::uint64_t magnitude) : m_negative(negative && magnitude != 0), m_magnitude(magnitude) {}
    BigInt(Large large);
    static BigInt cut(double number);
    Large large() const;  // with its sign

    bool m_negative = false;
    std::uint64_t m_magnitude = 0;         // when it has no more than 64 bits
    std::shared_ptr<const Large> m_large;  // else the magnitude is here; never changed, so that copies share it
};

}  // namespace marovell
