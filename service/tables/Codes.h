#pragma once

#include <cstdint>
#include <optional>
#include <vector>

#include "service/rules/Decision.h"
#include "service/rules/Hand.h"

// The numbers by which a table and its clients name things.
namespace marovell::tables {

// Of a request.
enum Result : std::int32_t {
    accepted = 0,
    maintenance = 105,
    wrongToken = 200,
    notQualified = 301,  // without the level, chips or ticket
    tableClosed = 302,   // gone, full, started or private: the client makes a new one unasked
    seatTaken = 404,
    outOfTurn = 409,  // wrong phase, turn, key or button
    beyondLimits = 12005,
    betsConfirmed = 51006,
};

struct Button {
    enum Code : std::int32_t {
        noBet = 131,
        bet,
        insurance,
        evenMoney,
        surrender,
        hit,
        stand,
        doubleDown,
        split,
        change
    };

    static Code of(rules::Decision decision);
    static std::vector<std::int32_t> of(rules::Choices choices);
    static std::optional<rules::Decision> decision(std::int32_t button);
};

// What a client says that he has shown. The draw of the seats has a message of its own. The settlement's also comes
// early: from whoever has come back to the game in the middle of a hand, which he can't follow any more.
enum class Ready : std::int32_t { seatsDrawn = -1, betting = 2, settlement = 4, deal = 21 };

constexpr int blackjackTotal = 200;

// [16], soft [17, 7], [21], a blackjack [200], a bust the real sum.
std::vector<std::int32_t> totalsOf(const rules::Cards& cards, bool blackjack);
std::vector<std::int32_t> totalsOf(const rules::Hand& hand);
std::vector<std::int32_t> totalsOfDealer(const rules::Cards& cards);

std::vector<std::uint32_t> idsOf(const rules::Cards& cards);

}  // namespace marovell::tables
