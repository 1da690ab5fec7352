// The end of a hand and the course of a tournament, as the table's model hands them on.

#include "Blackjack/Room/Elimination_Noti.h"
#include "Blackjack/Room/EndGame_Noti.h"
#include "Blackjack/Room/PrizeInfo_Noti.h"
#include "Blackjack/Room/RoundTournamentResult_Noti.h"
#include "Blackjack/Room/SitDownAll_Noti.h"
#include "Blackjack/Room/SitDownAniOK_Res.h"
#include "FBCommon/Room/TournamentGameResult_Noti.h"
#include "base/CDebug.h"
#include "core/CCollectionManager.h"
#include "core/CGlobalInfo.h"
#include "core/CRandomNum.h"
#include "core/SDefine.h"
#include "protocol/ConnectorEvent.h"
#include "session/CJovModel.h"
#include "state/CChannelListManager.h"
#include "tablemodel/CBlackjackProxy.h"
#include "tablemodel/packets/Amounts.h"

namespace marovell {

using namespace Blackjack::Room;

// Takes the end of a hand from message to screen. The lower layers go first, then the records are
// stored, jackpots credited and results grouped, and the notice goes out last because its
// receivers may read all of these.
void CBlackjackModel::onPacketEndGameNoti(const ConnectorEvent& event) {
    // Behind the service's fields this message has its own records, which the two layers between would misread.
    static constexpr std::string_view passLayers[] = {FBCOMMONFRAMEWORK, POKERFRAMEWORK};
    // Naming both layers makes each return before it reads its own records. The poker layer still
    // clears gs_oEndGameNoti first, since it does so before it looks at the list.
    readEndGame(event, passLayers);
    // From here sendInitBetting and sendRebet refuse until a new key is set.
    m_uiGameKey = 0;

    const auto told = recvPacketData<EndGame_Noti>(event);
    SEndGame& end = gs_oEndGameInfo();
    // The SEndGame is kept by the model and reused, so the last hand's contents must go before the
    // setters run.
    end.clear();
    end.gs_iDealerRanking = told.nDealerRanking;
    end.SetDealerCardId(told.lstDealerCardId);
    end.SetEndGamePlayerInfo(told.lstEndGameInfo);
    end.SetEndGameFBPlayerInfo(told.lstEndGameFBInfo);
    for (const SEndGameFBPlayerInfo& jackpot : end.gs_vEndGameFBPlayerInfo) {
        const Player player = getPlayerInfoWithID(jackpot.gs_strPlayerId);
        // The jackpot is added to the money the record already holds: 5000 with a jackpot of 300
        // becomes 5300. This must therefore run once per message. Players who are no longer found
        // are passed over.
        if (player) player->SetPlayingMoney(player->gs_llPlayingMoney + jackpot.gs_llTableJackpotMoney);
    }
    groupEndGameResults();
    announceEndGame();
}

// The first result opens a group even when its player has gone.
void CBlackjackModel::groupEndGameResults() {
    auto& results = gs_oEndGameInfo().gs_vEndGamePlayerInfo;
    auto& groups = gs_vEndGameGroupInfo();
    groups.clear();
    if (results.empty()) return;

    // Points into the results vector, which must not grow or shrink during the loop. Starting at
    // the first result means that this one opens no second group when it is compared with itself.
    const SEndGamePlayerInfo* hand = &results.front();
    groups.emplace_back();
    gs_vEndGameReceiveSeatId() = {hand->gs_uiBetSeatId};
    for (SEndGamePlayerInfo& result : results) {
        const Player bettor = getPlayerInfoWithID(result.gs_strPlayerId);
        // A result without a player joins no group. If that is the first one, its group stays
        // empty and its seat stays listed.
        if (!bettor) continue;
        bettor->gs_bIsEndGameNotiReceive = true;
        // The seat the bettor sits on, which can differ from the seat his bet lies on. It is
        // written before the result is copied into its group, so the copy has it too.
        result.gs_uiBetPlayerSeatId = bettor->gs_uiSeatId;
        const bool otherSeat = result.gs_uiBetSeatId != hand->gs_uiBetSeatId;
        if (otherSeat) gs_vEndGameReceiveSeatId().push_back(result.gs_uiBetSeatId);
        // The hand number alone is not enough, as two seats can both have a hand 0.
        if (otherSeat || result.gs_uiHandsId != hand->gs_uiHandsId) groups.emplace_back();
        groups.back().push_back(result);
        hand = &result;
    }
}

void CBlackjackModel::announceEndGame() {
    // Exactly one notice is sent, and the order of the tests is the priority: last result, my
    // exit, my standing up, anything else. A request flag is lowered only when its test is
    // reached, so a last result leaves both as they are.
    if (gs_oEndGameNoti().gs_bIsLastResult) return notify(BLACKJACK_ENDGAMENOTI);
    if (std::exchange(gs_bMyExitRoomReq(), false)) return notify(BLACKJACK_ENDGAMENOTI_MYEXIT);
    if (std::exchange(gs_bMyStandUpReq(), false)) return notify(BLACKJACK_ENDGAMENOTI_MYSTANDUP);
    notify(BLACKJACK_ENDGAMENOTI_ANOTHERSTANDUP);
}

// Runs for every result in the message, also for players whose money is still held back. Only the
// score and level-up data in the proxy change here, not the player's own money.
void CBlackjackModel::FBCommonCallBack_GameResult_Noti_SubInfo(const SGameResult& result) {
    const Player player = knownPlayer(result.gs_strPlayerId);
    if (!player) return;
    if (isMe(result.gs_strPlayerId)) {
        SLevelUpInfo mine;
        mine.gameresultdata.Clone(result);
        m_oGameProxy.SetLevelUpInfo(std::move(mine));
    }
    // Scores are found by name, not by id, so the player's gs_strName must already be filled in.
    SScoreData* const score = m_oGameProxy.GetPlayerScoreInfo(player->gs_strName);
    if (!score) return;
    score->gs_llMoneyVariation = result.gs_llNetProfitInRoom;
    score->gs_uiGameCount(result.gs_uiGameCountInRoom);
    score->gs_uiWinCount(result.gs_uiWinCountInRoom);
    // Money outside and inside the table together: 900 in total and 100 bought in gives 1000.
    score->gs_llBeforPlayerMoney = result.gs_llTotalMoney + result.gs_llBuyinMoney;
}

void CBlackjackModel::FBCommonCallBack_GameResult_Noti(std::vector<SGameResult> results) {
    notify(BLACKJACK_GAMERESULTNOTI, std::move(results));
    // The table goes back to waiting once nobody is live in the hand; the table change is
    // announced after that, so its receivers find the new state.
    if (getLiveUserCount() > 0) return;
    m_oGameProxy.gs_uiGameState(SBlackjackDefine::GAMESTATE_WAIT);
    if (m_oGameProxy.gs_bChangeTableInfo()) notify(MAINTOGAME_CHANGETABLE);
}

void CBlackjackModel::onPacketSitDownAllNoti(const ConnectorEvent& event) {
    recvPacketData<SitDownAll_Noti>(event);
    if (CJovModel* const platform = CJovModel::current()) platform->OnGetItemInfoListReq();  // a ticket may be spent
    notify(BLACKJACK_ROUNDTOURNAMENT_SITDECISION);
}

void CBlackjackModel::onPacketSitDownAniOKRes(const ConnectorEvent& event) {
    debug("LOG6", "SitDownAniOK_Res result : ", recvPacketData<SitDownAniOK_Res>(event).eResult);
}

void CBlackjackModel::onPacketPrizeInfoNoti(const ConnectorEvent& event) {
    const auto prize = recvPacketData<PrizeInfo_Noti>(event, false);
    notify(BLACKJACK_SPINANDGO_PRIZEINFONOTI, {fromWire(prize.nPrizeValue), prize.strPayCode});
}

void CBlackjackModel::onPacketEliminationNoti(const ConnectorEvent& event) {
    const auto told = recvPacketData<Elimination_Noti>(event);
    const Player player = getPlayerInfoWithID(told.strPlayerId);
    // A player who is no longer found is still announced, with an empty name and the id and seat
    // from the message.
    SEliminationInfo out{told.bIsEliminationRound, told.strPlayerId, player ? player->gs_strName : "", told.nSeatId,
                         fromWire(told.llTotalMoney)};
    // Reads the converted amount, so it has to come before the struct is moved into the notice.
    if (isMe(told.strPlayerId)) gs_oMyInfo().gs_llTotalMoney = out.llTotalMoney;
    notify(BLACKJACK_ELIMINATION_NOTI, std::move(out));
}

// Nobody is told: the screen asks for the result when it has shown the last hand.
void CBlackjackModel::onPacketRoundTournamentResultNoti(const ConnectorEvent& event) {
    if (!CGlobalInfo::getInstance().gs_bRoundTournament()) return debug("ERROR", "A free-bet table drops ", event.type);
    gs_bRoundTournamentRock(true);
    const auto told = recvPacketData<RoundTournamentResult_Noti>(event);
    SRoundTournamentResultInfo result;
    result.bIsTieBreak = told.bIsTieBreak;
    result.bIsAbstentionWin = told.bIsAbstentionWin;
    result.bIsLastResult = told.bIsLastResult;
    for (const auto& standing : told.lstWinners) {
        result.vRoundTournamentResult.push_back({standing.strPlayerId, standing.bIsTieUser, standing.nRank,
                                                 fromWire(standing.llTotalMoney), fromWire(standing.llPrizeMoney),
                                                 fromWire(standing.llTournamentChannelCode)});
        if (!isMe(standing.strPlayerId)) continue;
        result.nRank = standing.nRank;
        result.strTotalPrizeMoney = standing.llTotalMoney.toString();
        result.strprizeMoney = standing.llPrizeMoney.toString();
        result.nTournamentResultChannelCode = standing.llTournamentChannelCode.toNumber();
        gs_oMyInfo().gs_llTotalMoney = fromWire(standing.llTotalMoney);
        gs_oMyInfo().gs_uiMyState = SDefine::MY_STATE_STANDUP;  // leaving costs him nothing any more
    }
    // Counts the win under the current channel, the same code by which winsInThisCity finds the
    // pendant.
    if (result.nRank == 1) {
        CCollectionManager::getInstance().setRoundWin(CChannelListManager::getInstance().gs_iNowChannelCode());
    }
    const int nextChannel = CRandomNum::wholeNumber(result.nTournamentResultChannelCode);
    CGlobalInfo::getInstance().gs_nCurrentRoundTicket(nextChannel);
    // One entry is added for each accepted result, so the list grows in the order the rounds were
    // played.
    CGlobalInfo::getInstance().gs_vRoundTournament2RoundChannelCode().push_back(nextChannel);
    // Moved last, since the rank and the channel code are still read from it above.
    gs_oRoundTournamentResult(std::move(result));
}

void CBlackjackModel::onPacketTournamentGameResultNoti(const ConnectorEvent& event) {
    const auto results = recvPacketData<FBCommon::Room::TournamentGameResult_Noti>(event);
    for (const auto& result : results.lstFBGameResult) {
        // The uid comes as a number, while isMe compares text, hence toString. The figures are
        // traced and not stored.
        if (isMe(result.llPlayerUid.toString())) SDefine::s_trace("credits", result.llCredits, "score", result.llScore);
    }
}

}  // namespace marovell
