#include "widgets/Affording.h"

#include "core/CApplicationFacade.h"
#include "core/CGlobalInfo.h"
#include "core/SFacadeMessage.h"

namespace marovell {

bool affordsOrShops(const BigInt& chips) {
    if (CGlobalInfo::getInstance().gs_oMyInfo().gs_llTotalMoney >= chips) return true;
    CApplicationFacade::getInstance().sendNotification(SFacadeMessage::DIALOG_SHOW_STOREVIEW);
    return false;
}

}  // namespace marovell
