#pragma once

#include <optional>
#include <vector>

#include "core/Property.h"
#include "pieces/cards/CCardGroup.h"
#include "pieces/cards/HandMarks.h"
#include "pieces/cards/HandTotals.h"
#include "tablemodel/SBlackjackDefine.h"

namespace marovell {

class SPlayerHands;
class TablePieces;

// How a card is dealt.
struct SCardDeal {
    static constexpr Duration FLIGHT = 220ms;

    int card = 0;
    Rankings rankings = {};
    bool faceDown = false;
    bool showTotal = true;
    Duration time = FLIGHT, delay = {};
    bool sumFixed = false;                 // the total of a split ace is final with this card
    std::optional<Mark> missionMark = {};  // takes the place of the blackjack's mark
    Task onLanded = {};                    // when it lies there, turned, with its total
};

// What a row keeps beside its cards. It goes with them as a whole.
class RowInPlay {
public:
    static constexpr std::uint32_t TIGHT_FROM = 5;

    Property<std::uint32_t> gs_uiGapResizeCardCount{TIGHT_FROM};
    Property<bool> gs_bSpecialChange;  // the next card is dealt larger

protected:
    void forgetHand() { *this = {}; }

    HandTotals m_totals;
    std::uint32_t m_uiFixedHandRanking = 0;
    std::optional<Mark> m_missionMark;
    bool m_bNoRotationCard = false;
    bool m_bDoubleDownCardShown = false;
    bool m_bSpecialChangeMode = false;  // a card has been sent away for the next one
    bool m_bShowTotal = false;
    bool m_bTurnCompleted = false;  // the first total of a player's hand isn't called out
};

// The row of cards of one hand, in the order of dealing, with the totals that the server has sent for it. It says what
// is to be shown over it, and has the totals called out.
class SCards : public Container, public RowInPlay {
public:
    using Card = std::shared_ptr<CCardGroup>;

    // From one card to the next: in a short row, in a long one, and in a hand that waits.
    static constexpr double GAP = SBlackjackDefine::CARDNORMALCAP, TIGHT_GAP = SBlackjackDefine::CARDSMALLCAP,
                            WAITING_GAP = SBlackjackDefine::CARDSPLITCAP;
    static constexpr double CHANGED_CARD_SCALE = 1.2;
    static constexpr int UNKNOWN = -1;  // the id of a card that nobody has seen

    SCards(TablePieces& table, const SPlayerHands& hand) : m_table(table), m_hand(hand) {}

    // Who shows the total, and who a mark in its place.
    void SetDisplaySumCallBack(std::function<void(const HandTotals&)> sum, std::function<void(Mark)> mark);

    // Where the middle of a card lies in a row that begins at an anchor.
    static Point PlaceOf(Point anchor, std::size_t index = 0, double gap = 0);

    const std::vector<Card>& gs_vCards() const { return m_vCards; }
    int GetFirstCardId() const { return m_vCards.empty() ? 0 : m_vCards.front()->gs_uiCardId(); }
    bool StartsWithAce() const { return !m_vCards.empty() && m_vCards.front()->rank() == 1; }
    std::optional<Point> GetCardGroupTopCenterPos() const;  // the anchor; nothing without cards

    // A card flies from the shoe to the hand in play, and turns over unless it stays face down.
    void StartAniamtion(SCardDeal deal);

    // Turns the dealer's second card up as the card that it has turned out to be.
    bool gs_bNoRotationCard() const { return m_bNoRotationCard; }  // one lies face down
    void LastCardRotation(int card, const Rankings& rankings, Task onDone);
    void DoubleDownCardRotation(CCardGroup& card, Task onDone);

    // Cards come and go at once. A negative id lies face down; the first of these leaves its place to the caller.
    CCardGroup& CardAdd(int card);
    void CardAdd2(int card, bool waiting = false);
    std::optional<int> LastCardDelete() { return deleteLast("LastCardDelete"); }
    std::optional<int> SecondCardDelete() { return deleteLast("SecondCardDelete"); }  // of a pair
    void clear();

    // The end of a hand: the cards that are seen turn over and fly to the discards. Tells whether there are any cards.
    bool CardBackRotation(bool playSound);
    void Collect(bool playSound);  // closes up to the first card before

    // The special change: a card flies to the discards, and the next one is dealt larger, with an effect.
    void CardSpacialCardBack(int card);
    void SetScale(double scale = CHANGED_CARD_SCALE);

    void ShowCleanEffect();  // a shine over the first two cards
    void CleanEffectHide();

    const HandTotals& totals() const { return m_totals; }
    std::uint32_t gs_uiHandRanking1() const { return m_totals.first; }
    std::uint32_t gs_uiHandRanking2() const { return m_totals.second; }
    std::uint32_t GetBigRankingNumber() const { return m_totals.larger(); }
    bool IsSumValueTwo() const { return m_totals.isSoft(); }
    void SetHandsRanking(const Rankings& rankings) { m_totals.take(rankings); }
    std::uint32_t gs_uiFixedHandRanking() const { return m_uiFixedHandRanking; }  // the total that was last shown

    // Shows the total, or the mark of a blackjack or bust. A soft hand that is resolved keeps its larger total alone.
    void DisplaySum(bool resolve = false, bool useSound = true);
    void SplitDisplaySum(bool resolve = false, bool useSound = true);  // a split ace is done with its second card
    void PlayCardSound(std::uint32_t value, bool useSound = true);     // of a total; 1 for the dealer's open ace

private:
    void onDispose() override;
    Point anchor(std::uint32_t spot) const;
    double gapOfNextCard() const;
    void giveBack(const Card& card);
    std::optional<int> deleteLast(std::string_view reason);
    void flip(CCardGroup& card, SCardDeal deal);
    void land(const SCardDeal& deal);
    Tweening<CCardGroup> discard(CCardGroup& card, double scale, Duration delay = {});
    void ShowSpecialChangeEffect();

    void displayMark(bool useSound);
    std::string voiceOf(std::uint32_t value);
    int blackjacksOfPlayers() const;

    TablePieces& m_table;
    const SPlayerHands& m_hand;
    std::function<void(const HandTotals&)> m_showSum;
    std::function<void(Mark)> m_showMark;
    std::vector<Card> m_vCards;
    std::vector<Card> m_vLeaving;  // on their way to the discards
    std::vector<std::shared_ptr<CClipEffect>> m_vShine;
    std::shared_ptr<CClipEffect> m_oChangeEffect;
    StepScope m_steps;
};

}  // namespace marovell
