#include "service/PracticeService.h"

#include <gmock/gmock.h>

#include <nlohmann/json.hpp>

#include "platform/Ground.h"
#include "platform/network/HttpLoader.h"
#include "platform/storage/DiskFiles.h"
#include "platform/storage/Signature.h"
#include "service/economy/Economy.h"
#include "support/PackedWorld.h"
#include "support/TemporaryFolder.h"

namespace marovell {
namespace {

using nlohmann::json;

class PracticeServiceTest : public testing::Test {
protected:
    HttpAnswer ask(const std::string& path, const Fields& form = {}, const Fields& headers = {}) {
        const WorldScope scope(m_player);
        std::optional<HttpAnswer> answer;
        m_loader.load({.method = "POST", .url = "https://elb-play.example" + path, .form = form, .headers = headers},
                      {m_player, [&](const HttpAnswer& come) { answer = come; }});
        m_world.loop.advanceUntil([&] { return answer.has_value(); });
        return answer.value();
    }
    json askPage(const std::string& name, const Fields& form = {}) {
        return json::parse(ask("/tessaro/mobile/" + name, form).body);
    }
    json checkVersion() { return askPage("checkVersion.php"); }
    json auth(const json& joined) {
        return askPage("authMobile.php", {{"uid", joined["uid"]}, {"pHurnAccessToken", joined["pHurnAccessToken"]}});
    }

    PackedWorld m_world;
    TestWorld m_player{m_world.ground};
    SigningKey m_store;
    std::string m_log;
    PracticeService m_service{
        {.webPort = 443, .resources = "/pack", .storeKey = m_store.publicKey(), .log = [this](const std::string& line) {
             m_log += line + "\n";
         }}};
    HttpLoader m_loader;
};

TEST_F(PracticeServiceTest, SaysThatTheGameMayPlayAndWhereEverythingIs) {
    const json answer = checkVersion();
    EXPECT_EQ(answer["errorCode"], 0);
    EXPECT_EQ(answer["serviceStatus"], 0);
    EXPECT_EQ(answer["baseUrl"], "https://elb-play.example/tessaro/mobile/");
    EXPECT_EQ(answer["serverIp"], "elb-play.example");
}

// Links go to players, prizes come from the same lots, and the loop's numbers can be worked out from enough of them.
TEST(PracticeServiceInRealPlay, DrawsLotsThatTheLoopsNumbersDoNotTell) {
    SystemGround ground;
    PracticeService service({.log = [](const std::string&) {}});
    const auto link = [&] {
        ground.loop.random().seed(1);
        return service.economy().links.make(1);
    };
    EXPECT_NE(link(), link());
}

TEST_F(PracticeServiceTest, MendsTextThatIsNotUtf8) {
    const HttpAnswer answer = ask("/tessaro/mobile/checkVersion.php", {{"deviceOS", "Fox\xff\"OS"}});
    EXPECT_EQ(json::parse(answer.body)["versionInfo"]["deviceString"], "Fox\uFFFD\"OS");
}

TEST_F(PracticeServiceTest, SignsAGuestInWithTheTokenThatHeGot) {
    const json joined = askPage("joinMobile.php", {{"udid", "device"}});
    EXPECT_EQ(joined["errorCode"], 0);
    EXPECT_EQ(joined["udid"], "device");
    for (int time = 0; time < 2; ++time) {
        const json admitted = auth(joined);
        EXPECT_EQ(admitted["errorCode"], 0);
        EXPECT_EQ(admitted["pHurnAccessToken"], joined["pHurnAccessToken"]);
        EXPECT_EQ(joined["uid"], m_service.platformSessions().holder(admitted["hurnAccessToken"]));
        EXPECT_EQ(auth({{"uid", joined["uid"]}, {"pHurnAccessToken", admitted["hurnAccessToken"]}})["errorCode"],
                  786950);
    }
}

TEST_F(PracticeServiceTest, LetsAGuestGoOnAsAPlayerOfTheSocialNetwork) {
    const std::string token = m_service.socialSessions().give("fox");
    const json guest = askPage("joinMobile.php");
    const Fields asFox = {{"fbid", "fox"},
                          {"fbAccessToken", token},
                          {"guest_uid", guest["uid"]},
                          {"guest_pHurnAccessToken", guest["pHurnAccessToken"]}};
    const json fox = askPage("joinMobile.php", asFox);
    EXPECT_EQ(fox["uid"], guest["uid"]);
    EXPECT_EQ(fox["isFBSwitched"], true);
    EXPECT_EQ(auth(fox)["accountSite"], 1);
    EXPECT_EQ(askPage("joinMobile.php", asFox)["isFBSwitched"], false);

    EXPECT_NE(askPage("joinMobile.php", {{"fbid", "fox"}, {"fbAccessToken", "guessed"}})["errorCode"], 0);
    EXPECT_NE(askPage("joinMobile.php", {{"fbid", "otter"}, {"fbAccessToken", token}})["errorCode"], 0);
}

TEST_F(PracticeServiceTest, TellsWhatWasLeftBehindAsAGuestUntilHeHasBeenThatGuestAgain) {
    economy::Economy& economy = m_service.economy();
    const auto uidOf = [](const json& joined) { return std::stoll(joined["uid"].get<std::string>()); };
    const auto guest = [&] {
        const json joined = askPage("joinMobile.php");
        economy.arrive(uidOf(joined));
        return joined;
    };
    const auto signIn = [&](const json& from) {
        const json joined = askPage("joinMobile.php", {{"fbid", "fox"},
                                                       {"fbAccessToken", m_service.socialSessions().give("fox")},
                                                       {"guest_uid", from["uid"]},
                                                       {"guest_pHurnAccessToken", from["pHurnAccessToken"]}});
        economy.arrive(uidOf(joined));
        const auto notice = economy.notices.first(uidOf(joined));
        if (notice) economy.notices.remove(notice->number);
        return notice ? notice->text : "";
    };
    using testing::HasSubstr, testing::IsEmpty;
    const json own = guest(), left = guest();
    EXPECT_THAT(signIn(own), IsEmpty()) << "he keeps that account";
    EXPECT_THAT(signIn(own), IsEmpty());
    const auto isTold = HasSubstr("Your 100,000 guest chips are safe");
    EXPECT_THAT(signIn(left), isTold);
    EXPECT_THAT(signIn(left), IsEmpty());
    economy.arrive(uidOf(left));
    EXPECT_THAT(signIn(left), isTold);
    EXPECT_THAT(signIn(left), IsEmpty());
    EXPECT_THAT(signIn(guest()), isTold);
}

TEST_F(PracticeServiceTest, CreditsEachPurchaseOnce) {
    const std::string uid = askPage("joinMobile.php")["uid"], other = askPage("joinMobile.php")["uid"];
    const std::string sold = R"({"orderId":"1","productId":"p_chips_99"})", signature = m_store.sign(sold);
    const auto buy = [&](const std::string& buyer, const std::string& data, const std::string& mark) {
        return askPage("PlayStore_PurchaseItem_ULK.php",
                       {{"purchaseData", data}, {"signature", mark}, {"uid", buyer}})["errorCode"];
    };
    EXPECT_EQ(buy(uid, R"({"orderId":"2","productId":"p_chips_99"})", signature), 786954);
    EXPECT_EQ(buy(uid, sold, SigningKey().sign(sold)), 786954);
    EXPECT_EQ(buy("99", sold, signature), 786950);
    EXPECT_EQ(buy("", sold, signature), 786950);

    const std::string escaped = "%7B%22orderId%22%3A%221%22%2C%22productId%22%3A%22p_chips_99%22%7D";
    EXPECT_EQ(buy(uid, escaped, signature), 0);
    EXPECT_EQ(buy(uid, sold, signature), 786955);
    EXPECT_EQ(buy(other, sold, signature), 786955);
    const json receipt = {{"signedData", sold}, {"signature", signature}};
    EXPECT_EQ(askPage("IOS_PurchaseItem.php", {{"receipt", receipt.dump()}, {"uid", uid}})["errorCode"], 786955);
    for (const char* broken : {"broken", "{}", R"({"signedData": 1, "signature": []})"}) {
        EXPECT_EQ(askPage("IOS_PurchaseItem.php", {{"receipt", broken}, {"uid", uid}})["errorCode"], 786954) << broken;
    }

    const std::string unknown = R"({"orderId":"3","productId":"p_moon"})";
    EXPECT_EQ(buy(uid, unknown, m_store.sign(unknown)), 786954);

    EXPECT_EQ(m_service.sales().list(std::stoll(uid)), std::vector<std::string>{"p_chips_99"});
    EXPECT_EQ(m_service.economy().wallets.money(std::stoll(uid)), 350_K);
}

TEST_F(PracticeServiceTest, ListsWhatIsOnSaleWithoutAnErrorCode) {
    const auto listed = [&](const Fields& form) {
        const json answer = askPage("payment/getShopInfo.php", form);
        EXPECT_FALSE(answer.contains("errorCode"));
        return answer["product_list"];
    };
    const json packs = listed({{"type", "50"}, {"category", "1"}});
    EXPECT_EQ(packs.size(), 7);
    EXPECT_EQ(packs[0]["type"], "money");
    EXPECT_EQ(packs[0]["money"], 99);
    EXPECT_EQ(packs[0]["coin"], 25'000'000);
    EXPECT_EQ(listed({{"type", "10"}, {"category", "2"}})[2]["type"], "Ticket");
    EXPECT_EQ(listed({{"type", "910"}})[0]["id"], "p_offer_899");
}

TEST_F(PracticeServiceTest, SellsAvatarsAndTakesLettersOnlyWithTheirPlayersToken) {
    const json ann = auth(askPage("joinMobile.php")), bob = auth(askPage("joinMobile.php"));
    const std::int64_t uid = std::stoll(ann["uid"].get<std::string>());
    economy::Economy& economy = m_service.economy();
    economy.enter(uid);
    economy.wallets.set(uid, 15_K);
    const auto buy = [&](const std::string& token, const std::string& product) {
        return askPage("api/purchaseProduct.php",
                       {{"uid", ann["uid"]}, {"hurnAccessToken", token}, {"productId", product}})["errorCode"];
    };
    EXPECT_EQ(buy(bob["hurnAccessToken"], "p_avatar_default_3"), 786950);
    EXPECT_EQ(buy(ann["hurnAccessToken"], "p_ticket_round_mac"), 786954);
    EXPECT_EQ(buy(ann["hurnAccessToken"], "p_avatar_default_3"), 0);
    EXPECT_EQ(buy(m_service.gameSessions().give(ann["uid"]), "p_avatar_default_3"), 0);
    EXPECT_EQ(buy(ann["hurnAccessToken"], "p_avatar_default_4"), 786953);
    EXPECT_EQ(economy.wallets.money(uid), 5_K);
    EXPECT_EQ(economy.belongings.list(uid).size(), 1);

    const auto write = [&](const std::string& token) {
        const Fields form = {
            {"uid", ann["uid"]}, {"hurnAccessToken", token}, {"category", "store"}, {"context", "Help"}};
        return json::parse(ask("/jov/zenDesk/sendSupport.php", form).body);
    };
    EXPECT_NE(write("guessed")["errorMsg"], "");
    EXPECT_EQ(write(ann["hurnAccessToken"])["errorCode"], 0);
    EXPECT_EQ(m_log, "player 1 writes about store: Help\n");
}

TEST_F(PracticeServiceTest, ShowsPeopleTheWayBackIntoTheGame) {
    for (const char* path : {"/store.html", "/support.html", "/help.html", "/jov//Jov-Privacy-Policy.html"}) {
        EXPECT_THAT(ask(path).body, testing::HasSubstr("href=\"/jov/web/fb.html?lang=en\"")) << path;
    }
    EXPECT_THAT(ask("/jov/web/fb.html").body, testing::HasSubstr("marovell://play?fanpageEvent"));
    const Fields link = {{"eventtoken", "12"}, {"eventtype", "feed"}, {"fbclid", "1"}, {"x", "'\"><b>"}};
    EXPECT_THAT(ask("/jov/facebookEventRedirection.php", link).body,
                testing::HasSubstr("\"marovell://play?eventtoken=12&amp;eventtype=feed&amp;x=%27%22%3E%3Cb%3E\""));
}

TEST_F(PracticeServiceTest, SpeaksTheLanguageOfGameOrBrowser) {
    const auto privacyFor = [&](const std::string& languages) {
        return ask("/jov//Jov-Privacy-Policy.html", {}, {{"accept-language", languages}}).body;
    };
    EXPECT_THAT(privacyFor("nl,de-AT;q=0.9, fr;q=0.8"), testing::HasSubstr("<html lang=de>"));
    EXPECT_THAT(privacyFor("ko"), testing::HasSubstr("<h1>개인정보 보호</h1>"));
    EXPECT_THAT(privacyFor("nl"), testing::HasSubstr("<h1>Privacy</h1>"));
    EXPECT_THAT(ask("/help.html", {{"lang", "it"}}, {{"accept-language", "de"}}).body, testing::HasSubstr("lang=it>"))
        << "the game's own language comes first";
}

TEST_F(PracticeServiceTest, GivesAvatarsAndKeepsTheLog) {
    m_world.files.write(m_world.files.programFolder / "practice/avatars/avata9000.png", "picture");
    EXPECT_EQ(ask("/jov/Avatar/avata9000.jpg").body, "picture");
    EXPECT_EQ(ask("/jov/Avatar/avata9001.jpg").status, 404);
    EXPECT_EQ(ask("/jov/Avatar/avata../people/fay.jpg").status, 404);

    EXPECT_EQ(ask("/addTempLog", {{"msg", "a\ncard\x1bis\u009bmissing"}}).status, 200);
    EXPECT_EQ(m_log, "the game says: a card is missing\n");
}

TEST_F(PracticeServiceTest, ServesFilesOfItsFolderAlone) {
    m_world.files.write("/pack/main/a.png", "picture");
    m_world.files.write("/secret", "key");
    EXPECT_EQ(ask("/resources/main/a.png").body, "picture");
    for (const char* path : {"/resources/../secret", "/resources/%2e%2e/secret", "/resources//secret", "/resources/",
                             "/resources/a/../../secret", "/secret", "/"}) {
        EXPECT_EQ(ask(path).status, 404) << path;
    }
}

TEST_F(PracticeServiceTest, NamesFilesWithVersionsThatFollowTheirContent) {
    m_world.files.write("/pack/start.xml", "<files><group id='a'><item url='main/a.png'/></group></files>");
    const auto listed = [this](const std::string& content) {
        m_world.files.write("/pack/main/a.png", content);
        const std::string list = ask("/resources/start_1.xml").body, start = "main/a_";
        return list.substr(list.find(start), list.find(".png") + 4 - list.find(start));
    };
    const std::string first = listed("picture");
    EXPECT_EQ(listed("picture"), first);
    EXPECT_NE(listed("other"), first);
    EXPECT_EQ(ask("/resources/" + first).body, "other");
}

TEST_F(PracticeServiceTest, PlaysScenesUntilTheNormalOneReturns) {
    m_service.play("maintenance");
    EXPECT_EQ(checkVersion()["serviceStatus"], 1);
    EXPECT_GT(checkVersion()["maintenanceRemainingTime"], 0);

    m_service.play("update");
    EXPECT_GT(checkVersion()["versionInfo"]["minAppVersionNum"], checkVersion()["versionInfo"]["currAppVersionNum"]);

    m_service.play("message");
    EXPECT_EQ(checkVersion()["errorCode"], 105);
    EXPECT_EQ(ask("/resources/none").status, 404);

    m_service.play("slow");
    const Duration before = m_world.loop.now();
    EXPECT_EQ(checkVersion()["errorCode"], 0);
    EXPECT_GE(m_world.loop.now() - before, 5s);

    m_service.play("error");
    EXPECT_EQ(ask("/tessaro/mobile/checkVersion.php").status, 500);

    m_service.play("malformed");
    EXPECT_FALSE(json::accept(ask("/tessaro/mobile/checkVersion.php").body));

    m_service.play("lost");
    EXPECT_FALSE(ask("/tessaro/mobile/checkVersion.php").arrived());

    m_service.play("refused");  // what is no JSON stays as it is
    EXPECT_EQ(ask("/resources/none").status, 404);

    m_service.play("authMobile:refused");
    EXPECT_EQ(checkVersion()["errorCode"], 0);
    EXPECT_EQ(askPage("authMobile.php")["errorCode"], 1);

    m_service.play("normal");
    EXPECT_EQ(checkVersion()["errorCode"], 0);
    EXPECT_THROW(m_service.play("maintenence"), std::invalid_argument);
}

// It would take the stakes at the first one's tables for those of a dead service, and give them back.
TEST(PracticeServiceOnDisk, LeavesTheBooksToTheOneThatRuns) {
    const TemporaryFolder folder;
    DiskFiles files(folder.path, folder.path);
    HandLoop loop;
    MemoryPorts ports;
    MemoryNetwork network(loop, ports);
    MemoryServices others;
    const Platform platform{loop, network, files, others.vault, others.sound, others.device, others.phone};
    World world(platform);
    const WorldScope scope(world);
    {
        PracticeService first({});
        EXPECT_THROW(PracticeService({}), std::runtime_error);
        first.close();
        EXPECT_NO_THROW(PracticeService({}));
    }
    EXPECT_NO_THROW(PracticeService({}));
}

TEST_F(PracticeServiceTest, KeepsItsAuthorityAndMakesADamagedOneAnew) {
    m_service.close();
    const auto authorityOfNextRun = [&] { return PracticeService({}).authority(); };
    EXPECT_EQ(authorityOfNextRun(), m_service.authority());
    m_world.files.write(m_world.files.documentsFolder / "practice" / "authority-key.pem", "damaged");
    const std::string fresh = authorityOfNextRun();
    EXPECT_NE(fresh, m_service.authority());
    EXPECT_EQ(authorityOfNextRun(), fresh);
}

}  // namespace
}  // namespace marovell
