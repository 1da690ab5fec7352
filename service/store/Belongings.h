#pragma once

#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

#include "platform/Signal.h"
#include "service/store/Store.h"

namespace marovell {

// Tickets or an avatar. The id is the product's with an "i" in place of its leading "p".
struct Item {
    static constexpr std::string_view lasVegasTicket = "i_ticket_round_las";
    static constexpr std::string_view sydneyTicket = "i_ticket_round_syd";
    static constexpr std::string_view macauTicket = "i_ticket_round_mac";

    static std::string ofProduct(std::string_view product) { return "i" + std::string(product.substr(1)); }

    std::int64_t number;
    std::string id;
    std::int64_t count;  // that he ever got
    std::int64_t left;
};

// A key of a player's secret box.
struct SecretKey {
    std::int64_t uid;
    std::int64_t number;
    std::int64_t keysOfPlayer;  // with this one
};

// What players own besides chips.
class Belongings {
public:
    explicit Belongings(Store& store);

    Item give(std::int64_t uid, std::string_view itemId, std::int64_t count = 1);  // tells all that he has of it now
    bool take(std::int64_t uid, std::string_view itemId);                          // one; false when he has none
    void set(std::int64_t uid, std::string_view itemId, std::int64_t left);

    std::int64_t left(std::int64_t uid, std::string_view itemId) const;
    std::vector<Item> list(std::int64_t uid) const;

    void giveKey(std::int64_t uid);
    Signal<const SecretKey&> keyGiven;

private:
    Store& m_store;
};

}  // namespace marovell
