#include "GDS/Tessaro/GetPromotionPrizeInfo_Noti.h"
#include "GDS/Tessaro/payLevelUpReward_ntf.h"
#include "VOZ/Common/GetUTCTime_Req.h"
#include "VOZ/Common/GetUTCTime_Res.h"
#include "VOZ/GDS/Tessaro/AcceptPromotionPrizeInfo_Req.h"
#include "VOZ/GDS/Tessaro/AcceptPromotionPrizeInfo_Res.h"
#include "VOZ/GDS/Tessaro/GetFanPageLikeInfo_Res.h"
#include "VOZ/GDS/Tessaro/GetPromotionPrizeInfo_Req.h"
#include "VOZ/GDS/Tessaro/GetPromotionPrizeInfo_Res.h"
#include "VOZ/GDS/Tessaro/GetSpecialBonusInfo_Req.h"
#include "VOZ/GDS/Tessaro/GetSpecialBonusInfo_Res.h"
#include "VOZ/GDS/Tessaro/GetSpecialBonusPrizeInfo_Req.h"
#include "VOZ/GDS/Tessaro/GetSpecialBonusPrizeInfo_Res.h"
#include "VOZ/GDS/Tessaro/GetUserProfileInfo_Req.h"
#include "VOZ/GDS/Tessaro/GetUserProfileInfo_Res.h"
#include "VOZ/GDS/Tessaro/LeaderBoard/GetLeaderBoardRankingInfo_Res.h"
#include "VOZ/GDS/Tessaro/SetUserConfigEntry_Req.h"
#include "VOZ/GDS/Tessaro/SetUserConfigEntry_Res.h"
#include "VOZ/GDS/Tessaro/StartUserTutorialInfo_Res.h"
#include "VOZ/GDS/Tessaro/TodayMission/GetMission_Req.h"
#include "VOZ/GDS/Tessaro/TodayMission/GetMission_Res.h"
#include "VOZ/GDS/Tessaro/TodayMission/SkipMission_Req.h"
#include "VOZ/GDS/Tessaro/TodayMission/SkipMission_Res.h"
#include "VOZ/UserManager/GetItemInfoList_Req.h"
#include "VOZ/UserManager/GetItemInfoList_Res.h"
#include "VOZ/UserManager/SetUserLocation_Req.h"
#include "core/CSpecialBonusManager.h"
#include "core/CTutorialInfoManager.h"
#include "core/EventManager.h"
#include "core/SDefineSeqKey.h"
#include "core/ShownChips.h"
#include "core/time/CTimeManager.h"
#include "session/CMegaWheelManager.h"
#include "session/SessionWorld.h"
#include "state/CInventoryManager.h"
#include "state/CMissionManager.h"
#include "state/bodies/SUserLocation.h"

namespace marovell {
namespace {

using namespace VOZ::GDS::Tessaro;
using namespace VOZ::GDS::Tessaro::TodayMission;

using Requests = Connected;

TEST_F(Requests, TheInventoryIsWhatTheServerLists) {
    auto& answer = server.on<VOZ::UserManager::GetItemInfoList_Req, VOZ::UserManager::GetItemInfoList_Res>();
    for (const auto& [id, count] : {std::pair("i_ticket_round_las", 1),
                                    {"i_avatar_default_3", 1},
                                    {"i_ticket_round_las", 5},
                                    {"x_ticket", 1},
                                    {"", 1}}) {
        answer.result.itemInfoList.emplace_back().itemId = id;
        answer.result.itemInfoList.back().curCnt = count;
    }
    const CInventoryManager& inventory = CInventoryManager::getInstance();
    for (const std::uint32_t errorCode : {0, 5}) {
        answer.errorCode = errorCode;
        model().OnGetItemInfoListReq(write("first"));
        model().OnGetItemInfoListReq(write("second"));
        model().OnGetItemInfoListReq();
        EXPECT_EQ(settle(),
                  "wait|wait|type_event_refresh_ticketcount |stop|second|type_event_refresh_ticketcount |"
                  "type_event_refresh_ticketcount |");
        ASSERT_EQ(inventory.gs_vAvataList().size(), 1);
        EXPECT_EQ(inventory.gs_vAvataList()[0].strItemid, "p_avatar_default_3");
        EXPECT_EQ(inventory.getHasTicketCount(), 5);
        answer.result.Clear();
    }
    answer.errorCode = 0;
    model().OnGetItemInfoListReq(write("last"));
    settle();
    EXPECT_TRUE(inventory.gs_vAvataList().empty());
    EXPECT_EQ(inventory.getHasTicketCount(), 0);
}

TEST_F(Requests, ALocationNamesStageAndTable) {
    EXPECT_EQ(CJovModel::locationRequest({"stage_game", "1234"}).location, R"({"stage":"stage_game","tuid":"1234"})");
    EXPECT_EQ(CJovModel::locationRequest({"stage_home"}).location, R"({"stage":"stage_home","tuid":""})");
}

TEST_F(Requests, ARefusalLeavesTheAvatarThatIsWorn) {
    auto& answer = server.on<SetUserConfigEntry_Req, SetUserConfigEntry_Res>();
    answer.value = "p_avatar_default_12";
    model().OnSetUserConfigEntryReq(answer.value, write("done"));
    EXPECT_EQ(settle(), "wait|type_event_avatarchange |stop|done|");
    EXPECT_EQ(global.gs_oMyInfo().gs_iCurrentAvataId, 12);
    const std::tuple<int, const char*, int> answers[] = {
        {5, "", 12}, {5, "p_avatar_default_2", 2}, {0, "p_avatar_default", 0}, {0, "", 0}};
    for (const auto& [error, value, avatar] : answers) {
        answer.errorCode = error;
        answer.value = value;
        EXPECT_EQ(push(answer), "type_event_avatarchange |");
        EXPECT_EQ(global.gs_oMyInfo().gs_iCurrentAvataId, avatar);
    }
}

TEST_F(Requests, MissionsAreReadAndSkipped) {
    CMissionManager& missions = CMissionManager::getinstance();
    SMissionInfo& goal = missions.gs_vTodayMissionTable().emplace_back();
    goal.iType = 4;
    goal.iMissionNum = 3;
    missions.gs_bTodayMissionComplete(true);
    auto& answer = server.on<GetMission_Req, GetMission_Res>();
    answer.todayMissionInfo.missionUserInfo.missionKey = 4;
    answer.todayMissionInfo.missionUserInfo.roundCount = 3;
    answer.weeklyMissionInfo.missionUserInfo.rewardMoney = 900;
    model().OnGetMissionReq();
    EXPECT_EQ(settle(), "wait|stop|dialog_show_mission |");
    EXPECT_FALSE(missions.gs_bTodayMissionComplete());
    EXPECT_TRUE(missions.gs_bRewardTodayMission());
    EXPECT_EQ(missions.gs_llWeeklyMissionReward(), 900);

    missions.gs_bTodayMissionComplete(true);
    answer.todayMissionInfo.missionUserInfo.roundCount = 0;  // the same kind on the next day
    push(answer);
    EXPECT_FALSE(missions.takeTodayResult());

    answer.errorCode = 5;
    EXPECT_EQ(push(answer), "type_event_start_eventpage |");
    EXPECT_EQ(push(answer), "");

    auto& skipped = server.on<SkipMission_Req, SkipMission_Res>();
    skipped.missionInfo.missionUserInfo.missionKey = 8;
    for (const auto& [errorCode, type] : {std::pair(5, 4), {0, 8}}) {
        skipped.errorCode = errorCode;
        model().OnSkipMissionReq(write("done"));
        EXPECT_EQ(settle(), "done|");
        EXPECT_EQ(missions.gs_iTodayMissionType(), type);
    }
}

TEST_F(Requests, LevelsAndInvitationsReachTheMissions) {
    const CMissionManager& missions = CMissionManager::getinstance();
    GDS::Tessaro::payLevelUpReward_ntf level;
    level.prevLevel = level.lastLevel = 4;
    level.itemInfoListResult.itemInfoList.emplace_back().totCnt = 100;
    level.itemInfoListResult.itemInfoList.emplace_back().totCnt = 2000;
    push(level);
    EXPECT_EQ(missions.gs_nLevelupBonusMoney(), 0);
    level.lastLevel = 5;
    EXPECT_EQ(push(level), "");
    EXPECT_EQ(missions.gs_nLevelupBonusMoney(), 2000);
    global.gs_oMyInfo().gs_strGameId = "BLACKJACK-ROUND";
    EXPECT_EQ(push(level), "main_to_game_noti main_get_levelup_refresh|");

    GDS::Tessaro::GetPromotionPrizeInfo_Noti change;
    change.promotionInfo.key = "INVITE_BONUS";
    change.promotionInfo.val1 = 4;
    change.promotionInfo.val2 = 100;
    EXPECT_EQ(push(change), "main_refresh_friend_info |");
    EXPECT_EQ(missions.gs_iCurrentInviteMissionType(), 4);
    change.promotionInfo.key = "LEVELUP_BONUS_3";
    push(change);
    EXPECT_TRUE(missions.gs_bEventMissionComplete());
}

TEST_F(Requests, TheMegaWheelTellsItsRewardAndThenAsksForTheSpinsLeft) {
    struct Wheel : Owner {
        void onEvent(const CustomEvent& event) {
            heard += event.name + event.arg<CMegaWheelManager::Reward>(0).wheelAmount + " ";
        }
        std::string heard;
    } wheel;
    for (const auto name : {CustomEvent::onChangeMegaCoin, CustomEvent::onRewardRes}) {
        EventManager::GetInstance().addEventListener(name, wheel, &Wheel::onEvent);
    }
    auto& spins = server.on<GetPromotionPrizeInfo_Req, GetPromotionPrizeInfo_Res>();
    spins.promotionKey = "MEGA_WHEEL";
    spins.promotionInfo.val1 = 2;
    auto& spin = server.on<AcceptPromotionPrizeInfo_Req, AcceptPromotionPrizeInfo_Res>();
    spin.promotionInfo.key = "MEGA_WHEEL";
    spin.promotionInfo.val1 = 500;
    model().OnAcceptPromotionPrizeInfoReq("MEGA_WHEEL");
    settle();
    push(spins);
    EXPECT_EQ(std::exchange(wheel.heard, ""), "onRewardRes500 onChangeMegaCoin onChangeMegaCoin ");

    model().OnAcceptPromotionPrizeInfoReq("MEGA_WHEEL");
    ShownChips::getInstance().read(SDefineSeqKey::SEQKEY_GET_MY_ASSET_INFO_FOR_REFRESH_MYINFO);
    settle();
    EXPECT_EQ(std::exchange(wheel.heard, ""), "onChangeMegaCoin ") << "his chips have the prize already";

    spins.errorCode = spin.errorCode = 5;
    spins.promotionInfo.val1 = 0;
    push(spins);
    push(spin);
    EXPECT_EQ(wheel.heard, "onChangeMegaCoin ") << "the wheel waits for it";
    EXPECT_EQ(CMegaWheelManager::GetInstance().Coin(), 0);
}

TEST_F(Requests, CountdownsBeginAnew) {
    const CSpecialBonusManager& countdowns = CSpecialBonusManager::getInstance();
    auto& bonus = server.on<GetSpecialBonusPrizeInfo_Req, GetSpecialBonusPrizeInfo_Res>();
    bonus.specialBonusInfo.remainTime = 3600;
    model().sendGetSpecialBonusPrizeInfoReq();
    EXPECT_EQ(settle(), "");
    EXPECT_EQ(countdowns.gs_iRemainSpecialBonusTime(), 3599);
    bonus.errorCode = 5;
    EXPECT_EQ(push(bonus), "alert 432|");

    GetPromotionPrizeInfo_Res season;
    season.promotionKey = "WEEKLY_TOP100_SEASON";
    for (const char* key : {"WEEKLY_TOP100_SEASON_12", "WEEKLY_TOP100_13"}) {
        season.promotionInfo.key = key;
        push(season);
        EXPECT_EQ(countdowns.gs_iTop100Season(), 12);
        EXPECT_EQ(global.getCookietoString("top100_season"), "12");
    }
}

TEST_F(Requests, TheClockIsReadAnewAfterSleep) {
    using VOZ::Common::GetUTCTime_Req, VOZ::Common::GetUTCTime_Res;
    constexpr auto today = 20'000 * 24h;
    const CSpecialBonusManager& countdowns = CSpecialBonusManager::getInstance();
    auto& time = server.on<GetUTCTime_Req, GetUTCTime_Res>();
    auto& bonus = server.on<GetSpecialBonusInfo_Req, GetSpecialBonusInfo_Res>();
    time.seqKey = bonus.seqKey = ClockRequests::CLOCK_KEY;
    time.currentUTCTimeTick = int(today / 1s);
    bonus.specialBonusInfo.remainTime = 60;
    settle();
    EXPECT_EQ(server.take(), "");

    for (const Duration drift : {8h, -30h, 900h}) {
        world.loop.startDate += drift;
        world.loop.advance(30s);
        EXPECT_EQ(server.take(), "GetUTCTime_Req GetSpecialBonusInfo_Req ");
        EXPECT_NEAR(double((CTimeManager::getInstance().getCurrentUTCTime() - today) / 1s), 30, 2);
        EXPECT_NEAR(countdowns.gs_iRemainSpecialBonusTime(), 30, 2);
    }
}

TEST_F(Requests, ANewFansBonusIsCountedOnce) {
    ShownChips& chips = ShownChips::getInstance();
    for (const bool isRead : {false, true}) {
        model().onGetFanPageLikeInfo_Req();
        EXPECT_TRUE(chips.isHandingOut()) << "whoever can wait reads the chips later";
        if (isRead) chips.read(SDefineSeqKey::SEQKEY_GET_MY_ASSET_INFO_FOR_REFRESH_MYINFO);
        EXPECT_EQ(push(GetFanPageLikeInfo_Res()),
                  isRead ? "main_show_fanpage_like_result counted1|" : "main_show_fanpage_like_result 1|");
        EXPECT_FALSE(chips.isHandingOut());
    }
}

TEST_F(Requests, AnswersAreShownOrTheirRefusalIs) {
    GetUserProfileInfo_Res profile;
    model().sendGetGameUserInfoReq(66);
    model().sendGetGameUserInfoReq(77, 7);
    settle();
    EXPECT_EQ(server.heard<GetUserProfileInfo_Req>()->seqKey, 7);
    profile.targetUserKey.uid = 66;
    EXPECT_EQ(push(profile), "") << "he has tapped somebody else since";
    profile.targetUserKey.uid = 77;
    EXPECT_EQ(push(profile), "stop|dialog_show_profile |");
    EXPECT_EQ(push(profile), "");
    model().sendGetGameUserInfoReq(77);
    profile.errorCode = 5;
    EXPECT_EQ(push(profile), "wait|stop|alert Cannot show profile.5|");

    GetFanPageLikeInfo_Res fan;
    EXPECT_EQ(push(fan), "main_show_fanpage_like_result 1|");
    fan.errorCode = 5;
    EXPECT_EQ(push(fan), "");

    LeaderBoard::GetLeaderBoardRankingInfo_Res ranking;
    ranking.errorCode = 7;
    EXPECT_EQ(push(ranking), "type_event_refresh_top100_userlist |");

    StartUserTutorialInfo_Res tutorial;
    tutorial.userTutorialInfo.key = "TT_BLACKJACK";
    tutorial.userTutorialInfo.status = 2;
    CTutorialInfoManager::getInstance().setTutorialStatus("TT_BLACKJACK", 1);
    push(tutorial);
    EXPECT_EQ(CTutorialInfoManager::getInstance().getTutorialStatus("TT_BLACKJACK"), 2);
}

}  // namespace
}  // namespace marovell
