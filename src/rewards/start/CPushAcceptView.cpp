#include "rewards/start/CPushAcceptView.h"

#include "core/CGlobalInfo.h"
#include "core/SFacadeMessage.h"
#include "resources/text/LocalizedText.h"
#include "startup/push/CLocalPushManager.h"
#include "startup/push/CPushManager.h"
#include "ui/popup/CDialogManager.h"

namespace marovell {

CPushAcceptView::CPushAcceptView() : LayoutView("pushacceptdata") {
    loop("rays", "Back_one_re");
    write("consentCaption", localized(175) + "/\n" + localized(176));
    onTap("consent", [this] { show("consentMark", !get("consentMark").visible()); });
    onTap("ok", [this] { confirm(); });
    CDialogManager::setMove(get("oMainContainer"));
}

void CPushAcceptView::confirm() {
    CGlobalInfo::getInstance().setCookieOption(COOKIE, true);
    visible(false);
    if (!get("consentMark").visible()) return finish();

    // The phone also tells of later changes of mind; they find nobody.
    const auto answered = [this] {
        CPushManager::getInstance().Init();
        finish();
    };
    CLocalPushManager::getInstance().RequestAuthorisation({*this, answered});
}

void CPushAcceptView::finish() {
    dispose();
    sendNotification(SFacadeMessage::TYPE_EVENT_START_EVENTPAGE);
}

}  // namespace marovell
