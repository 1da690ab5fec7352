#pragma once

#include <memory>
#include <string_view>

#include "display/Container.h"

namespace marovell {

// One prize on the reel of a spin-and-go: chips, or a ticket to a city's final.
struct CSpinAndGoItem {
    std::string_view m_oCoin;  // whole chips
    std::string_view m_oCoinColor;
    bool m_bBestItem = false;
    std::string_view m_oTicket = {};  // its city
    std::string_view m_oPayCode = {};

    // As it stands in the machine's window.
    std::shared_ptr<Container> makeSprite() const;
};

}  // namespace marovell
