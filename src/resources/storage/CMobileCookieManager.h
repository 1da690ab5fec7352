#pragma once

#include "core/ICookieManager.h"

namespace marovell {

// The store of the player's settings and flags as the global state uses it, on the CSqlLiteCookieManager.
class CMobileCookieManager : public ICookieManager {
public:
    void setCookieOption(std::string_view key, bool flag) override;
    std::string getCookietoString(std::string_view key) const override;
    void setCookietoString(std::string_view key, std::string_view value) override;
    void removeCookie(std::string_view key) override;
    bool isComplete() const override;
};

}  // namespace marovell
