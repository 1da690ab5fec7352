#pragma once

#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

#include "service/rules/Money.h"
#include "service/store/Store.h"

namespace marovell {

// What lies undecided at the tables: chips, and the tickets that opened tournaments which still run.
class OpenStakes {
public:
    static constexpr std::string_view inChips;  // in place of a ticket's id

    struct Stake {
        std::int64_t uid;
        std::string ticket;
        std::int64_t amount;
    };

    explicit OpenStakes(Store& store);

    void add(std::int64_t uid, std::string_view ticket, std::int64_t amount);  // below 0 what is decided
    Money chips(std::int64_t uid) const;
    bool any() const;
    std::vector<Stake> takeAll();

private:
    Store& m_store;
};

}  // namespace marovell
