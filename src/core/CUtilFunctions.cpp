#include "core/CUtilFunctions.h"

#include <algorithm>
#include <cmath>

#include "base/Utf8.h"

namespace marovell {

namespace {

struct Currency {
    std::string_view code;
    std::string_view symbol;
};

constexpr Currency currencies[] = {
    {"AED", "د.إ."}, {"ALL", "Lekë"}, {"AMD", "֏"},    {"ARS", "$"},    {"AUD", "$"},    {"AZN", "₼"},
    {"BAM", "KM"},   {"BGN", "лв."},  {"BHD", "د.ب."}, {"BND", "$"},    {"BOB", "Bs"},   {"BRL", "R$"},
    {"BYN", "Br"},   {"BZD", "$"},    {"CAD", "$"},    {"CHF", "CHF"},  {"CLP", "$"},    {"CNY", "¥"},
    {"COP", "$"},    {"CRC", "₡"},    {"CZK", "Kč"},   {"DKK", "kr."},  {"DOP", "RD$"},  {"DZD", "د.ج."},
    {"EGP", "ج.م."}, {"EUR", "€"},    {"GBP", "£"},    {"GEL", "₾"},    {"GTQ", "Q"},    {"HKD", "HK$"},
    {"HNL", "L"},    {"HRK", "kn"},   {"HUF", "Ft"},   {"IDR", "Rp"},   {"ILS", "₪"},    {"INR", "₹"},
    {"IQD", "د.ع."}, {"IRR", "ریال"}, {"ISK", "kr."},  {"JMD", "$"},    {"JOD", "د.أ."}, {"JPY", "¥"},
    {"KES", "Ksh"},  {"KGS", "сом"},  {"KRW", "₩"},    {"KWD", "د.ك."}, {"KZT", "₸"},    {"LBP", "ل.ل."},
    {"LYD", "د.ل."}, {"MAD", "د.م."}, {"MKD", "ден."}, {"MNT", "₮"},    {"MOP", "MOP$"}, {"MVR", "Rf"},
    {"MXN", "$"},    {"MYR", "RM"},   {"NIO", "C$"},   {"NOK", "kr"},   {"NZD", "$"},    {"OMR", "ر.ع."},
    {"PAB", "B/."},  {"PEN", "S/"},   {"PHP", "₱"},    {"PKR", "Rs"},   {"PLN", "zł"},   {"PYG", "Gs."},
    {"QAR", "ر.ق."}, {"RON", "RON"},  {"RSD", "RSD"},  {"RUB", "₽"},    {"SAR", "ر.س."}, {"SEK", "kr"},
    {"SGD", "$"},    {"SYP", "ل.س."}, {"THB", "฿"},    {"TND", "د.ت."}, {"TRY", "₺"},    {"TTD", "$"},
    {"TWD", "$"},    {"UAH", "₴"},    {"USD", "$"},    {"UYU", "$"},    {"UZS", "soʻm"}, {"VES", "Bs.S"},
    {"VND", "₫"},    {"YER", "ر.ي."}, {"ZAR", "R"},
};

}  // namespace

std::string CUtilFunctions::GetCurrencySimbol(std::string_view currencyCode) {
    const auto* found = std::ranges::find(currencies, currencyCode, &Currency::code);
    return found == std::end(currencies) ? std::string() : std::string(found->symbol);
}

std::string CUtilFunctions::GetDolarToLocalMoney(double price, double rate, double offset, char separator) {
    std::string digits = std::to_string(std::llround(price * rate * offset));
    const std::size_t decimals = offset > 1 ? std::size_t(std::lround(std::log10(offset))) : 0;
    if (decimals == 0) return digits;
    if (digits.size() <= decimals) digits.insert(0, decimals + 1 - digits.size(), '0');
    return digits.insert(digits.size() - decimals, 1, separator);
}

std::string CUtilFunctions::GetParseName(std::string_view name) {
    return std::string(name.substr(0, name.find(' ')));
}

std::shared_ptr<Quad> CUtilFunctions::DefaultOverlayFactory(double alpha) {
    auto overlay = std::make_shared<Quad>(100, 100, 0x000000);
    overlay->alpha(alpha);
    return overlay;
}

static constexpr std::string_view lettersAndDigits = "ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz0123456789";

static std::string hex(char32_t number, int digits) {
    std::string text;
    while (digits-- > 0) text += "0123456789ABCDEF"[number >> (4 * digits) & 15];
    return text;
}

// Letters, digits and some signs stand for themselves.
static bool isPlain(char letter, std::string_view signs) {
    return lettersAndDigits.find(letter) != lettersAndDigits.npos || signs.find(letter) != signs.npos;
}

std::string CUtilFunctions::encodeURIComponent(std::string_view text) {
    std::string encoded;
    for (const char letter : text) {
        encoded +=
            isPlain(letter, "-_.!~*'()") ? std::string(1, letter) : "%" + hex(static_cast<unsigned char>(letter), 2);
    }
    return encoded;
}

std::string CUtilFunctions::escape(std::string_view text) {
    std::string escaped;
    for (std::size_t position = 0; position < text.size();) {
        const char32_t letter = nextLetter(text, position);
        if (letter < 0x80 && isPlain(char(letter), "@*_+-./")) {
            escaped += char(letter);
        } else if (letter < 0x100) {
            escaped += "%" + hex(letter, 2);
        } else if (letter < 0x10000) {
            escaped += "%u" + hex(letter, 4);
        } else {  // as two halves
            escaped += "%u" + hex(0xD7C0 + (letter >> 10), 4) + "%u" + hex(0xDC00 + (letter & 0x3FF), 4);
        }
    }
    return escaped;
}

}  // namespace marovell
