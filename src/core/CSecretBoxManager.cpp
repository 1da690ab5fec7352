#include "core/CSecretBoxManager.h"

namespace marovell {

CSecretBoxManager::CSecretBoxManager() {
    const struct {
        double price;
        int keys;
        const char* product;
    } offers[] = {
        {0.99, 3, "payment/product.php?id=p_key3_1"},
        {4.99, 18, "payment/product.php?id=p_key18_5"},
        {9.99, 45, "payment/product.php?id=p_key45_10"},
        {19.99, 120, "payment/product.php?id=p_key120_20"},
    };
    for (const auto& offer : offers) {
        SPaymentInfo payment;
        payment.gs_nRealMoney = offer.price;
        payment.nBonusRate = offer.keys;
        payment.strProductName = offer.product;
        m_vKeyPayList.push_back(payment);
    }
}

}  // namespace marovell
