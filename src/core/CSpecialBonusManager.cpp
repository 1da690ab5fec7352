#include "core/CSpecialBonusManager.h"

#include "base/TextParts.h"
#include "platform/Loop.h"

namespace marovell {

void CSpecialBonusManager::setSpecialBonus(int remainTime, bool burning, int remainBurningTime) {
    m_timeBonus = endIn(remainTime);
    gs_bIsBurningTime(burning);
    gs_iRemainBurningTime(remainBurningTime);
    gs_dateReceivedSpecialBonusInfo(World::current().loop().date());
}

void CSpecialBonusManager::setPromotion(std::string_view key, int seconds) {
    const auto holds = [key](std::string_view word) { return key.find(word) != std::string_view::npos; };
    if (const auto parts = partsOf(key); holds("TOP100") && parts.size() == 4) {
        gs_iTop100Season(numberOrZero(parts.back()));
        gs_iRemainTop100Time(seconds);
    }
    if (holds("PROMOTION")) gs_iRemainPromotionTime(seconds);
    if (key == "IS_SPECIAL_OFFER_BUTTON") gs_iSpecialOfferTime(seconds);
}

}  // namespace marovell
