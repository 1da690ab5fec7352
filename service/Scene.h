#pragma once

#include <nlohmann/json.hpp>
#include <optional>
#include <string>

#include "platform/Http.h"
#include "platform/Loop.h"

namespace marovell {

// Something that a developer or a test wants to see: what the practice service does differently while the scene plays.
struct Scene {
    std::string name;
    std::string page = {};                   // the only page that plays it; empty for all
    nlohmann::json changes = {};             // laid over the page's own answer
    Duration delay{0};                       // before each answer
    std::optional<HttpAnswer> instead = {};  // in place of each answer; one without a status closes the connection

    // The scene of a name; "authMobile:lost" plays "lost" on that page alone. Throws std::invalid_argument, with the
    // names of all, when there is none.
    static Scene named(const std::string& name);

    bool isOn(const std::string& path) const { return path.ends_with(page); }

    // What becomes of a page's answer.
    HttpAnswer play(HttpAnswer answer) const;
};

}  // namespace marovell
