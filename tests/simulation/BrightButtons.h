#pragma once

#include <map>
#include <memory>

#include "platform/Loop.h"

namespace marovell {

class Node;
class SimulatedPlayer;
class Simulation;
struct Life;

// Watches that whatever button looks bright takes a touch.
class BrightButtons {
public:
    explicit BrightButtons(Simulation& simulation, SimulatedPlayer& player)
        : m_simulation(simulation), m_player(player) {}

    // Throws when he has seen a button for a while that takes no touch, though it looks as if it would.
    bool check();  // true while it has to look again soon

private:
    struct Suspect {
        std::shared_ptr<const Life> life;
        Duration since;
    };

    Simulation& m_simulation;
    SimulatedPlayer& m_player;
    std::map<const Node*, Suspect> m_suspects;
    Duration m_lastLook{0};  // at these
};

}  // namespace marovell
