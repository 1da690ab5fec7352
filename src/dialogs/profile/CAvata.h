#pragma once

#include "widgets/LayoutView.h"

namespace marovell {
struct ProfileFacts;
}

namespace marovell::profile {

class CAvataItem;

// The picker on the player's own profile: his picture in a mirror, and a grid of all avatars.
class CAvata {
public:
    explicit CAvata(LayoutView& profile) : m_profile(profile) {}

    void OnRefresh(const ProfileFacts& player);

private:
    void build();

    LayoutView& m_profile;
    std::vector<std::shared_ptr<CAvataItem>> m_cells;
};

}  // namespace marovell::profile
