#pragma once

#include <map>
#include <string>

#include "core/ICookieManager.h"

namespace marovell {

// A store of settings that lasts as long as the test.
struct MemoryCookies : ICookieManager {
    void setCookieOption(std::string_view key, bool flag) override { setCookietoString(key, flag ? "true" : "false"); }
    std::string getCookietoString(std::string_view key) const override {
        const auto found = kept.find(key);
        return found == kept.end() ? "" : found->second;
    }
    void setCookietoString(std::string_view key, std::string_view value) override { kept[std::string(key)] = value; }
    void removeCookie(std::string_view key) override { kept.erase(std::string(key)); }

    std::map<std::string, std::string, std::less<>> kept;
};

}  // namespace marovell
