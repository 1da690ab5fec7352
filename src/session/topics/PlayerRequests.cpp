/*
 * Asks the platform server about profiles and tutorials, and turns its answers into notifications
 * or stored state. A request for a profile notes whose it is, and a good answer is held against
 * that note before the profile is shown; an error becomes an alert. Pages of the ranking are only
 * passed on, and the status of a tutorial is stored when the server has answered. The constructor
 * hooks up the handlers, so a new kind of answer has to be added there.
 */
#include "session/topics/PlayerRequests.h"

#include <nlohmann/json.hpp>

#include "VOZ/GDS/Tessaro/GetUserProfileInfo_Req.h"
#include "VOZ/GDS/Tessaro/GetUserProfileInfo_Res.h"
#include "VOZ/GDS/Tessaro/GetUserTutorialPrizeInfo_Req.h"
#include "VOZ/GDS/Tessaro/GetUserTutorialPrizeInfo_Res.h"
#include "VOZ/GDS/Tessaro/LeaderBoard/GetLeaderBoardRankingInfo_Res.h"
#include "VOZ/GDS/Tessaro/StartUserTutorialInfo_Req.h"
#include "VOZ/GDS/Tessaro/StartUserTutorialInfo_Res.h"
#include "VOZ/UserManager/SetUserLocation_Req.h"
#include "core/CTutorialInfoManager.h"
#include "core/SFacadeMessage.h"
#include "core/records/SAlertInfo.h"
#include "state/bodies/SUserLocation.h"

namespace marovell {

using namespace VOZ::GDS::Tessaro;

PlayerRequests::PlayerRequests() {
    hear(*this, &PlayerRequests::onGetUserProfileInfoRes, &PlayerRequests::onGetLeaderBoardRankingInfoRes,
         &PlayerRequests::onStartUserTutorialInfoRes, &PlayerRequests::onGetTutorialPrizeInfoRes);
}

void PlayerRequests::sendGetGameUserInfoReq(const BigInt& uid, int avatar) {
    GetUserProfileInfo_Req request;
    request.seqKey = static_cast<std::uint32_t>(avatar);
    // Noted before sending, so that the answer can be matched. If player 5 is asked for and then
    // player 8, 8 is left here: a good answer for 5 is dropped, and the one for 8 opens the
    // profile.
    request.targetUserKey.uid = m_profileOf = uid.gs_strNumber();
    m_openProfile = {*this, std::bind_front(&PlayerRequests::openProfile, this)};
    send(request);
}

// One for which he has stopped waiting may come before that of the player whom he has tapped since.
void PlayerRequests::onGetUserProfileInfoRes(const GetUserProfileInfo_Res& answer) {
    // The uid matters for a good answer only; an error goes on to the alert whatever uid it
    // carries.
    if (answer.errorCode != 0 || answer.targetUserKey.uid == m_profileOf) m_openProfile(answer);
}

void PlayerRequests::openProfile(const GetUserProfileInfo_Res& answer) {
    if (answer.errorCode == 0) {
        return sendNotification(SFacadeMessage::DIALOG_SHOW_PROFILE, GetUserProfileInfo_Res(answer));
    }
    // Error 7 reads "Cannot show profile.7", as title and message alike.
    const std::string text = "Cannot show profile." + std::to_string(answer.errorCode);
    sendNotification(SFacadeMessage::DIALOG_SHOW_ALERTDIALOG,
                     SAlertInfo{.strType = SAlertInfo::ALERT_TYPE_ONEBTN, .strTitle = text, .strMessage = text});
}

// The view of the top 100 asks for its pages itself, and shows what it gets.
void PlayerRequests::onGetLeaderBoardRankingInfoRes(const LeaderBoard::GetLeaderBoardRankingInfo_Res& answer) {
    debug("LOG1", "onGetLeaderBoardRankingInfoRes");
    if (answer.errorCode != 0) debug("LOG2", "Error - onGetLeaderBoardRankingInfoRes : ", answer.errorCode);
    auto page = answer;
    // Sent after an error too, which is merely logged above, so the receiver has to look at
    // errorCode itself.
    sendNotification(SFacadeMessage::TYPE_EVENT_REFRESH_TOP100_USERLIST, page);
}

void PlayerRequests::sendStartUserTutorialInfoReq(std::string_view key, int status) {
    auto request = ownRequest<StartUserTutorialInfo_Req>();
    request.userTutorialInfo.key = key;
    request.userTutorialInfo.status = status;
    send(request);
}

void PlayerRequests::onStartUserTutorialInfoRes(const StartUserTutorialInfo_Res& answer) {
    // After an error the stored status stays as it was.
    if (answer.errorCode != 0) return debug("LOG1", "onStartUserTutorialInfoRes error ", answer.errorCode);
    CTutorialInfoManager::getInstance().setTutorialStatus(answer.userTutorialInfo.key, answer.userTutorialInfo.status);
}

void PlayerRequests::sendGetTutorialPrizeInfoReq(std::string_view key, int status, const std::string& gameId,
                                                 int maxPlayerCount) {
    auto request = ownRequest<GetUserTutorialPrizeInfo_Req>();
    request.userTutorialInfo.key = key;
    request.userTutorialInfo.status = status;
    request.gameId = gameId;
    request.maxPlayerCount = maxPlayerCount;
    send(request);
}

void PlayerRequests::onGetTutorialPrizeInfoRes(const GetUserTutorialPrizeInfo_Res&) {
    debug("LOG1", "onGetTutorialPrizeInfoRes");
}

VOZ::UserManager::SetUserLocation_Req PlayerRequests::locationRequest(const SUserLocation& location) {
    auto request = ownRequest<VOZ::UserManager::SetUserLocation_Req>();
    // Two pairs that each begin with a string make a JSON object here, not an array, and dump()
    // writes it as compact text for the one location field.
    request.location = nlohmann::json{{"stage", location.stage}, {"tuid", location.tuid}}.dump();
    return request;
}

}  // namespace marovell
