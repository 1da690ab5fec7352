#pragma once

#include <string>
#include <vector>

#include "base/BigInt.h"

namespace marovell {

// Where one player stands at the end of a tournament.
struct STournamentResult {
    std::string strPlayerId;
    bool bIsTieUser = false;  // he took part in the tie-break
    int nRank = 0;
    BigInt llTotalMoney;
    BigInt llPrizeMoney;
    BigInt llTournamentChannelCode;
};

// How a tournament has ended, and what that means for me. My values are 0 and empty when I am not in the standings.
struct SRoundTournamentResultInfo {
    bool bIsTieBreak = false;
    bool bIsAbstentionWin = false;
    bool bIsLastResult = false;
    double nRank = 0;
    std::string strTotalPrizeMoney;  // all my money afterwards
    std::string strprizeMoney;
    double nTournamentResultChannelCode = 0;  // of the next round that I have reached
    std::vector<STournamentResult> vRoundTournamentResult;
};

}  // namespace marovell
