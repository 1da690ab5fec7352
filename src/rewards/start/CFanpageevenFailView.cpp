#include "rewards/start/CFanpageevenFailView.h"

namespace marovell {

CFanpageevenFailView::CFanpageevenFailView() : RewardPopup("fanpageeventdata") {
    onTap("ok", [this] {
        close();
        continueStart();
    });
}

void CFanpageevenFailView::tell(LinkOutcome outcome) {
    show("expired", outcome == LinkOutcome::expired);
    show("trynexttime", outcome == LinkOutcome::tryNextTime);
    show("received", outcome == LinkOutcome::received || outcome == LinkOutcome::alreadyFreeChips);
}

}  // namespace marovell
