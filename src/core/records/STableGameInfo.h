/*
 * Holds a table's statistics; setData() overwrites all four fields from the server's message, so
 * nothing of an earlier filling remains.
 */
#pragma once

#include "Hurn/HostManager/TableGameInfo.h"
#include "base/BigInt.h"
#include "core/CRandomNum.h"

namespace marovell {

// The statistics of a table.
struct STableGameInfo {
    int m_iAverageDealerWinRate = 0;
    int m_iChannelDealerWinRateGrade = 0;
    int m_iChannelPotGrade = 0;
    BigInt m_llAveragePotMoney;

    void setData(const Hurn::HostManager::TableGameInfo& game) {
        // Only the rate passes through wholeNumber() on its way into an int; the two grades are
        // taken as they come.
        m_iAverageDealerWinRate = CRandomNum::wholeNumber(game.averageDealerWinRate);
        m_iChannelDealerWinRateGrade = game.channelDealerWinRateGrade;
        m_iChannelPotGrade = game.channelPotGrade;
        m_llAveragePotMoney = game.averagePotMoney.gs_strNumber();
    }
};

}  // namespace marovell
