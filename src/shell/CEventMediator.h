#pragma once

#include <deque>

#include "platform/Owner.h"

namespace marovell {

// Steps of promotions, in the order in which they would be shown. The popups of the start have a queue of their own,
// the CEventDialogManager, so the game puts nothing here.
struct CEventMediator {
    std::deque<Task> steps;
};

}  // namespace marovell
