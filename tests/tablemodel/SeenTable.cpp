/*
 * Keeps the cards, the turn and my chips up to date from the records it is given. start() begins
 * each hand by emptying everything; after that a bet leaves `chips` when it is accepted, and comes
 * back with its winnings when it is paid. A lost bet therefore needs no entry of its own. Apart
 * from decide(), which picks out my results itself, the methods that change chips rely on the
 * caller to pass only mine.
 */
#include "tablemodel/SeenTable.h"

namespace marovell {
namespace {

constexpr SeenTable::Place dealer{0, 0};
constexpr std::uint32_t mostHands = 4;

}  // namespace

void SeenTable::layOut(const SRoomInfo& room) {
    hands.clear();
    turn.reset();
    // Without dealer's cards no hand is under way, so the table stays empty and turn unset.
    if (room.gs_vDealerCards.empty()) return;
    hands[dealer] = {room.gs_vDealerCards, room.gs_vDealerHandRanking};
    for (const SHandsInfo& hand : room.gs_vBlackjackHandsInfo) {
        hands[{hand.gs_uiSeatId, hand.gs_uiHandsId}] = {hand.gs_vCards, hand.gs_vHandRankings};
    }
    turn = {room.gs_uiPlayingSeatId, room.gs_uiPlayingHandsId};
}

void SeenTable::start(const BigInt& myChips) {
    *this = {};
    chips = myChips;
}

void SeenTable::deal(const SDealCard& deal) {
    // Only the dealer's first card is taken; the later ones arrive through add().
    hands[dealer] = {{deal.gs_vDealerCardId.at(0)}, deal.gs_vDealerHandRanking};
    for (const SCardsInfo& hand : deal.gs_vCardsInfo) {
        hands[{hand.gs_uiSeatId, hand.gs_uiHandsId}] = {hand.gs_vCardId, hand.gs_vHandRanking};
    }
}

void SeenTable::add(const SCardsInfo& card) {
    Hand& hand = hands[{card.gs_uiSeatId, card.gs_uiHandsId}];
    hand.cards.push_back(card.gs_iCardId);
    hand.totals = card.gs_vHandRanking;
}

void SeenTable::decide(const SBettingInfoAns& decision, const std::string& me) {
    turn.reset();
    const Place place{decision.betseatid, decision.handsid};
    const std::uint32_t button = decision.data.at(0).gs_uiSelectedButton;
    if (button == SBlackjackDefine::BET_SPLIT) split(place);
    if (button == SBlackjackDefine::BET_SPEICALCHANGE) {
        auto& cards = hands.at(place).cards;
        // The card given up must be in the hand, because erase() may not be given the end.
        cards.erase(std::ranges::find(cards, decision.changeCarde));
    }
    // A surrender gives chips back, while any other button takes off what was bet with it.
    for (const SBettingResult& result : decision.data) {
        if (result.gs_strBetPlayerId != me) continue;
        chips +=
            button == SBlackjackDefine::BET_SURRENDER ? result.gs_llChangedMoney.positive() : -result.gs_llBetMoney;
    }
}

// The new hand takes the second card of the one before it, and later hands move up.
void SeenTable::split(Place added) {
    const auto [seat, id] = added;
    // Works from the top down so that no hand is overwritten before it has moved. If hand 1 is
    // split while hand 2 exists, 2 is copied to 3, and then the second card of 1 becomes the new
    // 2.
    for (std::uint32_t later = mostHands; later > id; --later) {
        if (hands.contains({seat, later - 1})) hands[{seat, later}] = hands[{seat, later - 1}];
    }
    auto& pair = hands.at({seat, id - 1}).cards;
    hands[added] = {{pair.back()}, {}};
    pair.pop_back();
}

void SeenTable::bet(const SInitBettingAns& change) {
    SBetInfoPlayer& bet = myBets[change.gs_uiBetSeatId];
    bet.gs_uiBetSeatId = change.gs_uiBetSeatId;
    bet.gs_strPlayerId = change.gs_strBetPlayerId;
    // Amounts are changes, not totals: taking back 500 arrives as -500 and raises the chips by
    // 500.
    bet.Add(change.gs_llBetMoney, change.gs_llPairBetMoney);
    chips -= change.gs_llBetMoney + change.gs_llPairBetMoney;
}

void SeenTable::settlePair(const SIntermediateResult& result) {
    if (result.gs_llChangedMoney > 0) {
        // The stake left the chips when it was bet, so a win returns it with the gain: 10 on the
        // pair and 110 won give 120.
        chips += myBets.at(result.gs_uiBetSeatId).gs_llPairMoney + result.gs_llChangedMoney;
    }
}

void SeenTable::payBlackjack(const SIntermediateResult& result) {
    chips += myBets.at(result.gs_uiBetSeatId).gs_llMainMoney + result.gs_llChangedMoney;
}

void SeenTable::insure(const SInsuranceResult& choice) {
    if (choice.gs_uiSelectedButton == SBlackjackDefine::BET_INSURANCE) chips -= choice.gs_llBetMoney;
    if (choice.gs_uiSelectedButton == SBlackjackDefine::BET_EVENMONEY) {
        // Even money settles the main bet at once, so 100 comes back as 200.
        chips += myBets.at(choice.gs_uiBetSeatId).gs_llMainMoney * 2;
    }
}

// A win without a change of money was paid before.
void SeenTable::settle(const SEndGamePlayerInfo& result, const SEndGame& end) {
    const bool won = result.gs_uiGameResult == SBlackjackDefine::RESULT_WIN && result.gs_llChangedMoney > 0;
    if (won || result.gs_uiGameResult == SBlackjackDefine::RESULT_PUSH) {
        // A hand of 100 doubled by another 100 that wins 200 gives 400. A push returns the stakes.
        chips += result.gs_llInitBetMoney + result.gs_llMoreBetMoney + result.gs_llChangedMoney;
    }
    // Insurance pays two to one and returns its stake, whatever became of the hand: 50 gives 150.
    if (end.gs_iDealerRanking == SBlackjackDefine::RANK_BLACKJACK) chips += result.gs_llInsuranceBetMoney * 3;
}

std::string SeenTable::cardsAndTotals() const {
    std::string text;
    for (const auto& [place, hand] : hands) {
        text += testing::PrintToString(place) + testing::PrintToString(hand.cards);
        text += hand.cards.size() > 1 ? testing::PrintToString(hand.totals) + "\n" : "\n";
    }
    return text;
}

}  // namespace marovell
