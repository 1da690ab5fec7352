/*
 * Checks, erases and applies the stored values of one account, whichever of its keys are in use.
 */
#include "startup/login/AccountKeys.h"

#include <algorithm>

#include "core/CGlobalInfo.h"

namespace marovell {

std::vector<std::string_view> AccountKeys::all() const {
    std::vector<std::string_view> keys{uid, token, socialId, socialToken};
    // guestKeys has no social keys, so it yields two names and facebookKeys four. Unused ones
    // would otherwise make areAllSet fail for every guest.
    std::erase(keys, "");
    return keys;
}

bool AccountKeys::areAllSet() const {
    return std::ranges::none_of(
        all(), [](std::string_view key) { return CGlobalInfo::getInstance().getCookietoString(key).empty(); });
}

void AccountKeys::clear() const {
    for (const std::string_view key : all()) CGlobalInfo::getInstance().removeCookie(key);
}

void AccountKeys::use() const {
    CGlobalInfo& global = CGlobalInfo::getInstance();
    // Copies without a check, so ask areAllSet first; a missing value would empty the record.
    global.gs_oMobileAppInfo().gs_strUID(global.getCookietoString(uid));
    global.gs_oMobileAppInfo().gs_strpHurnAccessToken = global.getCookietoString(token);
}

}  // namespace marovell
