#pragma once

#include "platform/phone/Purchases.h"
#include "startup/store/ReceiptDelivery.h"

namespace marovell {

// Delivers the purchases that earlier runs have left unfinished, once in a run, after the first sign-in. The player
// sees nothing of it but his chips.
class PendingPurchases : public Owner {
public:
    PendingPurchases();

    void InappPendingProcess();  // only the first call does anything

private:
    void onInAppRESTORE_INFO_RECEIVED(const PurchaseReport& report);
    void stopWhenDone();

    bool m_bInappPendingProcessOnce = true;
    ReceiptDelivery m_delivery{{.retriesLost = true}};
};

}  // namespace marovell
