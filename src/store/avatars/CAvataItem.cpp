/*
 * Shows one avatar as in use, owned or for sale, and acts on a tap accordingly. OnRefresh chooses
 * the one label that is visible, and onTapped reads that label back instead of asking the
 * inventory again. The touch handler records the finger's height, by which onTapped tells a tap
 * from a scroll.
 */
#include "store/avatars/CAvataItem.h"

#include "core/CCurrencyFormatter.h"
#include "core/SFacadeMessage.h"
#include "display/Image.h"
#include "display/TouchEvent.h"
#include "platform/Letters.h"
#include "resources/loading/CAssetManager.h"
#include "state/CInventoryManager.h"
#include "state/bodies/SProfilePopupRequest.h"

namespace marovell::storefront {

// The item id is looked up through the member, as the parameter has been moved from by then. This
// needs m_oPaymentInfo to stay declared before m_iIdx.
CAvataItem::CAvataItem(SAvataInfo avatar, Callback<void(const std::string&)> choose)
    : LayoutView("storeavatar"),
      m_oPaymentInfo(std::move(avatar)),
      m_iIdx(CInventoryManager::getAvataItemid(m_oPaymentInfo.strProductName)),
      m_fCallBack(std::move(choose)) {
    const std::string portrait = "avata" + std::to_string(m_iIdx);
    name(portrait);
    if (const TexturePtr texture = CAssetManager::getInstance().getTexture(portrait)) {
        get<Image>("portrait").texture(texture);
    } else {
        show("portrait", false);
    }

    write("forSale", inSmallLetters(CCurrencyFormatter::getInstance().MoneyEllipsis(m_oPaymentInfo.nRealMoney, true)));

    touched().add(*this, &CAvataItem::onPictureTouchHandler);
    for (const char* const id : {"frame", "owned", "forSale"}) onTap(id, [this] { onTapped(); });
}

void CAvataItem::OnRefresh(int selectedId) {
    const bool isInUse = m_iIdx == selectedId;
    show("inUse", isInUse);
    get<Button>("frame").enabled(!isInUse);
    show("owned", !isInUse && getMineAvata());
    show("forSale", !isInUse && !getMineAvata());
}

bool CAvataItem::getMineAvata() const {
    return CInventoryManager::getInstance().ownsAvatar(m_iIdx);
}

void CAvataItem::onPictureTouchHandler(const TouchEvent& touch) {
    if (touch.phase == TouchPhase::began) m_nItembeGanY = touch.place.y;
    m_nItemMoveY = touch.place.y;
}

void CAvataItem::onTapped() {
    constexpr double shortestScroll = 5;
    // A touch whose last height is 5 or more away from its first was a scroll: from 200 to 204
    // counts as a tap, to 205 does not.
    if (std::abs(m_nItemMoveY - m_nItembeGanY) >= shortestScroll) return;
    if (get("owned").visible()) return m_fCallBack(m_oPaymentInfo.strProductName);
    if (!get("forSale").visible()) return;
    sendNotification(SFacadeMessage::DIALOG_SHOW_PROFILEPOPUP,
                     SProfilePopupRequest{SProfilePopupRequest::AVATABUY, m_iIdx, m_oPaymentInfo});
}

}  // namespace marovell::storefront
