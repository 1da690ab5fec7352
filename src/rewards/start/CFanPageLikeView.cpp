#include "rewards/start/CFanPageLikeView.h"

#include "core/CGlobalInfo.h"
#include "platform/Platform.h"
#include "platform/device/Device.h"
#include "rewards/start/CFanPageLikeResultView.h"

namespace marovell {

CFanPageLikeView::CFanPageLikeView(Task hideBanner)
    : RewardPopup("fanpagelikedata"), m_hideBanner(std::move(hideBanner)) {
    write("oBonusMoney", rewardText(CFanPageLikeResultView::BONUS));
    loop("lights", "box_light_blue_re");
    onTap("panel", [this] { openPage(); });
    onTap("retire", [this] { show("retireMark", !get("retireMark").visible()); });
}

// It lies on the web server to which the links of feed posts lead.
void CFanPageLikeView::openPage() {
    if (std::exchange(m_hasOpenedPage, true)) return;
    CGlobalInfo& global = CGlobalInfo::getInstance();
    const std::string server = global.gs_strFeedLinkUrl().substr(0, global.gs_strFeedLinkUrl().find("/jov/"));
    World::current().platform().device.open(server + "/jov/web/" +
                                            (global.gs_bCheatkey() ? "fb-alpha.html" : "fb.html"));
}

void CFanPageLikeView::onClosed() {
    const bool isRetired = get("retireMark").visible();
    CGlobalInfo::getInstance().setCookieOption("fanpage_like", isRetired);
    if (isRetired) m_hideBanner();
}

}  // namespace marovell
