#include "league/CNoticeView.h"

#include "core/SFacadeMessage.h"
#include "ui/popup/CDialogManager.h"

namespace marovell {

CNoticeView::CNoticeView() : Popup("leaguenotice") {
    loop("rays", "Back_one_re");
    onTap("more", [this] { CLeagueInfomationView::showOver(*this, m_oInfoView); });
}

// What covers the stage stays in its place.
void CNoticeView::appear() {
    CDialogManager::setMove(get("panel"));
}

void CNoticeView::dismiss() {
    close();
    sendNotification(SFacadeMessage::TYPE_EVENT_START_EVENTPAGE);
}

}  // namespace marovell
