#pragma once

#include <cstdint>
#include <memory>
#include <optional>
#include <string>

#include "platform/Signal.h"
#include "platform/storage/Database.h"

namespace marovell {

struct Player {
    std::int64_t uid = 0;
    std::string socialId;        // empty for a guest
    std::int64_t money = 0;      // in hundredths of a chip
    std::int64_t mostMoney = 0;  // that he ever had
    std::int64_t experience = 0;
    std::string avatar;  // the product that is shown in place of his own picture

    std::string name() const;  // as the social network knows him
};

struct Payment {
    std::int64_t uid;
    std::int64_t amount;  // below 0 when the player pays
    std::string payCode;  // tells why, as PayCode does
    std::int64_t money;   // the player's, after it
};

struct Progress {
    std::int64_t uid;
    std::int64_t gained;
    std::int64_t experience;  // after it
};

// The players with their chips and their progress, kept in SQLite. Chips move only by payments: each is kept with its
// reason and changes the player's money in one step, so that none is lost or made whenever the service stops.
class Players : public Owner {
public:
    static constexpr std::int64_t firstMoney = 10'000'000;

    explicit Players(std::shared_ptr<Database> database);

    // Makes the player of an account that has none yet, with his first money. Tells whether there is one now.
    void enter(std::int64_t uid, Callback<void(bool)> done);

    void find(std::int64_t uid, Callback<void(const std::optional<Player>&)> done);

    // Pays a player, or takes chips from him. Tells the payment, or nothing when he hasn't that many and keeps them.
    void pay(std::int64_t uid, std::int64_t amount, const std::string& payCode,
             Callback<void(const std::optional<Payment>&)> done = {});

    void addExperience(std::int64_t uid, std::int64_t gained);
    void chooseAvatar(std::int64_t uid, const std::string& avatar);

    Signal<const Payment&> paid;
    Signal<const Progress&> progressed;

private:
    std::shared_ptr<Database> m_database;
};

}  // namespace marovell
