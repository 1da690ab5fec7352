#pragma once

#include "widgets/LayoutView.h"

namespace marovell {
class CDisplayScroll;
}

// The profile has a picker of its own, with classes of the same names.
namespace marovell::storefront {

class CAvataItem;

// The store's third tab: the player's picture, beside a grid of all avatars that are sold.
class CAvata : public LayoutView {
public:
    CAvata();

    void OnRefresh();  // as things are now, from the top

private:
    void OnSelectAvatar();
    void OnSetAvatar(const std::string& product);

    std::vector<std::shared_ptr<CAvataItem>> m_vAvataItemList;
    std::shared_ptr<CDisplayScroll> m_oDisplayList;
};

}  // namespace marovell::storefront
