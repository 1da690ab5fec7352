/*
 * Adds account data and game results to what the poker layer keeps. Room and join messages pass
 * through the lower layers first, then names, levels and similar fields are copied onto the player
 * records found by id. A game result is either written to its player at once or, while he is alive
 * in a hand, put in gs_aGameResult until ProcessGameResult is called. Derived classes hear of all
 * this through the FBCommonCallBack functions.
 */
#include "tablemodel/layers/FBCommonGameModel.h"

#include "FBCommon/Room/EndGame_Noti.h"
#include "FBCommon/Room/GameResult_.h"
#include "FBCommon/Room/GameResult_Noti.h"
#include "FBCommon/Room/InitBettingComplete_Ans.h"
#include "FBCommon/Room/InitBettingComplete_Req.h"
#include "FBCommon/Room/JoinedPlayerInfo_Noti.h"
#include "FBCommon/Room/NotEnoughDeposit_Noti.h"
#include "FBCommon/Room/RoomInfo_Noti.h"
#include "base/CDebug.h"
#include "tablemodel/packets/Amounts.h"

namespace marovell::FBCommonFramework {

using namespace FBCommon::Room;

namespace {

// Copies one wire entry with its amounts converted. The seat is not in the entry;
// onPacketGameResult_Noti adds it from the player's record.
SGameResult readResult(const FBCommon::Room::GameResult_& entry) {
    SGameResult result;
    result.gs_strPlayerId = entry.strPlayerId;
    result.gs_llTotalMoney = fromWire(entry.llTotalMoney);
    result.gs_llBuyinMoney = fromWire(entry.llBuyinMoney);
    result.gs_llTotalMoneyInRoom = fromWire(entry.llTotalMoneyInRoom);
    result.gs_llNetProfitInRoom = fromWire(entry.llNetProfitInRoom);
    result.gs_uiGameCountInRoom = entry.nGameCountInRoom;
    result.gs_uiWinCountInRoom = entry.nWinCountInRoom;
    result.gs_uiLevelId = entry.nLevelId;
    result.gs_llLevelExp = fromWire(entry.llLevelExp);
    result.gs_llMinLevelExp = fromWire(entry.llMinLevelExp);
    result.gs_llMaxLevelExp = fromWire(entry.llMaxLevelExp);
    result.gs_llLevelUpBonusMoney = fromWire(entry.llLevelUpBonusMoney);
    result.SetLevelExpInfo(entry.lstLevelExpInfo);
    return result;
}

// The one place where a result reaches a player's record, used for results applied at once and for
// those held back. It sets the values and adds nothing to the old ones, so applying the same
// result twice changes nothing more.
void applyResult(SPlayerInfo& player, const SGameResult& result) {
    player.SetTotalMoney(result.gs_llTotalMoney);
    player.SetPlayingMoney(result.gs_llBuyinMoney);
    player.SetLevel(result.gs_uiLevelId);
    // The sum of both pockets: a total of 900 and a buy-in of 100 are kept as 1000.
    player.gs_llGameResultToTotalMoney = result.gs_llTotalMoney + result.gs_llBuyinMoney;
}

}  // namespace

void GameModel::SetBaseConnector(const std::shared_ptr<CommonConnector>& connector) {
    PokerFramework::GameModel::SetBaseConnector(connector);
    AddDispatcherFunc<RoomInfo_Noti>(&GameModel::onPacketRoomInfoNoti);
}

void GameModel::SetGameConnector() {
    PokerFramework::GameModel::SetGameConnector();
    AddDispatcherFunc<NotEnoughDeposit_Noti>(&GameModel::onPacketNotEnoughDepositNoti);
    AddDispatcherFunc<JoinedPlayerInfo_Noti>(&GameModel::onPacketJoinedPlayerInfoNoti);
    AddDispatcherFunc<InitBettingComplete_Ans>(&GameModel::onPacketInitBettingCompleteAns);
    AddDispatcherFunc<GameResult_Noti>(&GameModel::onPacketGameResult_Noti);
    // This class declares no such handler, so the name means the inherited one. This layer's share
    // of the work is done in readEndGame.
    AddDispatcherFunc<EndGame_Noti>(&GameModel::onPacketEndGameNoti);
}

void GameModel::clear() {
    PokerFramework::GameModel::clear();
    gs_llCurTableDeposit(0);
}

void GameModel::reset() {
    PokerFramework::GameModel::reset();
    gs_llCurTableDeposit(0);
}

void GameModel::onPacketRoomInfoNoti(const ConnectorEvent& event) {
    // The lower layers read the same event first. What follows looks players up and completes
    // their records; an entry whose player is not found is skipped, not created.
    PokerFramework::GameModel::onPacketRoomInfoNoti(event);
    gs_myRoominfo().SetFBCommonPlayerInfo(recvPacketData<RoomInfo_Noti>(event).lstFBCommonPlayerInfo);
    // Walks the room's converted copy, not the message, so SetFBCommonPlayerInfo must have run.
    for (const SGamePlayerInfo& entry : gs_myRoominfo().gs_vFBCommonPlayerInfo) {
        const Player player = knownPlayer(entry.gs_strPlayerID);
        if (!player) continue;
        player->gs_uiAccountSite = entry.gs_uiAccountSite;
        player->gs_strName = entry.gs_strName;
        player->gs_strFBId = entry.gs_strFBId;
        player->SetLevel(entry.gs_uiLevelId);
        player->gs_uiUserTableCount = entry.gs_uiUserTableCount;
        player->gs_nRoundWinCnt = entry.gs_nRMWinCnt;
        player->gs_uiLeagueGroup = entry.gs_uiLeagueGroup;
        player->gs_iNetworkPing = entry.gs_iNetworkPing;
        player->SetAvatar(entry.gs_strAvatarId);
    }
}

void GameModel::onPacketJoinedPlayerInfoNoti(const ConnectorEvent& event) {
    PokerFramework::GameModel::onPacketJoinedPlayerInfoNoti(event);
    const auto joined = recvPacketData<JoinedPlayerInfo_Noti>(event);
    if (const Player player = knownPlayer(joined.strPlayerId)) {
        player->gs_uiAccountSite = joined.nAccountSite;
        player->gs_strFBId = joined.strFBId;
        player->gs_strName = joined.strName;
        player->SetLevel(joined.nLevelId);
        player->gs_uiUserTableCount = joined.nUserTableCount;
    }
    // Called even when the player was not found, which is why id and name are taken from the
    // message and not from his record.
    FBCommonCallBack_JoinedPlayerInfo_Noti(joined.strPlayerId, joined.strName);
}

void GameModel::onPacketNotEnoughDepositNoti(const ConnectorEvent& event) {
    // The amount goes to the callback alone; gs_llCurTableDeposit is left unchanged.
    FBCommonCallBack_NotEnoughDeposit_Noti(fromWire(recvPacketData<NotEnoughDeposit_Noti>(event).llCurDeposit));
}

void GameModel::sendInitBettingComplete(bool ready) {
    auto request = myRequest<InitBettingComplete_Req>();
    request.bReadyState = ready;
    sendPacket(request);
}

void GameModel::onPacketInitBettingCompleteAns(const ConnectorEvent& event) {
    const auto answer = recvPacketData<InitBettingComplete_Ans>(event);
    // Refusals are passed on too, so whoever overrides the callback has to look at eResult.
    FBCommonCallBack_InitBettingComplete_Ans({answer.eResult, answer.bReadyState, answer.strPlayerId});
}

void GameModel::readEndGame(const ConnectorEvent& event, PassLayers passLayers) {
    // Must come first: the poker layer clears gs_oEndGameNoti in this call, and entries pushed
    // earlier would be lost.
    PokerFramework::GameModel::readEndGame(event, passLayers);
    // A derived class whose message has other records names this layer in the list, and nothing is
    // read here.
    if (passes(passLayers, FBCOMMONFRAMEWORK)) return;
    const auto end = recvPacketData<EndGame_Noti>(event);
    for (const auto& entry : end.lstEndGameFBInfo) {
        gs_oEndGameNoti().gs_vEndGameFBInfo.push_back({entry.strPlayerId, fromWire(entry.llTableJackpotMoney)});
    }
}

void GameModel::onPacketGameResult_Noti(const ConnectorEvent& event) {
    const auto told = recvPacketData<GameResult_Noti>(event);
    // Stored before the loop, so the callbacks below already see the new deposit.
    gs_llCurTableDeposit(fromWire(told.llCurTableDeposit));
    std::vector<SGameResult> applied;
    for (const auto& entry : told.lstFBGameResult) {
        SGameResult result = readResult(entry);
        const Player player = knownPlayer(entry.strPlayerId);
        if (player) result.gs_uiSeatId = player->gs_uiSeatId;
        // Someone still alive in the hand would otherwise see his money change before the hand has
        // been shown. An unknown player does not wait: his result goes to the applied list, though
        // there is no record to write. With A alive, B seated but not alive and C unknown, A is
        // held and B and C are passed on.
        const bool waits = player && player->gs_bIsAlive;
        if (player && !waits) applyResult(*player, result);
        (waits ? gs_aGameResult() : applied).push_back(result);
        // Comes after the record was updated, and for held results too, so an override can't take
        // the player's money as already settled.
        FBCommonCallBack_GameResult_Noti_SubInfo(result);
    }
    // When every result waits, or the message had none, the callback for the whole list is not
    // called.
    if (!applied.empty()) FBCommonCallBack_GameResult_Noti(std::move(applied));
}

void GameModel::ProcessGameResult() {
    for (const SGameResult& result : gs_aGameResult()) {
        // Looked up again by id, because the player may have left between the message and this
        // call.
        const Player player = getPlayerInfoWithID(result.gs_strPlayerId);
        player ? applyResult(*player, result)
               : debug("LOG1", "ProcessGameResult : he has left : ", result.gs_strPlayerId);
    }
}

}  // namespace marovell::FBCommonFramework
