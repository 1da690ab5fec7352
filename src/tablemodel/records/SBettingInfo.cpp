/*
 * Keeps the list of buttons for a turn and writes their names to the log.
 */
#include "tablemodel/records/SBettingInfo.h"

#include <array>

#include "base/CDebug.h"
#include "tablemodel/SBlackjackDefine.h"

namespace marovell {

void PokerFramework::SBettingInfo::SetEnableButtons(const std::vector<int>& buttons) {
    static constexpr std::array names = {"BET_NOBET",     "BET_BET",          "BET_INSURANCE", "BET_EVENMONEY",
                                         "BET_SURRENDER", "BET_HIT",          "BET_STAND",     "BET_DOUBLEDOWN",
                                         "BET_SPLIT",     "BET_SPEICALCHANGE"};
    gs_vEnableButtons = buttons;
    debug("LOG6", "***** SetEnableButtons *****");
    for (const std::uint32_t button : buttons) {
        // Unsigned, so a button below BET_NOBET wraps to a huge index and one comparison covers
        // both ends. Index 5 is logged as BET_HIT, so the names must keep the order of the values.
        const std::uint32_t index = button - SBlackjackDefine::BET_NOBET;
        debug("LOG6", "- ", index < names.size() ? names[index] : "No bet type");
    }
    if (buttons.empty()) debug("LOG6", "NONE");
}

void PokerFramework::SBettingInfo::Clone(const SBettingInfo& other) {
    *this = other;
    // The list is already copied; this call adds the log.
    SetEnableButtons(other.gs_vEnableButtons);
}

}  // namespace marovell
