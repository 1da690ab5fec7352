/*
 * Splits a poker player's seven cards into the five that are played and the two left over, and
 * picks those that form the ranking itself. SetRanking shortens the list that SetOnlyRankCards has
 * stored, and that one in turn reads gs_vCardId, hence the order of the calls.
 */
#include "tablemodel/records/SEndGameNoti.h"

#include <algorithm>

#include "base/CDebug.h"
#include "core/SDefine.h"

namespace marovell {

namespace {

constexpr std::size_t pokerCardsHeld = 7, pokerCardsPlayed = 5;

// An ace counts one above the king, so it comes first among the side cards.
std::uint32_t aceHighRank(std::uint32_t cardId) {
    const std::uint32_t number = SDefine::GetCardInfo(cardId).gs_uiNumber;
    return number == SDefine::NO_A ? SDefine::NO_K + 1 : number;
}

std::size_t cardsOfRanking(std::uint32_t ranking) {
    switch (ranking) {
        case SDefine::ROYAL_STRAIGHT_FLUSH:
        case SDefine::STRAIGHT_FLUSH:
        case SDefine::FULL_HOUSE:
        case SDefine::FLUSH:
        case SDefine::STRAIGHT:
            return 5;
        case SDefine::FOUR_CARD:
        case SDefine::TWO_PAIR:
            return 4;
        case SDefine::TRIPLE:
            return 3;
        case SDefine::ONE_PAIR:
            return 2;
        default:
            return 0;
    }
}

std::vector<std::uint32_t> firstCards(std::vector<std::uint32_t> cards, std::size_t count) {
    cards.resize(std::min(cards.size(), count));
    return cards;
}

std::vector<std::uint32_t> cardsWithout(std::vector<std::uint32_t> cards, const std::vector<std::uint32_t>& taken) {
    for (const std::uint32_t card : taken) std::erase(cards, card);
    return cards;
}

}  // namespace

void PokerFramework::SEndGamePlayerInfo::SetOnlyRankCards(const std::vector<std::uint32_t>& cards) {
    gs_vOnlyRankCards = cards;
    gs_vMaidsCards.clear();
    gs_vNotMaidsCards.clear();
    // The ranking cards are already stored, so SetRanking still works for a hand of another size;
    // only the two split lists stay empty.
    if (gs_vCardId.size() != pokerCardsHeld) return debug("ERROR", "No made cards out of ", gs_vCardId.size());

    std::vector<std::uint32_t> best = cardsWithout(gs_vCardId, cards);
    std::ranges::sort(best, std::greater(), aceHighRank);
    // Ranking cards go in front so that the cut to five drops side cards first. With a pair, the
    // highest three of the five others join it and two are left over.
    best.insert(best.begin(), cards.begin(), cards.end());
    gs_vMaidsCards = firstCards(best, pokerCardsPlayed);
    gs_vNotMaidsCards = cardsWithout(gs_vCardId, gs_vMaidsCards);
}

void PokerFramework::SEndGamePlayerInfo::SetRanking(int ranking) {
    gs_iRanking = ranking;
    gs_vJokboCards = firstCards(gs_vOnlyRankCards, cardsOfRanking(ranking));
}

}  // namespace marovell
