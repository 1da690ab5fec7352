#pragma once

#include <string>

namespace marovell {

// An item that the player owns.
struct SInventoryInfo {
    std::string strUniqItemid;
    std::string strItemid;
    int iItemType = 0;
    std::string strGameid;
    int iPlayerCount = 0;
    double nTotCnt = 0;  // granted
    double nCurCnt = 0;  // left
};

}  // namespace marovell
