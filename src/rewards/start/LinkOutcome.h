#pragma once

#include "core/SDefine.h"

namespace marovell {

// How the claim of a link's prize has ended: it is won, or an alert tells why not. TYPE_EVENT_PAGEEVENT has this as a
// number, and the prize as its type.
enum class LinkOutcome {
    won = SDefine::PAGEEVENT_SUCCESS,
    ALERTTYPE_EXPIRED = SDefine::PAGEEVENT_EXPIRED_FAIL,
    ALERTTYPE_RECEIVED = SDefine::PAGEEVENT_ALREADY_FAIL,
    ALERTTYPE_TRYNEXTTIME = SDefine::PAGEEVENT_NOLONGERAVAILABLE_FAIL,
    ALERTTYPE_ALREADYFREECHIP = SDefine::PAGEEVENT_TOOMUCHCHIPS_FAIL,
};

}  // namespace marovell
