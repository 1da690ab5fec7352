// The messages of a hand, from the shuffle to the dealer's last card, as the table's model hands them on.

#include <algorithm>

#include "Blackjack/Room/BettingInfo_Ans.h"
#include "Blackjack/Room/BettingInfo_Noti.h"
#include "Blackjack/Room/DealCardToDealer_Noti.h"
#include "Blackjack/Room/DealCardToPlayer_Noti.h"
#include "Blackjack/Room/DealCard_Noti.h"
#include "Blackjack/Room/InitBettingOrder_Noti.h"
#include "Blackjack/Room/InitBettingResult_Noti.h"
#include "Blackjack/Room/InitBetting_Ans.h"
#include "Blackjack/Room/OpenDealerCard_Noti.h"
#include "Blackjack/Room/PairBetResult_Noti.h"
#include "Blackjack/Room/ReInitBetting_Ans.h"
#include "Blackjack/Room/SelectInsurance_Ans.h"
#include "Blackjack/Room/SelectInsurance_Noti.h"
#include "Blackjack/Room/StartGame_Noti.h"
#include "base/CDebug.h"
#include "protocol/ConnectorEvent.h"
#include "tablemodel/CBlackjackProxy.h"
#include "tablemodel/packets/Amounts.h"

namespace marovell {

using namespace Blackjack::Room;

namespace {

// Why a bet is refused.
constexpr int notBettingTime = 409, noSlotForBet = 12005, bettingFinished = 51006;

// The bettor's seat and the seat he bets on are separate: a player on seat 2 who bets on seat 4
// gives gs_uiBetPlayerSeatId 2 and gs_uiBetSeatId 4. The bettor comes from the caller, because in
// a rebet one player stands for the whole list.
SInitBettingAns betChange(const InitBetting_Ans& answer, const std::string& bettorId, std::uint32_t bettorSeatId) {
    return {
        .gs_strBetPlayerId = bettorId,
        .gs_uiBetPlayerSeatId = bettorSeatId,
        .gs_uiBetSeatId = answer.nBettingSeatId,
        .gs_uiBettingButton = static_cast<std::uint32_t>(answer.nBettingButton),
        .gs_llBetMoney = fromWire(answer.llBetMoney),
        .gs_llPairBetMoney = fromWire(answer.llPairBetMoney),
        .gs_llTotalBetMoney = fromWire(answer.llTotalBetMoney),
        .gs_llTotalPairBetMoney = fromWire(answer.llTotalPairBetMoney),
    };
}

// Takes any message that has nCardId and lstHandRanking. Seat and hand keep their defaults; for a
// player's card the caller fills them in, and for the dealer's they stay.
template <class Message>
SCardsInfo singleCard(const Message& message) {
    SCardsInfo card;
    card.gs_iCardId = static_cast<int>(message.nCardId);
    card.SetHandRanking(message.lstHandRanking);
    return card;
}

}  // namespace

void CBlackjackModel::PokerCallBack_ShuffleCardsStateNoti() {
    debug("LOG6", "PokerCallBack_ShuffleCardsStateNoti");
    notify(BLACKJACK_SHUFFLECARDSSTATENOTI);
}

// Results that a slow screen has not asked for yet are older than the start, and mustn't overwrite the money it tells.
void CBlackjackModel::onPacketStartGameNoti(const ConnectorEvent& event) {
    m_oGameProxy.AllUsersOfGameUpdate();
    GameModel::onPacketStartGameNoti(event);
    // What the last hand left in model and proxy goes before the new game's values are written
    // below.
    forgetHand();
    m_oGameProxy.forgetHand();
    const auto start = recvPacketData<StartGame_Noti>(event);
    gs_myRoominfo().gs_uiUsedCardCount = start.nUsedCardCount;
    // The age of the game, from two times of the same message, so the local clock plays no part: a
    // start at 1000 and a current time of 1250 give 250.
    m_oGameProxy.gs_iPastTime(static_cast<int>((start.tCurTime - start.tStartGameTime).bits()));
    m_oGameProxy.gs_nCurRoundNumber(start.nCurRoundNumber);
    m_oGameProxy.gs_nFirstTurnSeatId(start.nFirstTurnSeatId);
    // The first occupied seat supplies the table's gauge, and the loop stops there. If seat 1 is
    // empty, seat 2 has 40 and seat 3 has 70, the table gets 40. With nobody seated the gauge
    // stays as it was.
    for (int seat = 1; hasSeat(seat); ++seat) {
        const Player player = getPlayer(seat);
        if (!player) continue;
        m_oGameProxy.gs_nBettingGauge(player->gs_nBettingGauge);
        break;
    }
    notify(BLACKJACK_STARTGAMENOTI);
}

void CBlackjackModel::onPacketInitBettingOrderNoti(const ConnectorEvent& event) {
    notify(BLACKJACK_INITBETTINGORDER_NOTI, recvPacketData<InitBettingOrder_Noti>(event).nBettingSeatId);
}

void CBlackjackModel::onPacketInitBettingAns(const ConnectorEvent& event) {
    const auto answer = recvPacketData<InitBetting_Ans>(event);
    if (answer.eResult != 0) {
        debug("LOG1", "onPacketInitBettingAns 실패 : ", answer.eResult);
        if (answer.eResult == notBettingTime) debug("LOG1", "It is not the time to bet.");
        if (answer.eResult == bettingFinished) debug("LOG1", "The bet came after the ready state.");
        // Of the refusals only this one reaches the screen; the others are just logged. A main
        // amount other than 0 marks it as a main bet, and 0 as a pair bet.
        if (answer.eResult == noSlotForBet) {
            notify(BLACKJACK_BETTINGANS_FAIL, {answer.nBettingSeatId, answer.llBetMoney != 0});
        }
    } else if (const Player bettor = knownPlayer(answer.strPlayerId)) {
        notify(BLACKJACK_BETTINGANS, betChange(answer, answer.strPlayerId, bettor->gs_uiSeatId));
    }
    // Released after a refusal as well as after a success; otherwise one refused bet would leave
    // the lock on.
    if (isMe(answer.strPlayerId)) m_oGameProxy.gs_bBettingSendLock(false);
}

// Unlike a single bet, a refused rebet is also told to the screen, with its error code and an
// empty list.
void CBlackjackModel::onPacketReInitBettingAns(const ConnectorEvent& event) {
    const auto answer = recvPacketData<ReInitBetting_Ans>(event);
    SReInitBettingAns rebet{answer.eResult, answer.strPlayerId};
    if (answer.eResult == 0) {
        // If the bettor is unknown, his seat stays 0 and his bets are still listed.
        if (const Player bettor = knownPlayer(answer.strPlayerId)) rebet.uiBetPlayerSeatId = bettor->gs_uiSeatId;
        for (const InitBetting_Ans& bet : answer.lstInitBetting) {
            rebet.list.push_back(betChange(bet, answer.strPlayerId, rebet.uiBetPlayerSeatId));
        }
        m_oGameProxy.gs_bReInitBetting(true);
    } else {
        debug("LOG1", "onPacketReInitBettingNoti 실패 : ", answer.eResult);
    }
    // Taken back before the screen is told, whatever the result, so a listener already finds the
    // rebet answered.
    if (isMe(answer.strPlayerId)) m_oGameProxy.isRebetSent(false);
    notify(BLACKJACK_REINITBETTING_ANS, std::move(rebet));
}

void CBlackjackModel::FBCommonCallBack_InitBettingComplete_Ans(SInitBettingCompleteAns answer) {
    notify(BLACKJACK_INITBETTINGCOMPLETE_ANS, std::move(answer));
}

// Those who have bet are in the hand, and nobody else.
void CBlackjackModel::onPacketInitBettingResultNoti(const ConnectorEvent& event) {
    const auto closed = recvPacketData<InitBettingResult_Noti>(event);
    m_oGameProxy.gs_uiGameState(SBlackjackDefine::GAMESTATE_PLAYING);
    // Everyone is taken out of the hand first, and the loop below puts the bettors back in. In the
    // other order nobody would be left in it.
    AllPlayerAliveFlagSet(false);
    // This asks the server's list, not the one built below, which can also be empty because every
    // bettor has left the room.
    if (closed.lstResult.empty()) m_uiGameKey = 0;
    std::vector<SInitBettingResult> bets;
    for (const auto& bet : closed.lstResult) {
        const Player bettor = getPlayerInfoWithID(bet.strPlayerId);
        if (!bettor) continue;
        bets.push_back({bet.strPlayerId, bettor->gs_uiSeatId, bet.nBettingSeatId, fromWire(bet.llBetMoney),
                        fromWire(bet.llPairBetMoney)});
        // onPacketBettingInfoNotiPreCheck reads this flag to tell whether the last player to
        // decide is still in the hand. A player with bets on several seats has it set once for
        // each entry, which changes nothing.
        bettor->SetAlive(true);
        if (isMe(bet.strPlayerId)) gs_bMyBettingCheck(true);
    }
    notify(BLACKJACK_INITBETTINGRESULT, std::move(bets));
}

void CBlackjackModel::onPacketDealCardNoti(const ConnectorEvent& event) {
    if (!isOfBlackjack(event)) return;
    const auto told = recvPacketData<DealCard_Noti>(event);
    SDealCard deal;
    deal.SetCardsInfo(told.lstCardsInfo);
    deal.SetDealerHandRanking(told.lstDealerHandRanking);
    deal.SetDealerCardId(told.lstDealerCardId);
    // These seats are what the check for a table full of blackjacks goes through, so they must be
    // in place before PairBetResult_Noti arrives. They are appended: a seat left over from an
    // earlier hand would have no payout now and make that check fail.
    for (const SCardsInfo& hand : deal.gs_vCardsInfo) m_vGamePlayerSeatId.push_back(hand.gs_uiSeatId);
    notify(BLACKJACK_DEALCARDNOTI, std::move(deal));
}

// Whoever has left while the cards were dealt gets none.
std::vector<SIntermediateResult> CBlackjackModel::readPayouts(const std::vector<IntermediateResult_>& list) const {
    std::vector<SIntermediateResult> payouts;
    for (const IntermediateResult_& entry : list) {
        const Player bettor = getPlayerInfoWithID(entry.strPlayerId);
        if (!bettor) {
            debug("LOG1", "No payout is shown for ", entry.strPlayerId);
            // Without this entry the seat counts as unpaid in onPacketPairBetResultNotiPreCheck,
            // unless another bettor has a payout on it.
            continue;
        }
        payouts.push_back({entry.strPlayerId, bettor->gs_uiSeatId, entry.nBettingSeatId,
                           static_cast<double>(entry.nTypeMegaTMEvent), fromWire(entry.llChangedMoney)});
    }
    return payouts;
}

void CBlackjackModel::onPacketPairBetResultNoti(const ConnectorEvent& event) {
    const auto results = recvPacketData<PairBetResult_Noti>(event);
    if (!results.lstPairBetResult.empty()) m_oGameProxy.gs_bPairResultNotiReceived(true);
    // Sent even with an empty list, since the screen has to hear of the step to release it. The
    // blackjacks of this message were already taken on arrival.
    notify(BLACKJACK_PAIRBETRESULTNOTI, readPayouts(results.lstPairBetResult));
}

void CBlackjackModel::onPacketSelectInsuranceNoti(const ConnectorEvent& event) {
    const auto told = recvPacketData<SelectInsurance_Noti>(event);
    if (const Player me = gs_myUserinfo(); me && !me->gs_bIsPlayer) return CallQueue("an offer behind a stand-up");
    if (gs_bMySelectInsuranceReceived()) return debug("ERROR", "onPacketSelectInsuranceNoti 2번 오면 서버버그.");
    std::vector<SInsuranceInfo> offers;
    for (const auto& offer : told.lstInsuranceInfo) {
        offers.push_back({offer.nKey, offer.nBettingSeatId, offer.lstEnableButtons});
    }
    notify(BLACKJACK_SELECTINSURANCENOTI, std::move(offers));
    gs_bMySelectInsuranceReceived(true);
}

void CBlackjackModel::onPacketSelectInsuranceAns(const ConnectorEvent& event) {
    const auto answer = recvPacketData<SelectInsurance_Ans>(event);
    // Cleared before the result is looked at, so that a refused choice doesn't block the next
    // offer.
    gs_bMySelectInsuranceReceived(false);
    if (answer.eResult != 0) return debug("ERROR", "SelectInsurance_Ans ERROR :", answer.eResult);
    const Player bettor = knownPlayer(answer.strPlayerId, "유저정보가 없음:");
    if (!bettor) return;
    const SInsuranceResult choice{
        .gs_uiBetSeatId = answer.nBettingSeatId,
        .gs_strPlayerId = answer.strPlayerId,
        .gs_uiBetPlayerSeatId = bettor->gs_uiSeatId,
        .gs_uiSelectedButton = static_cast<std::uint32_t>(answer.nSelectedButton),
        .gs_llBetMoney = fromWire(answer.llBetMoney),
        .gs_llChangedMoney = fromWire(answer.llChangedMoney),
    };
    // Only a bought insurance is remembered here. A declined offer changes neither list, but the
    // screen still hears of it below.
    if (choice.gs_uiSelectedButton == SBlackjackDefine::BET_INSURANCE) gs_vInsuranceQueue().push_back(choice);
    if (choice.gs_uiSelectedButton == SBlackjackDefine::BET_EVENMONEY) {
        // Even money takes the place of the blackjack's payout, which must leave the list or
        // queuePayouts would still find it due. Seat and player must both match, because several
        // players can have a bet on one seat: when one of two takes even money, the other's payout
        // stays.
        const auto replaced = std::ranges::find_if(gs_vBlackJackResult(), [&](const SIntermediateResult& payout) {
            return payout.gs_uiBetSeatId == answer.nBettingSeatId && payout.gs_strBetPlayerId == answer.strPlayerId;
        });
        if (replaced != gs_vBlackJackResult().end()) gs_vBlackJackResult().erase(replaced);
    }
    notify(BLACKJACK_SELECTINSURANCEANS, choice);
}

// The screen can't release a step that it doesn't hear of.
void CBlackjackModel::onPacketBettingInfoNoti(const ConnectorEvent& event) {
    if (!showTurn(event)) CallQueue("the turn's player has left");
}

// Shared by the queued step and by the arrival check that skips the queue. It returns false when
// the turn's player isn't in the room; then nothing is sent and the last turn remembered stays.
bool CBlackjackModel::showTurn(const ConnectorEvent& event) {
    const auto told = recvPacketData<BettingInfo_Noti>(event);
    const Player player = getPlayerInfoWithID(told.strBettingPlayerId);
    if (!player) return false;
    SBettingInfo turn;
    turn.gs_uiKey = told.nKey;
    turn.gs_strPlayerID = told.strBettingPlayerId;
    turn.gs_uiBetPlayerSeatId = player->gs_uiSeatId;
    turn.gs_uiBetSeatId = told.nBettingSeatId;
    turn.gs_uiHandsId = told.nHandsId;
    turn.SetEnableButtons(told.lstEnableButtons);
    // Copied before the move below empties the record. The next turn's arrival check looks at this
    // player to decide whether it has to wait.
    m_oBeforBettingInfo = turn;
    notify(BLACKJACK_BETTINGINFONOTI, std::move(turn));
    return true;
}

// Where its turn still waits, a decision takes the turn's place. Shown at once, it would move cards that aren't there
// yet, and release a step that isn't its own.
void CBlackjackModel::onPacketBettingInfoAns(const ConnectorEvent& event) {
    if (!isOfBlackjack(event)) return;
    const auto answer = recvPacketData<BettingInfo_Ans>(event);
    if (answer.eResult != 0) {
        debug("LOG1", "onPacketBettingInfoAns Error : ", answer.eResult);
        // A refusal is told at once and leaves the queue alone, so a turn that still waits there
        // keeps its place.
        return notify(BLACKJACK_BETTINGINFOANS, {.errorcode = answer.eResult});
    }
    SBettingInfoAns decision{
        .betseatid = answer.nBettingSeatId,
        .handsid = answer.nHandsId,
        .gauge = answer.nBettingGauge,
        .mainbetplayerid = answer.strMainBettingPlayerId,
        .changeCarde = answer.nChangeCardId,
    };
    // One decision can carry results for several players with money on the same hand. Whoever has
    // left is passed over, but the decision is sent even if no result remains.
    for (const auto& result : answer.lstResult) {
        const Player bettor = getPlayerInfoWithID(result.strPlayerId);
        if (!bettor) continue;
        decision.data.push_back({result.strPlayerId, static_cast<std::uint32_t>(result.nSelectedButton),
                                 bettor->gs_uiSeatId, fromWire(result.llBetMoney), fromWire(result.llChangedMoney)});
    }
    // DeleteCallData tells whether a turn was still waiting. If none was, the screen has had the
    // turn already and the decision can be shown now; if one was, it is gone from the queue and
    // the decision is queued instead.
    if (!m_oGameQueue.DeleteCallData(BettingInfo_Noti::msgname)) return notify(BLACKJACK_BETTINGINFOANS, decision);
    m_oBeforBettingInfo.clear();  // so that the next turn waits behind it, whoever has left
    enqueue(event.type, [this, decision] { notify(BLACKJACK_BETTINGINFOANS, decision); });
}

void CBlackjackModel::onPacketDealCardPlayerNoti(const ConnectorEvent& event) {
    const auto told = recvPacketData<DealCardToPlayer_Noti>(event);
    SCardsInfo card = singleCard(told);
    // A seat can hold more than one hand after a split, so the card needs both numbers to land on
    // the right one.
    card.gs_uiSeatId = told.nSeatId;
    card.gs_uiHandsId = told.nHandsId;
    notify(BLACKJACK_DEALCARDTOPLAYERNOTI, std::move(card));
}

void CBlackjackModel::onPacketOpenDealerCardNoti(const ConnectorEvent& event) {
    notify(BLACKJACK_OPENDEALERCARD, singleCard(recvPacketData<OpenDealerCard_Noti>(event)));
}

// Like the opened card, this one goes out without seat or hand. The arrival check has already
// dropped the card id 0.
void CBlackjackModel::onPacketDealCardDealerNoti(const ConnectorEvent& event) {
    notify(BLACKJACK_DEALCARDTODEALERNOTI, singleCard(recvPacketData<DealCardToDealer_Noti>(event)));
}

}  // namespace marovell
