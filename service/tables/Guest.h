#pragma once

#include <memory>
#include <string>

#include "platform/Loop.h"
#include "platform/World.h"
#include "service/tables/Bank.h"

namespace marovell {
class IKivMsg;
}

namespace marovell::tables {

// How a table reaches somebody in its room.
struct Line {
    Callback<void(const IKivMsg&)> tell;
    Task gone = {};  // he is no longer in the room
};

// A person or a bot in a table's room, seated or watching.
struct Guest {
    Profile profile;
    Line line;
    std::shared_ptr<Owner> bot = {};  // who plays for him; none for a person

    int ping = 0;  // in ms, as he told it when he sat down
    int seat = 0;
    Money chips = 0;         // a stack or a bot's chips; a person at a cash table plays from his wallet
    bool seesTable = false;  // as his screen has told
    bool playing = false;    // he takes part in the running hand
    bool confirmed = false;  // his bets
    bool changedCard = false;
    bool awaitsHand = false;                                // the next one: he doesn't follow this one any more
    int passes = 0;                                         // betting times in a row without a bet of his
    Duration watchesSince = World::current().loop().now();  // while he has no seat

    int games = 0;  // in this room
    int wins = 0;
    Money profit = 0;

    Uid uid() const { return profile.uid; }
    std::string id() const { return std::to_string(uid()); }
    bool person() const { return !bot; }
    void tell(const IKivMsg& message) const { line.tell(message); }
};

}  // namespace marovell::tables
