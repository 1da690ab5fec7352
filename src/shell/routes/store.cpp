// The store, its offers, and the tickets that the player holds.

#include "core/CGlobalInfo.h"
#include "core/CSpecialBonusManager.h"
#include "session/CJovModel.h"
#include "shell/routes/Route.h"
#include "startup/social/CAttributionManager.h"
#include "state/bodies/SSpecialOfferRequest.h"
#include "store/CSpecialOfferDialog.h"
#include "store/CStoreDialog.h"
#include "store/CTicketInventoryView.h"
#include "store/Checkout.h"
#include "store/seasons/CEasterDayPackageView.h"

namespace marovell {
namespace {

void reportCheckoutStart() {
    auto& attribution = CAttributionManager::GetInstance();
    if (!attribution.isSupported()) return;
    const CGlobalInfo& global = CGlobalInfo::getInstance();
    attribution.SendEvent("Checkout Start", attribution.MakeEventCheckoutStart(
                                                global.gs_oMobileAppInfo().gs_strUID(), attribution.CURRENCY, "",
                                                global.gs_bFBLogin() ? "true" : "false"));
}

void showStoreView(CJovView& view, const Notification& request) {
    const int tab = request.body() ? request.body<int>() : CStoreDialog::TAB_TYPE_MONEY;
    reportCheckoutStart();
    Popup::open<CStoreDialog>(view.get<Checkout>(), currentSeason())->OnRefresh(tab);
}

void showAvatarInStore() {
    if (const auto store = CJovView::gs_oStoreCoin()) store->OnRefresh(CStoreDialog::TAB_TYPE_AVATAR);
}

void showSpecialOfferView(CJovView& view, const SSpecialOfferRequest& request) {
    Popup::open<CSpecialOfferDialog>(view.get<Checkout>())->OnRefresh(request.type, request.func);
}

void endSpecialOffer(CJovView& view) {
    CGlobalInfo& global = CGlobalInfo::getInstance();
    if (!global.gs_bSpecialPackage() || CSpecialBonusManager::getInstance().gs_iSpecialOfferTime() > 0) return;
    global.gs_bSpecialPackage(false);
    view.sendNotification(SFacadeMessage::TYPE_EVENT_OFFER_ICON_CHANGE);
    const auto dialog = Popup::find<CSpecialOfferDialog>();
    if (dialog && !global.gs_bGreetingPackage()) dialog->close();
}

void showTicketInventory() {
    Popup::open<CTicketInventoryView>();
}

void ShowPromotionPackage(CJovView& view) {
    view.show<CEasterDayPackageView>(view.get<Checkout>());
}

void HidePromotionPackage(CJovView& view) {
    view.release<CEasterDayPackageView>();
}

}  // namespace

Routes storeRoutes() {
    return {
        {SFacadeMessage::DIALOG_SHOW_STOREVIEW, showStoreView},
        {SFacadeMessage::TYPE_EVENT_AVATARCHANGE, showAvatarInStore},
        {SFacadeMessage::DIALOG_SHOW_TICKETINVENTORY, showTicketInventory},
        {SFacadeMessage::LOBBY_GETTICKETLIST_SEND, [] { CJovModel::current()->OnGetItemInfoListReq(); }},
        {SFacadeMessage::DIALOG_SHOW_SPECIALOFFER, showSpecialOfferView},
        {ShellMessage::SECOND_PASSED, endSpecialOffer},
        {SFacadeMessage::DIALOG_SHOW_PROMOTION_PACKAGE, ShowPromotionPackage},
        {SFacadeMessage::DIALOG_HIDE_PROMOTION_PACKAGE, HidePromotionPackage},
    };
}

}  // namespace marovell
