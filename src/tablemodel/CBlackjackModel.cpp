/*
 * Leads one visit through login, channel and table, and turns the server's answers into
 * notifications for the screen and stage changes for CBlackjackChangeMsgProxy. Handlers are
 * registered in two steps: SetBaseConnector adds the one for room information, and its arrival
 * raises the stage change that leads to SetGameConnector. Leaving depends on shared state: the
 * hold of a tournament result, an exit answer kept during that hold, and the flag that my exit was
 * answered. OnGameNetworkClose reads the result and the flag to tell an expected close from a lost
 * connection.
 */
#include "tablemodel/CBlackjackModel.h"

#include "Blackjack/Room/BettingInfo_Ans.h"
#include "Blackjack/Room/BettingInfo_Noti.h"
#include "Blackjack/Room/DealCardToDealer_Noti.h"
#include "Blackjack/Room/DealCardToPlayer_Noti.h"
#include "Blackjack/Room/DealCard_Noti.h"
#include "Blackjack/Room/Elimination_Noti.h"
#include "Blackjack/Room/EndGame_Noti.h"
#include "Blackjack/Room/InitBettingOrder_Noti.h"
#include "Blackjack/Room/InitBettingResult_Noti.h"
#include "Blackjack/Room/InitBetting_Ans.h"
#include "Blackjack/Room/OpenDealerCard_Noti.h"
#include "Blackjack/Room/PairBetResult_Noti.h"
#include "Blackjack/Room/PrizeInfo_Noti.h"
#include "Blackjack/Room/ReInitBetting_Ans.h"
#include "Blackjack/Room/RoomInfo_Noti.h"
#include "Blackjack/Room/RoundTournamentResult_Noti.h"
#include "Blackjack/Room/SelectInsurance_Ans.h"
#include "Blackjack/Room/SelectInsurance_Noti.h"
#include "Blackjack/Room/SitDownAll_Noti.h"
#include "Blackjack/Room/SitDownAniOK_Res.h"
#include "Blackjack/Room/StartGame_Noti.h"
#include "FBCommon/Room/TournamentGameResult_Noti.h"
#include "Service/Room/ExitRoom_Ans.h"
#include "base/CAssert.h"
#include "base/CDebug.h"
#include "core/CGlobalInfo.h"
#include "core/SDefine.h"
#include "core/SFacadeMessage.h"
#include "core/records/SAlertInfo.h"
#include "protocol/ConnectorEvent.h"
#include "resources/text/LocalizedText.h"
#include "state/CChannelListManager.h"
#include "state/bodies/SRejoinNotice.h"
#include "tablemodel/CBlackjackProxy.h"

namespace marovell {

using namespace Blackjack::Room;

namespace {

constexpr int tableQueueCredits = 1;
constexpr std::uint32_t tableQueueDelay = 500;  // 50 s
constexpr Duration resultPatience = 50s;

// For maintenance the caller's text is dropped in favour of a localized one under a title; for
// other results the caller's text is shown as it is.
SAlertInfo refusalAlert(int result, std::string text) {
    if (result == SBlackjackDefine::CONNECT_ERROR_MAINTENANCE) {
        constexpr int maintenanceText = 431;
        return {SAlertInfo::ALERT_TYPE_TITLE_ONEBTN, "NOTICE", localized(maintenanceText)};
    }
    return {SAlertInfo::ALERT_TYPE_ONEBTN, "Go to the home", std::move(text)};
}

}  // namespace

// The proxy passes itself while it is still being built, and its lists and timer, declared after
// the model, do not exist yet. So the constructor may keep the reference but must not call the
// proxy.
CBlackjackModel::CBlackjackModel(CBlackjackProxy& proxy) : GameModel(tableQueueCredits), m_oGameProxy(proxy) {
    gs_uiDelaypoptime(tableQueueDelay);
}

// Room information has to be handled before the other game messages, since its handler starts the
// stage change that calls SetGameConnector.
void CBlackjackModel::SetBaseConnector(const std::shared_ptr<CommonConnector>& connector) {
    GameModel::SetBaseConnector(connector);
    AddDispatcherFunc<RoomInfo_Noti>(&CBlackjackModel::onPacketRoomInfoNoti);
}

void CBlackjackModel::SetGameConnector() {
    using Model = CBlackjackModel;
    // These steps go through the packet queue, so that each is shown after the one before. They
    // are registered as handlers below as well; a new message that must wait its turn needs an
    // entry in both places.
    for (const auto step :
         {&Model::onPacketDealCardPlayerNoti, &Model::onPacketDealCardDealerNoti, &Model::onPacketOpenDealerCardNoti,
          &Model::onPacketSelectInsuranceNoti, &Model::onPacketPairBetResultNoti, &Model::onPacketBettingInfoNoti,
          &Model::onPacketEndGameNoti}) {
        markQueued(step);
    }
    GameModel::SetGameConnector();
    AddDispatcherFunc<StartGame_Noti>(&Model::onPacketStartGameNoti);
    AddDispatcherFunc<InitBetting_Ans>(&Model::onPacketInitBettingAns);
    AddDispatcherFunc<DealCard_Noti>(&Model::onPacketDealCardNoti);
    AddDispatcherFunc<PairBetResult_Noti>(&Model::onPacketPairBetResultNoti);
    AddDispatcherFunc<SelectInsurance_Noti>(&Model::onPacketSelectInsuranceNoti);
    AddDispatcherFunc<SelectInsurance_Ans>(&Model::onPacketSelectInsuranceAns);
    AddDispatcherFunc<DealCardToPlayer_Noti>(&Model::onPacketDealCardPlayerNoti);
    AddDispatcherFunc<DealCardToDealer_Noti>(&Model::onPacketDealCardDealerNoti);
    AddDispatcherFunc<InitBettingResult_Noti>(&Model::onPacketInitBettingResultNoti);
    AddDispatcherFunc<ReInitBetting_Ans>(&Model::onPacketReInitBettingAns);
    AddDispatcherFunc<BettingInfo_Noti>(&Model::onPacketBettingInfoNoti);
    AddDispatcherFunc<BettingInfo_Ans>(&Model::onPacketBettingInfoAns);
    AddDispatcherFunc<EndGame_Noti>(&Model::onPacketEndGameNoti);
    AddDispatcherFunc<FBCommon::Room::TournamentGameResult_Noti>(&Model::onPacketTournamentGameResultNoti);
    AddDispatcherFunc<RoundTournamentResult_Noti>(&Model::onPacketRoundTournamentResultNoti);
    AddDispatcherFunc<SitDownAll_Noti>(&Model::onPacketSitDownAllNoti);
    AddDispatcherFunc<SitDownAniOK_Res>(&Model::onPacketSitDownAniOKRes);
    AddDispatcherFunc<OpenDealerCard_Noti>(&Model::onPacketOpenDealerCardNoti);
    AddDispatcherFunc<InitBettingOrder_Noti>(&Model::onPacketInitBettingOrderNoti);
    AddDispatcherFunc<Elimination_Noti>(&Model::onPacketEliminationNoti);
    AddDispatcherFunc<PrizeInfo_Noti>(&Model::onPacketPrizeInfoNoti);
    AddDispatcherFunc<Service::Room::ExitRoom_Ans>(&Model::onPacketExitRoomAns);
}

void CBlackjackModel::clear() {
    GameModel::clear();
    gs_bMySelectInsuranceReceived(false);
}

// Sends nothing once the model is disposed, so a timer or packet that comes late does no harm.
void CBlackjackModel::notify(TableNote<> note) {
    if (!disposed()) sendNotification(note);
}

// The notification carries no body, so goHome finds no error code in it and takes the plain way
// home.
void CBlackjackModel::changeStage(std::string_view type) {
    if (!disposed()) sendNotification(SFacadeMessage::GAMECOMMON_CHANGEMSG, nullptr, type);
}

int CBlackjackModel::getPlayerNoWithSeatID(std::uint32_t seatId) const {
    CAssert(hasSeat(seatId), "The table has no seat " + numberText(seatId));
    return static_cast<int>(seatId);
}

// A seat number above MAX_PLAYER is never free. Otherwise a seat is free when nobody is recorded
// there, or when the one recorded does not count as a player.
bool CBlackjackModel::IsCheckChairSitDown(std::uint32_t seatId) const {
    if (seatId > MAX_PLAYER()) return false;
    const Player player = getPlayer(static_cast<int>(seatId));
    return !player || !player->gs_bIsPlayer;
}

// First link of a chain: result 0 here asks for the channel, 0 there asks for the table, and 0
// from the table opens the screen. Any other result ends the visit.
void CBlackjackModel::ServiceCallBack_Login_Ans(int result) {
    result == 0 ? sendJoinChannel() : connectionError(result, "Please try again.(" + numberText(result) + ")");
}

void CBlackjackModel::ServiceCallBack_JoinChannel_Ans(int result) {
    result == 0 ? sendJoinTable() : connectionError(result, "JoinChannel_Ans errorCode:" + numberText(result));
}

void CBlackjackModel::ServiceCallBack_JoinTable_Ans(int result) {
    if (result != 0) return tableJoinError(result);
    setMyInfo(gs_oMyInfo());
    changeStage(SFacadeMessage::GAMECOMMON_HOMETOGAME);
}

// The way home ends the model. The alert comes behind it all the same, so that it lies above the home screen.
void CBlackjackModel::connectionError(int result, std::string text) {
    closeConnection();
    changeStage(SFacadeMessage::GAMECOMMON_GAMETOHOME);
    // Sent directly, because notify and changeStage stay silent once the model is disposed.
    sendNotification(SFacadeMessage::DIALOG_SHOW_ALERTDIALOG, refusalAlert(result, std::move(text)));
}

// Result 302 gives "Uh-oh! Unable to get in." followed by "Try again?(302)" on a new line; other
// results get the second sentence with their own number. Unlike the alert in connectionError, the
// notice goes out before the way home is taken.
void CBlackjackModel::tableJoinError(int result) {
    constexpr int tableUnavailable = 302;
    closeConnection();
    const std::string text = result == tableUnavailable ? "Uh-oh! Unable to get in." : "Oops! Unable to start.";
    SRejoinNotice notice{
        .message = text + "\nTry again?(" + numberText(result) + ")",
        .bSpinAndGo = CChannelListManager::getInstance().isSpinAndGoChosen(),
        .errorcode = result,
    };
    sendNotification(SFacadeMessage::DIALOG_SHOW_ROUNDTOURNAMEN_REJOIN, notice);
    changeStage(SFacadeMessage::GAMECOMMON_GAMETOHOME);
}

// The order matters: the room record is filled first, because collectSnapshotPayouts reads it. The
// stage change comes last, when the record and the payouts are ready for whoever answers it.
void CBlackjackModel::onPacketRoomInfoNoti(const ConnectorEvent& event) {
    GameModel::onPacketRoomInfoNoti(event);
    gs_myRoominfo().SetInfo(recvPacketData<RoomInfo_Noti>(event));
    collectSnapshotPayouts();
    CGlobalInfo& global = CGlobalInfo::getInstance();
    if (m_strGameID == SDefine::GAMEID_BLACKJACK && global.gs_bFreebetPrivate()) {
        sendChangeRoomInfo("", global.gs_oMobileAppInfo().gs_strUID());
    }
    notify(BLACKJACK_ROOMINFONOTI);
    changeStage(GAMEINTOOK_ROOMINFORECEIVED);
}

// Blackjacks are paid when the play passes their seat, so those behind the turn are still to be shown.
void CBlackjackModel::collectSnapshotPayouts() {
    // The list is emptied before the checks, so a snapshot without dealer cards or without a valid
    // turn leaves no payouts of an earlier hand behind.
    gs_vBlackJackResult().clear();
    const SRoomInfo& room = gs_myRoominfo();
    const std::uint32_t turn = room.gs_uiPlayingSeatId;
    if (room.gs_vDealerCards.empty() || turn < 1 || turn > SBlackjackDefine::MAX_BJPLYAERCOUNT) return;
    for (const SHandsInfo& hand : room.gs_vBlackjackHandsInfo) {
        for (const SBettingPlayerInfo& bet : hand.gs_vBettingPlayerInfos) {
            // With the turn at seat 3, positive blackjack results of seats 4 and 5 are kept, while
            // those of seats 1 to 3 count as already paid.
            if (hand.gs_uiSeatId <= turn || bet.gs_llBlackjackResult <= 0) continue;
            const Player bettor = knownPlayer(bet.gs_strPlayerId, "onPacketRoomInfoNoti 유저 정보가 없다.: ");
            if (!bettor) continue;
            // The bettor's own seat and the seat of the hand are kept apart, because several
            // players may have bets on one hand.
            gs_vBlackJackResult().push_back({.gs_strBetPlayerId = bet.gs_strPlayerId,
                                             .gs_uiBetPlayerSeatId = bettor->gs_uiSeatId,
                                             .gs_uiBetSeatId = hand.gs_uiSeatId,
                                             .gs_llChangedMoney = bet.gs_llBlackjackResult});
        }
    }
}

// The id must already belong to a known player, otherwise no score is added. The counts and the
// profit keep the defaults of a new record, and AddPlayerScoreInfo looks up the money itself.
void CBlackjackModel::FBCommonCallBack_JoinedPlayerInfo_Noti(const std::string& playerid,
                                                             const std::string& playername) {
    const Player player = knownPlayer(playerid);
    if (!player) return;
    SGamePlayerInfo newcomer;
    newcomer.gs_strPlayerID = playerid;
    newcomer.gs_strName = playername;
    newcomer.gs_uiAccountSite = player->gs_uiAccountSite;
    m_oGameProxy.AddPlayerScoreInfo(newcomer);
}

// A refusal is told only to the player it concerns. For my own success the proxy's flag is set
// before the notification, so a listener already finds me seated.
void CBlackjackModel::ServiceCallBack_SitDownAns(SSitDownAns answer) {
    if (answer.result != 0) {
        if (isMe(answer.id)) notify(BLACKJACK_SITDOWN_MYFAIL);
    } else if (hasSeat(answer.seatid)) {
        if (isMe(answer.id)) m_oGameProxy.gs_bSeatDown(true);
        notify(BLACKJACK_SITDOWN, getPlayerInfoWithID(answer.id));
    } else {
        debug("ERROR", "CBlackjackProxy::ReceiveSitDownAns : 자리 번호가 Over되었다. : ", answer.seatid);
    }
}

// The record is moved into the notification, so whatever needs its id has to run before that.
void CBlackjackModel::ServiceCallBack_StandUpAns(SStandUp standUp) {
    if (isMe(standUp.id)) {
        m_oGameProxy.gs_uiLoosePlayerCount(0);
        SendSecreteBoxUpdate("ServiceCallBack_StandUpAns-StandUp");
    }
    notify(BLACKJACK_STANDUP, std::move(standUp));
    gs_bMySelectInsuranceReceived(false);
}

void CBlackjackModel::ServiceCallBack_ChatMsg_Ans(SUserChat chat) {
    // My own messages come through even when the chat option is off; it silences only other
    // players.
    if (isMe(chat.id) || CGlobalInfo::getInstance().gs_bOptionEmoticonAndChat()) {
        notify(BLACKJACK_USERCHAT, std::move(chat));
    }
}

void CBlackjackModel::ServiceCallBack_InfoMsgNoti(int type) {
    constexpr int serverNotice = 1;
    debug("LOG5", "ServiceCallBack_InfoMsgNoti() type:", type);
    if (type == serverNotice) notify(MAINTOGAME_GAMESERVERNOTI);
}

// While a hand is shown, its end tells of it.
void CBlackjackModel::FBCommonCallBack_NotEnoughDeposit_Noti(const BigInt& tabledeposit) {
    // The flag and the sum are stored in either case. If packets are still queued and the hand is
    // not in its waiting state, no notification goes out now, and the stored values are what
    // remains to tell of it.
    m_oGameProxy.gs_bNotEnoughDepositDlgOpen(true);
    m_oGameProxy.gs_llNotEngoughDepositMoney(tabledeposit);
    if (m_oGameQueue.GetQueueCount() == 0 || m_oGameProxy.gs_uiGameState() == SBlackjackDefine::GAMESTATE_WAIT) {
        notify(BLACKJACK_NOTENOUGHDEPOSIT_NOTI, tabledeposit);
    }
}

// During the hold, only my own successful answer is kept, and only the first one; others are
// dropped. The event is copied into the closure because it is handled long after this call has
// returned.
void CBlackjackModel::onPacketExitRoomAns(const ConnectorEvent& event) {
    if (!gs_bRoundTournamentRock()) return GameModel::onPacketExitRoomAns(event);
    const auto answer = recvPacketData<Service::Room::ExitRoom_Ans>(event);
    if (answer.eResult == 0 && isMe(answer.strPlayerId) && !m_heldExit) {
        m_heldExit = [this, event] { onPacketExitRoomAns(event); };
    }
}

void CBlackjackModel::ServiceCallBack_ExitRoomAns(SRoomExit exit) {
    const bool mine = isMe(exit.id);
    if (exit.errorcode != 0) {
        if (mine) notify(MAINTOGAME_EXITROOMFAIL);
        return;
    }
    // Scores are kept by name, so the row is removed by name and not by id. This happens for my
    // own exit as well as for others.
    m_oGameProxy.DeletePlayerScoreInfo(exit.name);
    if (!mine) return notify(BLACKJACK_ROOMEXIT, std::move(exit));
    // Set before the stage change, because goHome closes the socket and OnGameNetworkClose must
    // then know the close as expected.
    m_bMyExitRoomAnsReceived = true;
    changeStage(SFacadeMessage::GAMECOMMON_GAMETOHOME);
}

void CBlackjackModel::OnClientExitRoom() {
    gs_bRoundTournamentRock(false);
    const auto held = std::exchange(m_heldExit, nullptr);
    // A kept answer goes through the normal exit handling, which leads home by itself; without one
    // the way home is taken directly.
    held ? held() : changeStage(SFacadeMessage::GAMECOMMON_GAMETOHOME);
}

void CBlackjackModel::OnGameNetworkClose() {
    debug("LOG1", "Blackjack-OnGameNetworkClose()");
    if (gs_oRoundTournamentResult()) {
        // The screen asks for it after the last hand, whose end may now never come.
        World::current().loop().after(resultPatience, {*this, [this] { notify(BLACKJACK_ROUNDTOURNAMENT_NOTI); }});
    }
    const bool expected = m_bMyExitRoomAnsReceived || gs_oRoundTournamentResult();
    if (expected) hangUp();  // a screen that lags behind may still answer the last hand
    if (expected || disposed() || gs_oMyInfo().gs_uiMyState == SDefine::MY_STATE_NONGAME) return;
    sendNotification(SFacadeMessage::MAIN_SOCKET_CLOSE_MESSAGE, nullptr, SFacadeMessage::MAIN_SOCKET_CLOSE_GAMESERVER);
}

// A failed connection is only logged here; no notification or stage change follows.
void CBlackjackModel::OnGameConnectFail(std::string_view) {
    debug("LOG1", "Blackjack-OnGameConnectFail()");
}

}  // namespace marovell
