/*
 * Waits out a fixed time first and then for the viewers still in m_viewers. Each ready or leaving
 * viewer is struck off, and the last one ends the phase, but not before the time is over.
 */
#include "service/tables/phases/Showing.h"

namespace marovell::tables {

Showing::Showing(Room& room, Ready awaited, Room::Guests viewers, Duration time, std::optional<Duration> patience)
    : Phase(room), m_awaited(awaited), m_viewers(std::move(viewers)), m_time(time), m_patience(patience) {
    std::erase_if(m_viewers, [](const auto& viewer) { return !viewer->person(); });
}

void Showing::begin() {
    m_alarm.set(m_time, [this] { timeOver(); });
}

void Showing::timeOver() {
    m_timeOver = true;
    if (m_viewers.empty()) return onDone();
    // Without patience the limit is 0 s, so only the tutorial really waits here.
    m_patience ? doneAfter(*m_patience) : limitTime(0s, [this] { onDone(); });
}

void Showing::ready(Guest& guest, Ready state) {
    if (state != m_awaited) return;
    const bool awaited = std::erase_if(m_viewers, [&](const auto& viewer) { return viewer.get() == &guest; });
    if (awaited && m_timeOver && m_viewers.empty()) doneAfter(0s);
}

}  // namespace marovell::tables
