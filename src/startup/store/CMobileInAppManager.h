#pragma once

#include "core/IInAppManager.h"
#include "core/WaitingAnimation.h"
#include "mvc/Notifier.h"
#include "platform/Timer.h"
#include "platform/World.h"
#include "platform/phone/Purchases.h"
#include "startup/store/ReceiptDelivery.h"

namespace marovell {

// Buys in the phone's store. Whoever asks for a product is told 0 once the web server has credited it, or 1 when that
// failed. A purchase that the store has completed is not lost then, nor when the player buys something else meanwhile:
// it is delivered later, and told 0 then.
class CMobileInAppManager : public IInAppManager, public Owner, Notifier {
public:
    static CMobileInAppManager& getInstance() { return World::current().single<CMobileInAppManager>(); }

    void onBuyInApp(const SPaymentInfo& payment, Callback<void(int errorCode)> listener = nullptr,
                    bool ticket = false) override;
    void dispose() override { Owner::dispose(); }

private:
    friend class World;
    CMobileInAppManager();

    struct Order {
        SPaymentInfo payment;
        Callback<void(int)> listener;
        std::string receipt = {};  // once the store has it
        bool hasFailed = false;
    };

    void onReport(const PurchaseReport& report);
    void onPurchased(const std::string& record);
    void onRestored(const std::string& records);
    void onDelivered(const StorePurchase& purchase);
    void onLost();
    void fail();
    std::optional<Order> take(const std::string& receipt);
    void hideWaitingView();
    static void report(const SPaymentInfo& payment);
    void onDispose() override;

    std::optional<Order> m_order;  // the last one, until it is delivered
    std::vector<Order> m_earlier;  // those before it that wait for their delivery
    ReceiptDelivery m_delivery{{.tellsPlace = true}};
    Timer m_oTimeoutTimer{5s, 1};
    WaitingAnimation::Hold m_waiting;
};

}  // namespace marovell
