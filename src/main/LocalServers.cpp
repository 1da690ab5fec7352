/*
 * Keeps what a game must know of a practice service in a record that can be passed on as a JSON
 * file. The record is taken from a service by of, saved by write and restored by read with the
 * same four entries.
 */
#include "main/LocalServers.h"

#include <nlohmann/json.hpp>
#include <stdexcept>

#include "startup/Settings.h"
#include "startup/store/SimulatedStore.h"

namespace marovell {

PracticeService::Settings LocalServers::practiceFor(const Settings& settings) {
    return {.hosts = {settings["platformHost"], settings["testHost"], settings.webHost(), settings["facebookGraphHost"],
                      settings["avatarHost"]},
            .storeKey = SimulatedStore::publicKey()};
}

LocalServers LocalServers::of(const PracticeService& service) {
    return {service.id(), service.authority(), service.addresses(), SimulatedStore::ownKeyFile()};
}

LocalServers LocalServers::read(const Files& files, const Path& file) try {
    // A file that can't be read becomes empty text, which is no JSON, so it ends in the same
    // exception as a damaged one.
    const auto json = nlohmann::json::parse(files.read(file).value_or(""));
    // Only "addresses" must be there: at throws without it, while the others fall back to an empty
    // text.
    return {json.value("id", ""), json.value("authority", ""), json.at("addresses").get<Addresses>(),
            json.value("storeKey", "")};
} catch (const nlohmann::json::exception&) {
    throw std::runtime_error("can't read the addresses of servers in " + file.string());
}

void LocalServers::write(Files& files, const Path& file) const {
    const nlohmann::json json = {
        {"id", id}, {"authority", authority}, {"addresses", addresses}, {"storeKey", storeKey.string()}};
    if (!files.write(file, json.dump(4) + "\n")) throw std::runtime_error("can't write " + file.string());
}

}  // namespace marovell
