/*
 * Bad syntax and excessive depth both end in a discarded value, so callers check once and catch
 * neither.
 */
#include "core/Json.h"

#include <nlohmann/json.hpp>

namespace marovell {

nlohmann::json parseJson(std::string_view text) {
    constexpr int deepest = 64;
    struct TooDeep {};
    const auto check = [](int depth, nlohmann::json::parse_event_t, const nlohmann::json&) {
        // Returning false would merely drop this value and parse on; throwing ends the parse.
        if (depth > deepest) throw TooDeep();
        return true;
    };
    try {
        return nlohmann::json::parse(text, check, false);
    } catch (const TooDeep&) {
        return nlohmann::json::value_t::discarded;
    }
}

}  // namespace marovell
