#pragma once

#include <string_view>

#include "core/Property.h"
#include "platform/Loop.h"
#include "platform/World.h"

namespace marovell {

// The platform server's clock. Until its time has arrived, it is the device's own. Dates are counted from 1970, in UTC.
class CTimeManager {
public:
    static CTimeManager& getInstance() { return World::current().single<CTimeManager>(); }

    Duration getCurrentUTCTime() const;

    // The server's time as it arrives: it goes on from now.
    Duration gs_dateFromServer() const { return m_dateFromServer; }
    void gs_dateFromServer(Duration date);
    Property<Duration> gs_dateLocalTimeAtClientStart;  // when that was, by the loop's clock, which nobody can set

    // "Jan" for 0; "None" for what is no month.
    static std::string_view getAbbreviationOfMonth(int month);

private:
    friend class World;
    CTimeManager() { gs_dateFromServer(World::current().loop().date()); }

    Duration m_dateFromServer{0};
};

}  // namespace marovell
