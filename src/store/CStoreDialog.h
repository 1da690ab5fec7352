#pragma once

#include "state/bodies/StoreTab.h"
#include "store/rows/CStoreListItem.h"
#include "ui/scroll/CVRollingList.h"
#include "widgets/Popup.h"
#include "widgets/Tabs.h"

namespace marovell {

class Checkout;
namespace storefront {
class CAvata;
}

// The store, with a tab each for chips, tickets and avatars. The first two ask for their catalogue whenever they are
// chosen; what was shown before stays until it has come.
class CStoreDialog : public Popup, public StoreTab {
public:
    CStoreDialog(Checkout& checkout, Season season);

    void OnRefresh(int itype = TAB_TYPE_MONEY);

private:
    using List = CVRollingList<CStoreListItem, CStoreListItem::Entry>;

    void onCallBackHandler();
    void onChangetab(int tab);
    void onChangeList();
    void showProducts();
    void showAvatars();
    void onListCallBack(CStoreListItem::Order order);
    void onClosed() override;

    Checkout& m_checkout;
    const Season m_season;
    Tabs m_tabs;
    int m_iCurrentType = 0;  // the tab that was asked for last
    int m_shownType = 0;
    std::shared_ptr<List> m_oList;
    std::shared_ptr<storefront::CAvata> m_oAvataList;  // made when it is first shown
};

}  // namespace marovell
