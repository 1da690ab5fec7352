#include "core/CUtilFunctions.h"

#include <algorithm>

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
    {"EGP", "ج.م."}, {"EUR", "€"},    {"GBP", "£"},    {"GEL", "₾"},  {"GTQ", "Q"},    {"HKD", "HK$"},
    {"HNL", "L"},    {"HRK", "kn"},   {"HUF", "Ft"},   {"IDR", "Rp"},   {"ILS", "₪"},    {"INR", "₹"},
    {"IQD", "د.ع."}, {"IRR", "ریال"}, {"ISK", "ISK"},  {"JMD", "$"},    {"JOD", "د.أ."}, {"JPY", "¥"},
    {"KES", "Ksh"},  {"KGS", "сом"},  {"KRW", "₩"},    {"KWD", "د.ك."}, {"KZT", "₸"},    {"LBP", "ل.ل."},
    {"LYD", "د.ل."}, {"MAD", "د.م."}, {"MKD", "ден."}, {"MNT", "₮"},    {"MOP", "MOP$"}, {"MVR", "Rf"},
    {"MXN", "$"},    {"MYR", "RM"},   {"NIO", "C$"},   {"NOK", "kr"},   {"NZD", "$"},    {"OMR", "ر.ع."},
    {"PAB", "B/."},  {"PEN", "S/"},   {"PHP", "₱"},    {"PKR", "Rs"},   {"PLN", "zł"},   {"PYG", "Gs."},
    {"QAR", "ر.ق."}, {"RON", "RON"},  {"RSD", "RSD"},  {"RUB", "₽"},  {"SAR", "ر.س."}, {"SEK", "kr"},
    {"SGD", "$"},    {"SYP", "ل.س."}, {"THB", "฿"},    {"TND", "د.ت."}, {"TRY", "₺"},    {"TTD", "$"},
    {"TWD", "$"},    {"UAH", "₴"},    {"USD", "$"},    {"UYU", "$"},    {"UZS", "soʻm"}, {"VES", "Bs.S"},
    {"VND", "₫"},    {"YER", "ر.ي."}, {"ZAR", "R"},
};

}  // namespace

std::string CUtilFunctions::GetCurrencySimbol(std::string_view currencyCode) {
    const auto* found = std::ranges::find(currencies, currencyCode, &Currency::code);
    return found == std::end(currencies) ? std::string() : std::string(found->symbol);
}

std::string CUtilFunctions::GetParseName(std::string_view name) {
    return std::string(name.substr(0, name.find(' ')));
}

std::shared_ptr<Quad> CUtilFunctions::DefaultOverlayFactory(double alpha) {
    auto overlay = std::make_shared<Quad>(100, 100, 0x000000);
    overlay->alpha(alpha);
    return overlay;
}

std::string CUtilFunctions::encodeURIComponent(std::string_view text) {
    constexpr std::string_view plain = "ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz0123456789-_.!~*'()",
                               digits = "0123456789ABCDEF";
    std::string encoded;
    for (const char letter : text) {
        const auto byte = static_cast<unsigned char>(letter);
        if (plain.find(letter) != std::string_view::npos) {
            encoded += letter;
        } else {
            ((encoded += '%') += digits[byte / 16]) += digits[byte % 16];
        }
    }
    return encoded;
}

}  // namespace marovell
