#include "store/Checkout.h"

#include "base/CDebug.h"
#include "core/CGlobalInfo.h"
#include "core/EventManager.h"
#include "core/IInAppManager.h"
#include "core/SFacadeMessage.h"
#include "core/ShownChips.h"
#include "core/records/SAlertInfo.h"
#include "platform/Platform.h"
#include "platform/phone/Phone.h"
#include "resources/text/LocalizedText.h"
#include "session/CJovModel.h"
#include "widgets/Collecting.h"

namespace marovell {
namespace {

constexpr int ticketText = 52, chipsText = 53, purchasedText = 57, thanksText = 58, packageText = 1623;
constexpr double greetingPrice = 499, greetingChips = 300'000'000;
constexpr Duration longestPurchase = 15s;  // a failing server never answers

void refreshInventroy() {
    CJovModel::current()->OnGetItemInfoListReq();
}

}  // namespace

Checkout::Moment::Moment()
    : readings(ShownChips::getInstance().readings()), isInGame(CGlobalInfo::getInstance().isInGame()) {}

Checkout::Checkout() {
    World::current().platform().phone.purchases->reported.add(*this, &Checkout::onReport);
}

void Checkout::buy(const SPaymentInfo& product, Delivery deliver, Task answered) {
    const auto onAnswer = [=, sale = m_sale = std::make_shared<Moment>()](int errorCode) {
        if (errorCode == 0) {
            debug("LOG1", "cstoredialog success");
            deliver(*sale == Moment());
        } else {
            debug("LOG1", "결제실패 하였습니다.");
        }
        answered();
    };
    CGlobalInfo::getInstance().gs_oInAppManager()->onBuyInApp(product, {*this, onAnswer}, product.gs_bRoundTicektType);
}

// He may take his time to confirm. What he gets is booked after that, maybe before he hears of it, and would pass for
// chips that were missing.
void Checkout::onReport(const PurchaseReport& report) {
    if (report.kind != PurchaseReport::purchased || !m_sale) return;
    *std::exchange(m_sale, {}) = Moment();
    World::current().loop().after(longestPurchase, {*this, [handOut = ShownChips::getInstance().handOut()] {}});
}

// At a table the platform server pushes the chips.
void Checkout::buyChips(const SPaymentInfo& pack, Point coinsFrom) {
    buy(pack, [this, coinsFrom, chips = pack.gs_nGameMoney](bool addsChips) {
        if (CGlobalInfo::getInstance().isInGame()) {
            onPurchasedNotice(chipsText);
            EventManager::GetInstance().dispatchEvent(CustomEvent(CustomEvent::onPurchaseCoin));
        } else if (addsChips) {
            collectPurchase(coinsFrom, chips);
        }
    });
}

void Checkout::buyTicket(const SPaymentInfo& ticket) {
    buy(ticket, [this](bool) {
        if (!CGlobalInfo::getInstance().isInGame()) return showTicket();
        onPurchasedNotice(ticketText, {*this, [this] { showTicket(); }});
    });
}

void Checkout::buyGreetingPackage(Task thanked) {
    SPaymentInfo package;
    package.strProductName = "p_firstbuy_499";
    package.gs_nRealMoney = greetingPrice;
    package.iNameText = packageText;
    buy(package, [this, thanked](bool addsChips) {
        CGlobalInfo::getInstance().gs_bGreetingPackage(false);
        if (addsChips) credit(greetingChips);
        sendNotification(SFacadeMessage::TYPE_EVENT_OFFER_ICON_CHANGE);
        const auto goOn = [thanked] {
            refreshInventroy();
            thanked();
        };
        onPurchasedNotice(chipsText, {*this, goOn});
    });
}

void Checkout::buySpecialOffer(const SPaymentInfo& offer, Task thanked) {
    buy(offer, [this, thanked, chips = offer.gs_nBaseGameMoney](bool addsChips) {
        CGlobalInfo::getInstance().gs_bSpecialPackage(false);
        if (addsChips) credit(chips);
        sendNotification(SFacadeMessage::TYPE_EVENT_OFFER_ICON_CHANGE);
        onPurchasedNotice(chipsText, thanked);
    });
}

void Checkout::buySeasonPack(const SPaymentInfo& pack, Task answered) {
    const auto deliver = [this, chips = pack.gs_nGameMoney](bool addsChips) {
        if (addsChips) credit(chips);
        sendNotification(SFacadeMessage::LOBBY_GETTICKETLIST_SEND);
    };
    buy(pack, deliver, std::move(answered));
}

void Checkout::onPurchasedNotice(int goodsText, Task closed) {
    const std::string message =
        exclaimed(localized(goodsText) + localized(purchasedText)) + " " + exclaimed(localized(thanksText));
    sendNotification(SFacadeMessage::DIALOG_SHOW_ALERTDIALOG, SAlertInfo{.strType = SAlertInfo::ALERT_TYPE_CLOSE,
                                                                         .strTitle = "Go to the home",
                                                                         .strMessage = message,
                                                                         .oOkCallBackFunc = std::move(closed)});
}

void Checkout::showTicket() {
    sendNotification(SFacadeMessage::DIALOG_SHOW_TICKET_AQUIRED);
    refreshInventroy();
}

}  // namespace marovell
