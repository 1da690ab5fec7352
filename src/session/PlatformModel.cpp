#include "session/PlatformModel.h"

#include "Hurn/UserManager/UserId.h"
#include "core/CApplicationFacade.h"
#include "core/CGlobalInfo.h"

namespace marovell {

PlatformModel::PlatformModel() : m_oVOZConnector(CApplicationFacade::getInstance().gs_oVOZConnector()) {}

bool PlatformModel::send(const IKivMsg& request) {
    return m_oVOZConnector && m_oVOZConnector->Send(request);
}

Int64 PlatformModel::ownUid() {
    return Int64(CGlobalInfo::getInstance().gs_oMobileAppInfo().gs_strUID());
}

Hurn::UserManager::UserId PlatformModel::ownUserId() {
    const SMyInfo& player = CGlobalInfo::getInstance().gs_oMyInfo();
    Hurn::UserManager::UserId id;
    id.userKey.uid = ownUid();
    id.name = player.gs_strName;
    id.fbid = player.gs_strFbid;
    id.accountSite = player.gs_iAccountSite;
    return id;
}

}  // namespace marovell
