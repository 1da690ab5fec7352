#pragma once

#include <string_view>

namespace marovell {

// Writes a line into the log of the test server, if there is one. Nobody waits for an answer.
struct CSendErrorMessage {
    static void Send(std::string_view message);
};

}  // namespace marovell
