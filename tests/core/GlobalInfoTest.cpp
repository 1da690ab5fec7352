/*
 * Checks the state shared by the whole program: stage, language, country, player, cookies, log and
 * current table. Much of it is about how long a value lives. Clearing ends a session but keeps
 * what belongs to the account, while signing in with a different id wipes that as well, in the
 * other managers too. The singletons are reached through the test world that each fixture sets up,
 * and some tests hold references across a reset to see that values change in place.
 */
#include "core/CGlobalInfo.h"

#include <gtest/gtest.h>

#include "base/CDebug.h"
#include "core/CApplicationFacade.h"
#include "core/CCollectionManager.h"
#include "core/CSpecialBonusManager.h"
#include "core/CTutorialInfoManager.h"
#include "core/SDefine.h"
#include "core/SFacadeMessage.h"
#include "support/MemoryCookies.h"
#include "support/Overheard.h"
#include "support/TestWorld.h"

namespace marovell {
namespace {

struct GlobalInfoTest : testing::Test {
    TestWorld world;
    CGlobalInfo& global = CGlobalInfo::getInstance();
};

TEST_F(GlobalInfoTest, TellsOfTheStageAtEachWriting) {
    Overheard changes({SFacadeMessage::GAMESTAGE_CHANGE});
    global.gs_strCurrentStage(SDefine::STAGE_HOME);
    // Writing the same stage again is told again, since receivers may rely on the message and not
    // on a change.
    global.gs_strCurrentStage(SDefine::STAGE_HOME);
    EXPECT_EQ(global.gs_strNetworkState(), "stage_home");
    global.clear();
    EXPECT_EQ(global.gs_strCurrentStage(), "");
    EXPECT_EQ(global.gs_strNetworkState(), "");
    // Two messages for two writings: clearing empties the stage without telling anyone.
    EXPECT_EQ(changes.take().size(), 2u);
}

TEST_F(GlobalInfoTest, ChoosesTheLanguage) {
    // Both three-letter codes and full locales are understood, and a regional locale leads to the
    // one supported for its language, as es_MX does to es_ES. A bare "fr" or an empty text falls
    // back to English.
    const struct {
        const char *wanted, *language, *locale;
    } cases[] = {
        {"id_ID", "ind", "id_ID"}, {"ind", "ind", "id_ID"}, {"es_MX", "spa", "es_ES"}, {"fre", "fre", "fr_FR"},
        {"zh_TW", "tai", "zh_TW"}, {"vie", "vie", "vi_VN"}, {"th_TH", "tha", "th_TH"}, {"pt_BR", "por", "pt_PT"},
        {"fr", "eng", "en_US"},    {"", "eng", "en_US"},    {"ko_KR", "eng", "en_US"}, {"kor", "eng", "en_US"},
    };
    for (const auto& one : cases) {
        global.gs_strSelectLanguage(one.wanted);
        EXPECT_EQ(global.gs_strSelectLanguage(), one.language) << one.wanted;
        EXPECT_EQ(global.gs_strSelectLanguage_FacebookLocale(), one.locale) << one.wanted;
    }
    // Korean can be chosen only while logging is on; in the table above the same wish gave
    // English.
    CDebug::getInstance().s_bLogUsed = true;
    global.gs_strSelectLanguage("ko_KR");
    EXPECT_EQ(global.gs_strSelectLanguage(), "kor");
    EXPECT_EQ(global.gs_strSelectLanguage_FacebookLocale(), "ko_KR");
}

TEST_F(GlobalInfoTest, RemembersASlowCountry) {
    global.gs_strCountryCode("US");
    EXPECT_FALSE(global.gs_bSlowNetworkCountry());
    global.gs_strCountryCode("IN");
    // Going back to a fast country does not lift the mark: one slow country is enough for the rest
    // of the run.
    global.gs_strCountryCode("US");
    EXPECT_TRUE(global.gs_bSlowNetworkCountry());
    // An empty code is ignored, so the last known country stays.
    global.gs_strCountryCode("");
    EXPECT_EQ(global.gs_strCountryCode(), "US");
}

TEST_F(GlobalInfoTest, ForgetsTheSessionWhenThePlayerSignsOut) {
    // These references are read again after clearing, so the amounts must be reset in place.
    // Replacing the objects that hold them would leave the references dangling.
    const BigInt& money = global.gs_oMyInfo().gs_llTotalMoney;
    const BigInt& lastMoney = global.gs_llRecentPotMoneyFromServer();
    global.gs_oMyInfo().gs_llTotalMoney = 500;
    global.gs_llRecentPotMoneyFromServer("700");
    EXPECT_EQ(money, 500);
    EXPECT_EQ(lastMoney, 700);

    global.gs_oMobileAppInfo().gs_strUID("1");
    global.gs_oMyInfo().gs_strGameId = SDefine::GAMEID_BLACKJACK_ROUNDTOURNAMENT;
    EXPECT_TRUE(global.gs_bRoundTournament());
    global.gs_oMyInfo().gs_uiLevelId = 7;
    global.gs_oMyInfo().gs_iRoomId = 7;
    global.gs_iWeeklyCurrentDay(5);
    global.gs_vPromotionList().push_back({.gs_strKey = "a", .gs_llMoney = 5});
    EXPECT_EQ(global.GetPromotionInfo("a")->gs_llMoney, 5);

    global.clear();
    EXPECT_EQ(money, 0);
    EXPECT_EQ(lastMoney, 0);
    EXPECT_FALSE(global.gs_bRoundTournament());
    // A cleared level is 1, not 0.
    EXPECT_EQ(global.gs_oMyInfo().gs_uiLevelId, 1u);
    // The room, the day of the week and the account id outlive the session. The first two could
    // not be told from forgotten values if they had been left at their defaults.
    EXPECT_EQ(global.gs_oMyInfo().gs_iRoomId, 7);
    EXPECT_EQ(global.gs_iWeeklyCurrentDay(), 5);
    EXPECT_EQ(global.gs_oMobileAppInfo().gs_strUID(), "1");
    EXPECT_FALSE(global.gs_bAppActivated());
    // Null stands for an unknown promotion, so callers have to check before they read the money.
    EXPECT_EQ(global.GetPromotionInfo("a"), nullptr);
}

TEST_F(GlobalInfoTest, ForgetsThePlayerWhenAnotherAccountSignsIn) {
    SAppInfo& app = global.gs_oMobileAppInfo();
    const BigInt& reward = global.gs_oFacebookConnectRewardMoney();
    // Gives each value something other than its default, so that both keeping and wiping can be
    // seen. The fan page flag is set to false because it starts as true.
    const auto play = [&] {
        global.gs_aFBUserIDList().push_back("friend");
        global.gs_nCurrentRoundTicket(2002);
        global.gs_bRateshow(true);
        global.gs_bAlreadyFanPageLike(false);
        global.gs_iWeeklyCurrentDay(5);
        global.gs_oFacebookConnectRewardMoney(900);
        global.gs_oMyInfo().gs_iCurrentAvataId = 3;
        CTutorialInfoManager::getInstance().setTutorialStatus(CTutorialInfoManager::TUTORIAL_TYPE_BLACKJACK, 1);
        CSpecialBonusManager::getInstance().setPromotion("SPRING_PROMOTION", 60);
        CCollectionManager::getInstance().init();
    };
    app.gs_strUID("1");
    play();
    global.clear();
    // An empty id means signed out and not another account. Coming back as "1" must therefore find
    // everything as it was.
    app.gs_strUID("");
    app.gs_strUID("1");
    EXPECT_EQ(global.gs_aFBUserIDList().size(), 1u);
    EXPECT_EQ(reward, 900);

    int told = 0;
    // Added only now, so it counts just the change from "1" to "2".
    app.accountChanged.add({global, [&] { ++told; }});
    app.gs_strUID("2");
    EXPECT_EQ(told, 1);
    EXPECT_TRUE(global.gs_aFBUserIDList().empty());
    EXPECT_EQ(global.gs_nCurrentRoundTicket(), 0);
    EXPECT_FALSE(global.gs_bRateshow());
    EXPECT_TRUE(global.gs_bAlreadyFanPageLike());
    // The first day is 1, so a wiped day is not 0.
    EXPECT_EQ(global.gs_iWeeklyCurrentDay(), 1);
    EXPECT_EQ(reward, 0);
    EXPECT_EQ(global.gs_oMyInfo().gs_iCurrentAvataId, 0);
    EXPECT_EQ(CTutorialInfoManager::getInstance().getTutorialStatus("TT_BLACKJACK"), 0);
    EXPECT_EQ(CSpecialBonusManager::getInstance().gs_iRemainPromotionTime(), 0);
    // The collection is back to its state before init(), in which no channel has pendants.
    EXPECT_EQ(CCollectionManager::getInstance().getPendantInfo(1000), nullptr);
}

TEST_F(GlobalInfoTest, KeepsSettingsAndProtectsTokens) {
    global.gs_strDefaultLocale("en");
    global.setCookietoString("current_locale", "ko");
    global.setCookietoString("fbaccesstoken", "secret");
    // Without a cookie store, settings and tokens alike are dropped and read as empty.
    EXPECT_EQ(global.getCookietoString("current_locale"), "");
    EXPECT_EQ(global.getCookietoString("fbaccesstoken"), "");

    const auto store = std::make_shared<MemoryCookies>();
    global.gs_oCookieManager(store);
    // The "ko" written before the store was there is lost, so the default locale answers.
    EXPECT_EQ(global.gs_strCurrentLocale(), "en");
    global.setCookietoString("current_locale", "ko");
    EXPECT_EQ(global.gs_strCurrentLocale(), "ko");
    // Options are stored as the words "true" and "false", which differ from the empty text of a
    // missing one.
    global.setCookieOption("effectBgm", false);
    EXPECT_EQ(global.getCookietoString("effectBgm"), "false");
    global.removeCookie("effectBgm");
    EXPECT_EQ(global.getCookietoString("effectBgm"), "");

    for (const std::string key : {"fbaccesstoken", "fbphurnaccesstoken", "guestphurnaccesstoken", "guestuid"}) {
        global.setCookietoString(key, "secret");
        EXPECT_EQ(global.getCookietoString(key), "secret");
        // Tokens can be read back through the same call, but the store must hold nothing under
        // their plain key.
        EXPECT_FALSE(store->kept.contains(key));
        global.removeCookie(key);
        EXPECT_EQ(global.getCookietoString(key), "");
    }
}

TEST_F(GlobalInfoTest, MakesFeedLinks) {
    global.gs_strFeedLinkUrl("https://web.example/page.php");
    // Letters and -_.!~*'() stay as they are. Other characters are escaped byte by byte in UTF-8,
    // so é gives two escapes, and a space becomes %20 and not a plus sign.
    EXPECT_EQ(global.getFeedRedirectUrl("a b&c-_.!~*'()é"),
              "https://web.example/page.php?eventtoken=a%20b%26c-_.!~*'()%C3%A9&eventtype=feed");
}

TEST_F(GlobalInfoTest, RemembersTablesThatCouldNotBeJoined) {
    global.addGameTableIdList("7");
    global.addGameTableIdList("7");
    global.removeGameTableIdList("7");
    // Each adding counts: after two of them a single removal leaves the table listed. One removal
    // too many does no harm.
    EXPECT_TRUE(global.isCheckErrorTableUid("7"));
    global.removeGameTableIdList("7");
    global.removeGameTableIdList("7");
    EXPECT_FALSE(global.isCheckErrorTableUid("7"));
}

TEST_F(GlobalInfoTest, KeepsTheLastLinesOfTheLog) {
    global.appendDebugLog("first");
    // With both line ends the log now has 6 + 1991 = 1997 characters and is still whole.
    global.appendDebugLog(std::string(1990, 'a'));
    EXPECT_EQ(global.gs_strDebugLog(), "first\n" + std::string(1990, 'a') + "\n");
    global.appendDebugLog("한😀");
    // The limit is 2000 UTF-16 units. The new line adds 1 for the syllable, 2 for the emoji and 1
    // for the line end, which makes 2001, so one unit is cut from the front. Counting bytes would
    // cut 5, counting code points none.
    EXPECT_EQ(global.gs_strDebugLog(), "irst\n" + std::string(1990, 'a') + "\n한😀\n");
}

TEST_F(GlobalInfoTest, ReadsTheProgramsVersion) {
    // The parts weigh a million, a thousand and one, so 2.10.0 ranks above 2.9 as a number.
    // Missing parts count as 0.
    const std::pair<const char*, double> versions[] = {
        {"1.2.3", 1002003}, {"2.10.0", 2010000}, {"", 0}, {"3", 3000000}};
    for (const auto& [text, number] : versions) {
        global.gs_oMobileAppInfo().gs_strAppVersion = text;
        EXPECT_EQ(global.gs_oMobileAppInfo().gs_nAppVersion(), number);
    }
}

TEST_F(GlobalInfoTest, LetsGoOfATableThatIsDisposed) {
    auto& facade = CApplicationFacade::getInstance();
    EXPECT_EQ(Facade::current(), &facade);
    EXPECT_EQ(facade.gs_oCurrentGame(), nullptr);
    const auto table = std::make_shared<Owner>();
    facade.gs_oCurrentGame(table);
    EXPECT_EQ(facade.gs_oCurrentGame(), table);
    // The test still holds the table, so it is the disposal and not the end of the object that
    // makes the facade forget it.
    table->dispose();
    EXPECT_EQ(facade.gs_oCurrentGame(), nullptr);
}

}  // namespace
}  // namespace marovell
