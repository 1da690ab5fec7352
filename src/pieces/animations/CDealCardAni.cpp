/*
 * Turns the record of a deal into two timed rounds of card flights, then decides whether the
 * dealer peeks before the queue goes on. Both rounds draw from the same receivers, so the second
 * goes on where the first stopped. The dealer's open rank is noted in the first round and used up
 * by whoever asks for the peek.
 */
#include "pieces/animations/CDealCardAni.h"

#include <span>

#include "core/SDefine.h"
#include "pieces/seats/CGameDealer.h"
#include "pieces/seats/CGamePlayer.h"
#include "tablemodel/CBlackjackProxy.h"

namespace marovell {

// A hand, or with seat 0 the dealer, and the cards that are still to come. The card 0 is the shoe's red one, which is
// not shown but takes its time.
struct CDealCardAni::Receiver {
    std::uint32_t seat, hand;
    // The cards and rankings are views into the deal's record, so a receiver must not be used
    // after Start has returned.
    std::span<const std::uint32_t> cards;
    const Rankings& rankings;

    std::uint32_t next() {
        if (cards.empty()) return 0;
        return std::exchange(cards, cards.subspan(1)).front();
    }
};

void CDealCardAni::Start(const SDealCard& deal) {
    std::vector<Receiver> receivers;
    for (const SCardsInfo& hand : deal.gs_vCardsInfo) {
        if (!m_table.playArea(hand.gs_uiSeatId, hand.gs_uiHandsId)) continue;
        receivers.push_back({hand.gs_uiSeatId, hand.gs_uiHandsId, hand.gs_vCardId, hand.gs_vHandRanking});
    }
    receivers.push_back({0, 0, deal.gs_vDealerCardId, deal.gs_vDealerHandRanking});

    // Forgets the rank of the last deal, in case the dealer gets no open card this time.
    gs_iDealerCardFirstIndex(0);
    const Duration firstEnd = dealRound(receivers, false, 0s, 150ms);
    m_steps.after(dealRound(receivers, true, firstEnd + 300ms, 400ms), [this] { end(); });
}

// Answers when the round is over.
Duration CDealCardAni::dealRound(std::vector<Receiver>& receivers, bool isSecond, Duration begin, Duration gap) {
    Duration start = begin;
    int drawn = 0;
    for (Receiver& receiver : receivers) {
        std::uint32_t card = 0;
        // The second try steps over a red card, and both draws count. With a gap of 150 ms and a
        // red card before the second receiver's own, three receivers start at 0, 150 and 450 ms,
        // and the round ends at 600.
        for (int tries = 0; tries < 2 && card == 0; ++tries, ++drawn) card = receiver.next();
        if (card == 0) continue;
        SCardDeal deal{.card = int(card), .rankings = receiver.rankings, .showTotal = false, .delay = start};
        if (receiver.seat == 0) {
            deal.faceDown = isSecond;
            if (!isSecond) gs_iDealerCardFirstIndex(int(SDefine::GetCardInfo(card).gs_uiNumber));
            m_table.gs_oGameDealer().CardAniStart(std::move(deal));
        } else {
            deal.showTotal = isSecond;
            m_table.seat(receiver.seat)->CardAniStart(receiver.hand, std::move(deal));
        }
        start = begin + drawn * gap;
    }
    return start;
}

void CDealCardAni::end() {
    m_table.gs_oGameDealer().showUpCard();
    const Task release = m_steps.surely([this] {
        m_table.model().UnLockQueue();
        m_table.model().CallQueue("CDealCardAni:End");
    });
    // The call to takePeekUnderTen stands last because it clears the rank. When
    // gs_bPairResultNotiReceived is set it is not reached, and the rank is left for
    // CPairResultAni::end.
    const bool peeks = !m_table.proxy().gs_bPairResultNotiReceived() && m_table.gs_oGameDealer().GetCardCount() >= 2 &&
                       takePeekUnderTen();
    peeks ? m_table.gs_oGameDealer().CardConfirm(release) : release();
}

}  // namespace marovell
