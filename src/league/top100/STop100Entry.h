#pragma once

#include <cstdint>
#include <string>

#include "league/top100/Top100Board.h"

namespace marovell {

// What a row of the top 100 shows. Amounts are digits, in hundredths.
struct STop100Entry {
    static constexpr int LAST_RANK = 100;

    Top100Board board;
    std::int64_t rank = 0;
    std::string uid, socialId, name;
    std::string score, maxTotalMoney;
    int wins = 0;
    bool isMine = false;  // the row under the list, not his row in it
};

}  // namespace marovell
