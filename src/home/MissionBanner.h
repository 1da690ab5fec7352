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

    void tell(const SMissionNotice& notice, bool isAboveMenu);
    void sink();  // from above the menu to the lower edge

private:
    bool m_isAboveMenu = false;
    Timer m_oMissionTimer{3s, 1};
};

}  // namespace marovell
