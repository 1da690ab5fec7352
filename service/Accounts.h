#pragma once

#include <cstdint>
#include <memory>
#include <optional>
#include <string>

#include "service/Tokens.h"

namespace marovell {

struct Account {
    std::int64_t uid = 0;
    std::string token;  // proves the account; each device of the player has one of its own
};

// Where an account comes from, as the game knows it.
inline int accountSite(const std::string& socialId) {
    return socialId.empty() ? 2 : 1;
}

// The accounts of the players, kept in SQLite.
class Accounts : public Owner {
public:
    explicit Accounts(std::shared_ptr<Database> database);

    // Opens the account of somebody whom the social network knows by an id, and makes it when there is none yet.
    // Without an id it is a new one, for a guest. Tells nothing when it could not be kept.
    void open(const std::string& socialId, Callback<void(const std::optional<Account>&)> done);

    // Makes a guest's account that of somebody in the social network who has none. Tells whether it did.
    void link(const Account& guest, const std::string& socialId, Callback<void(bool)> done);

    // Tells the social id of an account, empty for a guest; nothing when the token isn't the account's own.
    void check(const Account& account, Callback<void(const std::optional<std::string>& socialId)> done);

private:
    void onDispose() override;

    std::shared_ptr<Database> m_database;
    Tokens m_tokens;
};

}  // namespace marovell
