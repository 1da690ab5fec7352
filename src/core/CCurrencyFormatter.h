#pragma once

#include <string>
#include <string_view>

#include "platform/World.h"

namespace marovell {

// Writes amounts as the player reads them. Every amount counts hundredths, so its last two digits are cents: 12345 is
// "123", or "123.45" with cents. Cents that are 0 are never shown.
//
// Texts of digits, with a "-" before negative ones, may be of any length; numbers are exact up to 2^53. Operations on
// money put the symbol in front, which in the game's own formatter is two blanks.
class CCurrencyFormatter {
public:
    static CCurrencyFormatter& getInstance() { return World::current().single<CCurrencyFormatter>(); }

    explicit CCurrencyFormatter(std::string_view currencyCode = " ");

    // "1,234,567"
    std::string formatNumber(double amount, bool cents = false) const;
    std::string formatNumberByString(std::string_view amount, bool cents = false) const;

    // "$1,234,567"; the first puts a blank behind the sign, and a "+" before what isn't negative when it is asked to.
    std::string formatCurrency(double amount, bool cents = false, bool plus = false) const;
    std::string formatCurrencyByString(std::string_view amount, bool cents = false, bool noSymbol = false) const;

    // "1.2M": up to three digits, and a tenth unless it is 0.
    std::string MoneyEllipsis(double amount, bool noSymbol = false) const;
    std::string MoneyEllipsisByString(std::string_view amount, bool noSymbol = false) const;

    // The same without a symbol, with a tenth behind a single digit only: "1.2M", "12M". Nothing for a negative amount.
    std::string NumberEllipsisByString(std::string_view amount) const;

    // "1,234K": as many thousands are cut off as bring the amount to a number of digits.
    std::string MoneyEllipsisLongByString(std::string_view amount, int maxLength = 4, bool noSymbol = false) const;
    std::string NumberEllipsisLongByString(std::string_view amount, int maxLength = 4) const;

    // Puts a "," between every three digits, counted from the right.
    static std::string group(std::string_view digits);

private:
    std::string withSymbol(std::string text, bool noSymbol = false) const;

    std::string m_strCurrencySymbol;
};

}  // namespace marovell
