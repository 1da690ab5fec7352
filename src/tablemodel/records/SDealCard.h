#pragma once

#include <cstdint>
#include <vector>

#include "Blackjack/Room/Forward.h"
#include "tablemodel/records/SCardsInfo.h"

namespace marovell {

// The first cards of a game. The dealer's lists are as they were sent, with zeros.
struct SDealCard {
    std::vector<SCardsInfo> gs_vCardsInfo;
    std::vector<std::uint32_t> gs_vDealerHandRanking;
    std::vector<std::uint32_t> gs_vDealerCardId;

    void SetCardsInfo(const std::vector<Blackjack::Room::CardsInfo_>& hands);
    void SetDealerHandRanking(const std::vector<int>& totals) {
        gs_vDealerHandRanking.assign(totals.begin(), totals.end());
    }
    void SetDealerCardId(const std::vector<std::uint32_t>& cards) { gs_vDealerCardId = cards; }
    void clear() { *this = {}; }
};

}  // namespace marovell
