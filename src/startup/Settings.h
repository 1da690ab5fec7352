#pragma once

#include <map>
#include <string>

namespace marovell {

// What a build is told from outside, by the names in settings.json: where its servers are, and who it is to other
// services. What isn't there is empty.
class Settings {
public:
    using Values = std::map<std::string, std::string, std::less<>>;

    explicit Settings(Values values) : m_values(std::move(values)) {}
    static Settings read();  // as delivered with the program

    std::string operator[](std::string_view name) const;

    // For a service that stands in for the real ones, and has accounts of its own.
    Settings forService(std::string id) const;
    std::string serviceId() const;

    // The web server of the players, and the one of this build, whose name follows from that of the platform server.
    std::string liveWebHost() const { return "elb-" + (*this)["platformHost"]; }
    std::string webHost() const { return isTestBuild() ? (*this)["platformHost"] : liveWebHost(); }
    bool isTestBuild() const { return (*this)["platformHost"] == (*this)["testHost"]; }

private:
    Values m_values;
    std::string m_serviceId;
};

}  // namespace marovell
