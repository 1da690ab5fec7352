#pragma once

#include "friends/dialog/CInvieteMissionItem.h"
#include "mvc/Notifier.h"

namespace marovell {

// The steps of the invite mission, beside the people to invite. The platform server counts and pays; this shows its
// count, and tells the player of a step that he has completed since it was made.
class InviteMission : Notifier {
public:
    explicit InviteMission(const CGUIManager& layout);

    void refresh();

private:
    void setInviteMisstionList(const CGUIManager& layout);
    void announce(int step);

    std::vector<CInvieteMissionItem> m_vInviteMissionItemList;
    int m_iBeboreStep;  // that was in progress at the last refresh; 0 for none
};

}  // namespace marovell
