#include "store/CSpecialOfferDialog.h"

#include "core/SFacadeMessage.h"
#include "resources/text/LocalizedText.h"
#include "startup/social/CFBAPI.h"
#include "state/CPaymentManager.h"
#include "state/bodies/SSpecialOfferRequest.h"
#include "store/Amounts.h"
#include "store/Checkout.h"

namespace marovell {
namespace {

constexpr std::size_t offerCount = 3;
constexpr int chipsInCapitals = 48;

// The catalogue begins with the cheapest offer, the stage with the richest.
std::string offerId(std::size_t entry, const char* piece) {
    return "oSpecialoffer" + std::to_string(offerCount - entry) + piece;
}

const CPaymentManager::Products& offers() {
    return CPaymentManager::getInstance().gs_oInternetPaySpacial();
}

}  // namespace

CSpecialOfferDialog::CSpecialOfferDialog(Checkout& checkout) : Popup("specialofferdata"), m_checkout(checkout) {
    write("greetingChips", "3,000,000 " + localized(chipsInCapitals));
    onTap("oGreetingPackageBuyBtn", [this] { m_checkout.buyGreetingPackage(closing()); });
    for (std::size_t entry = 0; entry < offerCount; ++entry) {
        onTap(offerId(entry, "buy"), [this, entry] { buyOffer(entry); });
    }
}

void CSpecialOfferDialog::OnRefresh(int iType, Task oCallback) {
    m_fCallbackFunc = std::move(oCallback);
    const bool greets = iType == SSpecialOfferRequest::TYPE_GREETING;
    show("oGrettingPackageContainer", greets);
    show("oSpecialOfferBg", !greets);
    show("oSpecialofferContainer", false);
    get("close").x(get(greets ? "greetingCorner" : "offerCorner").x());
    if (greets) return;
    const auto onCatalogue = [this](bool hasCome) {
        if (hasCome) showOffers();
    };
    CPaymentManager::getInstance().sendSpacialShop(CFBAPI::getInstance()->gs_strAccessToken(), {*this, onCatalogue});
}

void CSpecialOfferDialog::showOffers() {
    show("oSpecialofferContainer", !offers().empty() && get("oSpecialOfferBg").visible());
    for (std::size_t entry = 0; entry < offerCount; ++entry) {
        const bool exists = entry < offers().size();
        show(offerId(entry, "buy"), exists);
        write(offerId(entry, "chips"), exists ? chipAmountText(offers()[entry].gs_nBaseGameMoney) : "");
    }
}

void CSpecialOfferDialog::buyOffer(std::size_t entry) {
    if (entry < offers().size()) m_checkout.buySpecialOffer(offers()[entry], closing());
}

Task CSpecialOfferDialog::closing() {
    return {*this, [this] { close(); }};
}

void CSpecialOfferDialog::onClosed() {
    m_fCallbackFunc();
    sendNotification(SFacadeMessage::TYPE_EVENT_START_EVENTPAGE);
}

}  // namespace marovell
