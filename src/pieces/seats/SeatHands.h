#pragma once

#include "pieces/cards/SPlayerHands.h"
#include "pieces/seats/Seat.h"

namespace marovell {

struct SHandsInfo;

// The cards of a seat: four hands, of which the last three come by splits, and the arrow over the one whose turn it
// is. Until the seat has a play area it has no hands, and nothing happens to a hand that there isn't.
class SeatHands : public Seat {
public:
    const std::vector<std::shared_ptr<SPlayerHands>>& gs_vPlayerHands() const { return m_vPlayerHands; }
    SPlayerHands* GetPlayerHands(std::uint32_t hand) const;  // from 1; or nothing
    SPlayerHands* GetPosToHands(std::uint32_t spot) const;
    bool IsGetCardCheck() const;  // some hand has cards

    // A card of the deal or after a change of hands; and a further one, with which a split ace may be done.
    void CardAniStart(std::uint32_t hand, SCardDeal deal);
    void CardAniStart2(std::uint32_t hand, SCardDeal deal);

    // Lays a hand of a snapshot out, by whose turn it is. The split count is set before.
    void CardListDirectAdd(const SHandsInfo& info, std::uint32_t playingSeat, std::uint32_t playingHand);

    // The cards go: to the discards, or at once.
    void CardAniReturn(bool playSound);
    void CardAllCardDirectReturn();

    // The special change sends a card away. The new one is larger, until the turn has gone on.
    void CardSpecialChanage(int card, std::uint32_t hand);
    void OnNormalCardScale(const SBettingInfo* turn = nullptr, bool dealerTurn = false);

    void ShowMark(std::uint32_t hand, Mark mark);
    void ShowPairMark(std::uint32_t kind);
    void HideMark(std::uint32_t hand, Mark mark);
    void CardMarkAllHide() { CardMarkHideToNext(1); }
    void CardMarkHideToNext(std::uint32_t fromHand);  // and the arrow
    void ShowSelectMark(std::uint32_t hand, bool show = true);

    // A soft total becomes its larger one. The first calls it out then, and else only when it is asked to.
    bool IsSumValueTwoHands(std::uint32_t hand) const;
    void DisplaySumFixed(std::uint32_t hand, bool useSound = false);
    void DisplaySumFixedNoSound(std::uint32_t hand);
    void SetDisPlaySumBackFixed(std::uint32_t hand);

    // In a tournament a doubled card lies face down until the hand is settled.
    void DoubleDownCard(std::uint32_t hand);
    bool gs_bDoubleDown() const { return m_uiDoubleDownCard > 0; }            // some hand ever has been
    std::uint32_t gs_uiDoubleDownCard() const { return m_uiDoubleDownCard; }  // the last one
    bool ChkDoubleDownHands(std::uint32_t hand) const;
    bool CardConfirm(Task onShown);                // turns the first of them, if there is one
    bool bDoubledownCardBust(const Task& onBust);  // whether that hand is bust, which is then shown
    std::uint32_t gs_uiCurrentHansId() const { return m_uiCurrentHansId; }

    // Nobody here calls this.
    void CardListAdd(const std::vector<int>& cards, std::uint32_t hand);  // the caller places them

protected:
    using Seat::Seat;

    void buildHands(const SPlayerHands::Layers& layers, Container& arrowLayer);
    void HandsClear_GameStart();  // of cards and marks, and each goes back to its own spot
    void HandsCardClear();        // where they are
    void destroyHands();

private:
    std::uint32_t spotInSnapshot(std::uint32_t hand, std::uint32_t playingSeat, std::uint32_t playingHand) const;
    std::optional<Mark> missionMark() const;

    std::vector<std::shared_ptr<SPlayerHands>> m_vPlayerHands;
    std::shared_ptr<CurrentHandArrow> m_oArrow;
    std::uint32_t m_uiCurrentHansId = 0, m_uiDoubleDownCard = 0;
};

}  // namespace marovell
