#pragma once

#include "dialogs/profile/ProfileFacts.h"
#include "widgets/LayoutView.h"

namespace marovell::profile {

// A city's pendant, and how many of them a player has. It is pale as long as he has none.
class CCollectList : public LayoutView {
public:
    explicit CCollectList(int channel);

    int gs_iChannel() const { return m_channel; }
    void refresh(int count);

private:
    const int m_channel;
};

// The pendants of all cities, side by side.
class CCollection : public Container {
public:
    CCollection();

    void onRefresh(const ProfileFacts::ByCity& pendants);

private:
    std::vector<std::shared_ptr<CCollectList>> m_cells;
};

}  // namespace marovell::profile
