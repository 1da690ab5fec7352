#pragma once

#include <cstdint>
#include <string>

#include "base/BigInt.h"

namespace marovell {

// How a player has done since he came to the table.
class SScoreData {
public:
    std::string gs_strPlayerId;
    std::string gs_strName;
    BigInt gs_llMoneyVariation;
    BigInt gs_llBeforPlayerMoney;

    std::uint32_t gs_uiGameCount() const { return m_uiGameCount; }
    void gs_uiGameCount(std::uint32_t games) { count(games, m_uiWinCount); }
    std::uint32_t gs_uiWinCount() const { return m_uiWinCount; }
    void gs_uiWinCount(std::uint32_t wins) { count(m_uiGameCount, wins); }
    double gs_nWinPer() const { return m_nWinPer; }  // stays as it was while there are no games

private:
    void count(std::uint32_t games, std::uint32_t wins) {
        m_uiGameCount = games;
        m_uiWinCount = wins;
        if (games > 0) m_nWinPer = 100.0 * wins / games;
    }

    std::uint32_t m_uiGameCount = 0;
    std::uint32_t m_uiWinCount = 0;
    double m_nWinPer = 0;
};

}  // namespace marovell
