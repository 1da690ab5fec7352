#include "session/topics/MissionRequests.h"

#include "GDS/Tessaro/GetPromotionPrizeInfo_Noti.h"
#include "GDS/Tessaro/TodayMission/MissionInfo_noti.h"
#include "GDS/Tessaro/payLevelUpReward_ntf.h"
#include "VOZ/GDS/Tessaro/TodayMission/GetMission_Req.h"
#include "VOZ/GDS/Tessaro/TodayMission/GetMission_Res.h"
#include "VOZ/GDS/Tessaro/TodayMission/SetUserMissionInfo_dlv.h"
#include "VOZ/GDS/Tessaro/TodayMission/SkipMission_Req.h"
#include "VOZ/GDS/Tessaro/TodayMission/SkipMission_Res.h"
#include "core/CGlobalInfo.h"
#include "core/SFacadeMessage.h"
#include "startup/social/CAttributionManager.h"
#include "state/CMissionManager.h"

namespace marovell {

using namespace VOZ::GDS::Tessaro::TodayMission;

namespace {

using MissionState = GDS::Tessaro::TodayMission::UserInfo;

int typeOf(const MissionState& mission) {
    return static_cast<int>(mission.missionKey.bits());
}

void storeToday(const MissionState& mission) {
    CMissionManager& missions = CMissionManager::getinstance();
    missions.gs_iTodayMissionType(typeOf(mission));
    missions.gs_iTodayMissionSuccessNum(mission.roundCount);
    missions.gs_llTodayMissionReward(mission.rewardMoney);
    missions.gs_bTodayMissionRefresh(mission.canSkip);
}

// A new day or week may bring a mission of the same kind; its count begins anew.
bool isAnother(const MissionState& mission, int knownType, int knownCount) {
    return typeOf(mission) != knownType || std::cmp_less(mission.roundCount, knownCount);
}

// A mission that is read as achieved counts as shown: its dialog tells the player.
void storeMissions(const MissionState& today, const MissionState& weekly) {
    CMissionManager& missions = CMissionManager::getinstance();
    if (isAnother(today, missions.gs_iTodayMissionType(), missions.gs_iTodayMissionSuccessNum())) {
        missions.gs_bTodayMissionComplete(false);
    }
    storeToday(today);
    if (const SMissionInfo* const goal = missions.getTodayMissionInfo(typeOf(today))) {
        missions.gs_bRewardTodayMission(today.roundCount >= goal->iMissionNum);
    }

    if (isAnother(weekly, missions.gs_iWeeklyMissionType(), missions.gs_iWeeklyMissionSuccessNum())) {
        missions.gs_bWeeklyMissionComplete(false);
    }
    missions.gs_iWeeklyMissionType(typeOf(weekly));
    missions.gs_iWeeklyMissionSuccessNum(weekly.roundCount);
    missions.gs_llWeeklyMissionReward(weekly.rewardMoney);
    if (const SMissionInfo* const goal = missions.getWeeklyMissionInfo(typeOf(weekly))) {
        missions.gs_bRewardWeeklyMission(weekly.roundCount >= goal->iMissionNum);
    }
}

}  // namespace

MissionRequests::MissionRequests() {
    hear(*this, &MissionRequests::OnGetMissionRes, &MissionRequests::OnSkipMissionRes,
         &MissionRequests::OnMissionInfoNoti, &MissionRequests::OnGetPromotionPrizeInfoNoti,
         &MissionRequests::OnGetPayLevelupReward_ntf);
}

void MissionRequests::OnGetMissionReq() {
    m_openMissions = {*this, [this] { sendNotification(SFacadeMessage::DIALOG_SHOW_MISSION); }};
    send(ownRequest<GetMission_Req>());
}

void MissionRequests::OnGetMissionRes(const GetMission_Res& answer) {
    const Awaited<void()> open = std::exchange(m_openMissions, {});
    if (answer.errorCode == 0) {
        storeMissions(answer.todayMissionInfo.missionUserInfo, answer.weeklyMissionInfo.missionUserInfo);
        open();
    } else if (std::exchange(m_bMissionFirst, false)) {
        sendNotification(SFacadeMessage::TYPE_EVENT_START_EVENTPAGE);
    }
}

void MissionRequests::OnSkipMissionReq(Task done) {
    m_oMissionCallback = std::move(done);
    send(ownRequest<SkipMission_Req>());
}

void MissionRequests::OnSkipMissionRes(const SkipMission_Res& answer) {
    if (answer.errorCode == 0) storeToday(answer.missionInfo.missionUserInfo);
    m_oMissionCallback();
}

void MissionRequests::onSetUserMissionInfoDlv(int missionType, bool /*shares*/) {
    auto delivery = ownRequest<SetUserMissionInfo_dlv>();
    delivery.missionId = std::to_string(missionType);
    send(delivery);
}

void MissionRequests::OnMissionInfoNoti(const GDS::Tessaro::TodayMission::MissionInfo_noti& push) {
    const MissionState& mission = push.todayMissionInfo.missionUserInfo;
    CMissionManager::getinstance().setSuccessMission(typeOf(mission), std::to_string(mission.rewardMoney),
                                                     mission.roundCount);
}

void MissionRequests::OnGetPromotionPrizeInfoNoti(const GDS::Tessaro::GetPromotionPrizeInfo_Noti& push) {
    CMissionManager& missions = CMissionManager::getinstance();
    const auto& promotion = push.promotionInfo;
    if (promotion.key == "INVITE_BONUS") {
        missions.gs_iCurrentInviteMissionType(promotion.val1);
        missions.gs_iCrrentInviteMissionNum(promotion.val2);
        sendNotification(SFacadeMessage::MAIN_REFRESH_FRIEND_INFO);
    } else if (promotion.key.find("LEVELUP") != std::string::npos) {
        missions.gs_strEventMissionType(promotion.key);
        missions.gs_bEventMissionComplete(true);
        missions.gs_bEventMission(false);
    }
}

// The bonus joins the chips shown when the player collects it in its popup.
void MissionRequests::OnGetPayLevelupReward_ntf(const GDS::Tessaro::payLevelUpReward_ntf& push) {
    if (push.prevLevel == push.lastLevel) return;
    const auto& items = push.itemInfoListResult.itemInfoList;
    CMissionManager& missions = CMissionManager::getinstance();
    missions.gs_nLevelupBonusMoney(items.empty() ? 0 : items.back().totCnt.toNumber());
    missions.gs_iNewLevel(push.lastLevel);
    if (CGlobalInfo::getInstance().gs_bRoundTournament()) {
        sendNotification(SFacadeMessage::MAIN_TO_GAME_NOTI, nullptr, SFacadeMessage::MAIN_GET_LEVELUP_REFRESH);
    }
    CAttributionManager& attribution = CAttributionManager::GetInstance();
    if (attribution.isSupported()) {
        attribution.SendEvent("Rating", CAttributionManager::MakeEventRating(std::to_string(push.lastLevel)));
    }
}

}  // namespace marovell
