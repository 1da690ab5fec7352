#pragma once

#include <string>

namespace marovell {

// An avatar for sale.
struct SAvataInfo {
    std::string strPricepointId;
    double nRealMoney = 0;
    std::string strProductName;
};

}  // namespace marovell
