#include "VOZ/Auth/Auth_Req.h"
#include "VOZ/Auth/Auth_Res.h"
#include "VOZ/Auth/GetHurnAccessToken_Req.h"
#include "VOZ/Auth/GetHurnAccessToken_Res.h"
#include "VOZ/Common/AliveCheck_Res.h"
#include "VOZ/Common/BanishUser_Ntf.h"
#include "VOZ/Common/GetUTCTime_Req.h"
#include "VOZ/Common/GetUTCTime_Res.h"
#include "VOZ/Common/InitSession_Req.h"
#include "VOZ/Common/InitSession_Res.h"
#include "VOZ/GDS/Tessaro/SetUserLanguage_Req.h"
#include "VOZ/GDS/Tessaro/SetWebAccessTime_Dlv.h"
#include "VOZ/UserManager/SetUserLocation_Req.h"
#include "service/PracticeService.h"
#include "service/messages/Areas.h"

namespace marovell {
namespace {

using namespace VOZ::Auth;
using namespace VOZ::Common;

void initSession(Session&, const InitSession_Req& request, const Reply<InitSession_Res>& reply) {
    InitSession_Res answer;
    answer.uid = request.uid;
    reply(answer);
}

// A player is in one place only: where he came last.
void admit(Session& session, std::int64_t uid) {
    Session* const older = session.server().find(uid);
    session.uid = uid;
    if (!older || older == &session) return;
    BanishUser_Ntf banishment;
    banishment.banishType = 1;
    older->tell(banishment);
    older->end();
}

void authenticate(Session& session, const Auth_Req& request, const Reply<Auth_Res>& reply) {
    PracticeService& service = session.service();
    const std::int64_t uid = request.uid.bits();
    const Callback<void(bool)> entered(session, [=, &session](bool done) {
        if (!done) return reply(Refusal::notKept);
        admit(session, uid);
        Auth_Res answer;
        answer.uid = uid;
        reply(answer);
    });
    const auto checkHolder = [=, &service](const std::string& holder) {
        if (holder != std::to_string(uid)) return reply(Refusal::unknownAccount);
        service.players().enter(uid, entered);
    };
    service.platformSessions().findHolder(request.accessToken, {session, checkHolder});
}

void hearEcho(Session& session, const AliveCheck_Res& echo) {
    session.service().platform().hearEcho(session, echo.tick);
}

void getUTCTime(PracticeService&, std::int64_t, const GetUTCTime_Req&, const Reply<GetUTCTime_Res>& reply) {
    using namespace std::chrono;
    const sys_time<Duration> now(World::current().loop().date());
    const auto today = floor<days>(now);
    const year_month_day date(today);
    const hh_mm_ss time(floor<seconds>(now - today));

    GetUTCTime_Res answer;
    answer.currentUTCTimeTick = static_cast<std::int32_t>(floor<seconds>(now).time_since_epoch().count());
    answer.currentUTCTime.year = static_cast<std::int16_t>(int(date.year()));
    answer.currentUTCTime.month = static_cast<std::int16_t>(unsigned(date.month()));
    answer.currentUTCTime.day = static_cast<std::int16_t>(unsigned(date.day()));
    answer.currentUTCTime.hour = static_cast<std::int16_t>(time.hours().count());
    answer.currentUTCTime.mininute = static_cast<std::int16_t>(time.minutes().count());
    answer.currentUTCTime.second = static_cast<std::int16_t>(time.seconds().count());
    reply(answer);
}

void giveGameToken(PracticeService& service, std::int64_t uid, const GetHurnAccessToken_Req&,
                   const Reply<GetHurnAccessToken_Res>& reply) {
    const auto given = [=](const std::optional<std::string>& token) {
        if (!token) return reply(Refusal::notKept);
        GetHurnAccessToken_Res answer;
        answer.uid = uid;
        answer.accessToken = *token;
        reply(answer);
    };
    service.gameSessions().give(std::to_string(uid), {service, given});
}

}  // namespace

// How a client comes in, stays in, and goes on to a game server.
Handlers entrance() {
    return {initSession,
            authenticate,
            hearEcho,
            getUTCTime,
            giveGameToken,
            ignore<VOZ::GDS::Tessaro::SetWebAccessTime_Dlv>,
            ignore<VOZ::GDS::Tessaro::SetUserLanguage_Req>,
            ignore<VOZ::UserManager::SetUserLocation_Req>};
}

}  // namespace marovell
