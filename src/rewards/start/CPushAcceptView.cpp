/*
 * Asks for consent to notifications and passes a yes on to the phone's own question. The button
 * "ok" leads to confirm(), which asks the phone only if the box is ticked; both ways end in
 * finish(), which removes the view and calls for the event page.
 */
#include "rewards/start/CPushAcceptView.h"

#include "core/CGlobalInfo.h"
#include "core/SFacadeMessage.h"
#include "resources/text/LocalizedText.h"
#include "startup/push/CLocalPushManager.h"
#include "startup/push/CPushManager.h"
#include "ui/popup/CDialogManager.h"
#include "widgets/Twilight.h"

namespace marovell {

CPushAcceptView::CPushAcceptView() : LayoutView("pushacceptdata") {
    constexpr int freeChipsText = 175, newsText = 176;
    loop("rays", "Back_one_re");
    write("consentCaption", localized(freeChipsText) + "/\n" + localized(newsText));
    centreHeadline();
    onTap("consent", [this] { show("consentMark", !get("consentMark").visible()); });
    onTap("ok", [this] { confirm(); });
    nightfall(get("dim"));
    CDialogManager::setMove(get("oMainContainer"));
}

// Its two parts meet in the middle of the panel, and are not equally long.
void CPushAcceptView::centreHeadline() {
    TextField &begin = get<TextField>("headline"), &end = get<TextField>("headlineEnd");
    // With widths of 120 and 80 the headline reaches from 120 left of the middle to 80 right of
    // it. The shift is 20, so moving both parts by it leaves 100 on either side.
    const double shift = (begin.textBounds().width - end.textBounds().width) / 2;
    for (TextField* part : {&begin, &end}) part->x(part->x() + shift);
}

void CPushAcceptView::confirm() {
    CGlobalInfo& global = CGlobalInfo::getInstance();
    // Stored before the phone is asked, so the question counts as answered whatever comes of that.
    global.setCookieOption(COOKIE, true);
    // Only hidden, as the callback for the phone's answer still needs this view.
    visible(false);
    if (!get("consentMark").visible()) return finish();

    // The phone also tells of later changes of mind; they find nobody.
    const auto answered = [this, &global] {
        // The callback gets no verdict, so Init() doesn't depend on one here.
        global.gs_oPushManager()->Init();
        finish();
    };
    global.gs_oLocalPushManager()->RequestAuthorisation({*this, answered});
}

void CPushAcceptView::finish() {
    dispose();
    sendNotification(SFacadeMessage::TYPE_EVENT_START_EVENTPAGE);
}

}  // namespace marovell
