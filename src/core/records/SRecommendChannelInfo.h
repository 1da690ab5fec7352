#pragma once

#include <string>

#include "base/BigInt.h"

namespace marovell {

// For which amount of chips a channel is recommended.
struct SRecommendChannelInfo {
    std::string m_strGameId;
    int m_iChannelCode = 0;
    BigInt m_llMinMoney;
    BigInt m_llMaxMoney;
};

}  // namespace marovell
