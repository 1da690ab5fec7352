#pragma once

#include <cstdint>

namespace marovell::rules {

// An amount in hundredths of a chip, as on the wire. Bets are whole chips, so their halves are exact.
using Money = std::int64_t;

constexpr Money chip = 100;

}  // namespace marovell::rules
