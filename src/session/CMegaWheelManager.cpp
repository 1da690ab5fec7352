#include "session/CMegaWheelManager.h"

#include "core/EventManager.h"
#include "session/CJovModel.h"
#include "state/PlayerFacts.h"

namespace marovell {

CMegaWheelManager::CMegaWheelManager() {
    const auto forget = [this] {
        m_coins = 0;
        Count(0);
        m_reward = {};
    };
    whenAccountChanges({*this, forget});
}

void CMegaWheelManager::Coin(std::uint32_t coins) {
    m_coins = coins;
    EventManager::GetInstance().dispatchEvent(CustomEvent(CustomEvent::onChangeMegaCoin));
}

void CMegaWheelManager::SetReward(std::string amount, std::uint32_t multiple) {
    m_reward = {std::move(amount), multiple};
    EventManager::GetInstance().dispatchEvent(CustomEvent(CustomEvent::onRewardRes, m_reward));
    if (CJovModel* const model = CJovModel::current()) model->OnPromotionPrizeInfoReq(CJovModel::MEGA_WHEEL);
}

}  // namespace marovell
