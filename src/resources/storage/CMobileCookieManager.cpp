/*
 * Passes each call on to the one CSqlLiteCookieManager and keeps nothing itself, so its instances
 * share the same values.
 */
#include "resources/storage/CMobileCookieManager.h"

#include "resources/storage/CSqlLiteCookieManager.h"

namespace marovell {

void CMobileCookieManager::setCookieOption(std::string_view key, bool flag) {
    setCookietoString(key, flag ? "true" : "false");
}

std::string CMobileCookieManager::getCookietoString(std::string_view key) const {
    return CSqlLiteCookieManager::getInstance().getCookie(key);
}

void CMobileCookieManager::setCookietoString(std::string_view key, std::string_view value) {
    CSqlLiteCookieManager::getInstance().setCookie(key, value);
}

void CMobileCookieManager::removeCookie(std::string_view key) {
    // The key stays, with an empty text that overwrites the stored one. Reading it then gives the
    // same as a key that was never set.
    setCookietoString(key, "");
}

bool CMobileCookieManager::isComplete() const {
    return CSqlLiteCookieManager::getInstance().isComplete();
}

}  // namespace marovell
