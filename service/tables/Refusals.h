#pragma once

#include "service/tables/Codes.h"
#include "service/tables/Messages.h"

namespace marovell::tables {

template <class Answer>
Answer answerFor(const std::string& playerId, Result result = accepted) {
    Answer answer;
    answer.eResult = result;
    answer.strPlayerId = playerId;
    return answer;
}

// The client waits for answers without a limit and knows them by his own id, so every refusal is sent with it. A
// request is refused by its `Answer`, in which the box and amounts of a bet are echoed.
template <class Answer, class Request>
Answer refusalOf(const Request& request, const std::string& sender, Result why) {
    auto answer = answerFor<Answer>(sender, why);
    if constexpr (std::is_same_v<Request, InitBetting_Req>) {
        answer.nBettingSeatId = request.nBettingSeatId;
        answer.nBettingButton = request.nBettingButton;
        answer.llBetMoney = request.llBetMoney;
        answer.llPairBetMoney = request.llPairBetMoney;
    }
    return answer;
}

}  // namespace marovell::tables
