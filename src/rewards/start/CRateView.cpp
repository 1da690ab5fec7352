/*
 * Asks for a rating with three buttons, which all lead to answer(); each answer closes the popup
 * and lets the start go on.
 */
#include "rewards/start/CRateView.h"

#include "core/CGlobalInfo.h"
#include "platform/Platform.h"
#include "platform/device/Device.h"
#include "session/CJovModel.h"

namespace marovell {

CRateView::CRateView() : RewardPopup("ratedata") {
    loop("stars", "rate_stars");
    onTap("yes", [this] { answer(Answer::yes); });
    onTap("no", [this] { answer(Answer::no); });
    onTap("later", [this] { answer(Answer::later); });
}

void CRateView::answer(Answer answer) {
    if (answer == Answer::yes) {
        World::current().platform().device.open(CGlobalInfo::getInstance().gs_oMobileAppInfo().gs_strStoreURL);
    }
    // A yes and a no send the same report, without telling which it was; "later" sends none.
    if (answer != Answer::later) CJovModel::current()->sendRateus();
    continueStart();
    close();
}

}  // namespace marovell
