#pragma once

#include "core/records/SAvataInfo.h"
#include "mvc/Notifier.h"
#include "widgets/LayoutView.h"

namespace marovell::profile {

// An avatar of the picker. A tap chooses one that is free or the player's, and offers him any other for sale. A finger
// that moves up or down belongs to the list.
class CAvataItem : public LayoutView, Notifier {
public:
    using Choose = Callback<void(const std::string& product)>;

    CAvataItem(SAvataInfo product, Choose choose);

    void OnRefresh(int currentAvatar);

private:
    enum class State { free, inUse, owned, forSale };

    State stateWith(int currentAvatar) const;
    void onTouch(const TouchEvent& touch, bool isOnFrame);
    void act(bool isOnFrame);

    const SAvataInfo m_product;
    const int m_index;
    const Choose m_choose;
    State m_state = State::free;
    double m_pressedY = 0;
};

}  // namespace marovell::profile
