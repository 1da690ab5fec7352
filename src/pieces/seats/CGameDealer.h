#pragma once

#include "pieces/cards/SPlayerHands.h"
#include "pieces/seats/C3DCard.h"

namespace marovell {

struct SCardsInfo;

// The dealer's side of the table: his hand, the chips that he has taken in it, and his peek at the hole card.
class CGameDealer {
public:
    explicit CGameDealer(TablePieces& table);

    SPlayerHands& gs_oMain() const { return *m_oMain; }
    std::size_t GetCardCount() const { return m_oMain ? cards().gs_vCards().size() : 0; }

    // A card of his turn. The queue is released after it: soon, while he goes on drawing.
    void Start(const SCardsInfo& card);

    // Deals a card; or, while his hole card lies face down, turns that up as this card.
    void CardAniStart(SCardDeal deal);

    // He lifts the hole card and looks under it. Without one nothing happens, and nobody is told.
    void CardConfirm(Task complete = {});
    Property<bool> gs_bIsCardConfirm;  // he has begun to

    // Without a blackjack he takes all insurance, half a second later.
    void InsuaranceToDealer();

    // These come without an animation.
    void CardAdd2(int card) { cards().CardAdd2(card); }
    void SetHandsRanking(const Rankings& rankings) { cards().SetHandsRanking(rankings); }

    // Lays the cards of a snapshot out. One that names only his open card gets the hole card beside it, face down.
    void CardListDirectAdd(const std::vector<std::uint32_t>& ids, const Rankings& rankings);

    // While the league's bar hides his open card, its total is shown.
    void showUpCard();
    void DisplaySumFixed(bool useSound = false);
    bool GetRankingCheck17Under() const;  // a soft total on which he would draw
    void ShowSelectMark(bool show = true);
    void ChangeLanguage(std::string_view language = {}) { m_oMain->ChangeLanguage(language); }
    void CardMarkAllHide();

    // His cards go: to the discards, or at once.
    void CardAniReturn();
    void CardDirectReturn();

    SChips& gs_oTakeChips() const { return *m_oTakeChips; }
    void UpdateDealerTakeMoney(const BigInt& amount) { m_oTakeChips->AddChipMoney(amount); }
    void GameStartTakeChips() { m_oTakeChips->ShowMoneyText(true); }
    void GameEndTakeChips();  // they fly off the table

    void Interrupt();  // his peek and what he was about to do
    void Clear();      // for a new hand
    void ExitClear();  // the same, but that a peek goes on
    void Destroy();

private:
    SCards& cards() const { return m_oMain->gs_oCards(); }
    void endCard();
    void showHoleCard();

    TablePieces& m_table;
    std::shared_ptr<Container> m_oArea;
    std::shared_ptr<SChips> m_oTakeChips;
    std::shared_ptr<SPlayerHands> m_oMain;
    const std::shared_ptr<CurrentHandArrow> m_oArrow = std::make_shared<CurrentHandArrow>();
    const std::shared_ptr<C3DCard> m_o3DCard = std::make_shared<C3DCard>();
    StepScope m_steps;
};

}  // namespace marovell
