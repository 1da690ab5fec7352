#pragma once

#include "GDS/Tessaro/Forward.h"
#include "GDS/Tessaro/TodayMission/Forward.h"
#include "VOZ/GDS/Tessaro/TodayMission/Forward.h"
#include "core/Awaited.h"
#include "session/PlatformModel.h"

namespace marovell {

// Keeps CMissionManager in step with the platform server: missions, and the rewards of levels.
class MissionRequests : public virtual PlatformModel {
public:
    // Reads the missions behind the waiting animation, and opens their dialog.
    void OnGetMissionReq();

    // Asks for another mission of the day. The callback hears of a refusal, too.
    void OnSkipMissionReq(Task done);

    // The player has collected the reward of this mission. Whether he shares it changes nothing.
    void onSetUserMissionInfoDlv(int missionType, bool shares = false);

protected:
    MissionRequests();

private:
    void OnGetMissionRes(const VOZ::GDS::Tessaro::TodayMission::GetMission_Res& answer);
    void OnSkipMissionRes(const VOZ::GDS::Tessaro::TodayMission::SkipMission_Res& answer);
    void OnMissionInfoNoti(const GDS::Tessaro::TodayMission::MissionInfo_noti& push);
    void OnGetPromotionPrizeInfoNoti(const GDS::Tessaro::GetPromotionPrizeInfo_Noti& push);
    void OnGetPayLevelupReward_ntf(const GDS::Tessaro::payLevelUpReward_ntf& push);

    Awaited<void()> m_openMissions;
    Task m_oMissionCallback;
    bool m_bMissionFirst = true;  // the popups of the start may still wait for an answer
};

}  // namespace marovell
