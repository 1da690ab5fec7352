#pragma once

#include <map>
#include <string>

#include "platform/Loop.h"

namespace marovell {

class Simulation;
class SimulatedPlayer;

// Reads what the screens say of persons, leagues and counts, and reports where two places that a player sees differ:
// with each other, or in calm with the service's books. Truths.cpp has the table of what is read where. A screen may
// follow a little later than another, while he looks at it.
class Truths {
public:
    void compare(Simulation& simulation, SimulatedPlayer& player);  // is called again and again

private:
    struct Doubt {
        std::string contradiction;
        Duration lastSeen;
        Duration seenFor{0};
        bool isTold = false;
    };
    void weigh(Simulation& simulation, const std::string& topic, const std::string& contradiction);

    std::map<std::string, Doubt> m_doubts;  // by who sees what, and where; until he sees the truth there
};

}  // namespace marovell
