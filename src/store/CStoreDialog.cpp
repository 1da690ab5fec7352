#include "store/CStoreDialog.h"

#include "core/EventManager.h"
#include "startup/social/CFBAPI.h"
#include "state/CPaymentManager.h"
#include "store/Checkout.h"
#include "store/avatars/CAvata.h"

namespace marovell {
namespace {

constexpr Point buttonToPile{-412, 33};
constexpr std::size_t rowsAboveCounter = 3;  // an ornament fills the room that a short list leaves

}  // namespace

CStoreDialog::CStoreDialog(Checkout& checkout, Season season)
    : Popup("storedata"),
      m_checkout(checkout),
      m_season(season),
      m_tabs(*this, {"oChipbtn", "oTicketbtn", "oAvatabtn"}, [this](int index) { OnRefresh(index + 1); }),
      m_oList(std::make_shared<List>(SRollView{.width = 864,
                                               .height = 448,
                                               .itemWidth = 892,
                                               .itemHeight = 90,
                                               .iBufferNum = 5,
                                               .strSkinId = "BlackJack_Popup_Scroll_Bar_btn"})) {
    m_oList->gs_callBack({*this, [this](Body order) { onListCallBack(*order.as<CStoreListItem::Order>()); }});
    m_oList->setDataprovide({});
    get<Container>("oListContainer").add(m_oList);
}

void CStoreDialog::OnRefresh(int itype) {
    const bool isOpening = m_shownType == 0;
    m_iCurrentType = itype;
    onChangetab(isOpening ? itype : m_shownType);
    if (itype == TAB_TYPE_AVATAR) return onCallBackHandler();
    const bool mustWait = !isOpening || itype == TAB_TYPE_MONEY;
    const auto showIfWanted = [this, itype] {
        if (itype == m_iCurrentType) onCallBackHandler();
    };
    const auto show = Awaited<void()>::atAnyTime(*this, showIfWanted, mustWait);
    const std::string& accessToken = CFBAPI::getInstance()->gs_strAccessToken();
    if (itype == TAB_TYPE_MONEY) return CPaymentManager::getInstance().sendNormalShop(accessToken, show);
    CPaymentManager::getInstance().sendTicketShop(accessToken, true, show);
}

void CStoreDialog::onCallBackHandler() {
    onChangetab(m_iCurrentType);
    onChangeList();
}

void CStoreDialog::onChangetab(int tab) {
    m_shownType = tab;
    m_tabs.mark(tab - 1);
}

void CStoreDialog::onChangeList() {
    const bool showsAvatars = m_shownType == TAB_TYPE_AVATAR;
    show("products", !showsAvatars);
    show("avatars", showsAvatars);
    showsAvatars ? showAvatars() : showProducts();
}

void CStoreDialog::showAvatars() {
    if (!m_oAvataList) get<Container>("avatars").add(m_oAvataList = std::make_shared<storefront::CAvata>());
    m_oAvataList->OnRefresh();
}

void CStoreDialog::showProducts() {
    const CPaymentManager& shop = CPaymentManager::getInstance();
    std::vector<CStoreListItem::Entry> entries;
    for (SPaymentInfo product : m_shownType == TAB_TYPE_MONEY ? shop.gs_vCoinList() : shop.gs_vTicketList()) {
        if (product.strProductName == "p_ticket_round_atl") continue;
        product.iIdx = int(entries.size());
        entries.push_back({std::move(product), m_season});
    }
    show("counter", entries.size() <= rowsAboveCounter);
    show("track", entries.size() > rowsAboveCounter);
    m_oList->chageProvide(std::move(entries));
}

void CStoreDialog::onListCallBack(CStoreListItem::Order order) {
    if (order.info.gs_strPaymentType != "Ticket") {
        return m_checkout.buyChips(order.info, Point{order.corner.x + buttonToPile.x, order.corner.y + buttonToPile.y});
    }
    order.info.strProductName = getPromotionTicketID(order.info.strProductName, m_season);
    m_checkout.buyTicket(order.info);
}

void CStoreDialog::onClosed() {
    EventManager::GetInstance().dispatchEvent(CustomEvent(CustomEvent::onCloseStore));
}

}  // namespace marovell
