#pragma once

#include <string>

#include "platform/Owner.h"

namespace marovell {

// What the player chose in a tournament's result popup. With `stay` the table is not left yet.
using ResultCallback = Callback<void(int choice, bool stay)>;

// How a round of a tournament has ended for the player: the body of DIALOG_SHOW_ROUNDTOURNAMENTRESULT.
struct SRoundResult {
    static constexpr int CHOICE_HOME = 1, CHOICE_NEW_TOURNAMENT = 2, CHOICE_FINAL_ROUND = 3;

    int iround = 1;             // 2 for the final
    int irank = 0;              // 0 when he has none
    std::string strPrizeMoney;  // empty then
    ResultCallback oCallBackFunc;
};

}  // namespace marovell
