#include "service/Scene.h"

#include <stdexcept>
#include <vector>

namespace marovell {
namespace {

// A notice in several languages, with the time that it is about.
const nlohmann::json messages = {
    {"default", "The casino is closed for a private party.{2026-01-01 18:00:00}{2026-01-02 02:30:00}"},
    {"de", "Das Casino ist heute für eine Feier geschlossen.{2026-01-01 18:00:00}{2026-01-02 02:30:00}"},
};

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
        {.name = "messages",
         .page = "checkVersion.php",
         .changes = {{"errorCode", 105}, {"errorMsg", messages.dump()}}},
        {.name = "refused", .changes = {{"errorCode", 1}, {"errorMsg", "Refused, as the scene wants it"}}},
        {.name = "restricted", .page = "authMobile.php", .changes = {{"accountStatus", 90}}},
        {.name = "slow", .delay = 5s},
        {.name = "error", .instead = HttpAnswer{.status = 500}},
        {.name = "malformed", .instead = HttpAnswer{.status = 200, .body = "{\"errorCode\": 0, \"versionIn"}},
        {.name = "lost", .instead = HttpAnswer{}},
    };
    return scenes;
}

}  // namespace

Scene Scene::named(const std::string& name) {
    const std::size_t colon = name.find(':');
    if (colon != name.npos) {
        Scene scene = named(name.substr(colon + 1));
        scene.page = "/" + name.substr(0, colon) + ".php";
        return scene;
    }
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
