#pragma once

#include <string>

#include "core/Property.h"

namespace marovell {

// What start-up writes into the global state before anything else runs: where the servers are, who the program is, and
// switches of special builds.
struct BuildSettings {
    Property<std::string> gs_strVozServerIp;  // host of the platform server
    Property<std::string> gs_strServiceID;    // tells services apart, whatever their hosts are called
    Property<std::string> gs_strVersionCheckURL;
    Property<std::string> gs_strFeedLinkUrl;      // where the links of feed posts lead
    Property<std::string> gs_strPostFeedBaseURL;  // where their pictures are
    Property<std::string> gs_strPostCaption{"Marovell - JOV"};
    Property<std::string> gs_strFacebookAppID;
    Property<std::string> gs_strFacebookGraphHost;  // of the social network's web interface
    Property<std::string> gs_strAvatarHost;         // of the avatars that are not delivered with the game
    Property<std::string> gs_strGoogleProjectID;    // sender of the notifications for Android
    Property<std::string> gs_strBundleID;
    Property<std::string> gs_strTestBundleID;  // the build that shows its device token
    Property<std::string> gs_strAttributionIosID;
    Property<std::string> gs_strAttributionAndroidID;
    Property<std::string> gs_strAppID;          // the store's public key
    Property<std::string> gs_strDefaultLocale;  // "en"
    Property<double> gs_nResolutionWidth;
    Property<double> gs_nResolutionHeight;
    Property<double> gs_iStageWidth;
    Property<int> gs_iStageHeight;

    Property<std::string> gs_strLogBaseURL;  // of log reports
    Property<std::string> gs_strTempLogURL;  // of the test server's log: "http://host:11131"; none when empty
    Property<std::string> gs_strDebugIp;     // the developers' log server; none when empty
    Property<int> gs_iDebugPort{8087};
    Property<std::string> gs_strDebugPassword;  // of the log viewer of a web build

    Property<bool> gs_bCheatkey;      // shows the card panel of the test server
    Property<bool> gs_bFileDownLoad;  // takes resources from the download cache
    Property<bool> gs_bWeb;           // runs in a browser
    Property<bool> gs_bFacebookPage;  // on the social network's own page
    Property<std::string> gs_strCacheBuster{"none"};
    Property<std::string> gs_strWebResourceUrl;
};

}  // namespace marovell
