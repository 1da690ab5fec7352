#include "home/CGameElent.h"

#include "state/CChannelListManager.h"
#include "state/PlayerFacts.h"

namespace marovell {

CGameElent::CGameElent(const City& city, std::shared_ptr<Container> group, Task tapped)
    : m_city(city),
      m_oSprite(std::move(group)),
      m_nPrevY(m_oSprite->y()),
      m_tapped(std::move(tapped)),
      m_lock(std::make_shared<LevelLock>(CChannelListManager::GetLockLevel(city.channel))) {
    m_oSprite->name(city.name);
    m_oSprite->touched().add(*this, &CGameElent::onTouch);
    m_oBackEffect->setEffect("mainLightblueEffect", "mainLightblueReEffect");
    m_oTitleLightEffect->setEffect(city.titleLight, {}, true);
    fill("backLight", m_oBackEffect);
    fill("lamps", m_lamps);
    fill("titleLight", m_oTitleLightEffect);
    fill("lock", m_lock);
    part("shade").tint(0);
    static_cast<TextField&>(part("prize")).text(city.prizeLine());
}

void CGameElent::fill(std::string_view holder, std::shared_ptr<Node> node) const {
    static_cast<Container&>(part(holder)).add(std::move(node));
}

void CGameElent::onCheckLevel() {
    part("shade").visible(m_lock->check());
}

void CGameElent::ShowStar() {
    showStarBefore(static_cast<TextField&>(part("prize")), part("star"));
}

void CGameElent::playEffect(bool repeat) {
    if (m_isLit && !repeat) return;
    stopEffect();
    m_isLit = true;
    m_oBackEffect->OnPlayEffect();
    if (CChannelListManager::isActivationChannel(m_city.channel, playerLevel())) m_oTitleLightEffect->OnPlayEffect();
}

void CGameElent::stopEffect() {
    m_isLit = false;
    m_oBackEffect->allStopEffect();
    m_oTitleLightEffect->allStopEffect();
}

void CGameElent::onTouch(const TouchEvent& touch) {
    constexpr double leastDrag = 5;
    if (touch.phase == TouchPhase::began) m_nMove = touch.place.x;
    if (touch.phase != TouchPhase::ended || !m_bActive || std::abs(touch.place.x - m_nMove) >= leastDrag) return;
    OnEffectEnd();
    m_tapped();
}

}  // namespace marovell
