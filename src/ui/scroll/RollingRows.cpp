/*
 * Pairs a few rows with a moving range of entries. move() chooses the lowest entry that has a row,
 * and entry() and place() derive the rest from it, so a new count or window height reaches the
 * rows with the next move().
 */
#include "ui/scroll/RollingRows.h"

#include <algorithm>
#include <cmath>

namespace marovell {

void RollingRows::move(double offset) {
    const double before = std::exchange(m_offset, offset);
    constexpr int spare = 2;
    // All entries have a row at once, so the range needn't move.
    if (m_entries < m_rows - spare) {
        m_first = 0;
        return;
    }

    // The entries that are seen, without what lies beyond the ends.
    const double seen = std::clamp(-offset, 0.0, std::max(length() - m_viewHeight, 0.0));
    const int top = int(std::floor(seen / m_rowHeight));
    const int bottom = int(std::ceil((seen + m_viewHeight) / m_rowHeight)) - 1;
    const int lowest = std::min(bottom - m_rows + 1, top);
    // The spare rows go where the list is heading. With 14 rows of 100, 50 entries and a window of
    // 600, an offset of -1050 shows entries 10 to 16: moving on, the rows take 10 to 23, and
    // moving back 3 to 16.
    m_first = offset < before ? top : offset > before ? lowest : std::clamp(m_first, lowest, top);
}

void RollingRows::countForwards() {
    m_first = m_origin = 0;
    m_step = 1;
}

void RollingRows::countBackwards() {
    m_first = m_entries - m_rows;
    m_origin = m_entries - 1;
    m_step = -1;
}

int RollingRows::entry(int row) const {
    // A row's entries lie m_rows apart, so it keeps its entry while that is in range. With 14 rows
    // from entry 10, row 3 gives -7, which becomes 7 and so entry 17. The remainder can be
    // negative, hence the correction.
    const int turn = (m_origin + m_step * row - m_first) % m_rows;
    return m_first + (turn < 0 ? turn + m_rows : turn);
}

double RollingRows::snapped(double offset, double rowHeight) {
    // With rows of 100, -150 goes back to -100, and -151 goes on to -200.
    return -std::ceil(std::abs(offset) / rowHeight - 0.5) * rowHeight;
}

std::pair<double, double> RollingRows::scale(double place, double centre, double rowWidth, double rowHeight) {
    const bool isAbove = place < rowHeight;
    const double distance = isAbove ? centre - place : place + rowHeight - centre;
    const double shrink = isAbove ? 0.4 : 0.6;
    return {1 - shrink * distance / (centre + rowHeight), 1 - shrink * distance / (centre + rowWidth)};
}

}  // namespace marovell
