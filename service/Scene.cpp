#include "service/Scene.h"

#include <stdexcept>
#include <vector>

namespace marovell {
namespace {

const std::vector<Scene>& scenes() {
    static const std::vector<Scene> scenes = {
        {.name = "normal"},
        {.name = "maintenance",
         .page = "checkVersion.php",
         .changes = {{"serviceStatus", 1}, {"maintenanceRemainingTime", 600}}},
        {.name = "update",
         .page = "checkVersion.php",
         .changes = {{"versionInfo", {{"minAppVersion", "99.0.0"}, {"minAppVersionNum", 99'000'000}}}}},
        {.name = "message",
         .page = "checkVersion.php",
         .changes = {{"errorCode", 105}, {"errorMsg", "The tables are being polished. Please come back tonight."}}},
        {.name = "slow", .delay = 5s},
        {.name = "error", .instead = HttpAnswer{.status = 500}},
        {.name = "malformed", .instead = HttpAnswer{.status = 200, .body = "{\"errorCode\": 0, \"versionIn"}},
        {.name = "lost", .instead = HttpAnswer{}},
    };
    return scenes;
}

}  // namespace

const Scene& Scene::named(const std::string& name) {
    std::string names;
    for (const Scene& scene : scenes()) {
        if (scene.name == name) return scene;
        names += (names.empty() ? "" : ", ") + scene.name;
    }
    throw std::invalid_argument("there is no scene \"" + name + "\", but: " + names);
}

HttpAnswer Scene::play(HttpAnswer answer) const {
    if (instead) return *instead;
    if (!changes.is_null()) {
        auto json = nlohmann::json::parse(answer.body);
        json.merge_patch(changes);
        answer.body = json.dump();
    }
    return answer;
}

}  // namespace marovell
