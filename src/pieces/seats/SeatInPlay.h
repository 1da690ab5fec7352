#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "core/Property.h"
#include "tablemodel/records/SBetInfoPlayer.h"

namespace marovell {

// One entry in the log of a hand's single bets.
struct SBetInfoOnce {
    std::uint32_t gs_uiSeatId = 0;    // where it lies; 0 for a rebet
    std::string gs_strType = "main";  // or "pair", or "rebet"
    BigInt gs_llBetMoney;

    void clear() { *this = {}; }
};

// What a seat keeps of one hand, beside its cards and chips. The next one replaces it as a whole.
class SeatInPlay {
public:
    Property<std::vector<SBetInfoPlayer>> gs_vTempAccumulateBetManager;  // of its player, on whichever seats they lie
    Property<std::uint32_t> gs_uiSplitCount;

protected:
    void forgetHand() { *this = {}; }

    std::vector<SBetInfoOnce> m_vOneByOneBetManager;
    bool m_bTakeChipsGone = false;
};

}  // namespace marovell
