/*
 * Turns a season's name into its number and answers questions about the running seasons.
 */
#include "state/CPromotionManager.h"

#include <algorithm>

namespace marovell {

bool CPromotionManager::ActivateFromString(std::string_view name) {
    constexpr std::string_view names[NUM_ENUM_VALUES] = {
        STR_HALLOWEEN, STR_BLACKFOURDAYS, STR_THANKSGIVING, STR_CHRISTMAS, STR_VALENTINE, STR_PATRICK, STR_EASTERDAY};
    const auto* const found = std::ranges::find(names, name);
    if (found == std::end(names)) return false;
    // The names stand in the order of the constants, which count from 1: STR_CHRISTMAS at index 3
    // gives 4.
    Activate(HALLOWEEN + unsigned(found - names));
    return true;
}

bool CPromotionManager::anyBut(std::initializer_list<unsigned> types) const {
    auto others = m_running;
    for (const unsigned type : types) others.reset(type);
    return others.any();
}

}  // namespace marovell
