#pragma once

#include <span>

#include "Service/Room/Forward.h"
#include "core/WaitingAnimation.h"
#include "tablemodel/TableNotifications.h"
#include "tablemodel/packets/BaseModel.h"
#include "tablemodel/records/SEndGameNoti.h"
#include "tablemodel/records/SRoomInfo.h"

namespace marovell::ServiceFramework {

// The lowest layer of a table's model, which any game would have: the way in, the room with its players and seats,
// sitting down, standing up, leaving and chat. It reports to the layers above through its ServiceCallBack functions.
//
// The seat table holds the ids of the seated players by position, which getPlayerNoWithSeatID works out of a seat.
class GameModel : public BaseModel {
public:
    using Player = std::shared_ptr<marovell::SPlayerInfo>;  // is cleared when he leaves
    using PassLayers = std::span<const std::string_view>;   // those that leave a message unread
    static constexpr std::string_view SERVICEFRAMEWORK = "serviceframework";

    void SetBaseConnector(const std::shared_ptr<CommonConnector>& connector) override;
    void SetGameConnector() override;
    void clear() override;
    void reset() override;

    void sendLogIn();
    void sendJoinChannel();
    void sendJoinTable();
    virtual void sendSitDown(std::uint32_t seatId, const BigInt& money = {}, std::string_view avatar = {});
    void sendStandUp();
    virtual void sendExitRoom();  // each of these two once, until it is refused
    virtual void sendExitMatching();
    virtual void sendIamReady(std::uint32_t state);
    void sendChat(std::string_view text);
    void sendChangeRoomInfo(std::string_view title, std::string_view password);

    Property<bool> gs_bMyExitRoomReq;
    Property<bool> gs_bMyStandUpReq;  // I asked for it in the middle of a hand

    marovell::SRoomInfo& gs_myRoominfo() { return m_oRoomInfo; }
    const marovell::SRoomInfo& gs_myRoominfo() const { return m_oRoomInfo; }
    std::uint32_t MAX_PLAYER() const { return m_oRoomInfo.gs_uiMaxPlayerCount; }
    std::uint32_t MAX_VIEWER() const { return m_oRoomInfo.gs_uiMaxViewerCount; }
    marovell::SEndGameNoti& gs_oEndGameNoti() { return m_oEndGameNoti; }

    // Nothing when there is no such player.
    Player gs_myUserinfo() const;
    Player getPlayerInfoWithID(std::string_view playerId) const;
    Player getPlayerInfoWithSeatID(std::uint32_t seatId) const;
    Player getPlayer(int position) const;

    int getContenderNo(std::string_view playerId) const;  // his position, or -1
    int getLiveUserCount() const;
    void AllPlayerAliveFlagSet(bool alive);
    const std::vector<std::string>& gs_vGamePlayers() const { return m_vGamePlayers; }  // empty where nobody sits
    const std::vector<std::string>& gs_vSpectaters() const { return m_vSpectaters; }

    // Results that wait until their hand has been shown.
    Property<std::vector<marovell::SGameResult>> gs_aGameResult;
    void GameResultClear() { gs_aGameResult().clear(); }

    // How the room is put together.
    void reallocRoomPlayerArrays(std::uint32_t maxPlayerCount);  // empties it
    Player GetData(std::string_view playerId);                   // his record, which is made if there is none
    bool makePlayerSeated(std::string_view playerId, int position);
    bool makePlayerSpectate(std::string_view playerId);
    void makePlayerLeave(std::string_view playerId);
    void clearSeatInfo();
    void reassignPlayerSeat();  // from the seats in the records
    void removeRoomUserInfo(std::string_view playerId);

    // Nobody here calls these.
    Player GetAlivePlayer() const;
    int getSitDownUserCount() const;

protected:
    using BaseModel::BaseModel;

    // My own seat is position 0, and the others follow it; -1 for a seat that the table doesn't have.
    virtual int getPlayerNoWithSeatID(std::uint32_t seatId) const;
    virtual std::uint32_t maxSeatCount() const { return 9; }  // whatever a snapshot says
    bool hasSeat(std::uint32_t seatId) const { return seatId >= 1 && seatId <= MAX_PLAYER(); }
    bool isMe(std::string_view playerId) const { return playerId == m_strMyPlayerID; }

    // A player whom a message names. When the room doesn't know him, that is logged.
    Player knownPlayer(std::string_view playerId, std::string_view complaint = "No such player in the room: ") const;
    static bool passes(PassLayers layers, std::string_view layer);

    // Each runs the layer below before its own part.
    virtual void onPacketRoomInfoNoti(const ConnectorEvent& event);
    virtual void onPacketJoinedPlayerInfoNoti(const ConnectorEvent& event);
    virtual void onPacketStartGameNoti(const ConnectorEvent& event);
    virtual void onPacketEndGameNoti(const ConnectorEvent& event) { readEndGame(event, {}); }
    virtual void readEndGame(const ConnectorEvent& event, PassLayers passLayers);
    virtual void onPacketExitRoomAns(const ConnectorEvent& event);

    virtual void ServiceCallBack_Login_Ans(int /*result*/) {}
    virtual void ServiceCallBack_JoinChannel_Ans(int /*result*/) {}
    virtual void ServiceCallBack_JoinTable_Ans(int /*result*/) {}
    virtual void ServiceCallBack_SitDownAns(SSitDownAns) {}
    virtual void ServiceCallBack_StandUpAns(SStandUp) {}
    virtual void ServiceCallBack_ExitRoomAns(SRoomExit) {}
    virtual void ServiceCallBack_ChatMsg_Ans(SUserChat) {}
    virtual void ServiceCallBack_JoinedPlayerInfo_Noti(const std::string& /*id*/) {}
    virtual void ServiceCallBack_CStartGame_Noti() {}
    virtual void ServiceCallBack_CGameResult_Noti() {}
    virtual void ServiceCallBack_ChangeRoomInfo_Ans() {}
    virtual void ServiceCallBack_ChangeRoomInfo_Noti() {}
    virtual void ServiceCallBack_InfoMsgNoti(int /*type*/) {}

    // The waiting animation takes every touch, from my sit-down request until an answer or the end of the model.
    void startWaiting();
    void stopWaiting();
    void onDispose() override;

    // A request that says who sends it.
    template <class Request>
    Request myRequest() const {
        Request request;
        request.strPlayerId = m_strMyPlayerID;
        request.strGameId = m_strGameID;
        return request;
    }
    template <class Request>
    Request myRoomRequest() const {
        auto request = myRequest<Request>();
        request.nRoomId = m_oRoomInfo.gs_uiRoomId;
        return request;
    }

    std::uint32_t m_uiGameKey = 0;  // 0 between games

private:
    bool isEntryOver(const ConnectorEvent& event) const;
    void onPacketLogin_Ans(const ConnectorEvent& event);
    void onPacketJoinChannel_Ans(const ConnectorEvent& event);
    void onPacketJoinTable_Ans(const ConnectorEvent& event);
    void onPacketSitDownAns(const ConnectorEvent& event);
    void onPacketStandUpAns(const ConnectorEvent& event);
    void onPacketGameResultNoti(const ConnectorEvent& event);
    void onPacketChatMsgAns(const ConnectorEvent& event);
    void onPacketInfoMsgNoti(const ConnectorEvent& event);
    void onPacketChangeRoomInfoAns(const ConnectorEvent& event);
    void onPacketChangeRoomInfoNoti(const ConnectorEvent& event);
    void clearGameData();
    void takeSeat(SPlayerInfo& player, std::uint32_t seatId) const;
    void seat(marovell::SPlayerInfo& player, const Service::Room::SitDown_Ans& answer);

    std::vector<Player> m_aAllPlayerContainer;  // in the order in which they came
    marovell::SRoomInfo m_oRoomInfo;
    marovell::SEndGameNoti m_oEndGameNoti;
    std::vector<std::string> m_vGamePlayers;
    std::vector<std::string> m_vSpectaters;
    int m_nFirstTurnContenderNo = 0;
    std::vector<std::string> m_vGameStartNotiId;
    bool m_bMyExitMachingReq = false;
    bool m_bJoinedTable = false;
    BigInt m_llMoneyAtLogIn, m_llExpAtLogIn;
    WaitingAnimation::Hold m_waiting;
};

}  // namespace marovell::ServiceFramework
