/*
 * Turns the table's layout into plain points at construction, and afterwards answers from those
 * without reading the layout again. What does change is asked of the table at each lookup: whether
 * a seat has a player, how often he has split and which chip slot a bettor holds there. Lookups of
 * a hand go through spotOf, those of a chip end in slotOf, and both give nothing rather than a
 * wrong point. The table is held by reference and must outlive this object. Seats, spots and
 * layout names count from 1, arrays and chip slots from 0.
 */
#include "pieces/CGameUIPos.h"

#include "base/CDebug.h"
#include "pieces/Props.h"
#include "pieces/TablePieces.h"
#include "pieces/seats/CGamePlayer.h"
#include "ui/layout/CGUIManager.h"

namespace marovell {

namespace {

// From a point of the layout to the point of a piece.
constexpr Point toChip{-CGameUIPos::CHIPWIDTH_HALF, -CGameUIPos::CHIPHEIGHT_HALF};
// Down by half a card, from the upper left corner to the middle of the left edge.
constexpr Point toCard{0, CCardGroup::FULL.height / 2};
// Waiting cards are laid out by the middle of their top edge, hence the additional half width to
// the left.
constexpr Point toWaitingCard{-CCardGroup::WAITING.width / 2, CCardGroup::WAITING.height / 2};
constexpr Point toShoe{CCardGroup::FULL.width / 2, 0};

Point layoutPoint(const CGUIManager& layout, const std::string& group, const std::string& id, Point shift) {
    // A coordinate that is not a number counts as 0; otherwise it would spread through the sums
    // below.
    const auto written = [](double number) { return std::isnan(number) ? 0 : number; };
    const SControlInfo& info = *layout.getParentChildInfo(group, id);
    return {written(info.nX) + shift.x, written(info.nY) + shift.y};
}

Point tablePoint(const CGUIManager& layout, const std::string& id, Point shift = {}) {
    return layoutPoint(layout, "gameuiposition", id, shift);
}

}  // namespace

CGameUIPos::CGameUIPos(const CGUIManager& layout, const TablePieces& table)
    : m_table(table),
      m_poCardStart(tablePoint(layout, "startcard", toShoe)),
      m_poCardGarbage(tablePoint(layout, "cardposend")),
      m_poDealerCard(tablePoint(layout, "dealercardpos", toCard)),
      m_poDealerTakeChipPile(tablePoint(layout, "dealerchippile", toChip)),
      m_poDealerTakeChipPileEnd(tablePoint(layout, "dealerchippile_end", toChip)) {
    for (std::size_t seat = 1; seat <= m_vSeat.size(); ++seat) m_vSeat[seat - 1] = readSeat(layout, seat);
}

CGameUIPos::SeatPoints CGameUIPos::readSeat(const CGUIManager& layout, std::size_t seat) {
    using std::to_string;
    const std::string group = "cardchippos" + to_string(seat);
    const auto point = [&](const std::string& id, Point shift) {
        // The group has an entry under its own name, and its children are placed relative to that.
        // With the group at (100, 200), a chip at (30, 10) and toChip, the inner call gives (88,
        // 189) and the outer one (118, 199).
        return layoutPoint(layout, group, id, layoutPoint(layout, group, group, shift));
    };
    const auto slots = [&](const std::string& id) {
        return Slots{point(id + "1", toChip), point(id + "2", toChip), point(id + "3", toChip)};
    };
    SeatPoints points{.dealerChips = tablePoint(layout, "dealerchippos" + to_string(seat), toChip),
                      .avatar = tablePoint(layout, "avartarpos" + to_string(seat)),
                      .takePile = tablePoint(layout, "playerchippile" + to_string(seat), toChip),
                      .main = {point("card_main", toCard), slots("chip_main")},
                      .pair = slots("chip_pair"),
                      .insurance = slots("chip_insuar"),
                      .waiting = {}};
    // Fills a triangle: one spot for one split, two for two, three for three. The other entries
    // stay zero, and spotOf never hands them out. Two splits and spot 1 read "card_sp21" and
    // "chip_sp21" into waiting[1][0].
    for (std::size_t splits = 1; splits <= SPLITS; ++splits) {
        for (std::size_t spot = 1; spot <= splits; ++spot) {
            const std::string both = to_string(splits) + to_string(spot);
            // With a single split the card's name has one digit, "card_sp1", but the chips' names
            // still have both, "chip_sp11" and a slot number.
            points.waiting[splits - 1][spot - 1] = {point("card_sp" + (splits == 1 ? "1" : both), toWaitingCard),
                                                    slots("chip_sp" + both)};
        }
    }
    return points;
}

const CGameUIPos::Spot* CGameUIPos::spotOf(std::uint32_t seat, std::uint32_t spot) const {
    const CGamePlayer* player = m_table.seat(seat);
    if (!player) return nullptr;
    // Spot 0 counts as the hand in play too.
    if (spot <= 1) return &of(seat).main;
    const std::uint32_t splits = player->gs_uiSplitCount();
    // With 2 splits, spot 3 gives waiting[1][1] and spot 4 nothing. Without splits, a spot from 2
    // on fails the second test, so the index splits - 1 is never formed from 0.
    return splits <= SPLITS && spot <= splits + 1 ? &of(seat).waiting[splits - 1][spot - 2] : nullptr;
}

CGameUIPos::Found CGameUIPos::slotOf(const Slots& slots, int slot) {
    // The slot is signed, so that a negative one is turned away here instead of becoming a huge
    // index.
    if (slot >= 0 && slot < std::ssize(slots)) return slots[std::size_t(slot)];
    debug("ERROR", "no point for the chip slot ", slot);
    return {};
}

CGameUIPos::Found CGameUIPos::GetMainCardPos(std::uint32_t seat, std::uint32_t spot) const {
    // A missing spot is passed on without a log entry, unlike in the chip lookup below.
    const Spot* found = spotOf(seat, spot);
    return found ? found->card : Found();
}

CGameUIPos::Found CGameUIPos::GetOrderToMainChipPos(std::uint32_t seat, std::uint32_t spot, int slot) const {
    if (const Spot* found = spotOf(seat, spot)) return slotOf(found->chips, slot);
    debug("ERROR", "seat ", seat, " has no chips at spot ", spot);
    return {};
}

CGameUIPos::Found CGameUIPos::GetMainChipPos(std::uint32_t seat, std::uint32_t hand, std::uint32_t bettorSeat) const {
    const CGamePlayer* player = m_table.seat(seat);
    const int slot = player ? player->GetMainPlayerOrder(hand, bettorSeat) : BetSlots::NONE;
    if (slot != BetSlots::NONE) return GetOrderToMainChipPos(seat, hand, slot);
    debug("ERROR", "the bettor of seat ", bettorSeat, " has no chips on seat ", seat, ", hand ", hand);
    return {};
}

CGameUIPos::Found CGameUIPos::GetPairChipPos(std::uint32_t seat, std::uint32_t bettorSeat) const {
    const CGamePlayer* player = m_table.seat(seat);
    // An empty seat gives nothing silently, while a slot outside 0 to 2 is logged by slotOf.
    return player ? slotOf(of(seat).pair, player->GetPairPlayerOrder(bettorSeat)) : Found();
}

CGameUIPos::Found CGameUIPos::GetInsuarChipPos(std::uint32_t seat, std::uint32_t bettorSeat) const {
    const CGamePlayer* player = m_table.seat(seat);
    return player ? slotOf(of(seat).insurance, player->GetInsuarOrder(bettorSeat)) : Found();
}

}  // namespace marovell
