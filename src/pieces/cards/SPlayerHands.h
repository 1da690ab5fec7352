#pragma once

#include "pieces/cards/SCards.h"
#include "pieces/chips/BetSlots.h"

namespace marovell {

// One hand on the table, of a seat or of the dealer: its cards, the bets on it, and the tag or mark over it. It draws
// into layers that it shares with the other hands of its seat. It comes from the pool "Hands", and is built anew for
// each table.
class SPlayerHands {
public:
    static constexpr std::uint32_t MAIN_SPOT = 1;

    struct Layers {
        Container& cards;
        Container* chips;  // none for the dealer
        Container& marks;
    };

    // The dealer's seat and hand are 0.
    static std::shared_ptr<SPlayerHands> Borrow(TablePieces& table, std::uint32_t seat, std::uint32_t hand,
                                                const Layers& layers);
    static void GiveBack(std::shared_ptr<SPlayerHands> hand);

    std::uint32_t gs_uiSeatId() const { return m_uiSeatId; }
    std::uint32_t gs_uiHandId() const { return m_uiHandId; }
    bool isDealer() const { return m_uiSeatId == 0; }
    SCards& gs_oCards() const { return *m_oCards; }
    BetSlots& gs_vMainChips() { return m_vMainChips.value(); }
    Property<bool> gs_bDoubleDown;

    // The spot at which it lies. Only the bets at the main spot show their amounts.
    std::uint32_t gs_uiCurrentPos() const { return m_uiCurrentPos; }
    void gs_uiCurrentPos(std::uint32_t spot);
    bool isWaiting() const { return m_uiCurrentPos > MAIN_SPOT; }
    void ShowChipMoneyDispaly(bool show);
    void MoveChipsToItsSpot();
    void LayAtItsSpot();  // a hand that waits, when the spots have moved

    // The cards turn over and fly to the discards. Tells whether there are any.
    bool CardBackRotation(bool playSound) { return m_oCards->CardBackRotation(playSound); }
    void SetImageClearFilter() { m_oCards->alpha(1); }

    void CardClear();           // no cards and no marks
    void AllClear_GameStart();  // and at its own spot again

    // The total's tag. Once it is final, it stays golden.
    void ShowSumMark() { m_oSum->visible(!m_oSum->GetText().empty()); }
    void SetDisPlaySumBackFixed();
    const CSum& sum() const { return *m_oSum; }

    // One mark is shown until all are hidden, and a blackjack takes none but its own.
    void ShowMark(Mark mark);
    std::optional<Mark> mark() const { return m_mark; }
    void ShowPairMark(std::uint32_t kind = 0);  // SBlackjackDefine::PAIR_...
    void HideMark(Mark mark);
    void HideAllMark();

    // The words for a hand that has won, lost, pushed and bust, in a language or in the player's. A language without
    // them changes nothing.
    const std::vector<std::string>& resultWords() const { return m_resultWords; }
    void ChangeLanguage(std::string_view language = {});

    // While the league's bar hangs over the dealer's cards, his tags lie beside them.
    Property<bool> gs_bShowLeagueView;
    void UpdateMarkPosition();
    void UpdateLeagueMarkPosition();

private:
    void Init(TablePieces& table, std::uint32_t seat, std::uint32_t hand, const Layers& layers);
    void AllClear();
    void hideAllMarkEffect();
    void ShowSum(const HandTotals& totals);
    void showResultTag(Mark mark, Point corner);
    void burst();
    void placeTags(Point corner);
    std::optional<Point> cornerOfCards() const;

    const TablePieces* m_table = nullptr;
    std::uint32_t m_uiSeatId = 0, m_uiHandId = 0, m_uiCurrentPos = 0;
    std::shared_ptr<SCards> m_oCards;
    std::optional<BetSlots> m_vMainChips;
    std::shared_ptr<Container> m_oMarks;  // holds those below
    std::shared_ptr<CMark> m_oMark;
    std::shared_ptr<CSum> m_oSum;
    std::shared_ptr<CMissionEffect> m_oMissionEffect;
    std::shared_ptr<CClipEffect> m_oWinEffect, m_oBurst;
    std::optional<Mark> m_mark;
    bool m_bSumFixed = false;
    std::vector<std::string> m_resultWords{"WIN", "LOSE", "PUSH", "BUST"};
};

}  // namespace marovell
