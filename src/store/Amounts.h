#pragma once

#include <string>

#include "base/BigInt.h"
#include "base/NumberText.h"
#include "core/CCurrencyFormatter.h"

namespace marovell {

// How the store writes what it counts in hundredths.
inline std::string dollarsText(double cents) {  // "4.99", "5", "1.5"
    return numberText(cents / 100);
}
inline std::string chipAmountText(double chips) {  // "3,000,000"
    return CCurrencyFormatter::getInstance().formatNumberByString(BigInt(chips).toString());
}

}  // namespace marovell
