#pragma once

#include <cstdint>
#include <string>

#include "driver/Story.h"
#include "simulation/Census.h"

namespace marovell {

// A number that decides everything in one simulation.
struct Seed {
    std::uint64_t number;

    // Runs the simulation. Tells what went wrong, left objects in memory too; nothing when all is well. With `repeats`
    // it runs at least twice, and must go the same way.
    std::string fault(Census& census, bool repeats) const;

    // Runs as many from the first one on, in so many processes. Prints which fail, and tells whether none did.
    static bool runMany(std::uint64_t first, std::uint64_t count, std::size_t atOnce, Census& census,
                        bool repeats = false);

    // Runs it again and prints all that happened. Tells whether all was well.
    bool tell(Story::Detail detail) const;
};

}  // namespace marovell
