#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <string_view>

#include "base/BigInt.h"

namespace marovell {

class ByteStream;

// The whole number of every 64-bit field of a message. It takes numbers and texts as BigInt does and has its arithmetic
// without limits; only the wire cuts it to 64 bits. BigInt is another type on purpose: pass its gs_strNumber().
class Int64 : Arithmetic<Int64> {
public:
    static Int64 plus(const Int64& x, const Int64& y) { return of(x.whole() + y.whole()); }
    static Int64 minus(const Int64& x, const Int64& y) { return of(x.whole() - y.whole()); }
    static Int64 multiply(const Int64& x, const Int64& y) { return of(x.whole() * y.whole()); }
    static Int64 divide(const Int64& x, const Int64& y) { return of(x.whole() / y.whole()); }
    static Int64 mod(const Int64& x, const Int64& y) { return of(x.whole() % y.whole()); }
    static int compare(const Int64& x, const Int64& y) {  // -1, 0 or 1
        if (x.m_large || y.m_large) return BigInt::compare(x.whole(), y.whole());
        return (x.m_bits > y.m_bits) - (x.m_bits < y.m_bits);
    }
    static Int64 ZERO() { return {}; }
    static Int64 fromInt(std::int32_t number) { return number; }

    Int64() = default;
    template <Numeric Number>
    Int64(Number number) {
        if constexpr (std::signed_integral<Number>) {
            m_bits = number;
        } else {
            *this = of(number);
        }
    }
    template <TextLike Text>
    Int64(const Text& text) : Int64(of(text)) {}

    Int64(const Int64& other) : m_bits(other.m_bits), m_large(other.m_large ? copy(*other.m_large) : nullptr) {}
    Int64(Int64&& other) = default;
    Int64& operator=(const Int64& other) { return *this = Int64(other); }
    Int64& operator=(Int64&& other) = default;

    // Replaces the value; a text that is empty or only a sign leaves it as it is.
    void setValueFromAny(const Int64& value) { *this = value; }
    void setValueFromAny(const TextLike auto& text) {
        if (const auto value = BigInt::parse(text)) *this = of(*value);
    }
    void makeZero() { *this = {}; }

    Int64 clone() const { return *this; }
    Int64 negative() const { return of(-whole()); }

    // The eight bytes of the wire, in the stream's order. Messages read and write theirs many at a time.
    bool Save(ByteStream& to) const;
    bool Load(ByteStream& from);  // false when there are fewer

    // What the wire carries: the lowest 64 bits in two's complement.
    std::int64_t bits() const { return m_bits; }
    void bits(std::int64_t bits) {
        m_bits = bits;
        if (m_large) m_large.reset();
    }

    std::string toString() const { return whole().toString(); }
    double toNumber() const { return whole().toNumber(); }  // exact up to 2^53
    std::string gs_strNumber() const { return toString(); }
    double gs_nNumber() const { return toNumber(); }

    bool sign() const { return whole().sign(); }
    std::vector<std::uint16_t> digits() const { return whole().digits(); }
    int length() const { return whole().length(); }

private:
    struct Drop {
        void operator()(const BigInt* number) const;
    };
    using Large = std::unique_ptr<const BigInt, Drop>;

    static Int64 of(const BigInt& value);
    static Large copy(const BigInt& value);
    BigInt whole() const { return m_large ? *m_large : BigInt(m_bits); }

    std::int64_t m_bits = 0;
    Large m_large;  // the whole value, only when it has more than 64 bits
};

}  // namespace marovell
