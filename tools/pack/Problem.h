#pragma once

#include <set>
#include <stdexcept>
#include <string>

namespace marovell::pack {

// Something in the sources that has to be mended: one line that says where and what.
class Problem : public std::runtime_error {
public:
    Problem(const std::string& where, const std::string& what) : std::runtime_error(where + ": " + what) {}
};

// All of them in a stable order.
using Problems = std::set<std::string>;

}  // namespace marovell::pack
