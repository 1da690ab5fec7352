#pragma once

#include <string>

namespace marovell {

// Tells the player that the session can't go on. The alert's button leads back to the sign-in page.
struct FirstPageAlert {
    static void show(const std::string& message, const std::string& title = "Go to the first page.");
};

}  // namespace marovell
