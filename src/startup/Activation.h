#pragma once

#include <cstdint>
#include <memory>

#include "platform/Owner.h"

namespace marovell {

class Stage;

// What the game does when the program goes to the background and comes back. It is silent there, and outside of a game
// the engine rests. iOS stops a game, too, and after some minutes the table's messages are dropped; a player who
// returns then goes on with the next hand. Android lets it go on, and so do all others.
class Activation : public Owner {
public:
    Activation();

    // The engine that is meant from now on; once it is disposed there is none.
    void engine(Stage& engine);

private:
    void activate();
    void deactivate();
    void appDeactivated_iOS();
    void restEngine() const;

    bool hasEngine() const { return m_engine && m_engine->alive; }

    std::shared_ptr<const Life> m_engine;
    std::uint32_t m_nSuspendTimer = 0;
};

}  // namespace marovell
