#pragma once

#include <cstdint>
#include <vector>

namespace marovell {

// A hand's cards in the deal, or one card with the totals that its hand has with it. The card 0 is the red card.
struct SCardsInfo {
    std::uint32_t gs_uiSeatId = 0;  // both are 0 for the dealer
    std::uint32_t gs_uiHandsId = 0;
    int gs_iCardId = 0;
    std::vector<std::uint32_t> gs_vHandRanking;  // two for a soft hand
    std::vector<std::uint32_t> gs_vCardId;       // only in the deal

    template <class Total = std::uint32_t>
    void SetHandRanking(const std::vector<Total>& totals) {
        gs_vHandRanking = std::vector<std::uint32_t>(totals.begin(), totals.end());
        std::erase(gs_vHandRanking, 0u);
    }
    void SetCardId(const std::vector<std::uint32_t>& cards) { gs_vCardId = cards; }
    void clear() { *this = {}; }
};

}  // namespace marovell
