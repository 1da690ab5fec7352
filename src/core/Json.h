#pragma once

#include <nlohmann/json_fwd.hpp>
#include <string_view>

namespace marovell {

// Reads what a server has sent. It is discarded when it is no JSON, or nested so deeply that nobody could handle it.
nlohmann::json parseJson(std::string_view text);

}  // namespace marovell
