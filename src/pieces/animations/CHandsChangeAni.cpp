/*
 * Gives a hand one more card by one of two paths. A hand in play gets it at once, and the landing
 * tells a bust, a doubled hand and a plain one apart. A waiting hand first slides to the main spot
 * while the played one takes its place, and gets the card on arrival. The queue is released here,
 * or by gs_oBustAni after a bust that can be seen.
 */
#include "pieces/animations/CHandsChangeAni.h"

#include "base/CDebug.h"
#include "pieces/animations/HandAnimations.h"
#include "pieces/seats/CGamePlayer.h"
#include "tablemodel/CBlackjackModel.h"

namespace marovell {

namespace {

constexpr std::string_view cardHasLanded =
    "DealcardToPlayerNoti:CardAnimationEndDelay (HandsChangeAni): ->  Queue IgnoreTime Called";
constexpr std::string_view handsHaveChanged =
    "DealcardToPlayerNoti:AnimationEnd (HandsChangeAni): ->  Queue IgnoreTime Called";

// In a tournament nobody sees a doubled card before the hand is settled.
bool staysFaceDown(bool isDoubled) {
    return isDoubled && TablePieces::isTournament();
}

}  // namespace

void CHandsChangeAni::Start(const SCardsInfo& card) {
    CGamePlayer* seat = m_table.playArea(card.gs_uiSeatId, card.gs_uiHandsId);
    // Without a seat there is nothing to show, and the queue goes on without delay.
    if (!seat) return release(cardHasLanded, 0s);
    SPlayerHands& hand = *seat->GetPlayerHands(card.gs_uiHandsId);
    hand.isWaiting() ? HandsChangeAni(*seat, hand, card) : hit(*seat, card);
}

void CHandsChangeAni::hit(CGamePlayer& seat, const SCardsInfo& card) {
    const bool isDoubled = m_table.view().gs_bDoubleDownBetting();
    Rankings rankings = card.gs_vHandRanking;
    const std::uint32_t total = rankings.empty() ? 0 : rankings.front(), hand = card.gs_uiHandsId;
    // A doubled hand below BEST keeps only its first total: of 18 and 8, 18 stays. An empty list
    // is left alone, because resize(1) would add a total to it.
    if (isDoubled && total < HandTotals::BEST && !rankings.empty()) rankings.resize(1);
    seat.CardAniStart2(hand, {.card = card.gs_iCardId,
                              .rankings = rankings,
                              .faceDown = staysFaceDown(isDoubled),
                              .showTotal = !staysFaceDown(isDoubled),
                              .time = 150ms,
                              .onLanded = m_steps.surely([=, this, &seat] { CardAnimationEnd(seat, hand, total); })});
}

void CHandsChangeAni::CardAnimationEnd(CGamePlayer& seat, std::uint32_t hand, std::uint32_t total) {
    const bool isDoubled = m_table.view().gs_bDoubleDownBetting();
    const bool isBust = HandTotals::isBust(total);
    if (isBust && !staysFaceDown(isDoubled)) {
        // StartLater ends in a release of its own, so this path must not add a second one.
        return m_table.animations().gs_oBustAni->StartLater(seat.gs_uiSeatId(), hand);
    }
    if (isDoubled) seat.DoubleDownCard(hand);
    if (isBust) debug("LOG4", "the bust of a doubled hand is shown when it is settled");
    if (isDoubled && !staysFaceDown(isDoubled)) seat.SetDisPlaySumBackFixed(hand);
    // A hidden bust is not waited for, as a pause of another length is all the player could see of
    // it.
    release(cardHasLanded, isBust ? 0s : 1s);
}

void CHandsChangeAni::HandsChangeAni(CGamePlayer& seat, SPlayerHands& next, const SCardsInfo& card) {
    Duration start{0};
    if (SPlayerHands* played = seat.GetPosToHands(SPlayerHands::MAIN_SPOT)) {
        const Task wait = m_steps.bind([this, played] { MainToSplitMoveEnd(*played); });
        // The played hand has to move first: it takes the spot that the next hand still holds, and
        // the line below overwrites that. Its cards also set the start of the others, so after
        // three of them the next hand leaves at 150 ms.
        start = slide(*played, next.gs_uiCurrentPos(), start, wait);
    }
    slide(next, SPlayerHands::MAIN_SPOT, start,
          m_steps.surely([this, &seat, card] { SplitToMainMoveEnd(seat, card); }));
}

// The cards go one after another, and the bets with them. Answers when a further card would start.
Duration CHandsChangeAni::slide(SPlayerHands& hand, std::uint32_t spot, Duration start, Task onArrived) {
    constexpr std::size_t mostAtFullGap = 6;
    // The new spot is set before anything else, so that chips, gap and size are worked out for
    // where the hand is going.
    hand.gs_uiCurrentPos(spot);
    hand.HideAllMark();
    hand.MoveChipsToItsSpot();
    const bool waits = hand.isWaiting();
    const auto& cards = hand.gs_oCards().gs_vCards();
    // In play, six cards still lie at the full gap and a seventh tightens it. A waiting hand has
    // its own gap for any number.
    const double gap = waits ? SCards::WAITING_GAP : cards.size() > mostAtFullGap ? SCards::TIGHT_GAP : SCards::GAP;
    for (std::size_t i = 0; i < cards.size(); ++i, start += 50ms) {
        const Point place = SCards::PlaceOf(*hand.gs_oCards().GetCardGroupTopCenterPos(), i, gap);
        auto move =
            cards[i]->MoveTo(place, waits ? CCardGroup::WAITING : CCardGroup::FULL, waits ? 400ms : 300ms, start);
        // The last card starts last and flies as long as the others, so its landing means that the
        // whole hand has arrived.
        if (i + 1 == cards.size()) move.onEnd(onArrived);
    }
    return start;
}

void CHandsChangeAni::MainToSplitMoveEnd(SPlayerHands& played) {
    played.UpdateMarkPosition();
    played.ShowSumMark();
    // The total would give away a doubled card that still lies face down.
    if (staysFaceDown(played.gs_bDoubleDown())) return;
    played.gs_oCards().DisplaySum(true, played.gs_oCards().IsSumValueTwo());
    played.SetDisPlaySumBackFixed();
}

void CHandsChangeAni::SplitToMainMoveEnd(CGamePlayer& seat, const SCardsInfo& card) {
    seat.GetPlayerHands(card.gs_uiHandsId)->UpdateMarkPosition();
    seat.CardAniStart(card.gs_uiHandsId, {.card = card.gs_iCardId, .rankings = card.gs_vHandRanking, .sumFixed = true});
    release(handsHaveChanged);
}

void CHandsChangeAni::release(std::string_view reason, Duration delay) {
    m_steps.then(delay, [this, reason] { m_table.model().CallQueue(reason); });
}

}  // namespace marovell
