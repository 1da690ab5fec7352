#include "ui/money/CMoneyEffect.h"

#include "core/CCurrencyFormatter.h"
#include "display/TextField.h"
#include "display/motion/StageClock.h"
#include "ui/clips/CClipEffect.h"
#include "ui/money/CPoolETCManager.h"

namespace marovell {
namespace {

template <class Kind>
Kind& borrowInto(Container& parent, std::string_view type, Point place) {
    const auto node = std::static_pointer_cast<Kind>(CPoolETCManager::getInstance().GetObject(type));
    node->x(place.x);
    node->y(place.y);
    parent.add(node);
    return *node;
}

void giveBack(std::string_view type, Node& node) {
    CPoolETCManager::getInstance().ReturnObject(type, std::static_pointer_cast<Node>(node.shared_from_this()));
    node.removeFromParent();
}

std::string_view poolOf(bool isPlus) {
    return isPlus ? CPoolETCManager::MONEY_PLUS : CPoolETCManager::MONEY_MINUS;
}

void sparkleAbove(const Node& sign) {
    constexpr auto type = CPoolETCManager::MONEY_PLUS_EFFECT;
    auto& sparkle = borrowInto<CClipEffect>(*sign.parent(), type, {sign.x(), sign.y() - 10});
    sparkle.OnPlayEffect();
    StageClock::current().call(300ms, {sparkle, [=, &sparkle] { giveBack(type, sparkle); }});
}

}  // namespace

void CMoneyEffect::ShowMoneyEffect(Container* parent, const BigInt& amount, double plusGapY, double minusGapY,
                                   Point anchor) const {
    if (!parent) return;
    const bool isPlus = amount.sign();
    auto& sign = borrowInto<TextField>(*parent, poolOf(isPlus), {anchor.x, anchor.y + (isPlus ? plusGapY : minusGapY)});
    sign.text((isPlus ? "+ " : "- ") + CCurrencyFormatter::getInstance().formatNumberByString(amount.toString(true)));
    sign.scaleX(0);
    sign.scaleY(0);
    tween(sign, 200ms).scale(1).ease("easeOutBack");
    OnEndAni(sign, isPlus);
}

void CMoneyEffect::OnEndAni(Node& sign, bool isPlus) const {
    const auto end = [&sign, isPlus, sparkles = isPlus && m_endsInSparkle] {
        if (sparkles && sign.parent()) sparkleAbove(sign);
        giveBack(poolOf(isPlus), sign);
    };
    tween(sign, 200ms).delay(1100ms).y(sign.y() + 30).alpha(0).onEnd({sign, end});
}

}  // namespace marovell
