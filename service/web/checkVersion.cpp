#include "service/PracticeService.h"
#include "service/web/Pages.h"

namespace marovell {

// What the game asks before anything else: whether it may play, and where everything is to be found. All of it is on
// the host that was asked.
HttpAnswer checkVersion(PracticeService& service, const HttpRequest& request) {
    const std::string host = valueOf(request.headers, "host");
    const std::string web = "https://" + host + "/";
    return answerWith({
        {"errorCode", 0},
        {"serviceZone", "LIVE"},
        {"serviceStatus", 0},
        {"maintenanceRemainingTime", 0},
        {"versionInfo",
         {{"deviceString", valueOf(request.form, "deviceOS")},
          {"deviceOSType", 0},
          {"minAppVersion", "1.0.0"},
          {"minAppVersionNum", 1'000'000},
          {"currAppVersion", "1.0.0"},
          {"currAppVersionNum", 1'000'000}}},
        {"baseUrl", web + "tessaro/mobile/"},
        {"storeURL", web + "store.html"},
        {"supportURL", web + "support.html"},
        {"helpURL", web + "help.html"},
        {"mobileResourceVersion", 1},
        {"mobileResourceUrl", web + "resources/"},
        {"serverIp", host.substr(0, host.find(':'))},
        {"serverPort", service.serverList().port()},
        {"fbScope", "public_profile,email,user_friends"},
    });
}

}  // namespace marovell
