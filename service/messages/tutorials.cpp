/*
 * Answers two messages about tutorials: one lists how far a player is with each of two fixed
 * tutorials, the other takes in a status that the client reports. Both go to the tutorial part of
 * the service's economy with the player's id and a tutorial key, and tutorials() hands them over
 * as the handlers.
 */
#include "VOZ/GDS/Tessaro/GetUserTutorialInfo_Req.h"
#include "VOZ/GDS/Tessaro/GetUserTutorialInfo_Res.h"
#include "VOZ/GDS/Tessaro/StartUserTutorialInfo_Req.h"
#include "VOZ/GDS/Tessaro/StartUserTutorialInfo_Res.h"
#include "service/messages/Areas.h"
#include "service/messages/records.h"

namespace marovell {
namespace {

using namespace VOZ::GDS::Tessaro;

GetUserTutorialInfo_Res getTutorials(PracticeService& service, std::int64_t uid, const GetUserTutorialInfo_Req&) {
    GetUserTutorialInfo_Res answer;
    for (const char* key : {economy::Tutorial::firstGame, economy::Tutorial::roundGuide}) {
        auto& info = answer.userTutorialInfos.userTutorialInfoList.emplace_back();
        info.key = key;
        info.status = service.economy().tutorial.status(uid, key);
    }
    return answer;
}

StartUserTutorialInfo_Res reportTutorial(PracticeService& service, std::int64_t uid,
                                         const StartUserTutorialInfo_Req& request) {
    const auto& reported = request.userTutorialInfo;
    StartUserTutorialInfo_Res answer;
    answer.userTutorialInfo.key = reported.key;
    // The status sent back is what report() returns, which need not be the one that came in.
    answer.userTutorialInfo.status = service.economy().tutorial.report(uid, reported.key, reported.status);
    return answer;
}

}  // namespace

// How far a player is with his tutorials.
Handlers tutorials() {
    return {getTutorials, reportTutorial};
}

}  // namespace marovell
