#pragma once

#include "platform/Owner.h"

namespace marovell {

// The player sets out for a table of a channel. Its game becomes his, what its tables need is loaded, and the loading
// screen covers all else; then `search` is to have the lobby model find the table, which will be entered. While one
// channel is being loaded, a call for another is ignored.
void playNow(int channel, const Task& search);

}  // namespace marovell
