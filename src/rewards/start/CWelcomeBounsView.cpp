/*
 * Greets with a bonus that, on the web, flies from the treasure; elsewhere the base class pays it
 * in its burst. Both ways pass `done` on.
 */
#include "rewards/start/CWelcomeBounsView.h"

#include "core/CGlobalInfo.h"
#include "widgets/Collecting.h"

namespace marovell {

CWelcomeBounsView::CWelcomeBounsView(const BigInt& amount) : BonusPopup("welcomeeventuidata", amount) {
    loop("lights", "welcome_titlelight");
}

void CWelcomeBounsView::collect(const Task& done) {
    if (!CGlobalInfo::getInstance().gs_bWeb()) return BonusPopup::collect(done);
    collectWithFlight(get("treasure").toStage({}), m_amount, done);
}

}  // namespace marovell
