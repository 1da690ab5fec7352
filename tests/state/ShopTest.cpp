/*
 * Checks the shop lists, the purchase of an avatar and the player's tickets against a pretended
 * server. Every request arrives at one handler, which notes its form and replies with whatever
 * answer holds at that moment. Requests are only started by the send methods; the answers and
 * callbacks come while the test advances the loop. The managers are shared within a test's world,
 * so a list from one step is still there for the next.
 */
#include <gmock/gmock.h>

#include "core/CGlobalInfo.h"
#include "core/SFacadeMessage.h"
#include "platform/network/HttpServer.h"
#include "state/CInventoryManager.h"
#include "state/CPaymentManager.h"
#include "state/CPromotionManager.h"
#include "support/Overheard.h"
#include "support/TestWorld.h"

namespace marovell {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

// Mixes what a server may send: a null entry, numbers written as text, missing fields, and "Money"
// beside "money". The type is compared exactly, so "odd" is no coin product.
constexpr const char* catalogue = R"({"product_list": [null,
    {"id": "few", "type": "money", "money": 99, "coin": "500"}, {"id": "many", "type": "money", "coin": 9000},
    {"id": "p_ticket_round_mac", "type": "Ticket", "money": 299},
    {"id": "p_ticket_round_mac_e", "type": "Ticket", "money": "199"}, {"id": "odd", "type": "Money"}]})";

struct Shop : testing::Test {
    Shop() {
        global.gs_oMobileAppInfo().gs_strBaseURL = "https://web.example/";
        // Captures this and reads answer only when a request arrives, so a test must set it before
        // it advances the loop.
        const auto serve = [this](const HttpRequest& request, const HttpReply& reply) {
            queries.push_back(encodeForm(request.form));
            lastQuery = request.form;
            reply(answer);
        };
        server.onRequest = {world, serve};
    }

    static std::vector<std::string> names(const CPaymentManager::Products& products) {
        std::vector<std::string> names;
        for (const SPaymentInfo& product : products) names.push_back(product.strProductName);
        return names;
    }

    TestWorld world;
    HttpServer server{443};
    HttpAnswer answer{200, catalogue};
    std::vector<std::string> queries;
    Fields lastQuery;
    int calls = 0;
    // Handed to the send methods as their callback; calls then tells how often they reported back.
    const Task count{world, [this] { ++calls; }};
    Overheard heard{{SFacadeMessage::DIALOG_LOADINGDATA_SHOP_IOERROR}};
    CGlobalInfo& global = CGlobalInfo::getInstance();
    CPaymentManager& shop = CPaymentManager::getInstance();
    CInventoryManager& inventory = CInventoryManager::getInstance();
};

TEST_F(Shop, KeepsEachListOfRequestsThatOverlap) {
    global.gs_oMyInfo().gs_strLevel = "11";
    EXPECT_TRUE(CPromotionManager::GetInstance().ActivateFromString("CHRISTMAS"));  // and yet it doesn't begin
    // These three overlap, as the loop doesn't run in between. All get the same catalogue, so a
    // mixed-up answer would show in the lists.
    shop.sendNormalShop({}, count);
    shop.sendTicketShop({}, false, count);
    shop.sendSpacialShop();
    world.loop.advance(1s);
    // The ticket list is already there, so no second query of type 20 follows.
    shop.sendTicketShop({}, false, count);
    // The level picks the offers that are asked for: type 920 at level 11, type 900 at 101.
    global.gs_oMyInfo().gs_strLevel = "101";
    shop.sendSpacialShop();
    world.loop.advance(1s);

    EXPECT_THAT(queries, ElementsAre("markeyType=0&type=50&category=1", "markeyType=0&type=20&category=2",
                                     "markeyType=0&type=920", "markeyType=0&type=900"));
    // Fewer than the three times that count was passed on.
    EXPECT_EQ(calls, 2);
    // The larger amount comes first, 9000 before 500, against the order of the catalogue.
    EXPECT_THAT(names(shop.gs_vCoinList()), ElementsAre("many", "few"));
    // The entry with the suffix _e lends its price to the plain ticket: 199 in place of 299.
    EXPECT_EQ(shop.GetTicketInfo("p_ticket_round_mac")->gs_nRealMoney, 199);
    // Keeps all entries but the null one, whatever their type.
    EXPECT_EQ(shop.gs_oInternetPaySpacial().size(), 5);
    EXPECT_EQ(CPaymentManager::getTicketImgName("p_ticket_round_mac_t"), "JOV_Popup_Ticket_City_Macau");
    EXPECT_EQ(CPaymentManager::getTicketImgName(""), std::nullopt);
}

TEST_F(Shop, CallsBackAfterEachFailureAndKeepsItsLists) {
    const auto ask = [this](HttpAnswer next) {
        answer = std::move(next);
        shop.sendNormalShop({}, count);
        world.loop.advance(1s);
        return heard.take();
    };
    const auto reported = SFacadeMessage::DIALOG_LOADINGDATA_SHOP_IOERROR;
    ask(answer);
    const HttpAnswer refusal{200, R"({"errorCode": 0, "product_list": []})"};
    // An empty list is tolerated four times and reported from the fifth on; after that every
    // further failure is reported at once.
    for (int times = 0; times < 4; ++times) EXPECT_THAT(ask(refusal), IsEmpty());
    EXPECT_THAT(ask(refusal), ElementsAre(reported));
    EXPECT_THAT(ask({200, "null"}), ElementsAre(reported));
    EXPECT_THAT(ask({200, "<html>"}), ElementsAre(reported));
    EXPECT_THAT(ask({500}), ElementsAre(reported));
    // One success, five refusals and three broken answers: the callback runs after each, failed or
    // not.
    EXPECT_EQ(calls, 9);
    EXPECT_EQ(shop.gs_vCoinList().size(), 2);
}

TEST_F(Shop, AnAvatarIsBoughtOnlyWhenTheServerSaysSo) {
    // Anything without a numeric errorCode counts as no answer, also a reply with status 200. The
    // success stands last because the earlier cases expect an empty list and the checks below need
    // its avatar.
    const std::pair<HttpAnswer, int> cases[] = {{{200, "{}"}, CPaymentManager::NO_ANSWER},
                                                {{200, R"({"errorCode": "no"})"}, CPaymentManager::NO_ANSWER},
                                                {{404}, CPaymentManager::NO_ANSWER},
                                                {{200, R"({"errorCode": 7})"}, 7},
                                                {{200, R"({"errorCode": 0})"}, 0}};
    for (const auto& [served, code] : cases) {
        answer = served;
        std::vector<int> codes;
        // The callback writes to a local of this round, so the loop must run before the round
        // ends.
        shop.sendAvartaShop("p_avatar_default_12", "a&b+c%41", {world, [&](int told) { codes.push_back(told); }});
        world.loop.advance(1s);
        EXPECT_THAT(codes, ElementsAre(code)) << served.body;
        EXPECT_EQ(inventory.gs_vAvataList().size(), code == 0);
    }
    // The characters & + and % have a meaning in a form. Sent as they are, they would split the
    // value or turn "%41" into "A".
    EXPECT_EQ(valueOf(lastQuery, "hurnAccessToken"), "a&b+c%41");
    EXPECT_EQ(CInventoryManager::getAvataItemid(inventory.gs_vAvataList()[0].strItemid), 12);
    // "1st" begins with a digit but is no number, so it yields 0.
    EXPECT_EQ(CInventoryManager::getAvataItemid("p_avatar_1st"), 0);
}

TEST_F(Shop, TicketsAreCountedAnewAndBelongToOnePlayer) {
    global.gs_oMobileAppInfo().gs_strUID("1");
    for (const auto& [product, left] : {std::pair{"las", 1}, {"syd", 2}, {"las", 3}}) {
        SInventoryInfo ticket;
        ticket.strItemid = product;
        ticket.nCurCnt = left;
        inventory.addTicket(ticket);
    }
    EXPECT_EQ(inventory.getGameTicket("las")->nCurCnt, 3);
    // A repeated ticket replaces its count and adds nothing to it: 3 for las and 2 for syd, not 6.
    EXPECT_EQ(inventory.getHasTicketCount(), 5);
    global.gs_oMobileAppInfo().gs_strUID("2");
    EXPECT_EQ(inventory.getGameTicket("las"), nullptr);
}

}  // namespace
}  // namespace marovell
