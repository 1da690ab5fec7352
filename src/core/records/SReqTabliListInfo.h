#pragma once

#include <cstdint>
#include <string>

namespace marovell {

// Which part of the list of tables to ask for.
struct SReqTabliListInfo {
    std::uint32_t m_uiSeqKey = 0;  // of SDefineSeqKey
    int m_iGetCnt = 1;
    int m_iStartRank = 1;
    int m_iChannelCode = 1;
    std::string m_strGameId;
};

}  // namespace marovell
