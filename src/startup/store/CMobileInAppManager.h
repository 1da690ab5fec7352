#pragma once

#include "core/IInAppManager.h"
#include "mvc/Notifier.h"
#include "platform/Timer.h"
#include "platform/phone/Purchases.h"
#include "startup/store/ReceiptDelivery.h"

namespace marovell {

// Buys in the phone's store. Whoever asks for a product is told 0 once the web server has credited it, or 1 when that
// failed; a purchase that the store has completed is not lost then, but delivered later. A new purchase takes the place
// of the one before, which is still delivered, but not told of.
class CMobileInAppManager : public IInAppManager, public Owner, Notifier {
public:
    CMobileInAppManager();

    void onBuyInApp(const SPaymentInfo& payment, Callback<void(int errorCode)> listener = nullptr,
                    bool ticket = false) override;
    void dispose() override { Owner::dispose(); }

private:
    struct Order {
        SPaymentInfo payment;
        Callback<void(int)> listener;
        std::string receipt = {};  // once the store has it
    };

    void onReport(const PurchaseReport& report);
    void onPurchased(const std::string& record);
    void onRestored(const std::string& records);
    void onDelivered(const StorePurchase& purchase);
    void onLost();
    void answer(int errorCode);
    void hideWaitingView();
    static void report(const SPaymentInfo& payment);
    void onDispose() override;

    std::optional<Order> m_order;  // the last one, until it is delivered
    ReceiptDelivery m_delivery{{.tellsPlace = true}};
    Timer m_oTimeoutTimer{5s, 1};
};

}  // namespace marovell
