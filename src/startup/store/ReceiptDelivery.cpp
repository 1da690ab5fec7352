/*
 * Posts the waiting receipts to the web server one at a time and finishes in the store those that
 * it has credited. deliver() starts a pass; from then on the answer to each request drives the
 * next one through read(), which either confirms the receipt or counts a refusal. m_iIndex marks
 * the receipt under way: it moves past one that stays behind, while a confirmed one is erased, so
 * that the next slides into its place.
 */
#include "startup/store/ReceiptDelivery.h"

#include "base/CDebug.h"
#include "core/CUtilFunctions.h"
#include "core/SDefine.h"
#include "core/ShownChips.h"
#include "core/WebAnswer.h"
#include "startup/Shortcuts.h"
#include "startup/WebPages.h"

namespace marovell {
namespace {

constexpr int mostRetries = 3;
constexpr int knownReceipt = 786955;  // as an error code: the purchase was credited earlier

Fields receiptOf(const StorePurchase& purchase, bool isIos) {
    if (isIos) return {{"receipt", purchase.signedData}};
    return {{"purchaseData", CUtilFunctions::escape(purchase.signedData)}, {"signature", purchase.signature}};
}

Fields place() {
    const CGlobalInfo& global = CGlobalInfo::getInstance();
    const std::string& stage = global.gs_strCurrentStage();
    const bool isAtTable = global.isAtTable(), isAtHome = stage == SDefine::STAGE_HOME || stage.empty();
    // Being at a table wins over the stage. Away from tables the game is empty and the channel 0.
    return {{"location", isAtTable  ? "Room"
                         : isAtHome ? "Home"
                                    : ""},
            {"gameId", isAtTable ? global.gs_strCurrentGameID() : ""},
            {"channelCode", std::to_string(isAtTable ? global.gs_iCurrentRoomChannel() : 0)}};
}

bool isCredited(const HttpAnswer& received) {
    const WebAnswer answer(received.body);
    // A receipt credited earlier counts as success. Otherwise one whose first answer got lost
    // would be refused at each new try and never be finished in the store.
    return answer.succeeded() || answer.integer("errorCode") == knownReceipt;
}

}  // namespace

void ReceiptDelivery::add(const StorePurchase& purchase) {
    // Compared by receipt, not by product, since the same product can be bought twice.
    const bool waits = std::ranges::count(m_vInappPending, purchase.receipt, &StorePurchase::receipt) > 0;
    if (!waits) m_vInappPending.push_back(purchase);
}

void ReceiptDelivery::deliver() {
    m_iIndex = 0;
    m_iSendCount = 0;
    send();
}

void ReceiptDelivery::send() {
    const SAppInfo& app = CGlobalInfo::getInstance().gs_oMobileAppInfo();
    // The pass ends here without a word to the listeners; receipts that are left stay in the list.
    if (m_iIndex >= m_vInappPending.size() || app.gs_strUID().empty()) return;

    Fields form = receiptOf(m_vInappPending[m_iIndex], app.gs_bIosType);
    if (m_manner.tellsPlace) std::ranges::copy(place(), std::back_inserter(form));
    form.emplace_back("uid", app.gs_strUID());
    const std::string address =
        WebPages::address(app.gs_bIosType ? "IOS_PurchaseItem.php" : "PlayStore_PurchaseItem_ULK.php");
    debug("LOG6", "SendInappInfo : ", address, " ", valueOf(form, "location"), " ", valueOf(form, "gameId"), " ",
          valueOf(form, "channelCode"));
    m_loader.load({.method = "POST", .url = address, .form = form},
                  {*this, [this](const HttpAnswer& answer) { read(answer); }});
}

void ReceiptDelivery::read(const HttpAnswer& answer) {
    onAnswer();
    ShownChips::getInstance().doubt();  // the purchase may have been booked now, earlier, or not at all
    if (isCredited(answer)) {
        // An answer without credit is a refusal and is tried again. Without an answer the manner
        // decides between another try and the end of the pass.
        confirm();
    } else if (answer.arrived() || m_manner.retriesLost) {
        CallInappPending();
    } else {
        debug("ERROR", "SendInappInfo : ", answer.error);
        onLost();
    }
}

void ReceiptDelivery::confirm() {
    const auto place = m_vInappPending.begin() + std::ptrdiff_t(m_iIndex);
    // Copied, because the erase destroys the entry while the store and the listener still need it.
    const StorePurchase purchase = *place;
    m_vInappPending.erase(place);
    store().finish(purchase.productId, purchase.receipt);
    m_iSendCount = 0;
    send();
    // Told last, when the purchase has left the list: a listener that asks empty() after the last
    // delivery gets true.
    onDelivered(purchase);
}

void ReceiptDelivery::CallInappPending() {
    // The fourth refusal raises the count to 4, above 3, and the index passes over the receipt.
    if (++m_iSendCount > mostRetries) {
        ++m_iIndex;
        m_iSendCount = 0;
    }
    send();
}

}  // namespace marovell
