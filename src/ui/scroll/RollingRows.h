#pragma once

#include <utility>

namespace marovell {

// The arithmetic of a list that shows many entries with few rows, in plain numbers. The rows stand for entries that
// follow each other; when the list moves on, the rows that it leaves behind take the entries that come next.
//
// `offset` is the place of the list's first entry: 0 at the start and negative further on.
class RollingRows {
public:
    RollingRows(int rows, double rowHeight, double viewHeight)
        : m_rows(rows), m_rowHeight(rowHeight), m_viewHeight(viewHeight) {}

    void entries(int entries) { m_entries = entries; }
    void viewHeight(double height) { m_viewHeight = height; }
    void move(double offset);

    // Which row has which entry: the first row the first entry, or the last entry, with the other rows going back from
    // it.
    void countForwards();

    // The entry for which a row stands. It may lie outside of those that there are.
    int entry(int row) const;
    double place(int row) const { return m_offset + entry(row) * m_rowHeight; }

    double length() const { return m_entries * m_rowHeight; }

    // Where a list that was let go comes to rest: on a whole row. Just between two it goes back.
    static double snapped(double offset, double rowHeight);

    // The scales of a row, for lists whose rows grow towards the middle.
    static std::pair<double, double> scale(double place, double centre, double rowWidth, double rowHeight);

    // Nobody here calls this.
    void countBackwards();

private:
    int m_rows;
    double m_rowHeight;
    double m_viewHeight;
    int m_entries = 0;
    double m_offset = 0;
    int m_first = 0;   // the lowest entry that has a row
    int m_origin = 0;  // an entry that falls to the first row
    int m_step = 1;    // from a row's entry to that of the next row
};

}  // namespace marovell
