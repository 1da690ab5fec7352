/*
 * Asks the shared game state for the player's own data and makes from it a square picture and the
 * name of a league frame.
 */
#include "widgets/OwnPicture.h"

#include "core/CGlobalInfo.h"
#include "display/Container.h"
#include "session/CLeagueManager.h"
#include "startup/social/CFBAPI.h"

namespace marovell {

void showOwnPicture(Container& holder, double side) {
    const CGlobalInfo& global = CGlobalInfo::getInstance();
    const SMyInfo& player = global.gs_oMyInfo();
    const int site = global.gs_oMobileAppInfo().gs_iAccountSite;
    // Emptied first, so a second call replaces the picture instead of laying another over it.
    holder.removeAll();
    holder.add(CFBAPI::getInstance()->getPicSquareByAccountSite(nullptr, player.gs_strFbid, site, side, side,
                                                                player.gs_iCurrentAvataId));
}

std::string ownLeagueFrame() {
    const CLeagueInfo* const league = CLeagueManager::GetInstance().GetLeagueInfo();
    const std::uint32_t tier = league ? league->League() : 0;
    const bool isHonoured = tier == CLeagueInfo::LEAGUE_STAR || tier == CLeagueInfo::LEAGUE_LEGEND;
    // The empty result stands for no frame, not for a picture's name.
    return isHonoured ? "League_Frame_" + league->GetLeagueName() : "";
}

}  // namespace marovell
