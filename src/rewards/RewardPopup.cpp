#include "rewards/RewardPopup.h"

#include "core/CCurrencyFormatter.h"
#include "core/SFacadeMessage.h"
#include "platform/Letters.h"

namespace marovell {

RewardPopup::RewardPopup(const std::string& layout) : Popup(layout) {
    if (m_oGUI.has("rays")) loop("rays", "Back_one_re");
    if (m_oGUI.has("sparkle")) loop("sparkle", "reward_sparkle");
}

bool RewardPopup::acceptsPress() {
    const bool isFirst = touchable();
    touchable(false);
    return isFirst;
}

void RewardPopup::continueStart() {
    sendNotification(SFacadeMessage::TYPE_EVENT_START_EVENTPAGE);
}

void RewardPopup::continueChain() {
    sendNotification(SFacadeMessage::TYPE_MISSION_NEXTCOMPLETEMISSION);
}

std::string rewardText(const BigInt& amount, int maxDigits) {
    return inSmallLetters(CCurrencyFormatter::getInstance().NumberEllipsisLongByString(amount.toString(), maxDigits));
}

}  // namespace marovell
