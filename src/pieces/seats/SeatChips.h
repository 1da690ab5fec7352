#pragma once

#include "pieces/seats/SeatHands.h"

namespace marovell {

// The play area of a seat: its hands, and the chips that lie around them. Each zone takes the bets of the seat's own
// player and of two others; a bettor is named by his own seat. What the player wins gathers in his take pile.
class SeatChips : public SeatHands {
public:
    // Adds to a bettor's chips, or only keeps the slot for him until they have flown there.
    void SetChips(const BigInt& main, const BigInt& pair, const BigInt& insurance, std::uint32_t hand,
                  std::uint32_t bettorSeat);  // those above 0
    void SetMainChips(const BigInt& amount, std::uint32_t hand, std::uint32_t bettorSeat, bool reserveOnly = false);
    void SetPairChips(const BigInt& amount, std::uint32_t bettorSeat, bool reserveOnly = false);
    void SetInsuarChips(const BigInt& amount, std::uint32_t bettorSeat, bool reserveOnly = false);

    // Nothing, and BetSlots::NONE, for a bettor without a slot; but his insurance would be in the first.
    SChips* GetMainChip(std::uint32_t hand, std::uint32_t bettorSeat) const;
    SChips* GetPairChip(std::uint32_t bettorSeat) const { return m_vPair ? m_vPair->find(bettorSeat) : nullptr; }
    SChips* GetInsuarChip(std::uint32_t bettorSeat) const { return m_vInsuar ? m_vInsuar->find(bettorSeat) : nullptr; }
    BigInt GetMainChipMoney(std::uint32_t hand, std::uint32_t bettorSeat) const;
    int GetPairPlayerOrder(std::uint32_t bettorSeat) const;
    int GetInsuarOrder(std::uint32_t bettorSeat) const;

    bool IsMultiBetEnalbleCheck(int zone, std::uint32_t bettorSeat) const;  // there is room for him

    void SetMainChipReset(std::uint32_t hand, std::uint32_t bettorSeat);
    void SetPairChipReset(std::uint32_t bettorSeat);
    void ChipUndo(std::uint32_t bettorSeat, int zone, const BigInt& change);  // which is below 0

    // The slots that have a bettor.
    std::vector<SChips*> GetMainAllChip(std::uint32_t hand) const;
    std::vector<SChips*> gs_vPairChips() const;
    std::vector<SChips*> gs_vInsuarChips() const;

    void ChipsAllToDealer();  // the main and pair bets
    void ChipMoveToDealer(int zone);
    void HandsChipMoveToDealer(std::uint32_t hand) { m_table.ChipsToDealer(GetMainAllChip(hand), m_uiSeatId); }

    SChips* gs_oTakeChips() const { return m_oTakeChips.get(); }
    void UpdatePlayerTakeMoney(const BigInt& amount);  // of a player who is in the hand
    void GameStartTakeChips();
    void GameEndTakeChips();  // they fly to him, and so does what he is paid after that

    void ChangeLayer();  // puts the bets over the marks

    // Nobody here calls these.
    SChips* SetMainChips2(const BigInt& amount, std::uint32_t hand, std::uint32_t bettorSeat, int order);  // all he has
    void SetInsuarChipMoneyUpdate(const BigInt& amount, std::uint32_t bettorSeat);  // only where he has a slot
    int GetMainPlayerOrder(std::uint32_t hand, std::uint32_t bettorSeat) const;
    bool IsBettingChip() const;  // some hand has a bet
    void SetMainChipAllReset(std::uint32_t hand);
    void SetInsuarChipReset(std::uint32_t bettorSeat);
    void ChipsSplitMove(std::uint32_t hand);  // its bets fly to the spot of its number

protected:
    using SeatHands::SeatHands;

    void buildPlayArea(Container& playerLayer);
    void restoreLayers();
    void HandsClear();  // of all bets
    void destroyPlayArea();

private:
    std::shared_ptr<Container> m_oArea, m_oChipLayer, m_oMarkLayer;
    std::shared_ptr<SChips> m_oTakeChips;
    std::optional<BetSlots> m_vPair, m_vInsuar;
    bool m_bChangeLayer = false;
};

}  // namespace marovell
