#include "state/Season.h"

#include <algorithm>

#include "state/CPromotionManager.h"

namespace marovell {
namespace {

constexpr std::pair<unsigned, Season> salePromotions[] = {
    {CPromotionManager::HALLOWEEN, Season::halloween}, {CPromotionManager::BLACKFOURDAYS, Season::blackFourDays},
    {CPromotionManager::CHRISTMAS, Season::christmas}, {CPromotionManager::PATRICK, Season::patrick},
    {CPromotionManager::EASTERDAY, Season::easter},
};

constexpr std::string_view ticketsOnSale[] = {"p_ticket_round_las", "p_ticket_round_syd", "p_ticket_round_mac",
                                              "p_ticket_round_tok", "p_ticket_round_mon"};

}  // namespace

Season seasonOfPromotion(unsigned type) {
    const auto* const found = std::ranges::find(salePromotions, type, &std::pair<unsigned, Season>::first);
    return found == std::end(salePromotions) ? Season::none : found->second;
}

Season currentSeason() {
    for (const auto& [type, season] : salePromotions) {
        if (CPromotionManager::GetInstance().GetStatus(type)) return season;
    }
    return Season::none;
}

std::string getPromotionTicketID(const std::string& product, Season season) {
    const bool hasOwnTickets = season == Season::halloween || season == Season::blackFourDays;
    return hasOwnTickets && std::ranges::count(ticketsOnSale, product) ? product + "_e" : product;
}

}  // namespace marovell
