#pragma once

#include "GDS/Tessaro/Forward.h"
#include "VOZ/Common/Forward.h"
#include "VOZ/UserManager/Forward.h"
#include "session/PlatformModel.h"

namespace marovell {

// What the platform server tells without being asked: probes, notices, payments, levels, and a sign-in elsewhere.
class SessionPushes : public virtual PlatformModel {
protected:
    SessionPushes();

private:
    void onAliveCheck(const VOZ::Common::AliveCheck_Req& probe);
    void onPing_Ntf(const VOZ::Common::Ping_Ntf& delay);
    void onBanishUserNtf(const VOZ::Common::BanishUser_Ntf& banishment);
    void onVozNotifyFromVozServer(const GDS::Tessaro::NotiInfo& notice);
    void OnAdminRealTimeMsg_Res(const GDS::Tessaro::AdminRealTimeMsg_Req& notice);
    void onUpdateUserPotNoti(const VOZ::UserManager::OnUptateUserPot_Noti& push);
    void onUpdateSBKeyInfoNoti(const VOZ::UserManager::OnUpdateSBKeyInfo_Noti& push);
    void onUpdateUserLevelExpNoti(const VOZ::UserManager::OnUpdateUserLevelExp_Noti& push);
};

}  // namespace marovell
