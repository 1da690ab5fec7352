/*
 * Builds a view that sells three fixed packs, once the season's pictures are loaded. build makes a
 * product from each entry of seasonPacks and ties it to its button, which hands it to the
 * checkout. The close button and the callback given to the checkout both lead to onClose, which
 * only sends notifications. The group loaded by the constructor is removed in onDispose.
 */
#include "store/seasons/CEasterDayPackageView.h"

#include "core/SFacadeMessage.h"
#include "display/TextField.h"
#include "resources/loading/CGameResourceManager.h"
#include "store/Amounts.h"
#include "store/Checkout.h"
#include "store/seasons/CSeasonEventView.h"
#include "widgets/Twilight.h"

namespace marovell {
namespace {

// The prices that the player reads, and the tickets, stand in the layout.
struct SeasonPack {
    const char* id;  // of its button
    const char* product;
    double price, chips;
};

constexpr SeasonPack seasonPacks[] = {
    {"pack1", "p_pack_limit_2499_e", 2499, 15'000'000'000},
    {"pack2", "p_pack_limit_1499_e", 1499, 2'000'000'000},
    {"pack3", "p_pack_limit_499_e", 499, 400'000'000},
};

void showChips(const LayoutView& view, const SeasonPack& pack) {
    constexpr double gap = 6;
    TextField& amount = view.get<TextField>(pack.id + std::string("Chips"));
    amount.text(chipAmountText(pack.chips));
    // The icon follows the written amount's width: with the text at 100 and the right edge of its
    // letters at 80, the icon goes to 186.
    view.get(pack.id + std::string("ChipsIcon")).x(amount.x() + amount.textBounds().right() + gap);
}

}  // namespace

CEasterDayPackageView::CEasterDayPackageView(Checkout& checkout) : m_checkout(checkout) {
    CGameResourceManager::GetInstance().LoadGroup(CSeasonEventView::GROUP, {*this, [this] { build(); }});
}

void CEasterDayPackageView::build() {
    const auto view = std::make_shared<LayoutView>("seasonpackagedata");
    add(shadeOfStage());
    add(view);
    for (const SeasonPack& pack : seasonPacks) {
        SPaymentInfo product;
        product.strProductName = pack.product;
        product.gs_nRealMoney = pack.price;
        product.gs_nGameMoney = pack.chips;
        showChips(*view, pack);
        // The handler keeps its own copy of the product, since the loop's one is gone before a
        // tap.
        view->onTap(pack.id, [this, product] { m_checkout.buySeasonPack(product, {*this, [this] { onClose(); }}); });
    }
    view->onTap("close", [this] { onClose(); });
    m_timeLeft.show(view->get<TextField>("timeLeft"), TimeLeft::ofPromotion);
}

void CEasterDayPackageView::onClose() {
    sendNotification(SFacadeMessage::DIALOG_HIDE_PROMOTION_PACKAGE);
    sendNotification(SFacadeMessage::TYPE_EVENT_START_EVENTPAGE);
}

void CEasterDayPackageView::onDispose() {
    Container::onDispose();
    CGameResourceManager::GetInstance().RemoveGroup(CSeasonEventView::GROUP);
}

}  // namespace marovell
