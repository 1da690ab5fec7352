/*
 * Builds the requests that create an account or sign in with one, and makes their answers fit for
 * the log. join and auth copy their fields from the global app record when they are called, so
 * that record has to be filled first. Both put their page name behind the base address through
 * address().
 */
#include "startup/WebPages.h"

#include <nlohmann/json.hpp>

#include "core/CGlobalInfo.h"
#include "core/Json.h"
#include "platform/Letters.h"
#include "startup/login/AccountKeys.h"

namespace marovell {

std::string WebPages::address(std::string_view page) {
    constexpr std::string_view unsafe = "http://";
    std::string base = CGlobalInfo::getInstance().gs_oMobileAppInfo().gs_strBaseURL;
    // The comparison ignores case, but the replacement is made in the original, so the rest of the
    // address keeps its capitals. A base that begins otherwise is left as it is.
    if (inSmallLetters(base).starts_with(unsafe)) base.replace(0, unsafe.size(), "https://");
    return base.append(page);
}

std::string WebPages::onServer(std::string_view path) {
    const std::string& versionCheck = CGlobalInfo::getInstance().gs_strVersionCheckURL();
    // The search starts behind the eight characters of the scheme, so the slash it finds is the
    // one that ends the host name. Without such a slash the whole text is the host, and the path
    // is added to it.
    return versionCheck.substr(0, versionCheck.find('/', std::string_view("https://").size())).append(path);
}

HttpRequest WebPages::join(const std::string& socialId, const std::string& socialToken) {
    const CGlobalInfo& global = CGlobalInfo::getInstance();
    const SAppInfo& app = global.gs_oMobileAppInfo();
    Fields form = {{"udid", app.gs_strUDID}, {"fbid", socialId}, {"fbAccessToken", socialToken}};
    // A guest's account goes along only when a social player joins and both guest values are kept.
    // LoginFlow drops the guest keys if the answer then says isFBSwitched.
    if (!socialId.empty() && guestKeys.areAllSet()) {
        form.emplace_back("guest_uid", global.getCookietoString(guestKeys.uid));
        form.emplace_back("guest_pHurnAccessToken", global.getCookietoString(guestKeys.token));
    }
    form.emplace_back("deviceOS", app.gs_strOS);
    form.emplace_back("marketType", std::to_string(app.gs_iStoreType));
    form.emplace_back("deviceModel", app.gs_strDeviceModel);
    return {.method = "POST", .url = address("joinMobile.php"), .form = form};
}

HttpRequest WebPages::auth(const std::string& deviceToken) {
    const SAppInfo& app = CGlobalInfo::getInstance().gs_oMobileAppInfo();
    return {.method = "POST",
            .url = address("authMobile.php"),
            .form = {{"uid", app.gs_strUID()},
                     {"pHurnAccessToken", app.gs_strpHurnAccessToken},
                     {"udid", app.gs_strUDID},
                     {"marketType", std::to_string(app.gs_iStoreType)},
                     {"deviceOS", app.gs_strOS},
                     {"deviceVersion", app.gs_strDeviceVersion},
                     {"deviceLang", app.gs_strDeviceLang},
                     {"deviceName", app.gs_strDeviceName},
                     {"appVersion", app.gs_strAppVersion},
                     {"deviceToken", deviceToken}}};
}

std::string WebPages::withoutSecrets(const std::string& answer) {
    auto json = parseJson(answer);
    // The text itself isn't shown, since a token could be somewhere in it; the size is enough to
    // tell an empty answer from a broken one.
    if (!json.is_object()) return "not readable, " + std::to_string(answer.size()) + " bytes";
    for (const char* secret : {"pHurnAccessToken", "hurnAccessToken", "webAccessKey"}) {
        // The test comes first because assigning to a missing key would add it to the log.
        if (json.contains(secret)) json[secret] = "***";
    }
    // Bytes that aren't valid UTF-8 are replaced; by default dump would throw on them.
    return json.dump(-1, ' ', false, nlohmann::json::error_handler_t::replace);
}

}  // namespace marovell
