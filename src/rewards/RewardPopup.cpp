/*
 * Gives reward popups their common course: effects start if the layout has them, the first closing
 * press is let through, and a notification then calls the next popup of the start-up queue or of
 * the chain after a game.
 */
#include "rewards/RewardPopup.h"

#include "core/CCurrencyFormatter.h"
#include "core/SFacadeMessage.h"
#include "platform/Letters.h"

namespace marovell {
namespace {

void switchOffButtonsIn(const Container& group) {
    for (const auto& part : group.children()) {
        // The two casts are independent, so a button that is itself a container is switched off
        // and searched as well.
        if (auto* const button = dynamic_cast<Button*>(part.get())) button->enabled(false);
        if (const auto* const inner = dynamic_cast<const Container*>(part.get())) switchOffButtonsIn(*inner);
    }
}

}  // namespace

RewardPopup::RewardPopup(const std::string& layout) : Popup(layout) {
    if (m_oGUI.has("rays")) loop("rays", "Back_one_re");
    if (m_oGUI.has("sparkle")) loop("sparkle", "reward_sparkle");
}

bool RewardPopup::acceptsPress() {
    // Read before touches are switched off: the first call returns true, and a repeated one false.
    const bool isFirst = touchable();
    touchable(false);
    switchOffButtonsIn(*this);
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
