/*
 * Offers a bonus for liking the fan page and opens that page from its panel. The panel is disarmed
 * by a press and armed again when the device reports that nothing was opened. No chips are paid
 * here; closing stores the state of the check box and, if it is ticked, hides the banner.
 */
#include "rewards/start/CFanPageLikeView.h"

#include "core/CGlobalInfo.h"
#include "platform/Platform.h"
#include "platform/device/Device.h"
#include "rewards/start/CFanPageLikeResultView.h"
#include "startup/WebPages.h"

namespace marovell {

CFanPageLikeView::CFanPageLikeView(Task hideBanner)
    : RewardPopup("fanpagelikedata"), m_hideBanner(std::move(hideBanner)) {
    write("oBonusMoney", rewardText(CFanPageLikeResultView::BONUS));
    loop("lights", "box_light_blue_re");
    onTap("panel", [this] { openPage(); });
    World::current().platform().device.notOpened.add({*this, [this] { arm(true); }});
    onTap("retire", [this] { show("retireMark", !get("retireMark").visible()); });
}

void CFanPageLikeView::arm(bool isArmed) {
    get<Button>("panel").enabled(isArmed);
    get("invitation").saturation(isArmed ? 1 : 0);
}

void CFanPageLikeView::openPage() {
    // Disarmed before opening, so that a report of failure during open() has the last word.
    arm(false);
    const bool isTestBuild = CGlobalInfo::getInstance().gs_bCheatkey();
    World::current().platform().device.open(
        WebPages::onServer(isTestBuild ? "/jov/web/fb-alpha.html" : "/jov/web/fb.html"));
}

void CFanPageLikeView::onClosed() {
    const bool isRetired = get("retireMark").visible();
    // Written at every closing, so an unticked box stores false.
    CGlobalInfo::getInstance().setCookieOption("fanpage_like", isRetired);
    if (isRetired) m_hideBanner();
}

}  // namespace marovell
