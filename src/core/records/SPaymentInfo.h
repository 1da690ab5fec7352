#pragma once

#include <string>
#include <string_view>

namespace marovell {

// Something that the shop sells. Prices are in real money, chips in hundredths.
struct SPaymentInfo {
    static constexpr std::string_view MEGA_WHEEL_SPIN = "p_mega_wheel";

    double gs_nBaseRealMoney = 0;  // before the bonus
    double gs_nRealMoney = 0;
    double gs_nBaseGameMoney = 0;  // before the bonus
    double gs_nGameMoney = 0;
    double nBonusRate = 0;
    int iIdx = 0;
    std::string strCurrency;  // "USD"
    std::string strMoney;     // "$4.99"
    std::string strPricepointId;
    std::string strProductName;
    int iCurrencyOffect = 0;
    std::string strSimbol;
    std::string strBaseRealMoney;
    std::string strIconType;
    std::string gs_strPaymentType;
    bool gs_bRoundTicektType = false;  // a ticket for round tournaments
    int iNameText = 0;                 // the text with its name, unless it is only chips
    int gs_iMaxPlayer = 0;
    int gs_ihasTicketNum = 0;

    std::string price() const;  // "$4.99"

    // "1,234.5"
    std::string gs_strBaseRealMoney() const { return realMoneyText(gs_nBaseRealMoney); }
    std::string gs_strRealMoney() const { return realMoneyText(gs_nRealMoney); }

    // With the game's currency symbol.
    std::string gs_strBaseGameMoney() const { return gameMoneyText(gs_nBaseGameMoney); }
    std::string gs_strGameMoney() const { return gameMoneyText(gs_nGameMoney); }

private:
    static std::string realMoneyText(double money);
    static std::string gameMoneyText(double money);
};

}  // namespace marovell
