#include "widgets/Affording.h"

#include "core/CApplicationFacade.h"
#include "core/CCurrencyFormatter.h"
#include "core/CGlobalInfo.h"
#include "core/SFacadeMessage.h"
#include "resources/text/LocalizedText.h"

namespace marovell {

bool affordsOrShops(const BigInt& chips, Demand demand) {
    if (CGlobalInfo::getInstance().gs_oMyInfo().gs_llTotalMoney >= chips) return true;
    constexpr bool noSymbol = true;
    constexpr int colon = 1608;
    const std::string amount = CCurrencyFormatter::getInstance().MoneyEllipsisByString(chips.toString(), noSymbol);
    CApplicationFacade::getInstance().sendNotification(SFacadeMessage::DIALOG_SHOW_STOREVIEW, nullptr,
                                                       localized(int(demand)) + localized(colon) + amount);
    return false;
}

}  // namespace marovell
