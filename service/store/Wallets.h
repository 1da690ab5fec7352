#pragma once

#include <cstdint>
#include <string_view>

#include "Hurn/UserManager/PayCode.h"
#include "platform/Signal.h"
#include "service/rules/Money.h"
#include "service/store/Store.h"

namespace marovell {

using Hurn::UserManager::PayCode;

struct Payment {
    std::int64_t uid;
    Money amount;              // below 0 when the player pays
    std::string_view payCode;  // tells why
    Money money;               // the player's, after it
};

// The chips of the players. They move only by payments, each of which is kept with its reason: a wallet is their sum.
class Wallets {
public:
    explicit Wallets(Store& store);

    Money money(std::int64_t uid) const;
    Money sumOfPayments(std::int64_t uid) const;  // the same, counted anew

    // Pays a player, or takes chips from him, and tells his client. False when he hasn't that many, and keeps them.
    bool pay(std::int64_t uid, Money amount, std::string_view payCode);
    Signal<const Payment&> paid;

    // The same without telling, for what a screen of the client adds by itself.
    bool book(std::int64_t uid, Money amount, std::string_view payCode);

    // Books what is missing to an amount, or too much.
    void set(std::int64_t uid, Money amount);

private:
    Store& m_store;
};

}  // namespace marovell
