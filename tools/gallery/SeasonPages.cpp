/*
 * Builds the gallery's pages for seasonal sales: one page of shop rows made from invented payment
 * data, and pages that each hold one promotion view. The list at the end holds functions, so a
 * view comes into being when its function is called, just after the promotion time has been set.
 * The page of packs also hands the current world's Checkout to its view.
 */
#include "core/CSpecialBonusManager.h"
#include "store/Checkout.h"
#include "store/rows/CStoreListItem.h"
#include "store/seasons/CEasterDayPackageView.h"
#include "store/seasons/CSeasonEventView.h"
#include "tools/gallery/Pages.h"
#include "tools/gallery/Samples.h"

namespace marovell::gallery {
namespace {

// The sold amount is the base amount plus the bonus in percent: 75e6 chips at a rate of 50 give a
// base of 7.5e9 and a total of 11.25e9.
SPaymentInfo packOnSale(int row, double chips, int bonusRate, double price, double priceBefore) {
    SPaymentInfo pack;
    pack.gs_strPaymentType = "money";
    pack.iIdx = row;
    pack.gs_nBaseGameMoney = chips * 100;
    pack.gs_nGameMoney = chips * (100 + bonusRate);
    pack.nBonusRate = bonusRate;
    pack.gs_nRealMoney = price;
    pack.gs_nBaseRealMoney = priceBefore;
    return pack;
}

std::shared_ptr<Container> saleRowsPage() {
    SPaymentInfo ticket = packOnSale(0, 0, 0, 199, 299);
    ticket.gs_strPaymentType = "Ticket";
    ticket.strProductName = "p_ticket_round_syd";
    ticket.gs_bRoundTicektType = true;
    const SPaymentInfo products[] = {packOnSale(0, 75e6, 50, 9999, 9999), packOnSale(2, 10e6, 0, 1499, 1999), ticket};

    const auto page = std::make_shared<Container>();
    int count = 0;
    for (const Season season :
         {Season::halloween, Season::blackFourDays, Season::christmas, Season::patrick, Season::easter}) {
        for (const SPaymentInfo& product : products) {
            // Nine rows fill a column before the next one starts 644 further right: the tenth row,
            // with count 9, lands at x 674, y 84.
            const auto row =
                place(*page, std::make_shared<CStoreListItem>(), 30 + count / 9 * 644, 84 + count % 9 * 68);
            row->scaleX(0.75);
            row->scaleY(0.75);
            row->refresh({product, season});
            ++count;
        }
    }
    return page;
}

// Nothing can be bought on these.
template <class View, class... Arguments>
std::shared_ptr<Container> duringPromotion(Arguments&... arguments) {
    // Set before the view is made, so that a view which reads the time while it is built finds a
    // promotion running.
    CSpecialBonusManager::getInstance().gs_iRemainPromotionTime(3725);
    const auto view = std::make_shared<View>(arguments...);
    view->touchable(false);
    return view;
}

}  // namespace

std::vector<Page> seasonPages() {
    return {
        {"season-rows", saleRowsPage},
        {"season-halloween", [] { return duringPromotion<CHalloweenEventView>(); }},
        {"season-black-days", [] { return duringPromotion<CBlackFourDaysEventView>(); }},
        {"season-christmas", [] { return duringPromotion<CChristmasEventView>(); }},
        {"season-patrick", [] { return duringPromotion<CPatrickDayEventView>(); }},
        {"season-packs", [] { return duringPromotion<CEasterDayPackageView>(World::current().single<Checkout>()); }},
    };
}

}  // namespace marovell::gallery
