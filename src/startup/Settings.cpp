#include "startup/Settings.h"

#include <nlohmann/json.hpp>
#include <stdexcept>

#include "platform/Platform.h"
#include "platform/World.h"
#include "platform/storage/Files.h"

namespace marovell {

Settings Settings::read() {
    const Files& files = World::current().platform().files;
    const Path file = files.programFolder / "settings.json";
    const auto json = nlohmann::json::parse(files.read(file).value_or(""), nullptr, false);
    if (!json.is_object()) throw std::runtime_error("can't read " + file.string());
    return {
        .platformHost = json.value("platformHost", ""),
        .testHost = json.value("testHost", ""),
        .bundleId = json.value("bundleId", ""),
        .storeKey = json.value("storeKey", ""),
        .pushProjectId = json.value("pushProjectId", ""),
        .facebookAppId = json.value("facebookAppId", ""),
        .debugHost = json.value("debugHost", ""),
        .debugPort = json.value("debugPort", 0),
    };
}

}  // namespace marovell
