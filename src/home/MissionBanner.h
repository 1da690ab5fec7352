#pragma once

#include "platform/Timer.h"
#include "widgets/LayoutView.h"

namespace marovell {

struct SMissionNotice;

// Tells for three seconds, at the lower edge and above all dialogs, how far the player is with a mission.
class MissionBanner : public LayoutView {
public:
    MissionBanner();

    void tell(const SMissionNotice& notice);

private:
    Timer m_oMissionTimer{3s, 1};
};

}  // namespace marovell
