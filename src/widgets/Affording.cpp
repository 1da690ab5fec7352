#include "widgets/Affording.h"

#include "base/TextParts.h"
#include "core/CApplicationFacade.h"
#include "core/CCurrencyFormatter.h"
#include "core/CGlobalInfo.h"
#include "core/SFacadeMessage.h"
#include "platform/World.h"
#include "resources/text/LocalizedText.h"

namespace marovell {
namespace {

struct LastDemand {
    BigInt chips;
};

bool affords(const BigInt& chips) {
    return CGlobalInfo::getInstance().gs_oMyInfo().gs_llTotalMoney >= chips;
}

std::string inWords(Demand demand, const std::string& amount) {
    constexpr int leastBet = 108, colon = 1608, needToJoin = 1640;
    if (demand == Demand::leastBet) return localized(leastBet) + localized(colon) + amount;
    return withFirstReplaced(localized(needToJoin), "{}", amount);
}

}  // namespace

bool affordsOrShops(const BigInt& chips, Demand demand) {
    const bool isRich = affords(chips);
    if (!isRich) shopFor(chips, demand);
    return isRich;
}

void shopFor(const BigInt& chips, Demand demand) {
    constexpr bool noSymbol = true;
    World::current().single<LastDemand>().chips = chips;
    const std::string amount = CCurrencyFormatter::getInstance().MoneyEllipsisByString(chips.toString(), noSymbol);
    CApplicationFacade::getInstance().sendNotification(SFacadeMessage::DIALOG_SHOW_STOREVIEW, nullptr,
                                                       inWords(demand, amount));
}

bool isStillShort() {
    return !affords(World::current().single<LastDemand>().chips);
}

}  // namespace marovell
