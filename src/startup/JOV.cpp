#include "startup/JOV.h"

#include "base/CDebug.h"
#include "core/CApplicationFacade.h"
#include "core/CCompositClassManager.h"
#include "core/CGlobalInfo.h"
#include "core/Constants.h"
#include "core/SFacadeMessage.h"
#include "display/Display.h"
#include "display/Keyboard.h"
#include "platform/Platform.h"
#include "platform/device/Device.h"
#include "platform/phone/Phone.h"
#include "resources/storage/CMobileCookieManager.h"
#include "resources/storage/URLs.h"
#include "startup/CLoad.h"
#include "startup/CMain.h"
#include "startup/DesktopKeys.h"
#include "startup/login/CLogIn.h"
#include "startup/push/CLocalPushManager.h"
#include "startup/push/CPushManager.h"
#include "startup/store/CMobileInAppManager.h"

namespace marovell {
namespace {

constexpr int androidStore = 2;

constexpr std::pair<const char*, Property<std::string> BuildSettings::*> textSettings[] = {
    {"platformHost", &BuildSettings::gs_strVozServerIp},
    {"bundleId", &BuildSettings::gs_strBundleID},
    {"testBundleId", &BuildSettings::gs_strTestBundleID},
    {"storeKey", &BuildSettings::gs_strAppID},
    {"pushProjectId", &BuildSettings::gs_strGoogleProjectID},
    {"facebookAppId", &BuildSettings::gs_strFacebookAppID},
    {"facebookGraphHost", &BuildSettings::gs_strFacebookGraphHost},
    {"avatarHost", &BuildSettings::gs_strAvatarHost},
    {"attributionIosId", &BuildSettings::gs_strAttributionIosID},
    {"attributionAndroidId", &BuildSettings::gs_strAttributionAndroidID},
    {"tempLogUrl", &BuildSettings::gs_strTempLogURL},
    {"debugHost", &BuildSettings::gs_strDebugIp},
    {"debugPassword", &BuildSettings::gs_strDebugPassword},
};

constexpr int friendStripHeight = 229;  // below the screens in a browser

void writeEnvironment(const Settings& settings, const DeviceFacts& device) {
    CCompositClassManager::getInterface().gs_oURLs(&URLs::getInstance());
    CApplicationFacade::getInstance().gs_oStage(
        std::static_pointer_cast<Stage>(Display::current().native().shared_from_this()));

    CGlobalInfo& global = CGlobalInfo::getInstance();
    global.gs_oCookieManager(std::make_shared<CMobileCookieManager>());
    global.gs_oPushManager(std::make_shared<CPushManager>());
    global.gs_oLocalPushManager(std::make_shared<CLocalPushManager>());
    for (const auto& [name, setting] : textSettings) (global.*setting)(settings[name]);
    global.gs_strServiceID(settings.serviceId());
    global.gs_iDebugPort(std::atoi(settings["debugPort"].c_str()));
    CDebug::getInstance().password = settings["logViewerPassword"];
    global.gs_bCheatkey(settings.isTestBuild());
    global.gs_strWebResourceUrl(settings["webResources"]);  // which only a build for browsers has
    global.gs_bWeb(!global.gs_strWebResourceUrl().empty());
    if (global.gs_bWeb()) Display::current().height(Constants::STAGE_HEIGHT + friendStripHeight);

    const std::string web = "https://" + settings.webHost();
    global.gs_strVersionCheckURL(web + "/tessaro/mobile/checkVersion.php");
    global.gs_strFeedLinkUrl(web + "/jov/facebookEventRedirection.php");
    global.gs_strPostFeedBaseURL("https://" + settings.liveWebHost() + "/jov/img/");

    global.gs_iStageWidth(Constants::STAGE_WIDTH);
    global.gs_iStageHeight(int(Display::current().height()));
    global.gs_nResolutionWidth(1136);
    global.gs_nResolutionHeight(640);
    global.gs_strDefaultLocale(device.locale.substr(0, 2));

    SAppInfo& app = global.gs_oMobileAppInfo();
    app.gs_bIosType = device.isIos();
    app.gs_iStoreType = androidStore;
}

void onKeyUp() {
    CApplicationFacade::getInstance().sendNotification(SFacadeMessage::KEYUP_BACK);
}

}  // namespace

JOV::JOV(const Settings& settings, ShellFactory shellFactory) : m_shellFactory(std::move(shellFactory)) {
    Device& device = World::current().platform().device;
    writeEnvironment(settings, device.facts);
    CGlobalInfo::getInstance().gs_oInAppManager(
        std::static_pointer_cast<CMobileInAppManager>(CMobileInAppManager::getInstance().shared_from_this()));
    World::current().platform().phone.purchases->start(CGlobalInfo::getInstance().gs_strAppID());
    CMain::DebugLogInit();
    m_oLoad = std::make_shared<CLoad>(*this);

    deepLink();
    device.backPressed.add({*this, onKeyUp});
    Keyboard::current().escaped.add({*this, pressEscape});
    Keyboard::current().entered.add({*this, pressReturn});
}

void JOV::AddChild() {
    add(m_oLoad->gs_oLogIn());
}

void JOV::RemoveChild() {
    const auto& login = m_oLoad->gs_oLogIn();
    if (!login) return;
    login->removeFromParent();
    login->stopFreeLoading();
}

TexturePtr JOV::picture(const std::string& name) const {
    return m_oLoad->picture(name);
}

void JOV::deepLink() {
    World::current().platform().device.launched.add(*this, &JOV::onInvoke);
}

void JOV::onInvoke(const std::vector<std::string>& arguments) {
    if (arguments.empty()) return onDeeplinkCallback("NULL");

    const std::string& link = arguments[0];
    debug("COMMAND", "onInvoke : ", link.substr(0, link.find('#')));  // behind it the social network puts its token
    if (link.find("fanpageEvent") != link.npos) return returnedFromFanPage();
    const bool isFromSocialNetwork = link.find("fb") != link.npos;
    if (!isFromSocialNetwork) strInvoke = link;
    if (!strInvoke.empty()) onDeeplinkCallback(strInvoke);
}

void JOV::onDeeplinkCallback(const std::string& link) {
    CGlobalInfo::getInstance().gs_strFeedAndPostQuery(link);
}

}  // namespace marovell
