#pragma once

#include "platform/Timer.h"
#include "widgets/LayoutView.h"

namespace marovell {

struct SMissionNotice;

// Tells for three seconds, over all dialogs, how far the player is with a mission: at the lower edge, or above the
// bottom menu.
class MissionBanner : public LayoutView {
public:
    MissionBanner();

    void tell(const SMissionNotice& notice, bool isMenuSeen);

private:
    Timer m_oMissionTimer{3s, 1};
};

}  // namespace marovell
