/*
 * Turns the hands of a deal message into SCardsInfo records. Each call starts the list anew, so no
 * hand of an earlier deal stays behind.
 */
#include "tablemodel/records/SDealCard.h"

#include "Blackjack/Room/CardsInfo_.h"

namespace marovell {

void SDealCard::SetCardsInfo(const std::vector<Blackjack::Room::CardsInfo_>& hands) {
    gs_vCardsInfo.clear();
    for (const auto& hand : hands) {
        SCardsInfo& cards = gs_vCardsInfo.emplace_back();
        cards.gs_uiSeatId = hand.nSeatId;
        cards.gs_uiHandsId = hand.nHandsId;
        cards.SetCardId(hand.lstCardId);
        cards.SetHandRanking(hand.lstHandRanking);
    }
}

}  // namespace marovell
