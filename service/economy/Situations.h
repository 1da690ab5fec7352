#pragma once

#include <cstdint>
#include <string>
#include <vector>

namespace marovell::economy {

class Economy;

// The scenes that are about a player: each changes his stored records so that the ordinary rules then bring about what
// a developer wants to see. Unless it is about them, the tutorial and today's bonuses count as done.
struct Situations {
    static bool has(const std::string& name);
    static std::vector<std::string> names();  // a number is written as N

    static void stage(Economy& economy, std::int64_t uid, const std::string& name);
};

}  // namespace marovell::economy
