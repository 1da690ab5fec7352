/*
 * Writes numbers as text. numberText deals with NaN, the sign, infinity and zero itself, then
 * places the point among the digits that shortestDecimal finds.
 */
#include "base/NumberText.h"

#include <charconv>
#include <cmath>
#include <cstdlib>

namespace marovell {

// Needs a finite number, since it relies on the "e" of the scientific form: 0.025 is written as
// 2.5e-02, which splits into "25" and -2.
Decimal shortestDecimal(double number) {
    char text[32];
    const char* end = std::to_chars(text, text + sizeof text, number, std::chars_format::scientific).ptr;
    std::string digits(text, end - text);
    const std::size_t exponent = digits.find('e');
    const int power = std::atoi(digits.c_str() + exponent + 1);
    digits.resize(exponent);
    std::erase(digits, '.');
    return {std::move(digits), power};
}

std::string numberText(double number) {
    if (std::isnan(number)) return "NaN";
    // Negative zero isn't below 0, so it ends up as "0" without a sign.
    if (number < 0) return "-" + numberText(-number);
    if (std::isinf(number)) return "Infinity";
    if (number == 0) return "0";

    auto [digits, exponent] = shortestDecimal(number);
    // For 0.025 this is 1 + 2 = 3: two zeros go in front to make "0025", and the point lands at 4
    // - 3 = 1. For 1500, with "15" and 3, it is -2, so two zeros are appended.
    const int places = static_cast<int>(digits.size()) - 1 - exponent;  // behind the point
    if (exponent >= 21 || exponent < -6) {
        if (digits.size() > 1) digits.insert(1, ".");
        return digits + (exponent < 0 ? "e-" : "e+") + std::to_string(std::abs(exponent));
    }
    if (places <= 0) return digits.append(-places, '0');
    if (exponent < 0) digits.insert(0, -exponent, '0');
    return digits.insert(digits.size() - places, ".");
}

std::string withCommas(std::string digits) {
    // Works from the end so that the places still to come don't shift. It counts characters, so
    // the text must be digits alone.
    for (std::size_t end = digits.size(); end > 3;) digits.insert(end -= 3, 1, ',');
    return digits;
}

std::string withZeros(std::int64_t number, std::size_t digits) {
    const std::string text = std::to_string(number);
    // The smaller of the two lengths keeps the subtraction from wrapping; a longer number stays
    // whole.
    return std::string(digits - std::min(digits, text.size()), '0') + text;
}

}  // namespace marovell
