#pragma once

#include <string>
#include <string_view>
#include <vector>

namespace marovell {

// Under which keys the settings store has what an account needs to sign in by itself. A device may know one account of
// the social network and one of a guest.
struct AccountKeys {
    std::string_view uid;
    std::string_view token;
    std::string_view socialId = {};  // its owner in the social network
    std::string_view socialToken = {};

    bool areAllSet() const;
    void clear() const;

    // The next sign-in is with this account.
    void use() const;

private:
    std::vector<std::string_view> all() const;
};

inline constexpr AccountKeys facebookKeys{"fbuid", "fbphurnaccesstoken", "fbid", "fbaccesstoken"};
inline constexpr AccountKeys guestKeys{"guestuid", "guestphurnaccesstoken"};

}  // namespace marovell
