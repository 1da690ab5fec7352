#pragma once

#include "VOZ/Common/AliveCheck_Req.h"
#include "VOZ/Common/BanishUser_Ntf.h"
#include "VOZ/Common/Ping_Ntf.h"
#include "VOZ/UserManager/OnUpdateSBKeyInfo_Noti.h"
#include "VOZ/UserManager/OnUpdateUserLevelExp_Noti.h"
#include "VOZ/UserManager/OnUptateUserPot_Noti.h"
#include "mvc/Notifier.h"
#include "protocol/CommonConnector.h"

namespace marovell {

// Hears what the platform server tells a signed-in player without being asked.
class CJovModel : public Owner, Notifier {
public:
    explicit CJovModel(CommonConnector& platform);

private:
    void onAliveCheck(const VOZ::Common::AliveCheck_Req& probe);
    void onPing_Ntf(const VOZ::Common::Ping_Ntf& delay);
    void onBanishUserNtf(const VOZ::Common::BanishUser_Ntf& banishment);
    void onUpdateUserPotNoti(const VOZ::UserManager::OnUptateUserPot_Noti& push);
    void onUpdateSBKeyInfoNoti(const VOZ::UserManager::OnUpdateSBKeyInfo_Noti& push);
    void onUpdateUserLevelExpNoti(const VOZ::UserManager::OnUpdateUserLevelExp_Noti& push);

    CommonConnector& m_oVOZConnector;
};

}  // namespace marovell
