// What the table's model does with a step of a hand when it arrives, before the step waits in the queue.

#include <algorithm>

#include "Blackjack/Room/BettingInfo_Noti.h"
#include "Blackjack/Room/DealCardToDealer_Noti.h"
#include "Blackjack/Room/DealCardToPlayer_Noti.h"
#include "Blackjack/Room/EndGame_Noti.h"
#include "Blackjack/Room/OpenDealerCard_Noti.h"
#include "Blackjack/Room/PairBetResult_Noti.h"
#include "base/CDebug.h"
#include "protocol/ConnectorEvent.h"
#include "tablemodel/CBlackjackModel.h"

namespace marovell {

using namespace Blackjack::Room;

namespace {

// The red card belongs to no hand.
bool isShownCard(std::uint32_t cardId, std::string_view handler) {
    if (cardId == 0) debug("LOG6", handler, " 이번에는 카드값이 0은 처리 안함");
    return cardId != 0;
}

}  // namespace

// The layers below have turns, deals and ends of their own, which come to the same handlers but read differently.
bool CBlackjackModel::isOfBlackjack(const ConnectorEvent& event) {
    if (event.type.starts_with("Blackjack::")) return true;
    debug("ERROR", "A blackjack table drops ", event.type);
    return false;
}

// Runs each message through the arrival checks before the base class sees it. When examine answers
// false, the message has been dropped or dealt with already, so handing it on would show it a
// second time or show a card that isn't one.
void CBlackjackModel::CommonPacketFunction(const ConnectorEvent& event) {
    if (!isOfBlackjack(event) || !examine(event)) return;
    GameModel::CommonPacketFunction(event);

    // When there are only blackjacks, the dealer shows first that he has none.
    if (event.type == OpenDealerCard_Noti::msgname && gs_bAllPlayerBlackjack()) {
        // Queued after the base class has taken the dealer's card, so the payouts come behind it.
        // In the other case onPacketOpenDealerCardNotiPreCheck puts them in front. ALL_SEATS is 6,
        // so seats 1 to 5 all lie below it.
        queuePayouts(SBlackjackDefine::ALL_SEATS);
    }
}

bool CBlackjackModel::examine(const ConnectorEvent& event) {
    using Check = bool (CBlackjackModel::*)(const ConnectorEvent&);
    static constexpr std::pair<std::string_view, Check> checks[] = {
        {PairBetResult_Noti::msgname, &CBlackjackModel::onPacketPairBetResultNotiPreCheck},
        {BettingInfo_Noti::msgname, &CBlackjackModel::onPacketBettingInfoNotiPreCheck},
        {DealCardToPlayer_Noti::msgname, &CBlackjackModel::onPacketDealCardPlayerNotiPreCheck},
        {OpenDealerCard_Noti::msgname, &CBlackjackModel::onPacketOpenDealerCardNotiPreCheck},
        {DealCardToDealer_Noti::msgname, &CBlackjackModel::onPacketDealCardDealerNotiPreCheck},
        {EndGame_Noti::msgname, &CBlackjackModel::onPacketEndGameNotiPreCheck},
    };
    for (const auto& [name, check] : checks) {
        if (event.type == name) return (this->*check)(event);
    }
    // A message without a check of its own passes unchanged.
    return true;
}

// Queues a payout step only if some blackjack lies on a seat below the given one. With blackjacks
// on seats 2 and 4, a limit of 3 queues a step for seat 2, while a limit of 2 queues nothing. The
// step carries the limit, not the payouts, and no entry is taken out of the list here.
void CBlackjackModel::queuePayouts(std::uint32_t belowSeatId) {
    const auto isDue = [=](const SIntermediateResult& payout) { return payout.gs_uiBetSeatId < belowSeatId; };
    if (std::ranges::none_of(gs_vBlackJackResult(), isDue)) return;
    enqueue("onPacketBlackjack", [this, belowSeatId] { notify(BLACKJACK_BLACKJACK21, belowSeatId); });
}

// Reads the blackjacks on arrival, not when the step is shown: turns that arrive meanwhile already
// need the list to decide which payouts go before them. The pair bets of the same message wait for
// onPacketPairBetResultNoti.
bool CBlackjackModel::onPacketPairBetResultNotiPreCheck(const ConnectorEvent& event) {
    debug("LOG6", "onPacketPairBetResultNotiPreCheck");
    auto blackjacks = recvPacketData<PairBetResult_Noti>(event, false).lstBlackjackResult;
    // An entry without money is logged and removed, so its seat doesn't count as paid below.
    std::erase_if(blackjacks, [](const IntermediateResult_& entry) {
        if (entry.llChangedMoney != 0) return false;
        debug("ERROR", "PairBetResult_Noti Blackjack ChangeMoney 0(Zero) -> SeatID: ", entry.nBettingSeatId, " : ( ",
              entry.strPlayerId, " )");
        return true;
    });
    // A reference to the model's own list, so the assignment replaces whatever was in it.
    std::vector<SIntermediateResult>& payouts = gs_vBlackJackResult();
    payouts = readPayouts(blackjacks);
    // Stable, so that several payouts on one seat keep the server's order.
    std::ranges::stable_sort(payouts, {}, &SIntermediateResult::gs_uiBetSeatId);

    const auto isPaid = [&](std::uint32_t seatId) {
        return std::ranges::count(payouts, seatId, &SIntermediateResult::gs_uiBetSeatId) > 0;
    };
    // The seats are those that onPacketDealCardNoti collected. With hands on 1 and 3, payouts on
    // both give true, and a payout on 1 alone gives false. The test for an empty list is needed
    // because all_of is true for no seats at all.
    gs_bAllPlayerBlackjack(!m_vGamePlayerSeatId.empty() && std::ranges::all_of(m_vGamePlayerSeatId, isPaid));
    if (gs_bAllPlayerBlackjack()) sendIamReady(SBlackjackDefine::READY_PAIRRESULT);
    return true;
}

// Blackjacks on seats before the new turn are queued first. Then the last turn shown decides: if
// there is none, the new turn replaces one that still waits; if its player is still in the hand,
// the new turn waits; if not, it is shown at once and kept out of the queue.
bool CBlackjackModel::onPacketBettingInfoNotiPreCheck(const ConnectorEvent& event) {
    queuePayouts(recvPacketData<BettingInfo_Noti>(event, false).nBettingSeatId);
    const std::string& lastToDecide = m_oBeforBettingInfo.gs_strPlayerID;
    if (lastToDecide.empty()) {
        if (m_oGameQueue.DeleteCallData(event.type)) {
            debug("LOG6", "onPacketBettingInfoNotiPreCheck 이전 BettingInfo_Noti를 삭제함.");
        }
        return true;
    }
    if (const Player last = getPlayerInfoWithID(lastToDecide); last && last->gs_bIsAlive) return true;
    showTurn(event);  // he has left, and nothing of his is still to be shown
    return false;
}

bool CBlackjackModel::onPacketDealCardPlayerNotiPreCheck(const ConnectorEvent& event) {
    return isShownCard(recvPacketData<DealCardToPlayer_Noti>(event, false).nCardId, "onPacketDealCardPlayerNoti");
}

bool CBlackjackModel::onPacketOpenDealerCardNotiPreCheck(const ConnectorEvent& event) {
    const std::uint32_t cardId = recvPacketData<OpenDealerCard_Noti>(event, false).nCardId;
    if (!isShownCard(cardId, "onPacketDealCardDealerNoti")) return false;
    // This runs before the base class queues the card, so the payouts come ahead of the dealer's
    // card.
    if (!gs_bAllPlayerBlackjack()) queuePayouts(SBlackjackDefine::ALL_SEATS);
    return true;
}

bool CBlackjackModel::onPacketDealCardDealerNotiPreCheck(const ConnectorEvent& event) {
    return isShownCard(recvPacketData<DealCardToDealer_Noti>(event, false).nCardId, "onPacketDealCardDealerNoti");
}

// Only the end of the whole game waits; one for players who leave it, or one that failed, is handled at once.
bool CBlackjackModel::onPacketEndGameNotiPreCheck(const ConnectorEvent& event) {
    const auto end = recvPacketData<EndGame_Noti>(event, false);
    if (end.eResult == 0 && end.bIsLastResult) {
        queuePayouts(SBlackjackDefine::ALL_SEATS);
        return true;
    }
    if (end.eResult == 0) {
        // Players who have left the room meanwhile are unknown here and are passed over.
        for (const auto& result : end.lstEndGameInfo) {
            const Player player = getPlayerInfoWithID(result.strPlayerId);
            if (player) player->SitOut();
        }
        if (gs_bMyExitRoomReq() || gs_bMyStandUpReq()) SendSecreteBoxUpdate("onPacketEndGameNotiPreCheck-ExitRoom");
    }
    // The players named above already sit out when the handler runs. Returning false then keeps
    // the same end from being handled again through the base class.
    onPacketEndGameNoti(event);
    return false;
}

}  // namespace marovell
