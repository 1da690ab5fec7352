#include "widgets/Affording.h"

#include "base/TextParts.h"
#include "core/CApplicationFacade.h"
#include "core/CCurrencyFormatter.h"
#include "core/CGlobalInfo.h"
#include "core/SFacadeMessage.h"
#include "resources/text/LocalizedText.h"

namespace marovell {
namespace {

std::string inWords(Demand demand, const std::string& amount) {
    constexpr int leastBet = 108, colon = 1608, needToJoin = 1640;
    if (demand == Demand::leastBet) return localized(leastBet) + localized(colon) + amount;
    return withFirstReplaced(localized(needToJoin), "{}", amount);
}

}  // namespace

bool affordsOrShops(const BigInt& chips, Demand demand) {
    const bool affords = CGlobalInfo::getInstance().gs_oMyInfo().gs_llTotalMoney >= chips;
    if (!affords) shopFor(chips, demand);
    return affords;
}

void shopFor(const BigInt& chips, Demand demand) {
    constexpr bool noSymbol = true;
    const std::string amount = CCurrencyFormatter::getInstance().MoneyEllipsisByString(chips.toString(), noSymbol);
    CApplicationFacade::getInstance().sendNotification(SFacadeMessage::DIALOG_SHOW_STOREVIEW, nullptr,
                                                       inWords(demand, amount));
}

}  // namespace marovell
