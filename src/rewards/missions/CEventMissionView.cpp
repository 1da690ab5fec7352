/*
 * Shows the event for new players in one of two faces, set by OnRefresh() before it appears.
 * Taking the ticket announces it, asks for the item list anew and then closes the popup.
 */
#include "rewards/missions/CEventMissionView.h"

#include "core/EventManager.h"
#include "core/SFacadeMessage.h"
#include "platform/Platform.h"
#include "platform/sound/Sound.h"
#include "session/CJovModel.h"

namespace marovell {

CEventMissionView::CEventMissionView() : RewardPopup("missioneventdata") {
    onTap("collect", [this] { takeTicket(); });
}

void CEventMissionView::OnRefresh(int type) {
    m_type = type;
    show("oMissionMc", type == EVENTMISSION_ALERT);
    show("oMissionBonusMc", type != EVENTMISSION_ALERT);
    if (type != EVENTMISSION_ALERT) World::current().platform().sound.playEffect("fx_levelup_mission");
}

void CEventMissionView::takeTicket() {
    sendNotification(SFacadeMessage::DIALOG_SHOW_TICKET_AQUIRED);
    CJovModel::current()->OnGetItemInfoListReq();
    dismiss();
}

void CEventMissionView::dismiss() {
    // Only the completed mission belongs to the chain after a game. With any other type the
    // event's banner is shown instead, and the chain isn't moved on.
    if (m_type == EVENTMISSION_COMPLETE) {
        continueChain();
    } else {
        sendNotification(SFacadeMessage::TYPE_EVENT_TUTORIAL_SHOW_EVENT_BANNER);
    }
    close();
    EventManager::GetInstance().dispatchEvent(CustomEvent(CustomEvent::OnClose_EventMissionView));
}

}  // namespace marovell
