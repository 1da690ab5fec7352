#include "widgets/OwnPicture.h"

#include "core/CGlobalInfo.h"
#include "display/Container.h"
#include "startup/social/CFBAPI.h"

namespace marovell {

void showOwnPicture(Container& holder, double side) {
    const CGlobalInfo& global = CGlobalInfo::getInstance();
    const SMyInfo& player = global.gs_oMyInfo();
    const int site = global.gs_oMobileAppInfo().gs_iAccountSite;
    const auto picture = CFBAPI::getInstance()->getPicSquareByAccountSite(nullptr, player.gs_strFbid, site, side, side,
                                                                          player.gs_iCurrentAvataId);
    holder.removeAll();
    if (picture) holder.add(picture);
}

}  // namespace marovell
