#pragma once

#include <string>
#include <string_view>

#include "GDS/Tessaro/Forward.h"
#include "display/Color.h"

namespace marovell {

// One of the six weekly rankings: what the server calls it, and how it is shown.
struct Top100Board {
    enum Tab { freeBet, spinAndGo, tournament };

    // The type is one of STop100Request, or the channel of a city's first round. Any other is a city without a name.
    static Top100Board of(int type);
    Top100Board neighbour(int step) const;  // among the cities, round and round
    bool isCity() const { return !city.empty(); }
    std::string pendant() const;  // a picture, if it has one

    static std::string prizeText(const GDS::Tessaro::PromotionInfo& prize);  // "3,000,000", "Sydney Ticket * 2"
    static Color colourOf(std::int64_t rank);

    int type = 0;
    std::string_view key = {};   // in requests
    int place = 0;               // a text
    std::string_view city = {};  // as the names of its pendant's pictures end
    Tab tab = tournament;
    int lastPrizeRank = 10;
    int firstHeader = 44, secondHeader = 46;  // texts
};

}  // namespace marovell
