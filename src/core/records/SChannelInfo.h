#pragma once

#include <memory>
#include <string>
#include <string_view>

#include "base/BigInt.h"
#include "core/SDefine.h"

namespace marovell {

namespace Hurn::HostManager {
class ChannelSubInfo;
}

// A channel: the tables of one stake, or of one tournament city.
class SChannelInfo {
public:
    std::string gs_strGameId;
    int gs_iChannelCode = 0;
    double gs_nShareRate = 0;
    std::shared_ptr<Hurn::HostManager::ChannelSubInfo> gs_oInfo;  // what may be staked
    bool gs_bRecommendFlag = false;

    // For which amount of chips it is recommended; -1 means without end.
    BigInt gs_llMinOfRecommendDeposit;
    BigInt gs_llMaxOfRecommendDeposit;

    // A channel that is named after a kind of table takes its colour.
    const std::string& gs_strChannelName() const { return m_strChannelName; }
    void gs_strChannelName(std::string_view name) {
        m_strChannelName = name;
        if (const int index = SDefine::GetChannelNameToTableColorIndex(name)) m_iTableColorIndex = index;
    }
    int gs_iTableColorIndex() const { return m_iTableColorIndex; }

private:
    std::string m_strChannelName;
    int m_iTableColorIndex = SDefine::TABLE_COLOR_INDEX_NOVICE;
};

}  // namespace marovell
