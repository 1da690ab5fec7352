#pragma once

#include <bitset>
#include <string_view>

#include "platform/World.h"

namespace marovell {

// Which season's promotion is running. Screens ask it before they choose between their ordinary look and a season's.
// The platform server names the seasons, but none is switched on in this version of the game.
class CPromotionManager {
public:
    static constexpr unsigned HALLOWEEN = 1, BLACKFOURDAYS = 2, THANKSGIVING = 3, CHRISTMAS = 4, VALENTINE = 5,
                              PATRICK = 6, EASTERDAY = 7, NUM_ENUM_VALUES = 7;
    static constexpr std::string_view STR_HALLOWEEN = "HALLOWEEN", STR_BLACKFOURDAYS = "BLACKFOURDAYS",
                                      STR_THANKSGIVING = "THANKSGIVING", STR_CHRISTMAS = "CHRISTMAS",
                                      STR_VALENTINE = "VALENTINE", STR_PATRICK = "PATRICK", STR_EASTERDAY = "EASTERDAY";

    static CPromotionManager& GetInstance() { return World::current().single<CPromotionManager>(); }

    bool Activate(unsigned /*type*/) { return false; }
    bool ActivateFromString(std::string_view name);  // tells whether that is the name of a season

    bool GetStatus(unsigned type) const { return type < m_running.size() && m_running[type]; }
    bool IsActivatedSalePromotion() const { return anyBut({THANKSGIVING, VALENTINE}); }
    bool IsActivatedPromotion() const { return anyBut({BLACKFOURDAYS}); }
    bool IsActivatedPackagePromotion() const { return m_running.any(); }

private:
    friend class World;
    friend struct StagedSeason;  // of the tests
    CPromotionManager() = default;

    bool anyBut(std::initializer_list<unsigned> types) const;

    std::bitset<NUM_ENUM_VALUES + 1> m_running;  // by type
};

}  // namespace marovell
