#pragma once

#include "VOZ/GDS/Tessaro/Forward.h"
#include "dialogs/profile/CAvata.h"
#include "dialogs/profile/CCollection.h"
#include "widgets/Popup.h"

namespace marovell {

class CLeagueInfomationView;

// A player's profile: picture, level, chips, statistics, league and best pendant. The statistics make way for all his
// pendants and, on the player's own profile, for the picker of avatars.
class CProfileView : public Popup {
public:
    CProfileView();

    // The answer's key is the avatar of another player.
    void OnRefresh(const VOZ::GDS::Tessaro::GetUserProfileInfo_Res& oData);
    std::string uid() const { return m_player ? m_player->uid : ""; }  // whose it is

    // The player has chosen or bought an avatar, or has got or lost chips or reached a level.
    void onRefreshAvata();
    void followPlayer();

    void setLevelGage(int percent);

private:
    bool isOwn() const;
    void showMoney(const BigInt& money);
    void showLevel(std::string_view level, int percent);
    void showPanel(std::string_view panel);
    void showPicture(int avatar);
    void showFrame();
    void showLeague();
    void showBestPendant();

    void openAvatars();
    void openPendants();

    const double m_gaugeWidth;
    std::optional<ProfileFacts> m_player;
    BigInt m_knownMoney;  // the player's own as the game knew it when his profile came
    profile::CAvata m_avatars{*this};
    std::shared_ptr<profile::CCollection> m_pendants = std::make_shared<profile::CCollection>();
    std::shared_ptr<CLeagueInfomationView> m_leagueInformation;
};

}  // namespace marovell
