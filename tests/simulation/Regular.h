#pragma once

#include <cstddef>
#include <string>

#include "simulation/Habits.h"
#include "simulation/Simulation.h"

namespace marovell {

// A player to whom nothing happens and who does the same again and again, to show what stays in memory. The practice
// service is in the same program, and so is measured too.
class Regular {
public:
    Regular();

    // How many more objects are in memory after one more game, from the sign-in to the sign-out.
    int growthOfAGame();

    // Plays at tables of all kinds in turn, and prints what is in memory at home. Tells what is more after the last
    // than after the first five.
    std::string visitTables(int count);

    // Runs each errand of the habits three times, and names the nodes that have got more children by the third.
    std::string repeatErrands();

private:
    struct Memory {
        std::size_t bytes = 0, objects = 0, nodes = 0, textures = 0;
    };

    using Children = std::map<std::string, std::size_t>;  // how many a node has, by the names from the stage down to it

    void runErrand(const Habits::Names& errand);
    Children countChildren();
    void visit(int channel, Duration time);
    void forgetRecords();
    Memory measure(int tables);

    Census m_census;
    Simulation m_simulation{{.keepsDocuments = false}, m_census};
    SimulatedPlayer& m_player = m_simulation.players().front();
};

}  // namespace marovell
