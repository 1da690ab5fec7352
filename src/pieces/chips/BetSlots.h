#pragma once

#include <array>
#include <optional>

#include "pieces/chips/SChips.h"

namespace marovell {

// The three heaps of one betting zone: of a hand, of a seat's pair bets or of its insurance. The first is kept for the
// seat's own player; the others go to whoever comes first. A bettor is named by his own seat.
class BetSlots {
public:
    static constexpr int COUNT = 3, NONE = -1;

    // Which slot is drawn over the others.
    enum class OnTop { owner, last };

    BetSlots(TablePieces& table, std::uint32_t seat, Container& layer, OnTop onTop);

    int order(std::uint32_t bettor) const;  // NONE when he has no slot
    SChips* find(std::uint32_t bettor) const;
    bool hasRoomFor(std::uint32_t bettor) const { return find(bettor) || freeFor(bettor) != NONE; }

    // Adds to the bettor's chips. Where he has none yet he is given a slot, and then `point` is asked where it lies. An
    // amount of 0 only keeps the slot for him. Nothing when there is no room.
    using PointOf = std::function<std::optional<Point>()>;
    SChips* add(std::uint32_t bettor, const BigInt& amount, const PointOf& point);

    void clear();
    void destroy();

    SChips& operator[](int order) const { return *m_slots.at(std::size_t(order)); }
    auto begin() const { return m_slots.begin(); }
    auto end() const { return m_slots.end(); }

    // Nobody here calls this.
    bool occupied() const;

private:
    int freeFor(std::uint32_t bettor) const;

    std::uint32_t m_seat;
    std::array<std::shared_ptr<SChips>, COUNT> m_slots;
};

}  // namespace marovell
