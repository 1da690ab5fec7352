/*
 * Moves the items of a reel by numbers alone; y grows downwards, and the prize comes to rest at 0.
 * Each tick either turns the reel or swings it. turn() carries items from the bottom to the top,
 * waits for the prize to be the highest, and then brakes; past the overshoot three swings follow.
 */
#include "table/tournament/slot/SlotReel.h"

#include <algorithm>

namespace marovell {

namespace {

constexpr double itemPitch = 230, belowWindow = 264, prizeInSight = -220, overshoot = 50;

// While the prize is between two places, the reel slows down to a speed.
struct Brake {
    double from, to, slowest, force;
};
constexpr Brake brakes[] = {{-1500, -1000, 25, 0.5}, {-1000, -200, 15, 0.7}, {-200, 0, 5, 1}};

// Each goes on until the prize has passed a place.
struct Swing {
    double direction, speed, slowest, until;
};
constexpr Swing swings[] = {{-1, 30, 10, -5}, {1, 20, 5, 0}, {-1, 10, 3, 0}};
constexpr double swingFriction = 0.01;

}  // namespace

SlotReel::SlotReel(std::size_t items, std::size_t prize) : m_prize(prize) {
    for (std::size_t item = 0; item < items; ++item) {
        // Item 0 starts at 0, item 1 at -230, and so on upwards, so the front of m_order is the
        // lowest.
        m_y.push_back(-itemPitch * double(item));
        m_order.push_back(item);
    }
}

bool SlotReel::isPrizeInSight() const {
    return m_bSelectSlot && y(m_prize) > prizeInSight;
}

bool SlotReel::hasLanded() const {
    return m_swing == std::size(swings);
}

void SlotReel::tick() {
    if (!hasLanded()) m_isSwinging ? swing() : turn();
}

void SlotReel::turn() {
    moveAll(m_oSlotSpeed);
    if (const std::size_t lowest = m_order.front(), highest = m_order.back(); y(lowest) > belowWindow) {
        m_y[lowest] = y(highest) - itemPitch;
        m_order.pop_front();
        m_order.push_back(lowest);
        // Asks for the item that was highest before the move. With eleven items it is then near
        // -2036, so all the braking bands are still ahead of it.
        if (m_bStopTime && highest == m_prize) m_bSelectSlot = true;
    }
    if (m_bSelectSlot) y(m_prize) < overshoot ? brake() : beginSwing(0);
}

void SlotReel::brake() {
    for (const Brake& band : brakes) {
        // The bands don't overlap, so at most one applies in a tick.
        if (y(m_prize) <= band.from || y(m_prize) >= band.to || m_oSlotSpeed <= band.slowest) continue;
        m_oSpeedAccel = std::max(m_oSpeedAccel - band.force, band.force);
        m_oSlotSpeed -= m_oSpeedAccel;
    }
}

void SlotReel::beginSwing(std::size_t swing) {
    m_isSwinging = true;
    m_swing = swing;
    m_oSpeedAccel = 0;
    // The last swing ends a little past 0, so the prize is set there exactly.
    if (hasLanded()) m_y[m_prize] = 0;
    m_oSlotSpeed = hasLanded() ? 0 : swings[swing].speed;
}

void SlotReel::swing() {
    const Swing& now = swings[m_swing];
    m_oSlotSpeed = std::max(m_oSlotSpeed - m_oSpeedAccel, now.slowest);
    moveAll(now.direction * m_oSlotSpeed);
    // Multiplying by the direction lets one test serve both ways: at -6 the first swing gives (-6
    // + 5) * -1 = 1, and is over.
    if ((y(m_prize) - now.until) * now.direction > 0) beginSwing(m_swing + 1);
    m_oSpeedAccel += swingFriction;
}

void SlotReel::moveAll(double down) {
    for (double& place : m_y) place += down;
}

}  // namespace marovell
