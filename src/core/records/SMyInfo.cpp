/*
 * Resets the player's record in place, so references to its amounts stay valid.
 */
#include "core/records/SMyInfo.h"

namespace marovell {

void SMyInfo::clear() {
    // Starts from defaults, so a field added to the record is forgotten here unless it is copied
    // below.
    SMyInfo kept;
    kept.gs_iRoomId = gs_iRoomId;
    kept.gs_iChannelCodeOfEnterTables = gs_iChannelCodeOfEnterTables;
    kept.gs_iChannelId = gs_iChannelId;
    kept.gs_uiBonusBettingCount = gs_uiBonusBettingCount;
    kept.gs_uiMyState = gs_uiMyState;
    kept.gs_iAccountSite = gs_iAccountSite;
    kept.gs_iMaxPlayerCount = gs_iMaxPlayerCount;
    kept.gs_vHasAvata = gs_vHasAvata;
    kept.gs_iCurrentAvataId = gs_iCurrentAvataId;
    kept.gs_strServerName = gs_strServerName;
    kept.gs_llTotalMoneyInRoom = gs_llTotalMoneyInRoom;
    *this = kept;
}

}  // namespace marovell
