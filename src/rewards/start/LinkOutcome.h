#pragma once

namespace marovell {

// How the claim of a link's prize has ended. TYPE_EVENT_PAGEEVENT has it as a number, and the prize as its type.
enum class LinkOutcome { won = 1, expired, received, tryNextTime, alreadyFreeChips };

}  // namespace marovell
