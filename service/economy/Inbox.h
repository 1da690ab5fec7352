#pragma once

#include <optional>
#include <string>
#include <vector>

#include "service/economy/Days.h"
#include "service/store/Belongings.h"

namespace marovell::economy {

// Something that waits in a player's inbox, with chips or with items.
struct Letter {
    enum Kind { notice, leaguePrize, coins };
    static constexpr Seconds keptFor = daysInWeek * secondsInDay;

    Kind kind;
    std::int64_t amount;    // money, or the count of the item
    std::string item = {};  // empty for chips
    std::string key = {};   // tells the client what a notice is about
    std::string text = {};
    int words = 0;          // the number of a text of the service, which then takes its place
    std::int64_t from = 0;  // who has sent the coins; the game of a league
    int rank = 0;           // in that league

    std::int64_t number = 0;
    Seconds date = 0;
};

// Notices of the operator, prizes and coins from buddies, until they are taken or a week has passed.
class Inbox : Area {
public:
    explicit Inbox(Economy& economy);

    Letter put(std::int64_t uid, Letter letter);  // gives it its number and date

    // He is back on a new day. On a few of his first ones the house has something for him.
    void hearFromTheHouse(std::int64_t uid);
    void hearFromTheHouse(std::int64_t uid, std::int64_t day);

    std::vector<Letter> letters(std::int64_t uid);  // those of the house in the language that he plays in now

    struct Taken {
        Letter letter;
        std::optional<Item> item;  // all that he has of it now
    };

    // Hands over what a letter holds; nothing when it is gone. A league's prize is known by its game, others by their
    // number.
    std::optional<Taken> take(std::int64_t uid, Letter::Kind kind, std::int64_t known);
};

}  // namespace marovell::economy
