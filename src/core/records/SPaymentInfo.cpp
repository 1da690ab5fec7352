/*
 * Turns the amounts of a shop item into the texts that the header's getters return.
 */
#include "core/records/SPaymentInfo.h"

#include <algorithm>

#include "base/NumberText.h"
#include "core/CCurrencyFormatter.h"

namespace marovell {

std::string SPaymentInfo::price() const {
    return "$" + numberText(gs_nRealMoney / 100);
}

std::string SPaymentInfo::realMoneyText(double money) {
    const std::string text = numberText(money);
    // find() gives npos when there is no point; min() cuts that to the length, so substr(point) is
    // empty instead of throwing. 1234.5 splits into "1234" and ".5".
    const std::size_t point = std::min(text.find('.'), text.size());
    return CCurrencyFormatter::group(text.substr(0, point)) + text.substr(point);
}

std::string SPaymentInfo::gameMoneyText(double money) {
    return CCurrencyFormatter::getInstance().formatCurrency(money);
}

}  // namespace marovell
