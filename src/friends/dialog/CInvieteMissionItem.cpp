#include "friends/dialog/CInvieteMissionItem.h"

#include "display/Image.h"
#include "resources/loading/CAssetManager.h"
#include "resources/text/LocalizedText.h"

namespace marovell {

CInvieteMissionItem::CInvieteMissionItem(int step, const CGUIManager& layout, const SMissionInfo& mission)
    : m_layout(layout), m_group("oMission" + std::to_string(step) + "List"), m_oMissionInfo(mission) {
    constexpr int stepText = 1462;
    part<TextField>("oInviteMisstionStep").text(localized(stepText) + std::to_string(step) + ".");
    Image& ticket = part<Image>("ticket");
    ticket.texture(CAssetManager::getInstance().getTexture(mission.strIconType));
    ticket.takeSize();
}

void CInvieteMissionItem::OnRefresh(bool complete, bool inProgress, int count) {
    constexpr double aheadAlpha = 0.5;
    part("oSelectMissionContainer").visible(inProgress);
    part("JOV_Popup_Friends_Invite_Bonus_Completed").visible(complete);
    part<TextField>("oInviteMisstionNum")
        .text(std::to_string(count) + "/" + std::to_string(m_oMissionInfo.iMissionNum));
    for (const char* id : {"pile", "oInviteGoldTxt", "ticket", "oInviteMisstionNum"}) {
        part(id).alpha(complete || inProgress ? 1 : aheadAlpha);
    }
}

}  // namespace marovell
