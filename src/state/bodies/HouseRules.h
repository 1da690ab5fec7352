#pragma once

#include <string_view>

namespace marovell {

// Asks for the rules of the free-bet tables, from their lobby or from a table.
struct HouseRules {
    static constexpr std::string_view SHOW = "house_rules_show";
};

}  // namespace marovell
