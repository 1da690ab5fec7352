#pragma once

#include "table/TablePart.h"

namespace marovell {

// How a hand ends: the dealer plays, the bets are settled, and the seats are given the money that the server counts.
class TableSettlement : public TablePart {
public:
    explicit TableSettlement(CBlackjackView& view) : TablePart(view) {}

    // A dealer who shows an ace looks at his hole card before the first turn, or before his own. Otherwise it goes on
    // at once.
    void afterPeekUnderAce(std::function<void()> goOn);

    void OpenDealerCard(const SCardsInfo& card);
    void DealCardToDealerNoti(const SCardsInfo& card);
    void GameEnd();

    // Turns the next card of a tournament that lies face down after a double down; tells whether there is one.
    bool DoubleDownCheck(Task onShown);
    void AllCardDirectReturn();

    // The results are kept until the chips have stopped moving.
    void GameResultNoti(const std::vector<SGameResult>& results);
    void CheckGameResultMoney();
    void forgetHand() override { m_hand = {}; }

private:
    struct Hand {
        std::vector<SGameResult> results;
        bool hasDealerCard = false;  // has been shown, or is about to
    };

    void endTurns();
    void DealerCardOpen(const SCardsInfo& card);
    void showAfter(Duration delay, const SCardsInfo& card);
    void DealcardToDealerNoti(const SCardsInfo& card);
    void OnUpdateDoubledownCard(CGamePlayer& seat, const Task& onShown);
    void showResult(const SGameResult& result);

    Hand m_hand;
};

}  // namespace marovell
