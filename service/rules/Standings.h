#pragma once

#include <cstdint>
#include <map>
#include <vector>

#include "service/rules/Chance.h"
#include "service/rules/Money.h"

// Who leaves a tournament when, and in which place.
namespace marovell::rules {

struct Format {
    int hands = 0;
    std::map<int, int> cuts = {};  // after which hands, to how many players
    Money leastStack = 0;          // who has less is out
    int paidPlaces = 1;

    bool decisive(int hand) const { return hand == hands || cuts.contains(hand); }
};

struct Contender {
    std::int64_t player;
    Money stack;
};

struct Place {
    std::int64_t player;
    int rank;
    bool byLot = false;  // he was tied for a paid place

    bool operator==(const Place&) const = default;
};

struct Verdict {
    std::vector<Place> places;  // that are fixed now, the best first
    bool over = false;
};

// What a hand means for those who were still in. They take the lowest open places, by their stacks and then by lot.
// A cut takes only as many as needed, and those tied across its line all stay. The tournament is over after its last
// hand, or when at most one is left.
Verdict judge(const Format& format, int hand, std::vector<Contender> contenders, Chance& lot);

}  // namespace marovell::rules
