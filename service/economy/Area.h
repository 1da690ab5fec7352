#pragma once

#include <cstdint>

#include "service/rules/Money.h"

namespace marovell::economy {

class Economy;

// One concern of the economy. It keeps what lasts in the store, and reaches the others through the
// whole. Its calls belong in a transaction; one that can't be done throws Refused.
class Area {
public:
    explicit Area(Economy& economy) : m_economy(economy) {}

protected:
    Economy& m_economy;
};

}  // namespace marovell::economy
