#pragma once

#include <any>
#include <cstdint>
#include <string>

#include "core/Property.h"
#include "mvc/Proxy.h"
#include "platform/Timer.h"
#include "session/CLobbyModel.h"

namespace marovell {

struct STableEntry;

// Holds the lobby model, and tells the shell what has become of its search for a table. The connections must be there
// before it is made.
//
//     CCommonProxy& lobby = *CCommonProxy::find();
//     lobby.gs_bPlayNowClick(true);
//     lobby.gs_lobbyModel().onSelectChannel(SDefine::GAMEID_BLACKJACK, channel);
class CCommonProxy : public Proxy {
public:
    static constexpr const char* NAME = "commonproxy";
    static constexpr std::string_view MAINCOMMON = "maincommon", COMMON_INIT = "common_init", CHANGEGAME = "changegame",
                                      RELEASE_LOBBY_OBJECT = "release_lobby_object",
                                      SET_SPECIAL_BONUS_DATA = "set_special_bonus_data";

    // The body of MAINCOMMON.
    struct Request {
        std::string type;
    };

    static CCommonProxy* find();  // nothing while nobody is signed in
    CCommonProxy();

    CLobbyModel& gs_lobbyModel() { return m_oLobbyNetworkProxy; }
    Property<bool> gs_bPlayNowClick;  // the player waits for a table; only then is the one that is found entered

    // What the lobby model reports.
    void headForTable(int seatIndex);
    void PlayNowCallback(STableEntry* found);  // nothing when the search has failed
    void enterGame(STableEntry& found);
    void OnGameServerConnectHandler();
    void gameServerChecking();
    void errorGetHurnAccessToKen();                                    // the token can't be asked for
    void errorRecvGetHurnAccessToken() { errorGetHurnAccessToKen(); }  // or was refused
    void refreshSeq(std::uint32_t seqKey);                             // a page of tables has arrived

    // The lobby model's requests, for who holds only this proxy.
    void onGetHurnAccessToKenReq() { m_oLobbyNetworkProxy.onGetHurnAccessToKenReq(); }
    void onGetAllChannelRecommendedTableInfoReq(std::string_view gameId, int channel);
    void onGetFriendChannelRecommendTableInfoReq(std::string_view gameId, int channel);
    void SendTableInfoReq(const BigInt& tableUid, std::uint32_t seqKey);

    void EnterTableByTableUID(const BigInt& tableUid, int seatIndex = 0);  // of the player's channel, by the shell

    // Nobody here calls these.
    void onGetrecommendedTableInfoReq() { m_oLobbyNetworkProxy.onGetRecommendedTableInfoReq(); }
    void SendGetTableListOfFriends(const SReqTabliListInfo& page);
    void ReceiveGetTableList(const VOZ::GDS::Tessaro::GetTableListByRanking_Res& answer);
    void releaseLobbyObject() { sendNotification(RELEASE_LOBBY_OBJECT); }
    void lobbyCacheMessage(std::any sender);  // of a free spin
    void initSpecialBonusInfo();              // tells every second of the time bonus, and of a burning time's end

    // Nobody here listens to what these send.
    void onRequest(const Notification& notification);  // MAINCOMMON, which is one of the next two
    void Init() { sendNotification(COMMON_INIT); }
    void ChangeGame(Request& request) { sendNotification(CHANGEGAME, request); }
    Property<std::string> gs_oSelectGame;

    // Nobody here calls these. They are for whoever loads the data of a sub-game. In the end its files are loaded
    // behind the cover and a table looked for.
    static void onSubGameProgress(double share);
    static void onSubGameFailed(const std::string& why);
    void onSubGameLoaded();

private:
    void onDispose() override;

    CLobbyModel m_oLobbyNetworkProxy;
    Timer m_oSpecialBonustimer{1s};
};

}  // namespace marovell
