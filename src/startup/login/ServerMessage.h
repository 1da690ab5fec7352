#pragma once

#include <string>
#include <string_view>

namespace marovell {

// What the web server tells the players while nobody can play.
struct ServerMessage {
    // The text to show of a message, which may be there in several languages:
    //     {"default": "Closed for a party.{2026-01-01 18:00:00}{2026-01-02 02:30:00}", "de": ...}
    // The two times are in GMT; they are shown in the time of the device. Empty when there is nothing to tell.
    static std::string textOf(const std::string& message, std::string_view language);
};

}  // namespace marovell
