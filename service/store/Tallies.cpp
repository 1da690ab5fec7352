/*
 * Keeps one row for each player and name, with the period as a mere column: a row of another
 * period reads as 0, and the next write replaces it.
 */
#include "service/store/Tallies.h"

namespace marovell {

Tallies::Tallies(Store& store) : m_store(store) {
    store.prepare("tallies", {{"create table tally (uid integer, name text, period integer not null,"
                               " value integer not null, primary key (uid, name)) without rowid"}});
}

std::int64_t Tally::get() const {
    return m_store.number("select value from tally where uid = ? and name = ? and period = ?",
                          {m_uid, m_name, m_period});
}

void Tally::set(std::int64_t value) const {
    m_store.run("replace into tally values (?, ?, ?, ?)", {m_uid, m_name, m_period, value});
}

std::int64_t Tally::add(std::int64_t more) const {
    // After 3 in period 5, adding 1 in period 6 gives 1.
    const std::int64_t sum = get() + more;
    if (more != 0) set(sum);
    return sum;
}

}  // namespace marovell
