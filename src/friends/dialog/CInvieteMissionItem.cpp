#include "friends/dialog/CInvieteMissionItem.h"

#include "base/TextParts.h"
#include "display/Image.h"
#include "resources/loading/CAssetManager.h"
#include "resources/text/LocalizedText.h"

namespace marovell {

void CInvieteMissionItem::setMission(const SMissionInfo& mission) {
    m_oMissionInfo = mission;
    Image& ticket = part<Image>("ticket");
    ticket.texture(CAssetManager::getInstance().getTexture(mission.strIconType));
    ticket.takeSize();
}

void CInvieteMissionItem::OnRefresh(bool complete, bool inProgress, int count, int step) {
    constexpr double aheadAlpha = 0.5;
    constexpr int stepText = 1462;
    part<TextField>("oInviteMisstionStep").text(withFirstReplaced(localized(stepText), "{}", std::to_string(step)));
    part("oSelectMissionContainer").visible(inProgress);
    part("JOV_Popup_Friends_Invite_Bonus_Completed").visible(complete);
    part<TextField>("oInviteMisstionNum")
        .text(std::to_string(count) + "/" + std::to_string(m_oMissionInfo.iMissionNum));
    for (const char* id : {"pile", "oInviteGoldTxt", "ticket", "oInviteMisstionNum"}) {
        part(id).alpha(complete || inProgress ? 1 : aheadAlpha);
    }
}

}  // namespace marovell
