#pragma once

#include "core/records/SMissionInfo.h"
#include "ui/layout/CGUIManager.h"

namespace marovell {

// One step of the invite mission: its goal, how far the player has come, and its reward. It drives a group of the
// friends dialog's layout; all four groups have the same ids inside.
class CInvieteMissionItem {
public:
    CInvieteMissionItem(const CGUIManager& layout, std::string group) : m_layout(layout), m_group(std::move(group)) {}

    const SMissionInfo& gs_oMissionInfo() const { return m_oMissionInfo; }
    void setMission(const SMissionInfo& mission);

    // A step that is neither complete nor in progress is dimmed.
    void OnRefresh(bool complete, bool inProgress, int count, int step);

private:
    template <class Kind = Node>
    Kind& part(std::string_view id) const {
        return *m_layout.getParentChildObject<Kind>(m_group, id);
    }

    const CGUIManager& m_layout;
    const std::string m_group;
    SMissionInfo m_oMissionInfo;
};

}  // namespace marovell
