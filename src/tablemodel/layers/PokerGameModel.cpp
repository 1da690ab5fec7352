/*
 * Turns poker messages into room, turn and player state. Each handler reads its message, updates
 * the records of players it can find and, where there is something to react to, ends with a
 * PokerCallBack function for derived classes. A turn brings a key that sendBettingInfo spends on
 * one answer. At the end of a hand readEndGame works out each player's result from the message and
 * his record, unless a derived class asks for this layer to be passed.
 */
#include "tablemodel/layers/PokerGameModel.h"

#include <ranges>

#include "Poker/Room/BettingInfo_Ans.h"
#include "Poker/Room/BettingInfo_Noti.h"
#include "Poker/Room/BettingInfo_Req.h"
#include "Poker/Room/DealCard_Noti.h"
#include "Poker/Room/EndGamePlayerInfo_.h"
#include "Poker/Room/EndGame_Noti.h"
#include "Poker/Room/RoomInfo_Noti.h"
#include "Poker/Room/SelectOpenCard_Ans.h"
#include "Poker/Room/ShowCards_Ans.h"
#include "Poker/Room/ShuffleCardsState_Noti.h"
#include "Poker/Room/StartGameInfo_Noti.h"
#include "base/CDebug.h"
#include "tablemodel/packets/Amounts.h"

namespace marovell::PokerFramework {

using namespace Poker::Room;

namespace {

// This layer's amounts pass as real numbers, which are exact up to 2^53.
BigInt asReal(const Int64& amount) {
    // Beyond that limit neighbouring amounts fall together: 9007199254740993 would come out as
    // 9007199254740992.
    return amount.toNumber();
}

// Joins what the message says with what the player's record knows: name, seat, last button and
// money. The record must still hold the money from before this result, since the new amount is
// worked out from it.
SEndGamePlayerInfo pokerResult(const Poker::Room::EndGamePlayerInfo_& entry, const SPlayerInfo& player) {
    constexpr int foldButton = 101;
    SEndGamePlayerInfo result;
    result.gs_strPlayerId = entry.strPlayerId;
    result.gs_strName = player.gs_strName;
    result.gs_uiSeatId = player.gs_uiSeatId;
    // The message has no fold mark here, so it is taken from the last button that
    // onPacketBettingInfoAns stored.
    result.gs_bFold = player.gs_iCurBetButton == foldButton;
    result.gs_uiRankCardCount = entry.nRankCardCount;
    result.SetCardId(entry.lstCardId);
    result.SetRankTopCards(entry.lstRankTopCards);
    result.SetOnlyRankCards(entry.lstOnlyRankCards);
    result.SetRanking(entry.nRanking);
    result.gs_llTotalBetMoney = asReal(entry.llTotalBetMoney);
    result.gs_llChangedMoney = asReal(entry.llChangedMoney);
    result.gs_llBonusMoney = asReal(entry.llBonusMoney);
    result.gs_llDealerMoney = result.gs_llDealerMoneyOnlyLog = asReal(entry.llDealerMoney);
    // The changed amount is net of the stake, so adding the stake back gives the share of the pot.
    // A bet of 1000 with a change of +1500 gives 2500; with a change of -1000 it gives 0.
    result.gs_llWinPotDivide = result.gs_llTotalBetMoney + result.gs_llChangedMoney;
    result.gs_llGetMoney = result.gs_llWinPotDivide - result.gs_llDealerMoney;
    // With 5000 at the table, a change of +1500 and a dealer amount of 100, this is 6400. A
    // negative dealer amount counts as 0, so it can't raise the player's money.
    result.gs_llPlayingMoney =
        player.gs_llPlayingMoney + result.gs_llChangedMoney - std::max(result.gs_llDealerMoney, BigInt());
    return result;
}

}  // namespace

void GameModel::SetBaseConnector(const std::shared_ptr<CommonConnector>& connector) {
    ServiceFramework::GameModel::SetBaseConnector(connector);
    // Registered with the base connector, apart from the in-game messages, which SetGameConnector
    // adds.
    AddDispatcherFunc<RoomInfo_Noti>(&GameModel::onPacketRoomInfoNoti);
}

void GameModel::SetGameConnector() {
    ServiceFramework::GameModel::SetGameConnector();
    AddDispatcherFunc<BettingInfo_Noti>(&GameModel::onPacketBettingInfoNoti);
    AddDispatcherFunc<BettingInfo_Ans>(&GameModel::onPacketBettingInfoAns);
    AddDispatcherFunc<EndGame_Noti>(&GameModel::onPacketEndGameNoti);
    AddDispatcherFunc<DealCard_Noti>(&GameModel::onPacketDealCardNoti);
    AddDispatcherFunc<StartGameInfo_Noti>(&GameModel::onPacketStartGameInfoNoti);
    AddDispatcherFunc<SelectOpenCard_Ans>(&GameModel::onPacketSelectOpenCardAns);
    AddDispatcherFunc<ShowCards_Ans>(&GameModel::onPacketShowCardsAns);
    AddDispatcherFunc<ShuffleCardsState_Noti>(&GameModel::onPacketShuffleCardsStateNoti);
}

void GameModel::clear() {
    ServiceFramework::GameModel::clear();
    m_nFirstDealer = 0;
    // Also drops the key, so sendBettingInfo refuses until the next turn arrives.
    m_oBettingInfo.clear();
    gs_vBettingResult().clear();
}

// Does less than clear: m_oBettingInfo keeps its key, pot and buttons.
void GameModel::reset() {
    ServiceFramework::GameModel::reset();
    m_nFirstDealer = 0;
    gs_vBettingResult().clear();
}

void GameModel::onPacketRoomInfoNoti(const ConnectorEvent& event) {
    // Runs first because this layer only adds to player records and looks them up by id.
    ServiceFramework::GameModel::onPacketRoomInfoNoti(event);
    const auto snapshot = recvPacketData<RoomInfo_Noti>(event);
    SRoomInfo& room = gs_myRoominfo();
    room.gs_uiBossSeatId = snapshot.clPokerRoomInfo.nBossSeatId;
    room.gs_iGameMode = snapshot.clPokerRoomInfo.nGameMode;
    room.gs_llGameTotalPotMoney = asReal(snapshot.clPokerRoomInfo.llTotalPotMoney);
    room.gs_llSeedMoney = asReal(snapshot.clPokerRoomInfo.llSeedMoney);
    const std::size_t players = snapshot.lstGamePlayerInfo.size();
    // Reads no more poker entries than there are players in the room: with 3 players and 5
    // entries, the last 2 are left alone. A shorter list is simply read to its end.
    for (const auto& entry : snapshot.lstPokerGamePlayerInfo | std::views::take(players)) {
        const Player player = knownPlayer(entry.strPlayerId);
        if (!player) continue;
        player->gs_llTotalBetMoney = asReal(entry.llTotalBetMoney);
        player->gs_llPrevBetMoney = asReal(entry.llPrevBetMoney);
        player->gs_iPrevBetButton = entry.nPrevBetButton;
        player->SetCardTakeList(entry.lstCards);
        // Overwritten on each match, so the last seated and living player in the list is the one
        // that stays.
        if (hasSeat(player->gs_uiSeatId) && player->gs_bIsAlive) room.gs_strGamePlayerID = entry.strPlayerId;
    }
}

void GameModel::onPacketShuffleCardsStateNoti(const ConnectorEvent& event) {
    // The content is not used; the arrival of the message is what counts.
    recvPacketData<ShuffleCardsState_Noti>(event);
    PokerCallBack_ShuffleCardsStateNoti();
}

void GameModel::onPacketStartGameInfoNoti(const ConnectorEvent& event) {
    const auto start = recvPacketData<StartGameInfo_Noti>(event);
    for (const auto& entry : start.lstGamePlayerInfo) {
        const Player player = knownPlayer(entry.strPlayerId, "onPacketStartGameInfoNoti 유저 정보없음:");
        if (!player) continue;
        // Lowered for the new hand; readEndGame raises it again when the player's result is in.
        player->gs_bIsEndGameNotiReceive = false;
        player->SetPlayingMoney(asReal(entry.llPlayingMoney));
        player->gs_llBlindBetMoney = asReal(entry.llBlindBetMoney);
        // Blinds are added to both pots, the turn's and the room's: blinds of 50 and 100 raise
        // each by 150. The turn's pot is later replaced by the server's figure in
        // onPacketBettingInfoNoti.
        m_oBettingInfo.gs_llPotMoney += player->gs_llBlindBetMoney;
        gs_myRoominfo().gs_llGameTotalPotMoney += player->gs_llBlindBetMoney;
    }
    if (const Player me = gs_myUserinfo()) me->SetCardTakeList(start.clCardsInfo.lstCardId);
    // The message names a seat, while m_nFirstDealer holds a player number, hence the conversion.
    m_nFirstDealer = getPlayerNoWithSeatID(start.clCardsInfo.nFirstDealPlayerSeatId);
    gs_myRoominfo().gs_llSeedMoney = asReal(start.llSeedMoney);
    PokerCallBack_StartGameInfoNoti();
}

void GameModel::onPacketDealCardNoti(const ConnectorEvent& event) {
    const auto deal = recvPacketData<DealCard_Noti>(event);
    m_nFirstDealer = getPlayerNoWithSeatID(deal.nFirstDealPlayerSeatId);
    // Someone watching has a record too, but must not be given cards or a ranking, so being alive
    // is checked as well.
    if (const Player me = gs_myUserinfo(); me && me->gs_bIsAlive) {
        me->gs_iHandRanking = deal.nHandRanking;
        me->SetCardTakeList(deal.lstCardId);
        me->gs_vRankTopCards = deal.lstRankTopCards;
        me->gs_vOnlyRankCards = deal.lstOnlyRankCards;
    }
    PokerCallBack_DealCard_Noti(deal.lstCardId);
}

void GameModel::onPacketBettingInfoNoti(const ConnectorEvent& event) {
    const auto turn = recvPacketData<BettingInfo_Noti>(event);
    // The key is kept twice. sendBettingInfo uses up the copy in m_oBettingInfo, while m_uiGameKey
    // keeps its value after the answer.
    m_uiGameKey = m_oBettingInfo.gs_uiKey = turn.nKey;
    m_oBettingInfo.gs_strPlayerID = turn.strPlayerId;
    m_oBettingInfo.gs_llAbletoBetMoney = asReal(turn.llAbletoBetMoney);
    // Replaces the pot, including the blinds added at the start, so nothing is counted twice.
    m_oBettingInfo.gs_llPotMoney = asReal(turn.llPotMoney);
    m_oBettingInfo.SetEnableButtons(turn.lstEnableButtons);
}

// Answers the current turn. The key doubles as the permission to bet, so without one nothing is
// sent.
void GameModel::sendBettingInfo(int button, const BigInt& money) {
    if (m_oBettingInfo.gs_uiKey == 0) return debug("ERROR", "키값이 없는데 베팅 했습니다");
    auto request = myRequest<BettingInfo_Req>();
    // Taking the key also sets it to zero, so a second press in the same turn is refused above.
    request.nKey = std::exchange(m_oBettingInfo.gs_uiKey, 0);
    request.nBettingButton = button;
    request.llTrytoBetMoney = toWire(money);
    sendPacket(request);
}

void GameModel::onPacketBettingInfoAns(const ConnectorEvent& event) {
    const auto answer = recvPacketData<BettingInfo_Ans>(event);
    const SBettingResult result{answer.eResult, answer.strPlayerId, answer.nBettingButton,
                                asReal(answer.llRealBetMoney), asReal(answer.llOringRaiseMoney)};
    // Failed answers are kept too, with their eResult. The list grows until clear or reset empties
    // it.
    gs_vBettingResult().push_back(result);
    if (const Player player = knownPlayer(answer.strPlayerId, "onPacketBettingInfoAns 유저정보없음:")) {
        // This is where pokerResult later finds whether the player folded.
        player->gs_iCurBetButton = answer.nBettingButton;
    }
    // An error is logged but does not end the handler; the callback gets the result and has to
    // check it.
    if (answer.eResult != 0) debug("ERROR", "onPacketBettingInfoAns ERROR:", answer.eResult);
    PokerCallBack_BettingInfo_Ans(result);
}

void GameModel::onPacketSelectOpenCardAns(const ConnectorEvent& event) {
    const auto answer = recvPacketData<SelectOpenCard_Ans>(event);
    // Unlike a betting answer, a failed one stops here, before any card on the record changes.
    if (answer.eResult != 0) {
        return debug("ERROR", "onPacketSelectOpenCardAns 에러 SelectOpenCard_Ans.eResult=", answer.eResult);
    }
    if (const Player player = knownPlayer(answer.strPlayerId, "onPacketSelectOpenCardAns 유저정보 없음:")) {
        player->gs_uiDropCardId = answer.nDropCardId;
        player->gs_uiSelectedCardId = answer.nSelectedCardId;
    }
}

void GameModel::onPacketShowCardsAns(const ConnectorEvent& event) {
    recvPacketData<ShowCards_Ans>(event);
}

void GameModel::readEndGame(const ConnectorEvent& event, PassLayers passLayers) {
    // Comes before the check for passed layers, so even a passed call leaves no results of the
    // hand before.
    gs_oEndGameNoti().clear();
    ServiceFramework::GameModel::readEndGame(event, passLayers);
    if (passes(passLayers, POKERFRAMEWORK)) return;
    const auto end = recvPacketData<EndGame_Noti>(event);
    // A failed end of hand leaves the result list empty and the players' money untouched.
    if (end.eResult != 0) return;
    for (const auto& entry : end.lstEndGameInfo) {
        const Player player = knownPlayer(entry.strPlayerId);
        if (!player) continue;
        // The reference points into the vector and holds until the next emplace_back, so it must
        // not be kept beyond this turn of the loop.
        const auto& result = gs_oEndGameNoti().gs_aEndGamePlayerInfo.emplace_back(pokerResult(entry, *player));
        // Written after pokerResult has read the old amount. Doing it earlier would count the
        // change twice.
        player->SetPlayingMoney(result.gs_llPlayingMoney);
        player->gs_llRoundMoneyOnly = result.gs_llPlayingMoney;
        // When the others gave up, the cards on the record are left as they were.
        if (!end.bIsAbstentionWin) player->SetCardTakeList(entry.lstCardId);
        player->gs_bIsEndGameNotiReceive = true;
    }
}

}  // namespace marovell::PokerFramework
