#pragma once

#include "core/records/SAvataInfo.h"
#include "mvc/Notifier.h"
#include "widgets/LayoutView.h"

namespace marovell::storefront {

// A cell of the store's avatars: in use, owned, or for sale. A tap chooses an owned one, and offers one that is for
// sale.
class CAvataItem : public LayoutView, Notifier {
public:
    CAvataItem(SAvataInfo avatar, Callback<void(const std::string& product)> choose);

    void OnRefresh(int selectedId);

private:
    void onPictureTouchHandler(const TouchEvent& touch);
    void onTapped();
    bool getMineAvata() const;

    const SAvataInfo m_oPaymentInfo;
    const int m_iIdx;
    const Callback<void(const std::string&)> m_fCallBack;
    double m_nItembeGanY = 0, m_nItemMoveY = 0;
};

}  // namespace marovell::storefront
