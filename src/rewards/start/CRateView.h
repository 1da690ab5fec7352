#pragma once

#include "rewards/RewardPopup.h"

namespace marovell {

// Asks the player to rate the game. The platform server hears of a yes or a no, and then asks no more.
class CRateView : public RewardPopup {
public:
    CRateView();

private:
    enum class Answer { yes, no, later };
    void answer(Answer answer);
};

}  // namespace marovell
