/*
 * Turns a failed condition into a log line and then an exception; a condition that holds costs
 * nothing more.
 */
#include "base/CAssert.h"

#include <stdexcept>

#include "base/CDebug.h"

namespace marovell {

void CAssert(bool condition, std::string_view message) {
    if (condition) return;
    debug("ASSERT", message.empty() ? " " : message);
    throw std::logic_error("ASSERT ERROR : " + std::string(message));
}

}  // namespace marovell
