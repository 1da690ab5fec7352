#pragma once

#include <cstdint>
#include <memory>
#include <optional>
#include <string>

#include "platform/Owner.h"
#include "platform/storage/Database.h"

namespace marovell {

struct Account {
    std::int64_t uid = 0;
    std::string token;  // proves the account; known to the player's device alone
};

// The accounts of the players, kept in SQLite. Of a token only its digest is kept.
class Accounts : public Owner {
public:
    explicit Accounts(std::shared_ptr<Database> database);

    // Opens a new account. Tells nothing when it could not be kept.
    void open(Callback<void(const std::optional<Account>&)> done);

    // Whether an account exists and the token is its own.
    void check(const Account& account, Callback<void(bool)> done);

private:
    void onDispose() override { m_database->dispose(); }

    std::shared_ptr<Database> m_database;
};

}  // namespace marovell
