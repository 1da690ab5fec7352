#pragma once

#include <span>
#include <string_view>

#include "driver/Script.h"

namespace marovell {

// What a line of a script can begin with. It takes its words, and throws when it can't be done.
struct Verb {
    std::string_view name;
    void (*run)(Script& script, Words& words);
};
using Verbs = std::span<const Verb>;

// Each in a file of its own; docs/scripts.md tells of them all.
Verbs fingerVerbs();
Verbs sightVerbs();
Verbs courseVerbs();
Verbs deviceVerbs();
Verbs serviceVerbs();
Verbs tableVerbs();

}  // namespace marovell
