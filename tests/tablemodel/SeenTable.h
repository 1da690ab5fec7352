#pragma once

#include <gmock/gmock.h>

#include <map>
#include <optional>

#include "tablemodel/TableEar.h"

namespace marovell {

// What lies on a table, worked out of nothing but the table's notifications, as the screen does it: the open cards,
// whose turn it is, and my chips.
class SeenTable {
public:
    using Place = std::pair<std::uint32_t, std::uint32_t>;  // seat and hand; the dealer's is 0 and 0
    struct Hand {
        std::vector<std::uint32_t> cards;
        std::vector<std::uint32_t> totals;
    };

    void layOut(const SRoomInfo& room);
    void start(const BigInt& myChips);
    void deal(const SDealCard& deal);
    void add(const SCardsInfo& card);
    void decide(const SBettingInfoAns& decision, const std::string& me);

    // Only mine.
    void bet(const SInitBettingAns& change);
    void settlePair(const SIntermediateResult& result);
    void payBlackjack(const SIntermediateResult& result);
    void insure(const SInsuranceResult& choice);
    void settle(const SEndGamePlayerInfo& result, const SEndGame& end);

    // Totals are told only with a card, so those of a hand that holds a single one are left out.
    std::string cardsAndTotals() const;

    std::map<Place, Hand> hands;
    std::optional<Place> turn;  // until it is answered
    std::map<std::uint32_t, SBetInfoPlayer> myBets;
    BigInt chips;

private:
    void split(Place added);
};

}  // namespace marovell
