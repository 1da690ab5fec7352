/*
 * Shows an achieved mission with its reward and hands that over when the player collects. The
 * constructor fills the layout from the result; the button leads to dismiss(), which posts the
 * feed if the share box says so, reports the mission and starts the burst of coins. Closing and
 * going on wait for the end of that burst.
 */
#include "rewards/missions/CMissionResultView.h"

#include "core/CGlobalInfo.h"
#include "core/SDefine.h"
#include "platform/Platform.h"
#include "platform/sound/Sound.h"
#include "resources/text/LocalizedText.h"
#include "session/CJovModel.h"
#include "state/CMissionManager.h"
#include "widgets/Collecting.h"
#include "widgets/ShareBox.h"

namespace marovell {

CMissionResultView::CMissionResultView(SMissionResult result)
    : RewardPopup("missioncompletepopupuidata"),
      m_result(std::move(result)),
      m_share(ShareBox::in(*this, "share", "feed_missionresult")) {
    write("oMissionTitle", m_result.strMissionDescription);
    write("oBonusMoney", rewardText(m_result.strPrizeMoney));
    loop("fireworks", "reward_fireworks");
    onTap("collect", [this] { dismiss(); });
    World::current().platform().sound.playEffect("fx_levelup_mission");
}

void CMissionResultView::dismiss() {
    // A refused press must end here, before anything is posted, reported or paid.
    if (!acceptsPress()) return;
    if (m_share->store()) feed();
    CMissionManager& missions = CMissionManager::getinstance();
    // The mission's type is read from the manager at the time of the press, not from the result.
    CJovModel::current()->onSetUserMissionInfoDlv(m_result.daily ? missions.gs_iTodayMissionType()
                                                                 : missions.gs_iWeeklyMissionType());
    const auto collected = [this] {
        close();
        continueChain();
    };
    collectWithBurst(m_result.strPrizeMoney, {*this, collected});
}

// The parts are joined without spaces, so the localized texts must bring their own.
void CMissionResultView::feed() const {
    constexpr int title = 244, beforeName = 245, didToday = 246, didThisWeek = 247;
    const std::string who = localized(beforeName) + CGlobalInfo::getInstance().gs_oMyInfo().gs_strName;
    if (m_result.daily) {
        postFeed(SDefine::FEED_DAILYMISSION, {"todaymission.jpg", localized(title), who + localized(didToday)});
    } else {
        postFeed(SDefine::FEED_WEEKLYMISSION, {"weeklymission.jpg", localized(title), who + localized(didThisWeek)});
    }
}

}  // namespace marovell
