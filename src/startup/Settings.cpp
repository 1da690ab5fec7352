/*
 * Reads the named texts that the program is delivered with, answers lookups by name, and makes
 * copies that go under another service id.
 */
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
    // A missing file counts as empty text, and parsing without exceptions marks bad text as
    // discarded, so both end in the throw below. A value that isn't a string makes the conversion
    // to Values throw instead.
    const auto json = nlohmann::json::parse(files.read(file).value_or(""), nullptr, false);
    if (!json.is_object()) throw std::runtime_error("can't read " + file.string());
    return Settings(json.get<Values>());
}

std::string Settings::operator[](std::string_view name) const {
    const auto found = m_values.find(name);
    return found == m_values.end() ? "" : found->second;
}

Settings Settings::forService(std::string id) const {
    Settings settings = *this;
    settings.m_serviceId = std::move(id);
    return settings;
}

std::string Settings::serviceId() const {
    return m_serviceId.empty() ? (*this)["platformHost"] : m_serviceId;
}

}  // namespace marovell
