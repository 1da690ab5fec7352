/*
 * Signs a client in with an access token, keeps him in touch through echoes and the time of day,
 * and hands out the token for a game server. Signing in sets the session's uid, and that is what
 * lets the servers find a player and what stops the sign-in deadline from ending his session.
 * Asking for the game token counts as leaving home, so the herald is told there.
 */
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
#include "service/economy/Economy.h"
#include "service/game/GameServer.h"
#include "service/messages/Areas.h"

namespace marovell {
namespace {

using namespace VOZ::Auth;
using namespace VOZ::Common;

// Only repeats the uid that the client claims. The session's own uid stays 0, so the sign-in
// deadline goes on running.
InitSession_Res initSession(Session&, const InitSession_Req& request) {
    InitSession_Res answer;
    answer.uid = request.uid;
    return answer;
}

// A player is in one place only: where he came last.
void admit(Session& session, std::int64_t uid) {
    // Must come before the uid is set. Afterwards the search could find this very session, which
    // would then banish and end itself.
    Session* const older = session.server().find(uid);
    session.uid = uid;
    if (!older) return;
    BanishUser_Ntf banishment;
    banishment.banishType = 1;
    older->tell(banishment);
    older->end();
}

// A session has one try.
Auth_Res authenticate(Session& session, const Auth_Req& request) {
    PracticeService& service = session.service();
    const std::int64_t uid = request.uid.bits();
    // A session that is signed in stays as it is when it asks again; only this request is refused.
    if (session.uid != 0) throw Refused(Refusal::alreadyConnected);
    // A token counts only for the player it was given to. The holder is kept as text, so the uid
    // is compared in decimal: a token held by "7" doesn't admit 8.
    if (service.platformSessions().holder(request.accessToken) != std::to_string(uid)) {
        // Ending by dismissal leaves time for the refusal thrown below to reach the client, and
        // keeps him from trying another token on this connection.
        session.dismiss();
        throw Refused(Refusal::unknownAccount);
    }
    service.stage(uid);
    service.economy().enter(uid);
    admit(session, uid);
    service.game().showOut(uid);  // else a table would move his chips behind the back of this client
    service.store().afterCommit({session, [&service, uid] { service.economy().arrive(uid); }});  // it owes him no more
    Auth_Res answer;
    answer.uid = uid;
    return answer;
}

void hearEcho(Session& session, const AliveCheck_Res& echo) {
    session.service().platform().hearEcho(session, echo.tick);
}

GetUTCTime_Res getUTCTime(PracticeService&, std::int64_t, const GetUTCTime_Req&) {
    using namespace std::chrono;
    const sys_time<Duration> now(World::current().loop().date());
    // The date comes from the whole days and the time from the rest, cut to seconds: 13:05:09.7 is
    // sent as 13, 5 and 9.
    const auto today = floor<days>(now);
    const year_month_day date(today);
    const hh_mm_ss time(floor<seconds>(now - today));

    GetUTCTime_Res answer;
    // Seconds since 1970 in 32 bits, which suffices until January 2038.
    answer.currentUTCTimeTick = static_cast<std::int32_t>(floor<seconds>(now).time_since_epoch().count());
    answer.currentUTCTime.year = static_cast<std::int16_t>(int(date.year()));
    answer.currentUTCTime.month = static_cast<std::int16_t>(unsigned(date.month()));
    answer.currentUTCTime.day = static_cast<std::int16_t>(unsigned(date.day()));
    answer.currentUTCTime.hour = static_cast<std::int16_t>(time.hours().count());
    answer.currentUTCTime.mininute = static_cast<std::int16_t>(time.minutes().count());
    answer.currentUTCTime.second = static_cast<std::int16_t>(time.seconds().count());
    return answer;
}

GetHurnAccessToken_Res giveGameToken(PracticeService& service, std::int64_t uid, const GetHurnAccessToken_Req&) {
    // From here on the player counts as on his way to a table. He is home again when his client
    // next asks for its items.
    service.platform().herald().leavesHome(uid);
    GetHurnAccessToken_Res answer;
    answer.uid = uid;
    answer.accessToken = service.gameSessions().give(std::to_string(uid));
    return answer;
}

void keepLanguage(PracticeService& service, std::int64_t uid, const VOZ::GDS::Tessaro::SetUserLanguage_Req& request) {
    // Keeps the first two characters, so "en-US" becomes "en". A shorter or empty text is kept
    // whole, as substr from 0 doesn't throw.
    service.economy().players.setLanguage(uid, request.language.substr(0, 2));
}

}  // namespace

// How a client comes in, stays in, and goes on to a game server.
Handlers entrance() {
    return {initSession,   authenticate,
            hearEcho,      getUTCTime,
            giveGameToken, ignore<VOZ::GDS::Tessaro::SetWebAccessTime_Dlv>,
            keepLanguage,  ignore<VOZ::UserManager::SetUserLocation_Req>};
}

}  // namespace marovell
