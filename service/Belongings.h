#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <vector>

#include "platform/Signal.h"
#include "platform/storage/Database.h"

namespace marovell {

// Tickets or an avatar. The id is the product's with an "i" in place of its leading "p".
struct Item {
    std::int64_t number;
    std::string id;
    std::int64_t count;
    std::int64_t left;
};

// A key of a player's secret box.
struct SecretKey {
    std::int64_t uid;
    std::int64_t number;
    std::int64_t keysOfPlayer;  // with this one
};

// What players own besides chips, kept in SQLite.
class Belongings : public Owner {
public:
    explicit Belongings(std::shared_ptr<Database> database);

    void give(std::int64_t uid, const std::string& itemId, std::int64_t count = 1);
    void list(std::int64_t uid, Callback<void(const std::vector<Item>&)> done);

    void giveKey(std::int64_t uid);
    Signal<const SecretKey&> keyGiven;

private:
    std::shared_ptr<Database> m_database;
};

}  // namespace marovell
