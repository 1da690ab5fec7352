#pragma once

#include "driver/Script.h"
#include "nonsense/GoBetween.h"

namespace marovell {

// Some minutes of the real game while one of its servers talks nonsense: the game server at the tables, or the platform
// server everywhere else. The player presses what he finds. Then the connection ends, and he must be able to leave the
// table, or to get home. The seed decides everything, first of all which server it is and the kind of table.
//
// The game may show nonsense too, log errors, and end a handler with an assertion. Any other error that a handler
// raises is a fault. What is worse ends the program: the sanitizers see to crashes and runaway memory, an alarm to
// endless loops.
class Ordeal {
public:
    explicit Ordeal(std::uint64_t seed, bool tellsStory = false);
    ~Ordeal();

    std::string run(Duration time);  // what went wrong; empty when all is well
    const GoBetween::Count& count() const { return m_goBetween.count(); }

private:
    void play();
    bool leaveTable();
    void roam();
    bool comeHome();
    void pressAny();
    bool press(std::string_view name);
    void let(Duration time);
    void tell(std::string_view who, std::string_view what);

    const std::uint64_t m_seed;
    const bool m_tellsStory;
    const GoBetween::Server m_server = m_seed % 2 == 0 ? GoBetween::Server::game : GoBetween::Server::platform;
    Dice m_dice{m_seed};
    Script m_game;
    GoBetween m_goBetween{m_game.playground(), m_dice, m_server};
    std::string m_faults;
};

}  // namespace marovell
