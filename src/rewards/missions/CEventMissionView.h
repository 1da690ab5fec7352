#pragma once

#include "rewards/RewardPopup.h"
#include "state/bodies/EventMissionFace.h"

namespace marovell {

// The event for new players: who reaches level 3 gets a ticket. One face announces it, the other hands the ticket over.
class CEventMissionView : public RewardPopup, public EventMissionFace {
public:
    CEventMissionView();

    void OnRefresh(int type);

private:
    void takeTicket();
    void dismiss() override;

    int m_type = 0;
};

}  // namespace marovell
