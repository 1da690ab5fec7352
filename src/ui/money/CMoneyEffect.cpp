/*
 * Lets a sign from CPoolETCManager wait, sink and fade, then returns it to the pool it came from.
 * A gain may first borrow a sparkle, which goes back by the same way 300ms later.
 */
#include "ui/money/CMoneyEffect.h"

#include "display/motion/StageClock.h"
#include "ui/clips/CClipEffect.h"
#include "ui/money/CPoolETCManager.h"

namespace marovell {
namespace {

void giveBack(std::string_view type, Node& node) {
    CPoolETCManager::getInstance().ReturnObject(type, std::static_pointer_cast<Node>(node.shared_from_this()));
    node.removeFromParent();
}

std::string_view poolOf(bool isPlus) {
    return isPlus ? CPoolETCManager::MONEY_PLUS : CPoolETCManager::MONEY_MINUS;
}

void sparkleAbove(const Node& sign) {
    constexpr auto type = CPoolETCManager::MONEY_PLUS_EFFECT;
    const auto sparkle = std::static_pointer_cast<CClipEffect>(CPoolETCManager::getInstance().GetObject(type));
    sparkle->x(sign.x());
    sparkle->y(sign.y() - 10);
    sign.parent()->add(sparkle);
    sparkle->OnPlayEffect();
    StageClock::current().call(300ms, {*sparkle, [=, sparkle = sparkle.get()] { giveBack(type, *sparkle); }});
}

}  // namespace

void CMoneyEffect::OnEndAni(Node& sign, bool isPlus) const {
    // The flag is worked out now, so this object needn't outlive the 1300ms. The sparkle comes
    // first because giveBack() takes the sign from its parent. A sign that began at y 100 ends at
    // 130, with the sparkle at 120.
    const auto end = [&sign, isPlus, sparkles = isPlus && m_endsInSparkle] {
        if (sparkles && sign.parent()) sparkleAbove(sign);
        giveBack(poolOf(isPlus), sign);
    };
    tween(sign, 200ms).delay(1100ms).y(sign.y() + 30).alpha(0).onEnd({sign, end});
}

}  // namespace marovell
