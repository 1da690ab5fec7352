#include "base/BigInt.h"

#include <boost/multiprecision/cpp_int.hpp>
#include <charconv>
#include <cmath>
#include <iterator>

#include "base/CDebug.h"
#include "base/NumberText.h"

namespace marovell {

using boost::multiprecision::cpp_int;

struct BigInt::Large {
    cpp_int number;
};

BigInt::BigInt(Large large) : m_negative(large.number < 0) {
    large.number = abs(large.number);
    if (large.number <= std::numeric_limits<std::uint64_t>::max()) {
        m_magnitude = static_cast<std::uint64_t>(large.number);
    } else {
        m_large = std::make_shared<const Large>(std::move(large));
    }
}

BigInt::Large BigInt::large() const {
    Large result = m_large ? *m_large : Large{m_magnitude};
    if (m_negative) result.number = -result.number;
    return result;
}

BigInt BigInt::cut(double number) {
    constexpr double exact = 9007199254740992;  // 2^53: from here on a number stands for its shortest digits
    if (!std::isfinite(number)) return {};
    if (std::abs(number) < exact) return static_cast<std::int64_t>(number);
    auto [digits, exponent] = shortestDecimal(std::abs(number));
    digits.resize(exponent + 1, '0');
    const BigInt magnitude(digits);
    return number < 0 ? magnitude.negative() : magnitude;
}

std::optional<BigInt> BigInt::parse(std::string_view text) {
    std::string_view rest = text;
    const bool negative = rest.starts_with('-');
    if (negative || rest.starts_with('+')) rest.remove_prefix(1);
    if (rest.empty()) {
        debug("ERROR", "setValueFromAny - value:", text);
        return {};
    }

    int base = 10;
    if (rest.starts_with("0x") || rest.starts_with("0X")) {
        base = 16;
    } else if (rest.starts_with("0b") || rest.starts_with("0B")) {
        base = 2;
    } else if (rest.starts_with('0')) {
        base = 8;
    }
    if (base == 16 || base == 2) rest.remove_prefix(2);

    std::uint64_t magnitude = 0;
    const auto [end, error] = std::from_chars(rest.data(), rest.data() + rest.size(), magnitude, base);
    if (error != std::errc::result_out_of_range) return BigInt(negative, magnitude);

    cpp_int number;
    for (const char* digit = rest.data(); digit != end; ++digit) {
        std::from_chars(digit, digit + 1, magnitude, base);
        number = number * base + magnitude;
    }
    return BigInt(Large{negative ? cpp_int(-number) : number});
}

BigInt BigInt::plus(const BigInt& x, const BigInt& y) {
    if (!x.m_large && !y.m_large) {
        const auto [low, high] = std::minmax(x.m_magnitude, y.m_magnitude);
        if (x.m_negative != y.m_negative) {
            return {high == x.m_magnitude ? x.m_negative : y.m_negative, high - low};
        }
        if (high <= ~low) return {x.m_negative, low + high};
    }
    return Large{x.large().number + y.large().number};
}

BigInt BigInt::multiply(const BigInt& x, const BigInt& y) {
    std::uint64_t product;
    if (!x.m_large && !y.m_large && !__builtin_mul_overflow(x.m_magnitude, y.m_magnitude, &product)) {
        return {x.m_negative != y.m_negative, product};
    }
    return Large{x.large().number * y.large().number};
}

BigInt BigInt::divide(const BigInt& x, const BigInt& y) {
    if (y.isZero()) return {};
    if (!x.m_large && !y.m_large) return {x.m_negative != y.m_negative, x.m_magnitude / y.m_magnitude};
    return Large{x.large().number / y.large().number};
}

BigInt BigInt::mod(const BigInt& x, const BigInt& y) {
    if (y.isZero()) return x;
    if (!x.m_large && !y.m_large) return {x.m_negative, x.m_magnitude % y.m_magnitude};
    return Large{x.large().number % y.large().number};
}

int BigInt::compare(const BigInt& x, const BigInt& y) {
    const auto order = [](const auto& a, const auto& b) { return (a > b) - (a < b); };
    if (x.m_large || y.m_large) return order(x.large().number, y.large().number);
    if (x.m_negative != y.m_negative) return x.m_negative ? -1 : 1;
    return x.m_negative ? order(y.m_magnitude, x.m_magnitude) : order(x.m_magnitude, y.m_magnitude);
}

BigInt BigInt::negative() const {
    BigInt result = *this;
    result.m_negative = !m_negative && !isZero();
    return result;
}

std::string BigInt::toString(bool skipSign) const {
    const std::string magnitude = m_large ? m_large->number.str() : std::to_string(m_magnitude);
    return m_negative && !skipSign ? "-" + magnitude : magnitude;
}

double BigInt::toNumber() const {
    const double magnitude =
        m_large ? std::strtod(m_large->number.str().c_str(), nullptr) : static_cast<double>(m_magnitude);
    return m_negative ? -magnitude : magnitude;
}

std::vector<std::uint16_t> BigInt::digits() const {
    std::vector<std::uint16_t> digits;
    if (m_large) {
        export_bits(m_large->number, std::back_inserter(digits), 16, false);
    } else {
        for (std::uint64_t rest = m_magnitude; rest != 0; rest >>= 16) digits.push_back(rest & 0xFFFF);
    }
    return digits;
}

std::int64_t BigInt::lowBits() const {
    const std::uint64_t low = m_large ? static_cast<std::uint64_t>(m_large->number & ~std::uint64_t{0}) : m_magnitude;
    return static_cast<std::int64_t>(m_negative ? 0 - low : low);
}

}  // namespace marovell
