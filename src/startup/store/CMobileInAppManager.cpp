#include "startup/store/CMobileInAppManager.h"

#include "base/CDebug.h"
#include "core/CCurrencyFormatter.h"
#include "resources/text/LocalizedText.h"
#include "startup/Shortcuts.h"
#include "startup/social/CAttributionManager.h"
#include "startup/social/CFBAPIMobile.h"

namespace marovell {
namespace {

// "Macau Ticket, Round 2, $29.99"
std::string ticketOfferOf(const SPaymentInfo& ticket) {
    constexpr int anyTicketText = 52, roundText = 1625;
    return localized(ticket.iNameText ? ticket.iNameText : anyTicketText) + ", " + localized(roundText) + ", " +
           ticket.price();
}

// "600,000 chips, $1.99", or "Welcome Package, $4.99"
std::string offerOf(const SPaymentInfo& payment) {
    constexpr int chipsText = 71;
    if (payment.gs_bRoundTicektType) return ticketOfferOf(payment);
    if (payment.iNameText) return localized(payment.iNameText) + ", " + payment.price();
    const double chips = payment.gs_nGameMoney > 0 ? payment.gs_nGameMoney : payment.gs_nBaseGameMoney;
    if (chips <= 0) return payment.price();
    return CCurrencyFormatter::getInstance().formatNumber(chips) + " " + localized(chipsText) + ", " + payment.price();
}

}  // namespace

CMobileInAppManager::CMobileInAppManager() {
    const auto stopWaiting = [this] {
        debug("LOG1", "no answer to the receipt yet");
        hideWaitingView();
    };
    m_oTimeoutTimer.onTick = {*this, stopWaiting};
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
    m_earlier.clear();
}

void CMobileInAppManager::onBuyInApp(const SPaymentInfo& payment, Callback<void(int)> listener, bool) {
    m_oTimeoutTimer.stop();
    if (m_order && !m_order->receipt.empty()) m_earlier.push_back(*m_order);
    m_order = {payment, std::move(listener)};
    if (!store().supported()) return fail();
    debug("LOG1", "purchase ", payment.strProductName);
    m_waiting = WaitingAnimation::hold();
    store().purchase(payment.strProductName, offerOf(payment));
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
            return fail();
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
        return fail();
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
    const std::optional<Order> order = take(purchase.receipt);
    if (!order) return;
    order->listener(0);
    report(order->payment);
}

std::optional<CMobileInAppManager::Order> CMobileInAppManager::take(const std::string& receipt) {
    if (m_order && m_order->receipt == receipt) return std::exchange(m_order, {});
    const auto found = std::ranges::find(m_earlier, receipt, &Order::receipt);
    if (found == m_earlier.end()) return {};
    const Order order = *found;
    m_earlier.erase(found);
    return order;
}

void CMobileInAppManager::onLost() {
    const bool isInStore = m_order && m_order->receipt.empty();
    if (!isInStore) fail();
}

void CMobileInAppManager::fail() {
    if (m_order && !std::exchange(m_order->hasFailed, true)) m_order->listener(1);
}

void CMobileInAppManager::hideWaitingView() {
    m_oTimeoutTimer.stop();
    m_waiting.reset();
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
