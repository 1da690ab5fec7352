/*
 * Checks the store's rows, the popups of seasons and offers, and above all that bought chips
 * arrive once and in full. Scripted players buy while dialogs close, answers come late or the
 * server's sum is read in between. What the script can't see is checked through the notifications
 * heard, the flags in CGlobalInfo and the textures still loaded. The tests start or disturb things
 * by calling the managers directly, which works on the scripted player's world as long as its
 * scope is open.
 */
#include <gmock/gmock.h>

#include "core/CGlobalInfo.h"
#include "core/CSpecialBonusManager.h"
#include "core/SFacadeMessage.h"
#include "core/ShownChips.h"
#include "display/TextField.h"
#include "driver/Script.h"
#include "platform/Platform.h"
#include "platform/sound/Sound.h"
#include "resources/loading/CAssetManager.h"
#include "session/proxies/CLobbyChangeMsgProxy.h"
#include "state/CPaymentManager.h"
#include "state/bodies/SSpecialOfferRequest.h"
#include "store/rows/CStoreListItem.h"
#include "store/seasons/CSeasonEventView.h"
#include "support/Overheard.h"

namespace marovell {
namespace {

using testing::ElementsAre;

class Shopping : public testing::Test {
protected:
    // The scope needs a signed-in player's world, and heard needs the scope. As heard is made
    // last, notifications from the sign-in itself aren't in its list.
    Shopping() {
        game.play("player level 3 chips 1M \n do sign-in \n wait 2s");
        m_scope.emplace(game.player().world());
        heard.emplace(std::vector{SFacadeMessage::TYPE_EVENT_START_EVENTPAGE, SFacadeMessage::DIALOG_SHOW_STOREVIEW});
    }

    // One texture stands for the whole set of season pictures, which must be gone again when a
    // popup has closed.
    static bool hasSeasonPictures() {
        return CAssetManager::getInstance().getTexture("Season_Title_Easter") != nullptr;
    }

    Script game;
    std::optional<WorldScope> m_scope;
    // Declared after scope and game, so it is destroyed before them, while its world is still
    // current.
    std::optional<Overheard> heard;
};

// Opens up the row's view so that its visible state can be compared as one line of text.
struct ProbedRow : CStoreListItem {
    // Those of the elements that come and go which are seen, and the price.
    std::string seen() const {
        std::string ids;
        for (const std::string id : {"bestValue", "mostPopular", "chipBadge", "rate", "oldChips", "ticketBadge",
                                     "secondTicket", "buyLarge", "oldPriceTag"}) {
            // Climbs from the element to the root and stops at the first hidden node. Running out
            // of parents means that the element is really seen; its own flag alone wouldn't tell,
            // as a hidden parent hides it too.
            const Node* node = &m_view->get(id);
            while (node && node->visible()) node = node->parent();
            if (!node) ids += id + " ";
        }
        return ids + m_view->get<TextField>("price").text();
    }
};

TEST_F(Shopping, OneRowShowsEachKindOfSaleAndForgetsTheLast) {
    // Compared with the base of 100 and 500, a case raises the chips, lowers the price, both or
    // neither. Prices are in cents, so 499 reads $4.99 and 12999 reads $129.99. The first case
    // shows that without a season even 150 chips get no sale marks, just the row's usual label.
    const struct {
        Season season;
        const char* type;
        int row;
        double chips, price;  // before the sale they are 100 and 500
        const char* seen;
    } cases[] = {
        {Season::none, "money", 0, 150, 150, "bestValue $1.5"},
        {Season::halloween, "money", 0, 150, 499, "chipBadge rate oldChips $4.99"},
        {Season::halloween, "money", 2, 100, 499, "chipBadge buyLarge oldPriceTag $4.99"},
        {Season::halloween, "money", 2, 100, 500, "mostPopular $5"},
        {Season::blackFourDays, "money", 1, 150, 500, "chipBadge rate $5"},
        {Season::easter, "money", 9, 150, 12999, "chipBadge oldChips $129.99"},
        {Season::christmas, "Ticket", 0, 100, 499, "ticketBadge buyLarge oldPriceTag $4.99"},
        {Season::christmas, "Ticket", 0, 100, 500, "buyLarge $5"},
        {Season::blackFourDays, "Ticket", 0, 100, 499, "ticketBadge secondTicket buyLarge $4.99"},
        {Season::patrick, "Ticket", 0, 100, 500, "ticketBadge secondTicket $5"},
        {Season::easter, "Ticket", 0, 100, 499, "$4.99"},
    };
    // One row goes through all cases, so an element left over from the case before would appear in
    // the next one's text.
    const auto row = std::make_shared<ProbedRow>();
    for (const auto& sale : cases) {
        SPaymentInfo product;
        product.gs_strPaymentType = sale.type;
        product.gs_bRoundTicektType = true;
        product.iIdx = sale.row;
        product.gs_nBaseGameMoney = 100;
        product.gs_nBaseRealMoney = 500;
        product.gs_nGameMoney = sale.chips;
        product.gs_nRealMoney = sale.price;
        // With a base of 100 the surplus is also the percentage: 150 chips give a rate of 50.
        product.nBonusRate = sale.chips - 100;
        row->refresh({product, sale.season});
        EXPECT_EQ(row->seen(), sale.seen);
    }
    row->dispose();
}

TEST(Seasons, TwoOfThemHaveTicketsOfTheirOwn) {
    // A ticket gets the suffix _e only if both season and city take part: las does at Halloween,
    // dub doesn't, and at Christmas las keeps its plain id.
    EXPECT_EQ(getPromotionTicketID("p_ticket_round_las", Season::halloween), "p_ticket_round_las_e");
    EXPECT_EQ(getPromotionTicketID("p_ticket_round_mon", Season::blackFourDays), "p_ticket_round_mon_e");
    EXPECT_EQ(getPromotionTicketID("p_ticket_round_dub", Season::halloween), "p_ticket_round_dub");
    EXPECT_EQ(getPromotionTicketID("p_ticket_round_las", Season::christmas), "p_ticket_round_las");
}

TEST_F(Shopping, ASeasonsPopupCountsDownAndOpensTheStoreBeforeTheNextPopup) {
    // Hours are left out when there are none and aren't turned into days: 3725 is 1h 2m 5s, and
    // 360000 is 100h.
    for (const auto& [seconds, text] : {std::pair(3725, "01h 02m 05s"), {59, "00m 59s"}, {360000, "100h 00m 00s"}}) {
        CSpecialBonusManager::getInstance().gs_iRemainPromotionTime(seconds);
        EXPECT_EQ(TimeLeft::ofPromotion(), text);
    }
    EXPECT_EQ(TimeLeft::ofHalloween(), "000:00:00");

    CSpecialBonusManager::getInstance().gs_iRemainPromotionTime(5);
    CSeasonEventView::announce(Season::patrick, World::current().untilItsEnd());
    // Although the 8 seconds outlast the 5 that were set, the popup still reads 00m 01s and its
    // button still works.
    game.play("wait 8s \n expect timeLeft \"00m 01s\" \n tap buyTickets \n expect storerow@1/price \"$0.99\"");
    // The order matters: the store opens first, and the next popup is called for only after that.
    EXPECT_THAT(heard->take(),
                ElementsAre(SFacadeMessage::DIALOG_SHOW_STOREVIEW, SFacadeMessage::TYPE_EVENT_START_EVENTPAGE));
    EXPECT_FALSE(hasSeasonPictures());
}

TEST_F(Shopping, ASeasonsPackArrivesAfterItsPopupWasClosed) {
    // The answer to the purchase is delayed, so the popup closes before it is known. The chips
    // first stay at 1,000,000; then the pack adds 20 million and the badge shows its tickets.
    game.play(R"(notify dialog_show_promotion_package
                 scene PlayStore_PurchaseItem_ULK:late
                 do pay pack2
                 tap close
                 expect chips "1,000,000"
                 expect wallet 21M
                 expect ticket-badge "7")");
    EXPECT_THAT(heard->take(), ElementsAre(SFacadeMessage::TYPE_EVENT_START_EVENTPAGE));
    EXPECT_FALSE(hasSeasonPictures());
}

TEST_F(Shopping, MissingChipsAreLookedForAfterAPurchase) {
    game.play("notify dialog_show_promotion_package \n do pay pack2");
    // The sum is kept in hundredths, so 500 are 5 chips: 2,099,999,500 is shown as 20,999,995.
    CGlobalInfo::getInstance().gs_oMyInfo().gs_llTotalMoney -= 500;
    // Casts doubt on the shown sum, so it is compared with the wallet and the difference is
    // reported as an error.
    ShownChips::getInstance().doubt();
    game.play(R"(expect error "chips were missing: 2099999500 in place of 2100000000"
                 wait 5s
                 expect chips "20,999,995"
                 wait 15s
                 expect chips "21,000,000")");
}

TEST_F(Shopping, ChipsThatAreReadBeforeAPurchaseIsConfirmedDontHoldIt) {
    // Leaves the purchase waiting for its confirmation for 20 seconds, so that the assets read
    // next are still the old 1,000,000.
    game.play("tap store \n tap storerow@1/buy \n until free Buy \n wait 20s");
    CLobbyChangeMsgProxy::askForAssets();
    // The old sum must not delay the purchase: 5 seconds after the confirmation the 75 million are
    // already added.
    game.play("wait 1s \n tap Buy \n wait 5s \n expect chips \"76,000,000\"");
}

TEST_F(Shopping, ChipsThatAreReadWhileTheirCoinsFlyAreCountedOnce) {
    game.play("tap store \n do pay storerow@1/buy");
    const Sound& sound = World::current().platform().sound;
    // Looks every 0.05 seconds, for at most 5 seconds, because the flight is short and a longer
    // step could miss it. The check after the loop tells a flight that was found from a loop that
    // ran out.
    for (int waits = 0; waits < 100 && !sound.playing("fx_gold_move"); ++waits) game.play("wait 0.05s");
    EXPECT_TRUE(sound.playing("fx_gold_move"));
    // The answer already contains the 75 million that are still flying. Adding them again on
    // landing would show 151,000,000.
    CLobbyChangeMsgProxy::askForAssets();
    game.play("wait 3s \n expect chips \"76,000,000\"");
}

TEST_F(Shopping, TheGreetingPackageArrivesAfterItsDialogWasClosed) {
    // Both packages are on offer, so that the end can show that buying one withdraws that one
    // alone.
    CGlobalInfo::getInstance().gs_bGreetingPackage(true);
    CGlobalInfo::getInstance().gs_bSpecialPackage(true);
    CSpecialBonusManager::getInstance().gs_iSpecialOfferTime(3600);
    int closes = 0;
    // The callback counts in a local variable, which must live until the dialog has closed.
    SSpecialOfferRequest request{SSpecialOfferRequest::TYPE_GREETING,
                                 {World::current().untilItsEnd(), [&] { ++closes; }}};
    CApplicationFacade::getInstance().sendNotification(SFacadeMessage::DIALOG_SHOW_SPECIALOFFER, request);
    // The dialog is closed while the purchase is still pending, and the goods arrive only after
    // that: 3 million chips and the tickets.
    game.play(R"(scene PlayStore_PurchaseItem_ULK:late
                 do pay oGreetingPackageBuyBtn
                 tap specialofferdata/close
                 expect chips "1,000,000"
                 tap alert-close
                 expect wallet 4M
                 expect ticket-badge "4")");
    EXPECT_FALSE(CGlobalInfo::getInstance().gs_bGreetingPackage());
    EXPECT_TRUE(CGlobalInfo::getInstance().gs_bSpecialPackage());
    // The callback runs once, although the dialog is closed and the purchase completes later.
    EXPECT_EQ(closes, 1);
    EXPECT_THAT(heard->take(), ElementsAre(SFacadeMessage::TYPE_EVENT_START_EVENTPAGE));
}

// Uses a Script of its own, because the fixture signs in another kind of player in its
// constructor.
TEST(SpecialOffer, EndsWithItsTime) {
    Script game;
    game.play("player offer level 3 chips 1M \n do sign-in \n until specialofferdata \n expect package");
    const WorldScope scope(game.player().world());
    // Shortens the remaining time while the dialog is open; when it runs out, both the dialog and
    // the package button must go.
    CSpecialBonusManager::getInstance().gs_iSpecialOfferTime(2);
    game.play("until no specialofferdata \n expect no package");
}

TEST_F(Shopping, AnOfferThatTheCatalogueLacksHasNoButton) {
    CPaymentManager& shop = CPaymentManager::getInstance();
    shop.sendSpacialShop();
    // The dialog asks for the offers again when it opens. With that request refused, the shortened
    // list stays.
    game.play("wait 1s \n scene getShopInfo:refused");  // so that the offers stay as they are now
    ASSERT_EQ(shop.gs_oInternetPaySpacial().size(), 3);
    // Takes the last of three offers away, the one that belongs to the first button.
    const_cast<CPaymentManager::Products&>(shop.gs_oInternetPaySpacial()).pop_back();
    CApplicationFacade::getInstance().sendNotification(SFacadeMessage::DIALOG_SHOW_SPECIALOFFER,
                                                       SSpecialOfferRequest{SSpecialOfferRequest::TYPE_SPECIALOFFER});
    // Waiting for the other two buttons first makes sure that the dialog stands; otherwise the
    // missing one would prove nothing.
    game.play("until free oSpecialoffer2buy \n until free oSpecialoffer3buy \n expect no oSpecialoffer1buy");
}

TEST(Store, APhoneReportsEachVisit) {
    Script game;
    // The device must be chosen before the sign-in, which rules out the fixture here too.
    game.play("device Android \n do sign-in \n tap store \n until storerow");
    // Exactly one report for one visit: a second would fail as well as none.
    EXPECT_THAT(game.player().device().phone.calls,
                testing::Contains(testing::StartsWith("track Checkout Start")).Times(1));
}

}  // namespace
}  // namespace marovell
