/*
 * Asks the store once in a run for unfinished purchases, passes them to the delivery and stops
 * listening when none waits any more.
 */
#include "startup/store/PendingPurchases.h"

#include "platform/World.h"
#include "startup/Shortcuts.h"

namespace marovell {

PendingPurchases::PendingPurchases() {
    m_delivery.onDelivered = {*this, [this](const StorePurchase&) { stopWhenDone(); }};
}

void PendingPurchases::InappPendingProcess() {
    if (!std::exchange(m_bInappPendingProcessOnce, false) || !store().supported()) return;
    // Listens before restore() asks, so that the answer finds its listener.
    store().reported.add(*this, &PendingPurchases::onInAppRESTORE_INFO_RECEIVED);
    store().restore();
}

void PendingPurchases::onInAppRESTORE_INFO_RECEIVED(const PurchaseReport& report) {
    if (report.kind != PurchaseReport::restored) return;
    for (const StorePurchase& purchase : StorePurchase::readAll(report.data)) m_delivery.add(purchase);
    m_delivery.deliver();
    stopWhenDone();
}

void PendingPurchases::stopWhenDone() {
    // A purchase that was refused to the end still waits, so listening goes on and a later
    // restored report starts another pass.
    if (m_delivery.empty()) store().reported.remove(*this, &PendingPurchases::onInAppRESTORE_INFO_RECEIVED);
}

}  // namespace marovell
