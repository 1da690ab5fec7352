#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <vector>

#include "platform/storage/Database.h"

namespace marovell {

// What the players have bought for real money, kept in SQLite. The store signs what it sold; that is credited once,
// however often its receipt comes, and to whomever.
class Sales : public Owner {
public:
    Sales(std::shared_ptr<Database> database, std::string storeKey)
        : m_database(std::move(database)), m_storeKey(std::move(storeKey)) {
        m_database->run("create table if not exists sale (sold text primary key, uid integer, product text)");
    }

    enum class Outcome { credited, knownAlready, forged, unknownAccount, notKept };

    // `sold` is what the store has signed, in JSON.
    void credit(std::int64_t uid, const std::string& sold, const std::string& signature, Callback<void(Outcome)> done);

    // Tells the products that were credited to an account, the oldest first.
    void list(std::int64_t uid, Callback<void(const std::vector<std::string>&)> done);

private:
    std::shared_ptr<Database> m_database;
    const std::string m_storeKey;
};

}  // namespace marovell
