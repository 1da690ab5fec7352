#pragma once

#include <array>
#include <cstdint>
#include <optional>

#include "display/Geometry.h"

namespace marovell {

class CGUIManager;
class TablePieces;

// The fixed points of a table, read once from its layout; one that is missing there is an error. A chip's point is its
// upper left corner, a card's the middle of the first card's left edge.
//
// A seat shows the hand in play at spot 1. Its other hands wait at the spots from 2 on, which lie where the seat's
// present number of splits puts them.
class CGameUIPos {
public:
    using Found = std::optional<Point>;

    static constexpr double CHIPWIDTH_HALF = 12, CHIPHEIGHT_HALF = 11;

    CGameUIPos(const CGUIManager& layout, const TablePieces& table);

    Point gs_poCardStart() const { return m_poCardStart; }
    Point gs_poCardGarbage() const { return m_poCardGarbage; }
    Point gs_poDealerCard() const { return m_poDealerCard; }
    Point gs_poDealerTakeChipPile() const { return m_poDealerTakeChipPile; }
    Point gs_poDealerTakeChipPileEnd() const { return m_poDealerTakeChipPileEnd; }

    // Of a seat from 1 to 5.
    Point gs_vDealerChips(std::uint32_t seat) const { return of(seat).dealerChips; }  // where he pays and takes
    Point gs_vAvartarPos(std::uint32_t seat) const { return of(seat).avatar; }
    Point GetMainFirstCardPos(std::uint32_t seat) const { return of(seat).main.card; }

    // A won stake and its payout meet on the seat's take pile.
    Point gs_vPlayerTakeChipPile(std::uint32_t seat) const { return of(seat).takePile; }
    Point gs_vPlayerTakeChip(std::uint32_t seat) const { return of(seat).takePile; }
    Point gs_vPlayerTakeChip2(std::uint32_t seat) const { return of(seat).takePile; }

    // Nothing for a seat, spot or slot that there isn't, or for a bettor who has no slot there.
    Found GetMainCardPos(std::uint32_t seat, std::uint32_t spot) const;
    Found GetOrderToMainChipPos(std::uint32_t seat, std::uint32_t spot, int slot) const;
    Found GetPairChipPos(std::uint32_t seat, std::uint32_t bettorSeat) const;
    Found GetInsuarChipPos(std::uint32_t seat, std::uint32_t bettorSeat) const;  // the owner's without a slot

    // Nobody here calls this.
    Found GetMainChipPos(std::uint32_t seat, std::uint32_t hand, std::uint32_t bettorSeat) const;

private:
    static constexpr std::size_t SPLITS = 3;

    using Slots = std::array<Point, 3>;
    struct Spot {
        Point card;
        Slots chips;
    };
    struct SeatPoints {
        Point dealerChips, avatar, takePile;
        Spot main;
        Slots pair, insurance;
        std::array<std::array<Spot, SPLITS>, SPLITS> waiting;  // by the number of splits, then by spot
    };

    static SeatPoints readSeat(const CGUIManager& layout, std::size_t seat);
    static Found slotOf(const Slots& slots, int slot);
    const SeatPoints& of(std::uint32_t seat) const { return m_vSeat.at(seat - 1); }
    const Spot* spotOf(std::uint32_t seat, std::uint32_t spot) const;

    const TablePieces& m_table;
    Point m_poCardStart, m_poCardGarbage, m_poDealerCard, m_poDealerTakeChipPile, m_poDealerTakeChipPileEnd;
    std::array<SeatPoints, 5> m_vSeat;
};

}  // namespace marovell
