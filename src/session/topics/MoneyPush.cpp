#include "session/topics/MoneyPush.h"

#include <algorithm>
#include <span>
#include <string_view>

#include "Hurn/UserManager/PayCode.h"

namespace marovell {
namespace {

using namespace Hurn::UserManager;

// One pay code, or all from the first to the last.
struct PayCodes {
    constexpr PayCodes(std::string_view only) : first(only), last(only) {}
    constexpr PayCodes(std::string_view from, std::string_view to) : first(from), last(to) {}
    bool contain(std::string_view code) const { return code.size() == first.size() && first <= code && code <= last; }
    std::string_view first, last;
};

// clang-format off
// Paid out by screens away from the table.
constexpr PayCodes shownByScreens[] = {
    {"CF1121000001"}, {"CF1121000010"}, {"CF1121000037"}, {"CF1121000042", "CF1121000045"},
    {"CF1121000053", "CF1121000059"}, {"CF1121000066", "CF1121000069"}, {"CF1121000071", "CF1121000073"},
    {"CF1121000077", "CF1121000107"}, {"CF1121000110", "CF1121000111"}, {"CF1121000121"}, {"CF1121000124"},
    {"CF1121000127"}, {"CF1121000137"}, {"CF1121000145"}, {"CF1121000201", "CF1121000202"}, {"CF1122000039"},
    {"CF1122000051"}, {"CF1122000151"}, {"CF1122000301"}, {"CF1131000122", "CF1131000123"},
    {"CF7111000075", "CF7111000076"}, {"MEGA_WHEEL"}, {"FANPAGE_EVENT"}, {"GIVEPOST"}, {"LOGINBONUS"},
};

// These payments aren't added to the player's seat: a hand's results have it already, or it stays outside of the table.
constexpr PayCodes notForSeat[] = {
    {"CF1111000045", "CF1111000046"}, {"CF1111000115", "CF1111000116"}, {"CF1121000010"}, {"CF1121000035"},
    {"CF1121000055"}, {"CF1121000066", "CF1121000067"}, {"CF1121000108"}, {"CF1122000051"},
    {"CF1131000112", "CF1131000114"}, {"CF1132000117", "CF1132000119"}, {"CF2111000012", "CF2111000014"},
    {"CF2111000026"}, {"CF2111000029"}, {"CF2211000047", "CF2211000048"}, {"CF2211000052"},
    {"CF3111000015", "CF3111000017"}, {"CF3111000027"}, {"CF4111000018", "CF4111000020"}, {"CF4111000028"},
    {"CF5111000065"}, {"CF7111000075", "CF7111000076"},
};

// clang-format on

bool isIn(std::span<const PayCodes> list, const UpdatePotSmallInfo& change) {
    return std::ranges::any_of(list, [&](const PayCodes& codes) { return codes.contain(change.payCode); });
}

}  // namespace

BigInt MoneyPush::atTable(const UpdatePotNotiInfo& push) {
    BigInt shown;
    for (const UpdatePotSmallInfo& change : push.infoList.smallInfoList) {
        if (!isIn(notForSeat, change)) shown += BigInt(change.addMoney.gs_strNumber());
    }
    return shown;
}

BigInt MoneyPush::awayFromTable(const UpdatePotNotiInfo& push) {
    BigInt shown(push.addTotalPotMoney.gs_strNumber());
    for (const UpdatePotSmallInfo& change : push.infoList.smallInfoList) {
        if (change.payCode == PayCode::BLACKJACK_GAMEREPORT_PAYCODE) return 0;
        if (isIn(shownByScreens, change)) shown -= BigInt(change.addMoney.gs_strNumber());
    }
    return shown;
}

}  // namespace marovell
