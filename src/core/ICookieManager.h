#pragma once

#include <string>
#include <string_view>

namespace marovell {

// Keeps texts from one run to the next, each under a key.
class ICookieManager {
public:
    virtual ~ICookieManager() = default;
    virtual void setCookieOption(std::string_view key, bool flag) = 0;      // as "true" or "false"
    virtual std::string getCookietoString(std::string_view key) const = 0;  // empty when there is none
    virtual void setCookietoString(std::string_view key, std::string_view value) = 0;
    virtual void removeCookie(std::string_view key) = 0;

    // Whether all that earlier runs have kept could be read.
    virtual bool isComplete() const { return true; }
};

}  // namespace marovell
