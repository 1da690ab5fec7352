#pragma once

#include <cstdint>
#include <string_view>

#include "platform/World.h"

namespace marovell {

// Reports to the web server what the client met. Nobody waits for an answer.
class CLogReportManager : public Owner {
public:
    static CLogReportManager& getInstance() { return World::current().single<CLogReportManager>(); }

    // The web server takes no such reports, so nothing is sent.
    void SendExceptionLogReport(std::string_view /*text*/, int /*errorType*/ = 0) {}

    // Nobody here calls this.
    void SendLogReport(std::string_view stateType, std::uint32_t result);

private:
    friend class World;
    CLogReportManager() = default;
};

}  // namespace marovell
