/*
 * Turns a scene's name into a Scene and applies it to answers. named() copies an entry of the
 * table or makes a scene about players, and a prefix narrows it to one request. play() and pause()
 * don't look at the address themselves, so a caller has to ask isOn() first.
 */
#include "service/Scene.h"

#include <nlohmann/json.hpp>
#include <stdexcept>
#include <vector>

#include "platform/Loop.h"
#include "platform/World.h"
#include "service/economy/Situations.h"
#include "service/store/Refusal.h"
#include "service/store/ServiceTexts.h"

namespace marovell {
namespace {

std::string refusal(int code, const std::string& message) {
    return nlohmann::json{{"errorCode", code}, {"errorMsg", message}}.dump();
}

constexpr int closedForParty = 2031;  // with the time that it is about

// Built once, at the first call. Each text in `changes` has to be valid JSON, because play() and
// errorCode() parse it with exceptions on.
const std::vector<Scene>& scenes() {
    static const std::vector<Scene> scenes = {
        {.name = "normal"},
        {.name = "maintenance",
         .request = "checkVersion",
         .changes = R"({"serviceStatus": 1, "maintenanceRemainingTime": 600})"},
        {.name = "update",
         .request = "checkVersion",
         .changes = R"({"versionInfo": {"minAppVersion": "99.0.0", "minAppVersionNum": 99000000}})"},
        {.name = "message",
         .request = "checkVersion",
         .changes = refusal(105, "The tables are being polished. Please come back tonight.")},
        {.name = "messages", .request = "checkVersion", .changes = refusal(105, ""), .words = closedForParty},
        {.name = "refused", .changes = refusal(1, "Refused, as the scene wants it")},
        {.name = "restricted", .request = "authMobile", .changes = R"({"accountStatus": 90})"},
        {.name = "connected", .request = "Auth_Req", .changes = refusal(int(Refusal::alreadyConnected), "")},
        {.name = "card-commands"},
        {.name = "slow", .delay = 5s},
        {.name = "late", .delay = 12s},  // after the waiting overlay of a purchase has gone
        {.name = "busy", .delay = 5s, .moreDelay = 7s},
        {.name = "error", .fate = Scene::Fate::failed},
        {.name = "malformed", .fate = Scene::Fate::malformed},
        {.name = "lost", .fate = Scene::Fate::lost},
        {.name = "unheard", .fate = Scene::Fate::lost, .isHeard = false},
    };
    return scenes;
}

}  // namespace

Scene Scene::named(const std::string& name) {
    // The part before the first colon replaces the entry's own request: "authMobile:maintenance"
    // plays on authMobile instead of checkVersion. The rest is resolved by the same method, so
    // with several colons the outermost prefix wins.
    const std::size_t colon = name.find(':');
    if (colon != name.npos) {
        Scene scene = named(name.substr(colon + 1));
        scene.request = name.substr(0, colon);
        return scene;
    }
    // Situations come before the table, so a name found in both would be about players.
    if (economy::Situations::has(name)) return {.name = name, .aboutPlayers = true};
    // Names are gathered while searching, so that the exception can list them without a second
    // pass.
    std::string names;
    for (const Scene& scene : scenes()) {
        if (scene.name == name) return scene;
        names += (names.empty() ? "" : ", ") + scene.name;
    }
    for (const std::string& other : economy::Situations::names()) names += ", " + other;
    throw std::invalid_argument("there is no scene \"" + name + "\", but: " + names);
}

bool Scene::isOn(std::string_view address) const {
    // Without a slash or colon the search gives npos, and adding 1 wraps to 0, so nothing is cut.
    // "a/authMobile.php" leaves "authMobile.php", of which the part before the first dot is
    // compared.
    address.remove_prefix(address.find_last_of("/:") + 1);
    return request.empty() || address.substr(0, address.find('.')) == request;
}

HttpAnswer Scene::play(HttpAnswer answer) const {
    switch (fate) {
        case Fate::sent:
            if (changes.empty()) return answer;
            // A body that is not a JSON object passes unchanged. The merge goes into nested
            // objects, so "versionInfo" keeps the fields that the scene doesn't name.
            if (auto json = nlohmann::json::parse(answer.body, nullptr, false); json.is_object()) {
                json.merge_patch(nlohmann::json::parse(changes));
                // Comes after the merge, which would otherwise put the scene's empty "errorMsg"
                // over these texts.
                if (words > 0) json["errorMsg"] = ServiceTexts::inAllLanguages(words);
                answer.body = json.dump();
            }
            return answer;
        case Fate::failed:
            return {.status = 500};
        case Fate::malformed:
            // Half a JSON object has lost its closing brace, so it can't be parsed, while the
            // status stays as it was.
            answer.body.resize(answer.body.size() / 2);
            return answer;
        case Fate::lost:
            break;
    }
    return {};
}

Duration Scene::pause() const {
    // The test for zero also prevents a division by zero in the remainder. "busy" waits from 5 s
    // to just under 12 s, as the remainder stays below its 7 s.
    return moreDelay == 0s ? delay : delay + Duration(World::current().loop().random()() % moreDelay.count());
}

int Scene::errorCode() const {
    // Empty changes must be caught before parsing, which would throw on them. Changes without an
    // "errorCode", such as those of "maintenance", give 0.
    return fate == Fate::failed ? 500 : changes.empty() ? 0 : nlohmann::json::parse(changes).value("errorCode", 0);
}

}  // namespace marovell
