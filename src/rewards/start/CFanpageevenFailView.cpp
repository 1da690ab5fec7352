/*
 * Shows the one text that fits the failed claim of a link; closing it lets the start go on.
 */
#include "rewards/start/CFanpageevenFailView.h"

namespace marovell {

CFanpageevenFailView::CFanpageevenFailView() : RewardPopup("fanpageeventdata") {}

void CFanpageevenFailView::tell(LinkOutcome outcome) {
    using enum LinkOutcome;
    show("expired", outcome == ALERTTYPE_EXPIRED);
    show("trynexttime", outcome == ALERTTYPE_TRYNEXTTIME);
    // Two outcomes share this text; `won` would show none of the three.
    show("received", outcome == ALERTTYPE_RECEIVED || outcome == ALERTTYPE_ALREADYFREECHIP);
}

void CFanpageevenFailView::dismiss() {
    close();
    continueStart();
}

}  // namespace marovell
