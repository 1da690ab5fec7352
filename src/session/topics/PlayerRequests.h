#pragma once

#include <string>
#include <string_view>

#include "VOZ/GDS/Tessaro/Forward.h"
#include "VOZ/GDS/Tessaro/LeaderBoard/Forward.h"
#include "VOZ/UserManager/Forward.h"
#include "core/Awaited.h"
#include "session/PlatformModel.h"

namespace marovell {

struct SUserLocation;

// What is asked and told about players: profiles, the top 100, the tutorials.
class PlayerRequests : public virtual PlatformModel {
public:
    // Opens a player's profile, with this avatar; 0 is the picture of his account.
    void sendGetGameUserInfoReq(const BigInt& uid, int avatar = 0);

    // Reports the status of a tutorial. The server's answer has the last word on it.
    void sendStartUserTutorialInfoReq(std::string_view key, int status);

    // Nobody here calls these.
    void sendGetTutorialPrizeInfoReq(std::string_view key, int status, const std::string& gameId = {},
                                     int maxPlayerCount = 0);
    // Would tell the server where the player is. The game only tells itself.
    static VOZ::UserManager::SetUserLocation_Req locationRequest(const SUserLocation& location);

protected:
    PlayerRequests();

private:
    void onGetUserProfileInfoRes(const VOZ::GDS::Tessaro::GetUserProfileInfo_Res& answer);
    void openProfile(const VOZ::GDS::Tessaro::GetUserProfileInfo_Res& answer);
    void onGetLeaderBoardRankingInfoRes(const VOZ::GDS::Tessaro::LeaderBoard::GetLeaderBoardRankingInfo_Res& answer);
    void onStartUserTutorialInfoRes(const VOZ::GDS::Tessaro::StartUserTutorialInfo_Res& answer);
    void onGetTutorialPrizeInfoRes(const VOZ::GDS::Tessaro::GetUserTutorialPrizeInfo_Res& answer);

    Awaited<void(const VOZ::GDS::Tessaro::GetUserProfileInfo_Res&)> m_openProfile;
    Int64 m_profileOf;
};

}  // namespace marovell
