#pragma once

#include <cstdint>

#include "VOZ/Common/Forward.h"
#include "VOZ/GDS/Tessaro/Forward.h"
#include "platform/Timer.h"
#include "session/PlatformModel.h"

namespace marovell {

// Asks anew for the server's time and the time bonus when the machine has slept, or its clock was set.
class ClockRequests : public virtual PlatformModel {
public:
    static constexpr std::uint32_t CLOCK_KEY = 13;  // of its requests: the sign-in asks the same

protected:
    ClockRequests();

private:
    void watch();
    void onGetUTCTimeRes(const VOZ::Common::GetUTCTime_Res& answer);
    void onGetSpecialBonusInfoRes(const VOZ::GDS::Tessaro::GetSpecialBonusInfo_Res& answer);

    Timer m_seconds{1s};
    Timer m_patience{15s, 1};  // until it asks once more
};

}  // namespace marovell
