#pragma once

#include <string_view>
#include <vector>

#include "mvc/Proxy.h"
#include "session/LobbyNotices.h"

namespace marovell {

namespace Hurn::HostManager {
class TableUserInfo;
}
class SChannelInfo;
struct SReqTabliListInfo;

// Stands between a lobby's screens and what is known of channels and tables. It follows the player from game to game,
// and asks for the connection to the game server once a table is found.
class CLobbyProxy : public Proxy {
public:
    static constexpr const char* NAME = "choldemlobbyproxy";
    static constexpr std::string_view CLOBBY = "CLobby";  // the notification that has it begin
    static constexpr std::string_view HOLDGAME_START = "holdgame_start";

    static CLobbyProxy* find();  // nothing while nobody is signed in
    CLobbyProxy() : Proxy(NAME) {}

    void Init(const Notification&);
    void changeGameType(std::string gameId);
    void SetChannelInfo(std::string gameId);
    void setChannelListItem(const std::string& gameId, const std::vector<SChannelInfo>& channels);  // of free bet only
    void checkTutorialMode();
    void ConnectGameServer();

    void MakeChannelList();
    const std::vector<SChannelListInfo>& gs_vChannelList() const { return m_vChannelList; }

    static bool gs_bJoinBtnClicked();  // a table has been asked for
    static void gs_bJoinBtnClicked(bool clicked);
    void EnterTableByTableUID(const BigInt& tableUid, int seatIndex = 0);

    // Nobody here calls these. They serve a screen that lists tables; an index is one of CTableListManager's page.
    void onClickPlayNow();
    void EnterTableByTableIndex(int index, int seatIndex = 0);
    void EnterSlotmachineBySubGameId(std::string_view subGameId);
    void SendGetTableListOfFriends(SReqTabliListInfo page);
    void showHostProfile(int index);
    void showHostPrivateRoom(int index);
    void showUserProfile(int index, int position);
    void onSitdown(const BigInt& tableUid, const Hurn::HostManager::TableUserInfo& user);
    void onStandup(const BigInt& tableUid, const Hurn::HostManager::TableUserInfo& user);
    void onSecurityErrorInConnectGameServer();
    static std::string getChannelListMoneyString(std::uint32_t amount);  // "999", "2.5K", "1.5M"

private:
    void showUser(const BigInt& uid, std::string_view how);
    void onDispose() override;

    std::vector<SChannelListInfo> m_vChannelList;
};

}  // namespace marovell
