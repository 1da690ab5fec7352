#pragma once

#include <cstddef>
#include <deque>
#include <vector>

namespace marovell {

// How the prize slot's reel moves, tick by tick. It turns until it may stop, slows down as the prize comes near, runs
// past it, swings back and forth, and rests with the prize at 0. Items are counted from the lowest at the start.
class SlotReel {
public:
    SlotReel(std::size_t items, std::size_t prize);

    void tick();
    void allowStop() { m_bStopTime = true; }

    double y(std::size_t item) const { return m_y[item]; }
    bool isPrizeInSight() const;  // and it won't go round again
    bool hasLanded() const;

private:
    void turn();
    void brake();
    void swing();
    void beginSwing(std::size_t swing);
    void moveAll(double down);

    std::vector<double> m_y;
    std::deque<std::size_t> m_order;  // the lowest first
    const std::size_t m_prize;
    double m_oSlotSpeed = 45, m_oSpeedAccel = 1;  // units a tick, and what it loses in one
    bool m_bStopTime = false, m_bSelectSlot = false, m_isSwinging = false;
    std::size_t m_swing = 0;
};

}  // namespace marovell
