#pragma once

#include <string_view>

namespace marovell {

// Ends the running handler when something that must hold doesn't: logs the message and throws a std::logic_error.
void CAssert(bool condition, std::string_view message = {});

}  // namespace marovell
