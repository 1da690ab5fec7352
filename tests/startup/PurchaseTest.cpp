/*
 * Checks that a purchase reaches the web server, is finished in the store and is told to its
 * buyer. PurchaseTest plays the store through report(): the client then sends a form, the server
 * answers according to what was bought, and an accepted purchase is finished. The buyer's callback
 * hears 0 for success and 1 for failure. What isn't accepted stays pending and goes first in the
 * next pass. DesktopPurchaseTest runs the started game with a simulated store and counts, across
 * restarts, what the practice service has credited.
 */
#include <gmock/gmock.h>

#include "core/CApplicationFacade.h"
#include "core/CUtilFunctions.h"
#include "core/SDefine.h"
#include "core/SFacadeMessage.h"
#include "platform/network/HttpServer.h"
#include "startup/StartedGame.h"
#include "startup/store/CMobileInAppManager.h"
#include "startup/store/PendingPurchases.h"
#include "startup/store/SimulatedStore.h"
#include "support/Overheard.h"

namespace marovell {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

// The price is in hundredths: 1999 turns up as 19.99 in the tracking calls.
SPaymentInfo product(const std::string& name, double price = 499) {
    SPaymentInfo payment;
    payment.strProductName = name;
    payment.gs_nRealMoney = price;
    return payment;
}

// A phone whose store reports what the test wants, and a web server that answers so.
class PurchaseTest : public testing::Test {
protected:
    PurchaseTest() {
        world.phone.supported = true;
        // Fetched after the phone is marked as supported, because the client asks the store for a
        // restore as soon as it is made. That is the "restore" at the head of the recorded calls.
        client = &CMobileInAppManager::getInstance();
        Ear::open({SFacadeMessage::DIALOG_WAITINGMOVIECONTROL}, [this](const Notification& sent) {
            // Keeps the last state only; a notification of another type than START counts as
            // hiding the view.
            isWaitShown = sent.type() == SFacadeMessage::TYPE_WAITINGMOVIECONTROL_START;
        });
        SAppInfo& app = CGlobalInfo::getInstance().gs_oMobileAppInfo();
        app.gs_bIosType = false;
        app.gs_strUID("12");
        app.gs_strBaseURL = "http://web.example/m/";
        server.onRequest = {world, [this](const HttpRequest& request, const HttpReply& reply) {
                                forms.push_back(request.form);
                                const std::string bought = valueOf(request.form, "purchaseData");
                                received.push_back(bought);
                                const auto found = answers.find(bought);
                                // What has no entry in answers is accepted, so a test lists only
                                // the purchases that are to go wrong.
                                reply(found == answers.end() ? accepted : found->second);
                            }};
    }

    static std::string record(const std::string& id) {
        // The id serves twice: record("a") has the product "p_a" and the signed data "a". The
        // server therefore sees "a", while the store is asked to finish "p_a".
        return R"({"productId":"p_)" + id + R"(","receipt":{"signedData":")" + id + R"(","signature":"s"}})";
    }
    void report(PurchaseReport::Kind kind, const std::string& data = {}) {
        world.phone.purchases->reported({kind, data, ""});
        // Gives the client time to send the form and take in the answer, with repeated attempts
        // included.
        world.loop.advance(1s);
    }
    void buy(const std::string& id) {
        client->onBuyInApp(product("p_" + id), {world, [this](int code) { told.push_back(code); }});
    }
    // What the store was asked to finish.
    std::vector<std::string> finished() {
        std::vector<std::string> products;
        for (const std::string& call : std::exchange(world.phone.calls, {})) {
            // Skips the seven characters of "finish " and reads up to the next space: "finish p_a
            // {...}" gives "p_a". Calls of other kinds are dropped with the rest, so a test that
            // needs them has to look at them first.
            if (call.starts_with("finish ")) products.push_back(call.substr(7, call.find(' ', 7) - 7));
        }
        return products;
    }
    std::vector<std::string> sent() { return std::exchange(received, {}); }

    static HttpAnswer answerWith(const std::string& body) { return {.status = 200, .body = body}; }
    // The two failures differ. After a refusal the client tries four times and tells the buyer
    // nothing; after a lost answer it tries once and tells 1.
    const HttpAnswer accepted = answerWith(R"({"errorCode":0})"), refused = answerWith(R"({"errorCode":5})"), lost{};

    TestWorld world;
    bool isWaitShown = false;
    HttpServer server{443};
    std::map<std::string, HttpAnswer> answers;  // by what was bought
    std::vector<std::string> received;
    std::vector<Fields> forms;
    std::vector<int> told;
    CMobileInAppManager* client;
};

TEST_F(PurchaseTest, IsDeliveredToldAndReported) {
    world.device.facts.maker = "Android";
    CGlobalInfo::getInstance().gs_bFBLogin(true);
    client->onBuyInApp(product("p_a", 1999), {world, [this](int code) { told.push_back(code); }});
    EXPECT_TRUE(isWaitShown);
    // Nothing is finished yet. The store may forget a purchase only after the server has accepted
    // it.
    EXPECT_THAT(std::exchange(world.phone.calls, {}), ElementsAre("restore", "purchase p_a"));

    report(PurchaseReport::purchased, record("a"));
    EXPECT_FALSE(isWaitShown);
    EXPECT_THAT(told, ElementsAre(0));
    // The whole form is compared, so an additional field fails the test too. The receipt's
    // signedData travels as purchaseData.
    EXPECT_EQ(forms.at(0), (Fields{{"purchaseData", "a"},
                                   {"signature", "s"},
                                   {"location", "Home"},
                                   {"gameId", ""},
                                   {"channelCode", "0"},
                                   {"uid", "12"}}));
    // The store is asked to finish before anything is tracked. The long sum is 1999 hundredths as
    // a double with its rounding error, and the log event prints the same amount with six
    // decimals.
    EXPECT_THAT(world.phone.calls,
                ElementsAre(R"(finish p_a {"signature":"s","signedData":"a"})",
                            R"(track Purchase {"customer_id":"12","currency":"USD","sum":"19.990000000000002",)"
                            R"("items_in_basket":"p_a","checkout_as_guest":"true"})",
                            "log event fb_mobile_purchase fb_content_type=money&fb_content_id=p_a&fb_currency=USD"
                            "&fb_num_items=1 19.990000"));
}

TEST_F(PurchaseTest, FailsAtOnceWithoutAStoreAndWhenThePlayerCancels) {
    buy("a");
    report(PurchaseReport::failed);
    EXPECT_FALSE(isWaitShown);
    world.phone.supported = false;
    // No report and no time is needed here: without a store the callback hears 1 within the call.
    buy("b");
    EXPECT_FALSE(isWaitShown);
    EXPECT_THAT(told, ElementsAre(1, 1));
    EXPECT_THAT(sent(), IsEmpty());
}

TEST_F(PurchaseTest, StaysBehindAfterFourRefusalsUntilTheNextPass) {
    // An error code, an empty body, a list, a null code and a server error must all count as
    // refusals. None of them may pass for the errorCode 0 that means accepted.
    for (const HttpAnswer& refusal :
         {refused, answerWith(""), answerWith("[]"), answerWith(R"({"errorCode":null})"), HttpAnswer{.status = 500}}) {
        answers["a"] = refusal;
        buy("a");
        report(PurchaseReport::purchased, record("a"));
        // Four, not eight, in the later rounds as well: the same record reported again must not be
        // queued twice.
        EXPECT_THAT(sent(), ElementsAre("a", "a", "a", "a"));
        EXPECT_FALSE(isWaitShown);
    }
    EXPECT_THAT(told, IsEmpty());

    buy("b");
    report(PurchaseReport::purchased, record("b"));
    // The new purchase starts the next pass. The old one goes first and uses up its four attempts,
    // which must not keep "b" from being delivered.
    EXPECT_THAT(sent(), ElementsAre("a", "a", "a", "a", "b"));
    EXPECT_THAT(finished(), ElementsAre("p_b"));
    EXPECT_THAT(told, ElementsAre(0));
}

TEST_F(PurchaseTest, AnOlderOneAnswersOnlyForItself) {
    answers["a"] = lost;
    buy("a");
    report(PurchaseReport::purchased, record("a"));
    EXPECT_THAT(told, ElementsAre(1));
    EXPECT_THAT(sent(), ElementsAre("a"));

    // This code counts as delivered although it isn't 0: the purchase is finished.
    answers["a"] = answerWith(R"({"errorCode":786955})");
    answers["b"] = refused;
    buy("b");
    // An empty list is enough to start a pass over what is pending.
    report(PurchaseReport::restored, R"({"purchases":[]})");  // while the player is still in the store
    EXPECT_THAT(finished(), ElementsAre("p_a"));
    report(PurchaseReport::purchased, record("b"));
    // As "b" is refused and a refusal tells nothing, the 0 has to belong to "a".
    EXPECT_THAT(told, ElementsAre(1, 0));  // both are of the first
}

TEST_F(PurchaseTest, IsDeliveredLaterAlthoughItsBuyerHasSignedOut) {
    answers["a"] = lost;
    const auto screen = std::make_shared<Owner>();
    // Bound to the screen and not to the world, so that it ends with the screen.
    client->onBuyInApp(product("p_a"), {*screen, [this](int code) { told.push_back(code); }});
    report(PurchaseReport::purchased, record("a"));
    EXPECT_THAT(std::exchange(told, {}), ElementsAre(1));
    screen->dispose();

    answers.clear();
    buy("b");
    report(PurchaseReport::purchased, record("b"));
    EXPECT_THAT(finished(), ElementsAre("p_a", "p_b"));
    // Only the callback of "b" has run. "a" was delivered as well, but its owner is disposed, and
    // calling it would touch a screen that is gone.
    EXPECT_THAT(told, ElementsAre(0));
}

TEST_F(PurchaseTest, HidesTheWaitingViewWhenNoAnswerComes) {
    buy("a");
    // Silenced only after the purchase has begun, so the form goes out and no answer comes back.
    world.network.weather().silent = true;
    report(PurchaseReport::purchased, record("a"));
    EXPECT_TRUE(isWaitShown);
    // The view is still up one second after the report and gone after six. The purchase itself
    // remains undecided, so the buyer is told nothing.
    world.loop.advance(5s);
    EXPECT_FALSE(isWaitShown);
    EXPECT_THAT(told, IsEmpty());
}

TEST_F(PurchaseTest, TellsWhereThePlayerIs) {
    CGlobalInfo& global = CGlobalInfo::getInstance();
    global.gs_strCurrentGameID("BLACKJACK");
    global.gs_iCurrentRoomChannel(3);
    // The game and the channel are set throughout, but are sent only from the room; elsewhere the
    // form has "" and "0".
    const std::tuple<std::string_view, const char*, const char*, const char*> places[] = {
        {SDefine::STAGE_HOME, "Home", "", "0"},
        {SDefine::STAGE_GAME, "Room", "BLACKJACK", "3"},
        {SDefine::STAGE_LOADING, "", "", "0"},
    };
    for (const auto& [stage, location, game, channel] : places) {
        global.gs_strCurrentStage(stage);
        // The stage serves as the id, so that each round is a new purchase.
        report(PurchaseReport::purchased, record(std::string(stage)));
        EXPECT_EQ(valueOf(forms.back(), "location"), location);
        EXPECT_EQ(valueOf(forms.back(), "gameId"), game);
        EXPECT_EQ(valueOf(forms.back(), "channelCode"), channel);
    }
}

TEST_F(PurchaseTest, OfEarlierRunsIsDeliveredOnceInARun) {
    // Leaves the store's reports to PendingPurchases alone. The client's restore was already made
    // and stays among the calls.
    client->dispose();
    PendingPurchases pending;
    pending.InappPendingProcess();
    // The second call has to do nothing, or the store would be asked for a third restore.
    pending.InappPendingProcess();
    world.loop.advance(1s);
    EXPECT_THAT(std::exchange(world.phone.calls, {}), ElementsAre("restore", "restore"));  // one of them by the client

    answers = {{"a", lost}, {"b", answerWith(R"({"errorCode":786955})")}};
    const std::string both = R"({"purchases":[)" + record("a") + "," + record("b") + "]}";
    report(PurchaseReport::restored, both);
    // In this pass a lost answer is tried four times too, and "b" gets its turn after it.
    EXPECT_THAT(sent(), ElementsAre("a", "a", "a", "a", "b"));
    EXPECT_THAT(finished(), ElementsAre("p_b"));
    // The fields that tell where the player is are left out here, unlike in the form of a new
    // purchase.
    EXPECT_EQ(forms.back(), (Fields{{"purchaseData", "b"}, {"signature", "s"}, {"uid", "12"}}));

    answers.clear();
    // Nothing is restored, yet "a" is still pending from the report before and is now accepted.
    report(PurchaseReport::restored, R"({"purchases":[]})");
    EXPECT_THAT(finished(), ElementsAre("p_a"));
    report(PurchaseReport::restored, both);  // it has done its work
    EXPECT_THAT(finished(), IsEmpty());
}

TEST_F(PurchaseTest, HasOneTextAsReceiptOnIos) {
    CGlobalInfo::getInstance().gs_oMobileAppInfo().gs_bIosType = true;
    report(PurchaseReport::purchased, R"({"productId":"p_a","receipt":"one text"})");
    // The receipt is a plain JSON text here, sent in a field of its own in place of purchaseData
    // and signature. The store gets it back with its quotes, as JSON.
    EXPECT_EQ(valueOf(forms.at(0), "receipt"), "one text");
    EXPECT_THAT(world.phone.calls, ElementsAre("restore", R"(finish p_a "one text")"));
}

// The whole road on a desktop, from the store's dialog to the practice service's books.
class DesktopPurchaseTest : public testing::Test {
protected:
    DesktopPurchaseTest() { start(); }

    // Called again, it plays the next run on the same device. The store is replaced each time, so
    // whatever it still knows must come from the files.
    void start() {
        game.device.phone.purchases = std::make_unique<SimulatedStore>();
        game.start();
        // Only a run without a stored account offers the choice; later ones sign in by themselves.
        if (game.seen() == "guest-button") game.press("guest-button");
        game.seen();
    }
    void buy(const std::string& id, const char* button) {
        CGlobalInfo::getInstance().gs_oInAppManager()->onBuyInApp(
            product(id), {World::current().untilItsEnd(), [this](int code) { told.push_back(code); }});
        game.press(button);
    }
    std::vector<std::string> credited() {
        game.seen();
        // The list keeps its order and its duplicates, so a double credit would show. The player
        // has to be signed in, as std::stoll throws on an empty text.
        return game.practice.sales().list(std::stoll(CGlobalInfo::getInstance().gs_oMobileAppInfo().gs_strUID()));
    }

    StartedGame game;
    std::vector<int> told;
};

TEST_F(DesktopPurchaseTest, IsCreditedExactlyOnceWhateverHappens) {
    buy("p_chips_99", "Cancel");
    EXPECT_THAT(credited(), IsEmpty());
    buy("p_chips_99", "Buy");
    EXPECT_THAT(credited(), ElementsAre("p_chips_99"));
    EXPECT_THAT(told, ElementsAre(1, 0));

    game.practice.play("PlayStore_PurchaseItem_ULK:lost");  // the service credits it, and the answer is lost
    buy("p_chips_199", "Buy");
    EXPECT_THAT(credited(), ElementsAre("p_chips_99", "p_chips_199"));
    // The buyer hears 1 although the service has credited the purchase. It is sent again later,
    // which must not credit it a second time.
    EXPECT_THAT(told, ElementsAre(1, 0, 1));

    game.device.network.weather().silent = true;
    buy("p_chips_499", "Buy");
    // Back to normal before the restart, or the next run couldn't deliver either.
    game.device.network.weather().silent = false;
    start();  // the player has quit before anything was sent
    EXPECT_THAT(credited(), ElementsAre("p_chips_99", "p_chips_199", "p_chips_499"));

    game.practice.play("normal");
    // Two more runs, to see that nothing is left that could be credited again.
    for (int run = 0; run < 2; ++run) {
        start();
        EXPECT_THAT(credited(), ElementsAre("p_chips_99", "p_chips_199", "p_chips_499"));
    }
    const auto& files = game.device.files;
    // The store has been asked to finish everything, the purchase with the lost answer included.
    EXPECT_EQ(files.read(files.documentsFolder / "store/unfinished"), "[]");
}

TEST_F(DesktopPurchaseTest, WorksWithTheReceiptsOfIos) {
    game.device.device.facts.maker = "iOS";
    // The fixture has already started the game with another maker, so it takes a new start to work
    // as iOS.
    start();
    buy("p_chips_99", "Buy");
    EXPECT_THAT(credited(), ElementsAre("p_chips_99"));
}

}  // namespace
}  // namespace marovell
