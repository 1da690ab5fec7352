#pragma once

#include "base/BigInt.h"

namespace marovell {

// The statistics of a table.
struct STableGameInfo {
    int m_iAverageDealerWinRate = 0;
    int m_iChannelDealerWinRateGrade = 0;
    int m_iChannelPotGrade = 0;
    BigInt m_llAveragePotMoney;
};

}  // namespace marovell
