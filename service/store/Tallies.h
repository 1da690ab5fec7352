#pragma once

#include <cstdint>
#include <string>

#include "service/store/Store.h"

namespace marovell {

// A number that is kept for a player under a name; 0 at first. One with a period, such as a day or a week, holds only
// for that period and is 0 again in the next.
class Tally {
public:
    std::int64_t get() const;
    void set(std::int64_t value) const;
    std::int64_t add(std::int64_t more = 1) const;  // tells the sum

private:
    friend class Tallies;
    Tally(Store& store, std::int64_t uid, std::string name, std::int64_t period)
        : m_store(store), m_uid(uid), m_name(std::move(name)), m_period(period) {}

    Store& m_store;
    std::int64_t m_uid;
    std::string m_name;
    std::int64_t m_period;
};

// Keeps the tallies of all players: tallies(uid, "starts", today).add();
class Tallies {
public:
    explicit Tallies(Store& store);

    Tally operator()(std::int64_t uid, std::string name, std::int64_t period = 0) const {
        return {m_store, uid, std::move(name), period};
    }

private:
    Store& m_store;
};

}  // namespace marovell
