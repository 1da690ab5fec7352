#pragma once

#include <cstdint>
#include <optional>
#include <string>

#include "service/store/Tokens.h"

namespace marovell {

struct Account {
    std::int64_t uid = 0;
    std::string token;  // proves the account; each device of the player has one of its own
};

// Where an account comes from, as the game knows it.
inline int accountSite(const std::string& socialId) {
    return socialId.empty() ? 2 : 1;
}

// The accounts with which players sign in.
class Accounts {
public:
    explicit Accounts(Store& store);

    // Opens the account of somebody whom the social network knows by an id, and makes it when there is none yet.
    // Without an id it is a new one, for a guest.
    Account open(const std::string& socialId = {}, const std::string& device = {});

    // Makes a guest's account that of somebody in the social network who has none. Tells whether it did.
    bool link(const Account& guest, const std::string& socialId);

    // The social id of an account, empty for a guest; nothing when the token isn't the account's own.
    std::optional<std::string> check(const Account& account) const;

private:
    Store& m_store;
    Tokens m_tokens;
};

}  // namespace marovell
