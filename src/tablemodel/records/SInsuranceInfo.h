#pragma once

#include <cstdint>
#include <vector>

namespace marovell {

// Insurance or even money, offered to me on one seat.
struct SInsuranceInfo {
    std::uint32_t gs_uiKey = 0;  // goes back with the choice
    std::uint32_t gs_uiBettingSeatId = 0;
    std::vector<int> gs_vEnableButtons;  // of BET_NOBET, BET_INSURANCE and BET_EVENMONEY

    void SetEnableButtons(const std::vector<int>& buttons) { gs_vEnableButtons = buttons; }
};

}  // namespace marovell
