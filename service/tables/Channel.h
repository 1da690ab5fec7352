#pragma once

#include <span>
#include <string_view>
#include <vector>

#include "service/rules/Standings.h"

namespace marovell::tables {

struct Limits {
    Money least = 0;
    Money most = 0;

    bool allow(Money amount) const { return least <= amount && amount <= most; }
};

// What is paid for a seat or won with a place: chips, a ticket, or both.
struct Prize {
    Money chips = 0;
    std::string_view ticket = {};  // the item's id

    bool operator==(const Prize&) const = default;
};

// A field of a spin-and-go's wheel of prizes.
struct Spin {
    int inThousand;
    Prize prize;
    std::string_view payCode = "chips";  // by which the client finds a ticket on its reel
};

// A place to play, with the rules that all its tables share.
struct Channel {
    enum Kind { cash, round, spinAndGo, tutorial };

    int code;
    std::string_view name;
    Kind kind;
    int level;  // from which it is open
    int seats = 3;
    Limits bet;
    Limits pairBet = {};
    Money recommendedFrom = 0;

    Prize entry = {};
    Money stack = 0;
    std::vector<Prize> prizes = {};  // by place
    int final = 0;                   // the channel for which its winner qualifies
    std::vector<Spin> spins = {};    // from the lowest up, after the ticket

    bool tournament() const { return kind != cash; }
    bool changesCards() const { return kind == round || kind == tutorial; }  // each player once
    std::string_view gameId() const { return tournament() ? "BLACKJACK-ROUND" : "BLACKJACK"; }
    rules::Format format() const;                   // of a tournament
    const Spin& spin(rules::Chance& chance) const;  // draws the prize of a spin-and-go

    // In its first hands the client stacks the cards, and its lessons rely on what the bots do.
    bool scripted(int hand) const { return kind == tutorial && hand <= 5; }
};

// The cash channels from the lowest up, then the tournaments.
std::span<const Channel> channels();
const Channel* findChannel(int code);
const Channel& dearestCashChannel(int level);  // of those that are open at that level

}  // namespace marovell::tables
