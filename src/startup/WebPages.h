#pragma once

#include <string>
#include <string_view>

#include "platform/network/Http.h"

namespace marovell {

// The web server's pages for accounts and what belongs to them.
struct WebPages {
    // Below the address that the version check gave, and always by https.
    static std::string address(std::string_view page);

    // Anywhere on the web server that the game was started with; the path begins with "/".
    static std::string onServer(std::string_view path);

    // Asks for an account: that of a player of the social network, or for nobody's id a new one for a guest.
    static HttpRequest join(const std::string& socialId, const std::string& socialToken);

    // Signs in with the account that the app record names. The device token is for notifications; it may be empty.
    static HttpRequest auth(const std::string& deviceToken);

    // An answer as the log may show it: without the tokens.
    static std::string withoutSecrets(const std::string& answer);
};

}  // namespace marovell
