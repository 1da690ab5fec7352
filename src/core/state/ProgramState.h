#pragma once

#include <memory>
#include <string>

#include "core/Property.h"
#include "core/records/STimeInfo.h"

namespace pugi {
class xml_document;
}

namespace marovell {

class CLocalPushManager;
class CPushManager;
class Stage;

// The part of the global state that lasts as long as the program runs, whoever plays.
struct ProgramState {
    Property<std::shared_ptr<const pugi::xml_document>> gs_oFirstLoadXML;  // the files of the first screens
    Property<std::shared_ptr<Stage>> gs_oMainStage;  // what a web build switches to the full screen

    // Notifications of the game's servers, and the phone's own. Start-up makes both.
    Property<std::shared_ptr<CPushManager>> gs_oPushManager;
    Property<std::shared_ptr<CLocalPushManager>> gs_oLocalPushManager;

    Property<bool> gs_bMobileDevice;
    Property<bool> gs_bIsGoViral;  // the phone can share by itself
    Property<bool> gs_bDevPage;    // the service is the developers' own
    Property<int> gs_iNetworkPing{100};
    Property<STimeInfo> gs_oUTCTimeFromServer;
    Property<std::string> gs_strFeedAndPostQuery;  // the link that opened the game; "NULL" when it was none

    Property<bool> gs_bFBLogin;  // signed in with the social network, else as a guest
    Property<bool> gs_bLogout;   // the player signed out by himself
    Property<bool> gs_bOptionEmoticonAndChat;

    // How the program stands between front and background.
    Property<bool> gs_bAppActivated{true};
    Property<bool> gs_bAppSuspended;
    Property<bool> gs_bResourceLoadCompleted;  // the table's resources are there
    Property<bool> gs_bRoundLoadingDlgOpen;
    Property<bool> gs_bReloadInGameResource;
    Property<bool> gs_bLoadingCancel;
    Property<int> gs_oSendExitGameTime;  // when the player asked to leave the table, in ms since the start; else 0
};

}  // namespace marovell
