/*
 * Checks how amounts of money are written: in full, with symbol and sign, shortened with a unit
 * letter, or cut to a length. Game amounts are counted in hundredths, so 12345 is 123.45, whereas
 * prices in real money are given in whole units. Digits that do not fit are cut off and never
 * rounded up, so nobody is shown more than he has. Amounts also come as strings, because they can
 * outgrow a double.
 */
#include <gtest/gtest.h>

#include "core/CCurrencyFormatter.h"
#include "core/CUtilFunctions.h"
#include "core/records/SPaymentInfo.h"
#include "support/TestWorld.h"

namespace marovell {
namespace {

struct MoneyTextTest : testing::Test {
    TestWorld world;
    CCurrencyFormatter& money = CCurrencyFormatter::getInstance();
};

TEST_F(MoneyTextTest, WritesFullAmounts) {
    const struct {
        double amount;
        const char *plain, *withCents;
    } cases[] = {
        {12345, "123", "123.45"},   {150, "1", "1.5"},   {300, "3", "3"}, {123456789, "1,234,567", "1,234,567.89"},
        {5, "0", "0.05"},           {50, "0", "0.5"},    {0, "0", "0"},   {-12345, "-123", "-123.45"},
        {100000, "1,000", "1,000"}, {-5, "-0", "-0.05"},
    };
    for (const auto& one : cases) {
        EXPECT_EQ(money.formatNumber(one.amount), one.plain);
        EXPECT_EQ(money.formatNumber(one.amount, true), one.withCents);
        EXPECT_EQ(money.formatNumberByString(std::to_string(int(one.amount)), true), one.withCents);
    }
    // With 27 digits this is too long for a double or a 64-bit integer, yet each digit must
    // survive.
    EXPECT_EQ(money.formatNumberByString("123456789012345678901234567"), "1,234,567,890,123,456,789,012,345");
}

TEST_F(MoneyTextTest, PutsSymbolAndSignInFront) {
    EXPECT_EQ(money.formatCurrency(12345), "  123");
    // A signed number has one more space after its sign than a signed string has. In the string
    // version the last flag drops the spaces, while here it asks for a plus sign.
    EXPECT_EQ(money.formatCurrency(-12345), "-   123");
    EXPECT_EQ(money.formatCurrency(12345, false, true), "+   123");
    EXPECT_EQ(money.formatCurrencyByString("-12345"), "-  123");
    EXPECT_EQ(money.formatCurrencyByString("-12345", false, true), "-123");

    // A currency without a symbol in the formatter is written with its code and a space.
    const std::pair<const char*, const char*> currencies[] = {
        {"USD", "$1"}, {"EUR", "€1"}, {"GBP", "£1"}, {"JPY", "¥1"}, {"KRW", "KRW 1"}};
    for (const auto& [code, text] : currencies) EXPECT_EQ(CCurrencyFormatter(code).formatCurrency(100), text);
}

TEST_F(MoneyTextTest, ShortensAmounts) {
    // Units begin at 1000 whole units, that is 100000 hundredths. In thousands only money shows a
    // decimal: 1234567 is 12345.67 and gives 12.3K or 12K. From millions on both show one. Beyond
    // T there is no larger unit, so the number in front grows and gets commas.
    const struct {
        const char *amount, *asMoney, *asNumber;
    } cases[] = {
        {"0", "0", "0"},
        {"12345", "123", "123"},
        {"99999", "999", "999"},
        {"100000", "1K", "1K"},
        {"1234567", "12.3K", "12K"},
        {"3000000", "30K", "30K"},
        {"99999999", "999.9K", "999K"},
        {"123456789", "1.2M", "1.2M"},
        {"129999999", "1.2M", "1.2M"},
        {"123456789012", "1.2B", "1.2B"},
        {"123456789012345", "1.2T", "1.2T"},
        {"123456789012345678", "1,234T", "1,234T"},  // and not a thousandth of it
    };
    for (const auto& one : cases) {
        EXPECT_EQ(money.MoneyEllipsisByString(one.amount, true), one.asMoney);
        EXPECT_EQ(money.MoneyEllipsisByString(one.amount), std::string("  ") + one.asMoney);
        EXPECT_EQ(money.NumberEllipsisByString(one.amount), one.asNumber);
    }
    EXPECT_EQ(money.MoneyEllipsis(123456789), "  1.2M");
    // Negative numbers have no short form here and give an empty text.
    EXPECT_EQ(money.NumberEllipsisByString("-5"), "");
}

TEST_F(MoneyTextTest, CutsThousandsOffLongAmounts) {
    // Three digits at a time are cut until the rest fits: 1,234,567 has seven, so a limit of 4
    // leaves 1,234K. Commas and sign do not count. Cutting ends at T even if five digits remain,
    // and 12 with a limit of 1 shrinks to 0K.
    const struct {
        const char* amount;
        int maxLength;
        const char* text;
    } cases[] = {
        {"123456789", 4, "1,234K"},     {"-123456789", 4, "-1,234K"},          {"123456", 4, "1,234"},
        {"123456789", 10, "1,234,567"}, {"1234567890123456789", 4, "12,345T"}, {"1234", 1, "0K"},
    };
    for (const auto& one : cases) {
        EXPECT_EQ(money.NumberEllipsisLongByString(one.amount, one.maxLength), one.text);
    }
    // Left out, the length works out as 4.
    EXPECT_EQ(money.MoneyEllipsisLongByString("-123456789"), "-  1,234K");
}

TEST_F(MoneyTextTest, WritesPrices) {
    const std::pair<double, const char*> prices[] = {{4.99, "4.99"},         {999, "999"},     {1234.5, "1,234.5"},
                                                     {1000000, "1,000,000"}, {19.99, "19.99"}, {0, "0"}};
    for (const auto& [price, text] : prices) {
        SPaymentInfo payment;
        payment.gs_nRealMoney = price;
        EXPECT_EQ(payment.gs_strRealMoney(), text);
    }
    SPaymentInfo payment;
    // Unlike the price above, this is in hundredths and carries the room for a symbol in front.
    payment.gs_nGameMoney = 123456700;
    EXPECT_EQ(payment.gs_strGameMoney(), "  1,234,567");
}

TEST_F(MoneyTextTest, FindsTheSymbolsOfCurrencies) {
    // This table is separate from the formatter's: it has a sign for KRW, which the formatter
    // spells out. Unknown codes give an empty text.
    const std::pair<const char*, const char*> symbols[] = {{"USD", "$"},  {"KRW", "₩"}, {"EUR", "€"}, {"THB", "฿"},
                                                           {"BRL", "R$"}, {"XXX", ""},  {"", ""}};
    for (const auto& [code, symbol] : symbols) EXPECT_EQ(CUtilFunctions::GetCurrencySimbol(code), symbol);
}

}  // namespace
}  // namespace marovell
