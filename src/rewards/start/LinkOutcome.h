#pragma once

namespace marovell {

// How the claim of a link's prize has ended: it is won, or an alert tells why not. TYPE_EVENT_PAGEEVENT has this as a
// number, and the prize as its type.
enum class LinkOutcome {
    won = 1,
    ALERTTYPE_EXPIRED,
    ALERTTYPE_RECEIVED,
    ALERTTYPE_TRYNEXTTIME,
    ALERTTYPE_ALREADYFREECHIP,
};

}  // namespace marovell
