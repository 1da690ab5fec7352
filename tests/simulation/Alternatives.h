#pragma once

#include <string>

namespace marovell {

// Signs of a screen of which a player sees one at most, such as the rosette at the table that is recommended to him.
// One that stays from the last time tells him two things at once. Alternatives.cpp lists them.
struct Alternatives {
    static std::string seenTogether();  // in the current world; nothing when all is well
};

}  // namespace marovell
