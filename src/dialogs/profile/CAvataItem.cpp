#include "dialogs/profile/CAvataItem.h"

#include <cmath>

#include "core/SFacadeMessage.h"
#include "dialogs/profile/ProfilePictures.h"
#include "state/CInventoryManager.h"
#include "state/bodies/SProfilePopupRequest.h"

namespace marovell::profile {

CAvataItem::CAvataItem(SAvataInfo product, Choose choose)
    : LayoutView("profileavatar"),
      m_product(std::move(product)),
      m_index(CInventoryManager::getAvataItemid(m_product.strProductName)),
      m_choose(std::move(choose)) {
    constexpr double side = 96;
    name("avatar" + std::to_string(m_index));
    showAvatarIn(get<Container>("photo"), side, m_index);
    write("price", avatarPriceText(m_product));
    for (const std::string_view id : {"frame", "free", "inUse", "owned", "forSale"}) {
        get(id).touched().add({*this, [this, id](const TouchEvent& touch) { onTouch(touch, id == "frame"); }});
    }
}

CAvataItem::State CAvataItem::stateWith(int currentAvatar) const {
    if (m_index == 0) return State::free;
    if (m_index == currentAvatar) return State::inUse;
    return CInventoryManager::getInstance().ownsAvatar(m_index) ? State::owned : State::forSale;
}

void CAvataItem::OnRefresh(int currentAvatar) {
    m_state = stateWith(currentAvatar);
    show("free", m_state == State::free);
    show("owned", m_state == State::owned);
    show("forSale", m_state == State::forSale);
    for (const char* id : {"inUse", "inUseFrame", "inUseBack"}) show(id, m_state == State::inUse);
}

void CAvataItem::onTouch(const TouchEvent& touch, bool isOnFrame) {
    constexpr double leastScroll = 5;
    if (touch.phase == TouchPhase::began) m_pressedY = touch.place.y;
    if (touch.phase == TouchPhase::ended && std::abs(touch.place.y - m_pressedY) < leastScroll) act(isOnFrame);
}

void CAvataItem::act(bool isOnFrame) {
    if (m_state == State::inUse) return;
    if (m_state != State::forSale) return m_choose(m_product.strProductName);
    if (isOnFrame) Button::click();
    sendNotification(SFacadeMessage::DIALOG_SHOW_PROFILEPOPUP,
                     SProfilePopupRequest{SProfilePopupRequest::AVATABUY, m_index, m_product});
}

}  // namespace marovell::profile
