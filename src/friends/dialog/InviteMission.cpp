#include "friends/dialog/InviteMission.h"

#include "core/CGlobalInfo.h"
#include "core/SFacadeMessage.h"
#include "core/records/SAlertInfo.h"
#include "resources/text/LocalizedText.h"
#include "session/CJovModel.h"
#include "state/CMissionManager.h"

namespace marovell {

InviteMission::InviteMission(const CGUIManager& layout)
    : m_iBeboreStep(CMissionManager::getinstance().gs_iCurrentInviteMissionType()) {
    setInviteMisstionList(layout);
}

void InviteMission::setInviteMisstionList(const CGUIManager& layout) {
    int step = 0;
    for (const SMissionInfo& mission : CMissionManager::getinstance().gs_vInviteMissionTable()) {
        m_vInviteMissionItemList.emplace_back(layout, "oMission" + std::to_string(++step) + "List").setMission(mission);
    }
}

void InviteMission::refresh() {
    const CMissionManager& missions = CMissionManager::getinstance();
    const int current = missions.gs_iCurrentInviteMissionType(), count = missions.gs_iCrrentInviteMissionNum();
    const int before = std::exchange(m_iBeboreStep, current);  // a higher one in a new week
    if (before < current) announce(before);
    int step = 0;
    for (CInvieteMissionItem& item : m_vInviteMissionItemList) {
        const int goal = item.gs_oMissionInfo().iMissionNum;
        const int shown = ++step < current ? goal : step == current ? count : 0;
        item.OnRefresh(shown == goal, step == current, shown, step);
    }
}

void InviteMission::announce(int step) {
    constexpr int congratulationText = 279, youGotText = 317, freeChipsText = 20, lastStepOfFreeChips = 2;
    if (step < 1 || step > std::ssize(m_vInviteMissionItemList)) return;
    std::string reward = m_vInviteMissionItemList[std::size_t(step - 1)].gs_oMissionInfo().strDescript;
    if (step <= lastStepOfFreeChips) {
        const bool isFrench = CGlobalInfo::getInstance().gs_strCurrentLocale() == "fr";
        reward = isFrench ? localized(freeChipsText) + " " + reward : reward + " " + localized(freeChipsText);
    } else if (CJovModel* const model = CJovModel::current()) {
        model->OnGetItemInfoListReq();  // it may have been a ticket
    }
    const std::string message = localized(congratulationText) + " \n\n" + localized(youGotText) + " " + reward;
    sendNotification(
        SFacadeMessage::DIALOG_SHOW_ALERTDIALOG,
        SAlertInfo{.strType = SAlertInfo::ALERT_TYPE_NORMAL, .strTitle = "Go to the home", .strMessage = message});
}

}  // namespace marovell
