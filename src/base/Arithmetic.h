#pragma once

#include <compare>
#include <concepts>
#include <iosfwd>
#include <string>
#include <string_view>

namespace marovell {

template <class Value>
concept TextLike = std::convertible_to<const Value&, std::string_view>;

// Gives a number class its operators, made from its named operations. Beside a text, + joins the decimal text:
//
//     money += bet * 2;
//     title = "Jackpot: " + money;
template <class Number>
class Arithmetic {
    friend Number operator+(const Number& x, const Number& y) { return Number::plus(x, y); }
    friend Number operator-(const Number& x, const Number& y) { return Number::minus(x, y); }
    friend Number operator*(const Number& x, const Number& y) { return Number::multiply(x, y); }
    friend Number operator/(const Number& x, const Number& y) { return Number::divide(x, y); }
    friend Number operator%(const Number& x, const Number& y) { return Number::mod(x, y); }
    friend Number operator-(const Number& x) { return x.negative(); }

    friend Number& operator+=(Number& x, const Number& y) { return x = x + y; }
    friend Number& operator-=(Number& x, const Number& y) { return x = x - y; }
    friend Number& operator*=(Number& x, const Number& y) { return x = x * y; }
    friend Number& operator/=(Number& x, const Number& y) { return x = x / y; }
    friend Number& operator%=(Number& x, const Number& y) { return x = x % y; }

    friend bool operator==(const Number& x, const Number& y) { return Number::compare(x, y) == 0; }
    friend std::strong_ordering operator<=>(const Number& x, const Number& y) { return Number::compare(x, y) <=> 0; }

    template <TextLike Text>
    friend std::string operator+(const Text& text, const Number& number) {
        return std::string(std::string_view(text)) += number.toString();
    }
    template <TextLike Text>
    friend std::string operator+(const Number& number, const Text& text) {
        return number.toString() += std::string_view(text);
    }
    friend std::ostream& operator<<(std::ostream& to, const Number& number) { return to << number.toString(); }
};

}  // namespace marovell
