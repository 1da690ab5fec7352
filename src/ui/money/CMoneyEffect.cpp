#include "ui/money/CMoneyEffect.h"

#include "core/CCurrencyFormatter.h"
#include "display/StageClock.h"
#include "display/TextField.h"

namespace marovell {

void CMoneyEffect::ShowMoneyEffect(Container* parent, const BigInt& amount, double plusGapY, double minusGapY,
                                   Point anchor) {
    if (!parent) return;
    const bool isPlus = amount.sign();
    const std::string number = CCurrencyFormatter::getInstance().formatNumberByString(amount.toString(true));
    const std::string text = (isPlus ? "+ " : "- ") + number;
    const auto sign = std::make_shared<TextField>(220, 44, text, "nanumgothicbold", 32, isPlus ? 0xFFEA79 : 0xFF6B57);
    sign->outline(TextOutline{.color = 0x1D0B33, .width = 4});
    sign->touchable(false);
    sign->centrePivot();
    sign->x(anchor.x);
    sign->y(anchor.y + (isPlus ? plusGapY : minusGapY));
    sign->scaleX(0);
    sign->scaleY(0);
    parent->add(sign);
    tween(*sign, 200ms).scale(1).ease("easeOutBack");
    const auto end = [sign = sign.get()] { sign->dispose(); };
    tween(*sign, 200ms).delay(1100ms).y(sign->y() + 30).alpha(0).onEnd({*sign, end});
}

}  // namespace marovell
