#pragma once

#include <string>
#include <string_view>

#include "platform/Signal.h"

namespace marovell {

// The program, the device, what the version check told of the service, and the account that is signed in. It outlives a
// sign-out. The tokens are in memory only, and no log line may show them.
class SAppInfo {
public:
    SAppInfo() = default;
    SAppInfo(const SAppInfo&) = delete;
    SAppInfo& operator=(const SAppInfo&) = delete;

    std::string gs_strAppVersion;   // "1.2.3"
    double gs_nAppVersion() const;  // 1002003

    std::string gs_strOS;
    std::string gs_strDeviceVersion;
    std::string gs_strPushDeviceToken;
    std::string gs_strDeviceName;
    std::string gs_strDeviceModel;
    std::string gs_strDeviceLang;
    std::string gs_strUDID;   // names the device
    bool gs_bIosType = true;  // else Android
    int gs_iStoreType = 0;

    std::string gs_strMinAppVersion;  // the oldest that may still play
    std::string gs_strCurrAppVersion;
    double gs_nMinAppVersionNum = 0;
    double gs_nCurrAppVersionNum = 0;
    std::string gs_strDeviceString;
    int gs_iDeviceType = 0;
    std::string gs_strServiceZone;
    int gs_iServiceStatus = 0;  // 1 while the service is maintained
    std::string gs_strStoreURL;
    std::string gs_strBaseURL;  // of the web server's pages
    std::string gs_strSupportURL;
    std::string gs_strHelpURL;
    int gs_iMobileResourceVersion = 0;
    std::string gs_strMobileResourceURL;
    std::string gs_strGLSServerIP;
    int gs_iGLSServerPort = 0;
    std::string gs_strFBPermision;
    std::string gs_strClientIP;
    int gs_iErrorCode = 0;
    std::string gs_strErrorMsg;

    // How long the maintenance still takes, never less than 0.
    int gs_iMaintenanceRemainingTime() const { return m_iMaintenanceRemainingTime; }
    void gs_iMaintenanceRemainingTime(int time);

    int gs_iAccountSite = 0;             // 1 and 4 are accounts of the social network
    std::string gs_strpHurnAccessToken;  // for the web server
    std::string gs_strhurnAccessToken;   // for the platform and the game servers
    double gs_nWebAccessKey = 0;

    // The account's id, which every request to the platform server carries.
    const std::string& gs_strUID() const { return m_strUID; }
    void gs_strUID(std::string_view uid);

    // The account is another one than the last. Whoever remembers things of a player forgets them now.
    Signal<> accountChanged;

private:
    int m_iMaintenanceRemainingTime = 0;
    std::string m_strUID;
    std::string m_lastAccount;  // stays when the id is emptied
};

}  // namespace marovell
