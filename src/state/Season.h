#pragma once

#include <string>

namespace marovell {

// The seasons that have a sale in the store. Of several, the first one counts.
enum class Season { none, halloween, blackFourDays, christmas, patrick, easter };

Season seasonOfPromotion(unsigned type);  // of CPromotionManager
Season currentSeason();

// The product under which a ticket is bought in a season.
std::string getPromotionTicketID(const std::string& product, Season season);

}  // namespace marovell
