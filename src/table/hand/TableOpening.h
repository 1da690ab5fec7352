#pragma once

#include <map>

#include "table/TablePart.h"

namespace marovell {

// How a hand begins: the last one is taken off the table, bets are asked for, the cards are dealt, and pair bets and
// insurance are seen to. It also clears a table whose hand will not come to its end.
class TableOpening : public TablePart {
public:
    explicit TableOpening(CBlackjackView& view) : TablePart(view) {}

    void ShuffleCardStateNoti();

    // The hand starts when the old cards have flown off, or when its first bet comes, which mustn't be cleared away.
    void StartGameNoti();
    void startIfDue();
    void forgetStartMoney(const std::string& playerId) { m_hand.startMoney.erase(playerId); }  // his has changed since

    void DealCardNoti(const SDealCard& cards);
    void PairBetResult(const std::vector<SIntermediateResult>& results);
    void InsuranceNoti(const std::vector<SInsuranceInfo>& offers);
    void SelectInsuranceAns(const SInsuranceResult& answer);

    void TableClear();
    bool CardReturnAll();  // tells whether a seat had cards

private:
    bool IsBettingCheck() const;  // bets lie on the table
    void StartGame();
    void closeLastHand();
    void AllHandsClear_GameStart();
    void CardDispalyClear();
    void showStartMoney();
    void openFreeBetting();
    void onShowWaitDlg();
    void showSeats();
    void deal(const SDealCard& cards);

    struct Hand {
        std::map<std::string, BigInt> startMoney = {};  // of each player, as the server has told it
        bool isStartDue = false;
    };

    Hand m_hand;  // the next one replaces it as a whole
};

}  // namespace marovell
