#include "core/CCurrencyFormatter.h"

#include <algorithm>

#include "base/NumberText.h"

namespace marovell {

namespace {

constexpr std::string_view suffixes = "KMBT";

struct Amount {
    explicit Amount(std::string_view text) : negative(text.starts_with('-')), digits(text.substr(negative)) {
        if (digits.size() < 3) digits.insert(0, 3 - digits.size(), '0');
    }
    std::string_view whole() const { return std::string_view(digits).substr(0, digits.size() - 2); }
    std::string_view cents() const { return std::string_view(digits).substr(digits.size() - 2); }

    bool negative;
    std::string digits;
};

std::string magnitudeText(const Amount& amount, bool cents) {
    std::string text = CCurrencyFormatter::group(amount.whole());
    if (!cents || amount.cents() == "00") return text;
    text += '.';
    text += amount.cents();
    if (text.back() == '0') text.pop_back();
    return text;
}

// Three digits and a suffix; `longestWithTenth` tells up to how many digits the tenth is shown.
std::string shortText(const Amount& amount, std::size_t longestWithTenth) {
    const std::string_view whole = amount.whole();
    const std::size_t thousands = std::min((whole.size() - 1) / 3, suffixes.size());
    if (thousands == 0) return CCurrencyFormatter::group(whole);

    const std::string_view leading = whole.substr(0, whole.size() - 3 * thousands);
    const char tenth = whole[leading.size()];
    std::string text = CCurrencyFormatter::group(leading);
    if (tenth != '0' && leading.size() <= longestWithTenth) (text += '.') += tenth;
    return text += suffixes[thousands - 1];
}

// Cuts thousands off a text of digits; the answer is their suffix.
std::string cutThousands(std::string& digits, int maxLength) {
    std::size_t thousands = 0;
    for (; digits.size() > static_cast<std::size_t>(maxLength) + 2 && thousands < suffixes.size(); ++thousands) {
        digits.resize(digits.size() - 3);
    }
    return thousands == 0 ? std::string() : std::string(1, suffixes[thousands - 1]);
}

std::string signedText(const Amount& amount, std::string text) {
    return amount.negative ? "-" + text : text;
}

std::string symbolOf(std::string_view currencyCode) {
    constexpr std::pair<std::string_view, const char*> symbols[] = {
        {"USD", "$"}, {"EUR", "€"}, {"GBP", "£"}, {"JPY", "¥"}};
    for (const auto& [code, symbol] : symbols) {
        if (code == currencyCode) return symbol;
    }
    return std::string(currencyCode) + ' ';
}

}  // namespace

CCurrencyFormatter::CCurrencyFormatter(std::string_view currencyCode) : m_strCurrencySymbol(symbolOf(currencyCode)) {}

std::string CCurrencyFormatter::group(std::string_view digits) {
    return withCommas(std::string(digits));
}

std::string CCurrencyFormatter::withSymbol(std::string text, bool noSymbol) const {
    return noSymbol ? text : m_strCurrencySymbol + text;
}

std::string CCurrencyFormatter::formatNumber(double amount, bool cents) const {
    return formatNumberByString(numberText(amount), cents);
}

std::string CCurrencyFormatter::formatNumberByString(std::string_view text, bool cents) const {
    const Amount amount(text);
    return signedText(amount, magnitudeText(amount, cents));
}

std::string CCurrencyFormatter::formatCurrency(double number, bool cents, bool plus) const {
    const Amount amount(numberText(number));
    const std::string_view sign = amount.negative ? "- " : plus ? "+ " : "";
    return std::string(sign) + withSymbol(magnitudeText(amount, cents));
}

std::string CCurrencyFormatter::formatCurrencyByString(std::string_view text, bool cents, bool noSymbol) const {
    const Amount amount(text);
    return signedText(amount, withSymbol(magnitudeText(amount, cents), noSymbol));
}

std::string CCurrencyFormatter::MoneyEllipsis(double amount, bool noSymbol) const {
    return MoneyEllipsisByString(numberText(amount), noSymbol);
}

std::string CCurrencyFormatter::MoneyEllipsisByString(std::string_view text, bool noSymbol) const {
    const Amount amount(text);
    return signedText(amount, withSymbol(shortText(amount, 3), noSymbol));
}

std::string CCurrencyFormatter::NumberEllipsisByString(std::string_view text) const {
    const Amount amount(text);
    return amount.negative ? std::string() : shortText(amount, 1);
}

std::string CCurrencyFormatter::MoneyEllipsisLongByString(std::string_view text, int maxLength, bool noSymbol) const {
    const Amount amount(text);
    std::string digits = amount.digits;
    const std::string suffix = cutThousands(digits, maxLength);
    return signedText(amount, withSymbol(magnitudeText(Amount(digits), false), noSymbol)) + suffix;
}

std::string CCurrencyFormatter::NumberEllipsisLongByString(std::string_view text, int maxLength) const {
    return MoneyEllipsisLongByString(text, maxLength, true);
}

}  // namespace marovell
