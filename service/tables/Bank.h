#pragma once

#include <cstdint>
#include <functional>
#include <optional>
#include <string>
#include <vector>

#include "service/tables/Channel.h"

namespace marovell::tables {

using Uid = std::int64_t;

struct Experience {
    int level = 1;
    std::int64_t points = 0;
    std::int64_t levelBegins = 0;
    std::int64_t levelEnds = 0;
};

// What a table shows of a person or a bot.
struct Profile {
    Uid uid = 0;
    std::string name = {};
    std::string socialId = {};
    int avatar = 0;
    Experience experience = {};
    int wins = 0;  // for the channel's pendant
    int league = 0;
};

// One player's part in a hand that is settled.
struct HandReport {
    struct Hand {
        Money profit;
        bool blackjack, doubled, split;
    };

    Money profit = 0;
    std::vector<Hand> hands = {};
    bool dealerBust = false;
    bool dealerBlackjack = false;
    bool leftBehind = false;             // he is told nothing of its end
    Money leftStakes = 0;                // on the hands that were undecided when he left
    std::optional<Money> cameBack = {};  // of these
    std::vector<Uid> bots = {};          // at the table
};

struct Advance {
    Experience experience;
    Money levelUpBonus = 0;  // that is in his wallet now
};

// Whether a player's client learns of a payment from the table, or must be told by the platform.
enum class Witness { table, platform };

// All that tables need of the platform: who their players are, and the books. What is taken for a stake or an entry
// stays open until it is settled or a place is fixed; whatever is open when the service starts goes back.
class Bank {
public:
    virtual ~Bank() = default;

    virtual Profile profile(Uid person, const Channel& channel) = 0;
    virtual Profile anyBot(rules::Chance& chance, const Channel& channel) = 0;  // who plays there
    virtual Money wallet(Uid player) = 0;

    // Books all that is done inside, or nothing of it. Messages leave afterwards.
    virtual void together(const std::function<void()>& bookings) = 0;

    virtual void handDealt(Uid person, const Channel& channel) = 0;  // on which he has bet
    virtual bool stake(Uid person, Money amount) = 0;                // false when he hasn't that much
    virtual void settle(Uid person, Money stake, Money profit, Witness witness) = 0;
    virtual Advance handSettled(Uid player, const Channel& channel, const HandReport& report) = 0;
    virtual void rescue(Uid person) = 0;    // if he is broke
    virtual void seatLost(Uid person) = 0;  // he hasn't used it

    virtual bool canEnter(Uid person, const Channel& tournament) = 0;
    virtual void enter(Uid person, const Channel& tournament) = 0;

    virtual void fixPlace(Uid person, const Channel& tournament, int rank, const Prize& prize, Witness witness) = 0;
};

}  // namespace marovell::tables
