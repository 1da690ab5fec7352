/*
 * Fills the braces of a text in one pass from left to right, and reckons by recursive descent what
 * isn't a plain name. Each level of Reckoner builds on the tighter one below it and takes what it
 * reads off the front of m_rest, the state they share. What can't be read ends in fail, which
 * quotes the whole expression.
 */
#include "pack/source/Expression.h"

#include <charconv>
#include <cmath>
#include <numbers>
#include <stdexcept>

namespace marovell::pack {

namespace {

bool isNameLetter(char letter) {
    return std::isalnum(static_cast<unsigned char>(letter)) != 0;
}

// Reckons one expression, from the weakest operators down to numbers and names.
class Reckoner {
public:
    Reckoner(std::string_view text, const Values& values) : m_text(text), m_rest(text), m_values(values) {}

    double result() {
        const double sum = readSum();
        // Text left over is an error: "2 3" reads 2 and leaves "3".
        if (!m_rest.empty()) fail();
        return sum;
    }

private:
    double readSum() {
        double sum = readProduct();
        for (;;) {
            if (take('+')) {
                sum += readProduct();
            } else if (take('-')) {
                // Subtracting at once keeps the order from the left: 10 - 4 - 3 gives 3, not 9.
                sum -= readProduct();
            } else {
                return sum;
            }
        }
    }

    double readProduct() {
        double product = readValue();
        for (;;) {
            if (take('*')) {
                product *= readValue();
            } else if (take('/')) {
                product /= readValue();
            } else {
                return product;
            }
        }
    }

    double readValue() {
        if (take('-')) return -readValue();
        if (take('(')) {
            const double sum = readSum();
            if (!take(')')) fail();
            return sum;
        }
        skipBlanks();
        std::size_t length = 0;
        while (length < m_rest.size() && (isNameLetter(m_rest[length]) || m_rest[length] == '.')) ++length;
        const std::string_view word = m_rest.substr(0, length);
        m_rest.remove_prefix(length);
        constexpr double degree = std::numbers::pi / 180;
        // The function takes just the next value, so "sin 30 * 2" is sin(30) * 2, which is 1.
        if (word == "sin") return std::sin(readValue() * degree);
        if (word == "cos") return std::cos(readValue() * degree);
        const auto value = m_values.find(word);
        // A value's own text has to be one number here, since it isn't reckoned in turn.
        return readNumber(value == m_values.end() ? word : std::string_view(value->second));
    }

    double readNumber(std::string_view word) {
        double number = 0;
        const char* const end = word.data() + word.size();
        if (word.empty() || std::from_chars(word.data(), end, number).ptr != end) fail();
        return number;
    }

    // When only blanks are left the search gives npos; min makes that the whole length, as
    // remove_prefix mustn't go past the end.
    void skipBlanks() { m_rest.remove_prefix(std::min(m_rest.find_first_not_of(' '), m_rest.size())); }

    bool take(char sign) {
        skipBlanks();
        if (!m_rest.starts_with(sign)) return false;
        m_rest.remove_prefix(1);
        return true;
    }

    [[noreturn]] void fail() {
        throw std::runtime_error("can't reckon {" + std::string(m_text) + "}; is every value given?");
    }

    std::string_view m_text, m_rest;
    const Values& m_values;
};

}  // namespace

std::string fill(std::string_view text, const Values& values) {
    std::string filled;
    for (;;) {
        const std::size_t open = text.find('{');
        filled += text.substr(0, open);
        if (open == std::string_view::npos) return filled;
        const std::size_t close = text.find('}', open);
        if (close == std::string_view::npos) throw std::runtime_error("a brace is not closed");
        const std::string_view inside = text.substr(open + 1, close - open - 1);
        const auto value = values.find(inside);
        // With width "10", "{width}" gives "10" and "{width / 2 + 3}" gives "8". What is filled in
        // isn't scanned again, so braces within a value stay.
        filled += value != values.end() ? value->second : numberText(Reckoner(inside, values).result());
        text.remove_prefix(close + 1);
    }
}

std::string numberText(double number) {
    constexpr int decimals = 4;
    char text[64];
    // Fixed notation with four decimals has a point, at which the cutting of zeros stops: 2.5000
    // becomes 2.5, and 100.0000 becomes 100.
    const char* end = std::to_chars(text, text + sizeof text, number, std::chars_format::fixed, decimals).ptr;
    while (end[-1] == '0') --end;
    if (end[-1] == '.') --end;
    const std::string_view result(text, std::size_t(end - text));
    // A tiny negative number such as -0.00001 is rounded to "-0.0000" and cut down to "-0".
    return std::string(result == "-0" ? "0" : result);
}

}  // namespace marovell::pack
