/*
 * Hands the heaps of one betting zone to bettors and finds them again by seat number. Who holds a
 * slot is kept in the heap itself: add() takes a slot by writing the seat there, and clear() frees
 * it by setting the seat back to 0. The heaps are made once and used again until destroy().
 */
#include "pieces/chips/BetSlots.h"

#include "base/CDebug.h"

namespace marovell {

BetSlots::BetSlots(TablePieces& table, std::uint32_t seat, Container& layer, OnTop onTop) : m_seat(seat) {
    for (auto& slot : m_slots) slot = SChips::Make(table, layer, {});
    // Each heap is made on top of those before it, so after the reversal slot 0 is the one drawn
    // last.
    if (onTop == OnTop::owner) std::ranges::reverse(m_slots);
}

int BetSlots::order(std::uint32_t bettor) const {
    const auto found =
        std::ranges::find(m_slots, bettor, [](const auto& slot) { return slot->gs_uiBetPlayerSeatId(); });
    // Free slots carry seat 0, so a search for bettor 0 would find one of them.
    return bettor == 0 || found == m_slots.end() ? NONE : int(found - m_slots.begin());
}

SChips* BetSlots::find(std::uint32_t bettor) const {
    const int found = order(bettor);
    return found == NONE ? nullptr : &(*this)[found];
}

bool BetSlots::occupied() const {
    return !std::ranges::all_of(m_slots, &SChips::IsEmpty);
}

int BetSlots::freeFor(std::uint32_t bettor) const {
    // Not tested for being empty: add() gives slot 0 to nobody else, and asks only when the owner
    // has no slot yet.
    if (bettor == m_seat) return 0;
    for (int guest = 1; guest < COUNT; ++guest) {
        if ((*this)[guest].IsEmpty()) return guest;
    }
    return NONE;
}

SChips* BetSlots::add(std::uint32_t bettor, const BigInt& amount, const PointOf& point) {
    if (!hasRoomFor(bettor)) {
        debug("ERROR", "no chip slot on seat ", m_seat, " for the bettor of seat ", bettor);
        return nullptr;
    }
    SChips* slot = find(bettor);
    if (!slot) {
        slot = &(*this)[freeFor(bettor)];
        slot->gs_uiBetPlayerSeatId(bettor);
        // Before the money, because a pile stacks its chips at the anchor only when its amount
        // changes.
        if (const auto home = point()) slot->SetChipAnchor(*home);
    }
    slot->AddChipMoney(amount);
    return slot;
}

void BetSlots::clear() {
    for (const auto& slot : m_slots) slot->clear();
}

void BetSlots::destroy() {
    for (const auto& slot : m_slots) slot->Destroy();
}

}  // namespace marovell
