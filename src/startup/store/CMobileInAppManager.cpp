#include "startup/store/CMobileInAppManager.h"

#include "base/CDebug.h"
#include "core/CGlobalInfo.h"
#include "core/SFacadeMessage.h"
#include "platform/Platform.h"
#include "platform/phone/Phone.h"
#include "startup/social/CAttributionManager.h"
#include "startup/social/CFBAPIMobile.h"

namespace marovell {

static Purchases& store() {
    return *World::current().platform().phone.purchases;
}

CMobileInAppManager::CMobileInAppManager() {
    m_oTimeoutTimer.onTick = {*this, [this] {
                                  debug("LOG1", "no answer to the receipt yet");
                                  hideWaitingView();
                              }};
    m_delivery.onAnswer = {*this, [this] { hideWaitingView(); }};
    m_delivery.onDelivered = {*this, [this](const StorePurchase& purchase) { onDelivered(purchase); }};
    m_delivery.onLost = {*this, [this] { onLost(); }};
    if (!store().supported()) return;
    store().reported.add(*this, &CMobileInAppManager::onReport);
    store().restore();
}

void CMobileInAppManager::onDispose() {
    m_delivery.dispose();
    m_oTimeoutTimer.dispose();
    m_order.reset();
}

void CMobileInAppManager::onBuyInApp(const SPaymentInfo& payment, Callback<void(int)> listener, bool) {
    m_oTimeoutTimer.stop();
    m_order = {payment, std::move(listener)};
    if (!store().supported()) return answer(1);
    debug("LOG1", "purchase ", payment.strProductName);
    sendNotification(SFacadeMessage::DIALOG_WAITINGMOVIECONTROL, nullptr,
                     SFacadeMessage::TYPE_WAITINGMOVIECONTROL_START);
    store().purchase(payment.strProductName);
}

void CMobileInAppManager::onReport(const PurchaseReport& report) {
    switch (report.kind) {
        case PurchaseReport::purchased:
            return onPurchased(report.data);
        case PurchaseReport::restored:
            return onRestored(report.data);
        case PurchaseReport::failed:
            hideWaitingView();
            debug("ERROR", "purchase failed: ", report.data, ", ", report.type);
            return answer(1);
        case PurchaseReport::productsReceived:
            return debug("LOG1", "products received");
        default:
            hideWaitingView();
            debug("LOG1", "store report ", int(report.kind));
    }
}

void CMobileInAppManager::onPurchased(const std::string& record) {
    const auto purchase = StorePurchase::read(record);
    if (!purchase) {
        hideWaitingView();
        debug("ERROR", "the store's record of the purchase can't be read");
        return answer(1);
    }
    if (m_order && m_order->payment.strProductName == purchase->productId) m_order->receipt = purchase->receipt;
    m_delivery.add(*purchase);
    m_delivery.deliver();
    m_oTimeoutTimer.reset();
    m_oTimeoutTimer.start();
}

void CMobileInAppManager::onRestored(const std::string& records) {
    if (records.empty()) return;
    for (const StorePurchase& purchase : StorePurchase::readAll(records)) m_delivery.add(purchase);
    m_delivery.deliver();
}

void CMobileInAppManager::onDelivered(const StorePurchase& purchase) {
    const bool isOrdered = m_order && m_order->receipt == purchase.receipt;
    if (!isOrdered) return;
    const Order order = *std::exchange(m_order, {});
    order.listener(0);
    report(order.payment);
}

void CMobileInAppManager::onLost() {
    const bool isInStore = m_order && m_order->receipt.empty();
    if (!isInStore) answer(1);
}

void CMobileInAppManager::answer(int errorCode) {
    if (m_order) std::exchange(m_order->listener, nullptr)(errorCode);
}

void CMobileInAppManager::hideWaitingView() {
    m_oTimeoutTimer.stop();
    sendNotification(SFacadeMessage::DIALOG_WAITINGMOVIECONTROL, nullptr,
                     SFacadeMessage::TYPE_WAITINGMOVIECONTROL_STOP);
}

void CMobileInAppManager::report(const SPaymentInfo& payment) {
    const CGlobalInfo& global = CGlobalInfo::getInstance();
    auto& attribution = CAttributionManager::GetInstance();
    attribution.SendEvent(
        "Purchase", attribution.MakeEventPurchase(global.gs_oMobileAppInfo().gs_strUID(), attribution.CURRENCY,
                                                  numberText(payment.gs_nRealMoney * 0.01), payment.strProductName,
                                                  global.gs_bFBLogin() ? "true" : "false"));
    CFBAPIMobile::getInstance().onAppEventCredits(payment.gs_nRealMoney, "money", payment.strProductName);
}

}  // namespace marovell
