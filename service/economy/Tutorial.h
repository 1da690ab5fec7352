#pragma once

#include <string>

#include "service/economy/Area.h"

namespace marovell::economy {

// How far a player is with the guided first game and with the guide to round tournaments.
class Tutorial : Area {
public:
    static constexpr auto firstGame = "TT_BLACKJACK";
    static constexpr auto roundGuide = "TT_BLACKJACK_RT";
    static constexpr int complete = 1;

    using Area::Area;

    int status(std::int64_t uid, const std::string& key) const;
    void setStatus(std::int64_t uid, const std::string& key, int status);

    void beginAnew(std::int64_t uid);             // he has signed in: what he left unreported is offered again
    void ask(std::int64_t uid);                   // for the table of the first game
    void promise(std::int64_t uid, Money prize);  // he has been dealt a hand there

    // Takes the client's report and tells the status that is kept. That of the first game brings its rewards, however
    // he has left it, each once. Whoever declines it misses them, also if he had begun it before he last signed in.
    int report(std::int64_t uid, const std::string& key, int status);
};

}  // namespace marovell::economy
