#pragma once

#include <deque>
#include <optional>
#include <vector>

#include "service/rules/Card.h"
#include "service/tables/Channel.h"

namespace marovell::tables {

// How bots play in place of their own way.
struct BotOrders {
    int minimums = 0;  // that they bet, without a pair bet; 0 leaves it to them
    bool alwaysStand = false;
};

// What a script or a test has decided for the tables of a service. In real play it stays as it is here.
struct Rigging {
    // The cards of the next deals: two in a row for each box with a bet, ascending, two for the dealer, then the draws.
    // When a deal needs more they come from the shoe; what it leaves is dropped.
    std::deque<std::vector<rules::Card>> deals;

    std::optional<int> gauge;   // with which the next cash hand starts
    std::optional<Prize> spin;  // of every spin-and-go that has it on its reel
    int seat = 0;               // that a person gets in a tournament, if it is free
    bool withBots = true;       // whether bots fill the free seats
    BotOrders bots;
    bool cardCommands = false;  // the chat commands of the test card panel work
};

}  // namespace marovell::tables
