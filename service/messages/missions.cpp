/*
 * Shows a player his current daily and weekly mission, lets him skip the daily one and collects a
 * finished one. The missions themselves live in economy.missions; the functions here call it and
 * turn what it returns into records with missionInfoOf. Collecting is a delivery without an
 * answer, so the client learns nothing from it directly.
 */
#include <cstdlib>

#include "VOZ/GDS/Tessaro/TodayMission/GetMission_Req.h"
#include "VOZ/GDS/Tessaro/TodayMission/GetMission_Res.h"
#include "VOZ/GDS/Tessaro/TodayMission/SetUserMissionInfo_dlv.h"
#include "VOZ/GDS/Tessaro/TodayMission/SkipMission_Req.h"
#include "VOZ/GDS/Tessaro/TodayMission/SkipMission_Res.h"
#include "service/messages/Areas.h"
#include "service/messages/records.h"

namespace marovell {
namespace {

using namespace VOZ::GDS::Tessaro::TodayMission;
using economy::Mission;

GetMission_Res getMissions(PracticeService& service, std::int64_t uid, const GetMission_Req&) {
    GetMission_Res answer;
    answer.todayMissionInfo = missionInfoOf(uid, service.economy().missions.current(uid, Mission::daily));
    answer.weeklyMissionInfo = missionInfoOf(uid, service.economy().missions.current(uid, Mission::weekly));
    return answer;
}

SkipMission_Res skipMission(PracticeService& service, std::int64_t uid, const SkipMission_Req&) {
    SkipMission_Res answer;
    if (!service.economy().missions.skip(uid)) answer.errorCode = int(Refusal::notAllowed);
    // Read after the attempt to skip, so the client gets the mission that holds now: the next one
    // if the skip worked, the same one beside the error code if not.
    answer.missionInfo = missionInfoOf(uid, service.economy().missions.current(uid, Mission::daily));
    return answer;
}

void collectMission(PracticeService& service, std::int64_t uid, const SetUserMissionInfo_dlv& delivery) {
    // The id arrives as text. strtol does not throw on bad text: "12" gives 12, and text that does
    // not begin with a number gives 0.
    service.economy().missions.collect(uid, int(std::strtol(delivery.missionId.c_str(), nullptr, 10)));
}

}  // namespace

// The missions of the day and of the week.
Handlers missions() {
    return {getMissions, skipMission, collectMission};
}

}  // namespace marovell
