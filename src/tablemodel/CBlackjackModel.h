#pragma once

#include <optional>

#include "tablemodel/SBlackjackDefine.h"
#include "tablemodel/layers/FBCommonGameModel.h"
#include "tablemodel/records/SBetInfoPlayer.h"
#include "tablemodel/records/SRoundTournamentResultInfo.h"

namespace marovell {

class CBlackjackProxy;

// What the model knows of one hand. The next one replaces it as a whole.
class KnownHand {
public:
    // Whoever shows a blackjack's payout or the insurances takes them off their list.
    Property<std::vector<SIntermediateResult>> gs_vBlackJackResult;
    Property<std::vector<SInsuranceResult>> gs_vInsuranceQueue;
    Property<bool> gs_bAllPlayerBlackjack;
    Property<bool> gs_bMySelectInsuranceReceived;  // an offer is open
    Property<bool> gs_bMyBettingCheck;             // I have bet

protected:
    void forgetHand() { *this = {}; }

    std::vector<std::uint32_t> m_vGamePlayerSeatId;  // the seats that were dealt to
    SBettingInfo m_oBeforBettingInfo;                // the last turn that was shown, unless a decision has waited since
};

// One visit to a blackjack table, from the login to the way home. It turns the game server's messages into
// TableNotifications, holds those that are shown one after another in the packet queue, and sends the player's
// requests. It works out no total and no payout: the server decides everything.
//
// A player's position in the seat table is his seat. The layers below have the room and its players.
class CBlackjackModel final : public FBCommonFramework::GameModel, public KnownHand, TableNotifications {
public:
    explicit CBlackjackModel(CBlackjackProxy& proxy);
    ~CBlackjackModel() override = default;

    void SetBaseConnector(const std::shared_ptr<CommonConnector>& connector) override;
    void SetGameConnector() override;
    void clear() override;

    // Requests: blackjackRequests.cpp. Seat 0 lets the server choose. Money and avatar are not used.
    void sendSitDown(std::uint32_t seatId, const BigInt& money = {}, std::string_view avatar = {}) override;
    void sendExitRoom() override;
    void sendExitMatching() override;
    void sendIamReady(std::uint32_t state) override;
    void OnRoundtournamentAllSitDownReq(std::uint32_t roomId, std::uint32_t seatId);

    // Bets need a game that has started, and a decision a turn with a key.
    void sendInitBetting(std::uint32_t button, std::uint32_t betSeatId, const BigInt& main, const BigInt& pair);
    bool sendRebet(const std::vector<SBetInfoPlayer>& bets);
    void sendSelectInsuranceandEvenMoney(std::uint32_t betSeatId, std::uint32_t button, std::uint32_t key);
    void SendBetting(const SBettingInfo& turn, int button, std::uint32_t changeCardId = 0);

    // Tells the secret box of a hand in which I have bet, once.
    void SendSecreteBoxUpdate(std::string_view reason);

    bool IsCheckChairSitDown(std::uint32_t seatId) const;  // it is free

    // The end of a hand: a group has the results of one hand.
    Property<SEndGame> gs_oEndGameInfo;
    Property<std::vector<std::vector<SEndGamePlayerInfo>>> gs_vEndGameGroupInfo;
    Property<std::vector<std::uint32_t>> gs_vEndGameReceiveSeatId;

    // A tournament's result holds me at the table, whatever the server does, until OnClientExitRoom takes me home.
    Property<std::optional<SRoundTournamentResultInfo>> gs_oRoundTournamentResult;
    Property<bool> gs_bRoundTournamentRock;
    void OnClientExitRoom();

    void CommonPacketFunction(const ConnectorEvent& event) override;
    void OnGameNetworkClose() override;
    void OnGameConnectFail(std::string_view error) override;

private:
    void notify(TableNote<> note);
    template <class Record>
    void notify(TableNote<Record> note, std::type_identity_t<Record> body) {
        if (!disposed()) sendNotification(note, body);
    }
    void changeStage(std::string_view type);

    // In and out, and who is in the room: CBlackjackModel.cpp.
    int getPlayerNoWithSeatID(std::uint32_t seatId) const override;
    std::uint32_t maxSeatCount() const override { return SBlackjackDefine::MAX_BJPLYAERCOUNT; }
    void ServiceCallBack_Login_Ans(int result) override;
    void ServiceCallBack_JoinChannel_Ans(int result) override;
    void ServiceCallBack_JoinTable_Ans(int result) override;
    void connectionError(int result, std::string text);
    void tableJoinError(int result);
    void onPacketRoomInfoNoti(const ConnectorEvent& event) override;
    void collectSnapshotPayouts();
    void ServiceCallBack_SitDownAns(SSitDownAns answer) override;
    void ServiceCallBack_StandUpAns(SStandUp standUp) override;
    void onPacketExitRoomAns(const ConnectorEvent& event) override;
    void ServiceCallBack_ExitRoomAns(SRoomExit exit) override;
    void ServiceCallBack_ChatMsg_Ans(SUserChat chat) override;
    void ServiceCallBack_InfoMsgNoti(int type) override;
    void FBCommonCallBack_JoinedPlayerInfo_Noti(const std::string& playerid, const std::string& playername) override;
    void FBCommonCallBack_NotEnoughDeposit_Noti(const BigInt& tabledeposit) override;

    // What is looked at when a queued message arrives: blackjackArrivals.cpp. False when it is not to be queued.
    bool examine(const ConnectorEvent& event);
    bool onPacketPairBetResultNotiPreCheck(const ConnectorEvent& event);
    bool onPacketBettingInfoNotiPreCheck(const ConnectorEvent& event);
    bool onPacketDealCardPlayerNotiPreCheck(const ConnectorEvent& event);
    bool onPacketOpenDealerCardNotiPreCheck(const ConnectorEvent& event);
    bool onPacketDealCardDealerNotiPreCheck(const ConnectorEvent& event);
    bool onPacketEndGameNotiPreCheck(const ConnectorEvent& event);
    void queuePayouts(std::uint32_t belowSeatId);
    static bool isOfBlackjack(const ConnectorEvent& event);

    // A hand: blackjackHand.cpp.
    void PokerCallBack_ShuffleCardsStateNoti() override;
    void onPacketStartGameNoti(const ConnectorEvent& event) override;
    void onPacketInitBettingOrderNoti(const ConnectorEvent& event);
    void onPacketInitBettingAns(const ConnectorEvent& event);
    void onPacketReInitBettingAns(const ConnectorEvent& event);
    void FBCommonCallBack_InitBettingComplete_Ans(SInitBettingCompleteAns answer) override;
    void onPacketInitBettingResultNoti(const ConnectorEvent& event);
    void onPacketDealCardNoti(const ConnectorEvent& event) override;
    void onPacketPairBetResultNoti(const ConnectorEvent& event);
    std::vector<SIntermediateResult> readPayouts(const std::vector<Blackjack::Room::IntermediateResult_>& list) const;
    void onPacketSelectInsuranceNoti(const ConnectorEvent& event);
    void onPacketSelectInsuranceAns(const ConnectorEvent& event);
    void onPacketBettingInfoNoti(const ConnectorEvent& event) override;
    bool showTurn(const ConnectorEvent& event);
    void onPacketBettingInfoAns(const ConnectorEvent& event) override;
    void onPacketDealCardPlayerNoti(const ConnectorEvent& event);
    void onPacketOpenDealerCardNoti(const ConnectorEvent& event);
    void onPacketDealCardDealerNoti(const ConnectorEvent& event);

    // Its end, and tournaments: blackjackResults.cpp.
    void onPacketEndGameNoti(const ConnectorEvent& event) override;
    void groupEndGameResults();
    void announceEndGame();
    void FBCommonCallBack_GameResult_Noti_SubInfo(const SGameResult& result) override;
    void FBCommonCallBack_GameResult_Noti(std::vector<SGameResult> results) override;
    void onPacketSitDownAllNoti(const ConnectorEvent& event);
    void onPacketSitDownAniOKRes(const ConnectorEvent& event);
    void onPacketPrizeInfoNoti(const ConnectorEvent& event);
    void onPacketEliminationNoti(const ConnectorEvent& event);
    void onPacketRoundTournamentResultNoti(const ConnectorEvent& event);
    void onPacketTournamentGameResultNoti(const ConnectorEvent& event);

    CBlackjackProxy& m_oGameProxy;     // owns the model
    std::function<void()> m_heldExit;  // handles my exit answer, which came during the hold
    bool m_bMyExitRoomAnsReceived = false;
};

}  // namespace marovell
