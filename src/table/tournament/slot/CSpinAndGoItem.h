#pragma once

#include <memory>
#include <optional>
#include <string_view>
#include <vector>

#include "display/Container.h"
#include "state/bodies/SSpinAndGoResult.h"

namespace marovell {

// One prize on the reel of a spin-and-go: chips, or a ticket to a city's final.
struct CSpinAndGoItem {
    std::string_view m_oCoin;  // whole chips
    std::string_view m_oCoinColor;
    bool m_bBestItem = false;
    std::string_view m_oTicket = {};  // its city
    std::string_view m_oPayCode = {};

    // All eleven of a channel; none for one that is no spin-and-go.
    static std::vector<CSpinAndGoItem> allOf(int channel);

    // The one with the prize's pay code, or else with its value.
    static std::optional<std::size_t> find(const std::vector<CSpinAndGoItem>& items, const SSlotPrize& prize);

    // As it stands in the machine's window.
    std::shared_ptr<Container> makeSprite() const;
};

}  // namespace marovell
