#pragma once

#include <span>
#include <string>
#include <string_view>

#include "service/economy/Area.h"

namespace marovell::economy {

// Something that a phone's store sells, and what it gives.
struct Product {
    enum Kind { chipPack, offer, ticket, spin, greetingPackage, seasonalPackage };

    std::string_view id;
    Kind kind;
    int cents;
    Money money = 0;
    int lasVegasTickets = 0;
    int sydneyTickets = 0;
    int macauTickets = 0;
};

// The same for every player and at every level.
class Shop : Area {
public:
    static constexpr Money avatarPrice = 10_K;

    using Area::Area;

    static std::span<const Product> products();  // those of one kind from the cheapest up

    // Hands over what a player has paid for.
    void deliver(std::int64_t uid, std::string_view productId);

    // For chips; one that he owns costs nothing.
    void sellAvatar(std::int64_t uid, const std::string& productId);

    // Tells whether he owns it; an empty id is his own picture.
    bool wear(std::int64_t uid, const std::string& productId);
};

}  // namespace marovell::economy
