#pragma once

#include <string_view>

#include "core/Property.h"
#include "platform/Loop.h"
#include "platform/World.h"

namespace marovell {

// The platform server's clock. Until its time has arrived, it is the device's own. Dates are counted from 1970, in UTC.
// In between it goes with the device's date, which passes while the machine sleeps.
class CTimeManager {
public:
    static CTimeManager& getInstance() { return World::current().single<CTimeManager>(); }

    Duration getCurrentUTCTime() const;

    // The server's time as it arrives: it goes on from now.
    Duration gs_dateFromServer() const { return m_dateFromServer; }
    void gs_dateFromServer(Duration date);
    Duration gs_dateLocalTimeAtClientStart() const { return m_dateLocalTimeAtClientStart; }  // when that was

    // Since then the device's date has gone another way than the loop: the machine has slept, the program stood still,
    // or somebody has set the clock. So the server's time is to be asked for anew.
    bool hasDrifted() const;

    // Nobody here calls this. "Jan" for 0; "None" for what is no month.
    static std::string_view getAbbreviationOfMonth(int month);

private:
    friend class World;
    CTimeManager() { gs_dateFromServer(World::current().loop().date()); }

    Duration m_dateFromServer{0};
    Duration m_dateLocalTimeAtClientStart{0};  // by the device's date
    Duration m_loopTimeAtClientStart{0};
};

}  // namespace marovell
