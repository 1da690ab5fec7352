/*
 * Checks that settings and pictures outlast the program, and where on the device they are kept. A
 * TestWorld plays the device with its files and its clock, and each GameStart is one run of the
 * program on it, so a test ends one run and starts another to see what was really stored. Settings
 * go through the global object to the store, which writes them to a database when the loop
 * advances or the run ends. Setting the device's files to broken stands for a disk that fails for
 * a while.
 */
#include <gtest/gtest.h>

#include "core/CGlobalInfo.h"
#include "resources/storage/CMobileCookieManager.h"
#include "resources/storage/CSqlLiteCookieManager.h"
#include "resources/storage/SharedObjectManager.h"
#include "resources/storage/URLs.h"
#include "support/TestWorld.h"

namespace marovell {
namespace {

// One start of the program after the other on the same device.
struct GameStart : World {
    // URLs is initialised before the store is opened. The second of loop time lets the opening
    // finish, so a run on a working disk has its settings read when the constructor returns.
    explicit GameStart(TestWorld& device) : World(device.services), scope(*this), loop(device.loop) {
        global.gs_oCookieManager(std::make_shared<CMobileCookieManager>());
        URLs::getInstance().Init();
        CSqlLiteCookieManager::getInstance().init({untilItsEnd(), [this] { ++opened; }});
        loop.advance(1s);
    }

    // Members are initialised in the order of their declaration, so the scope is entered before
    // global asks for its instance.
    WorldScope scope;
    HandLoop& loop;
    CGlobalInfo& global = CGlobalInfo::getInstance();
    int opened = 0;
};

// Reads the table directly, past the store's memory, and so shows what has reached the disk. The
// result has one element for each row of that name.
std::vector<std::string> storedValues(TestWorld& device, const std::string& key) {
    const auto database = device.files.database("/cache/cookielist.db");
    std::vector<std::string> values;
    device.loop.advance(1s);  // until all is written
    database->run("select cookievalue from shareCookie where cookiename = ?", {key},
                  {device, [&](const SqlResult& result) {
                       for (const SqlRow& row : result.rows) values.push_back(row.text("cookievalue"));
                   }});
    // The query's callback fills the local vector by reference, so it has to run before the
    // function returns.
    device.loop.advance(1s);
    return values;
}

TEST(SettingsStore, LastsFromRunToRun) {
    TestWorld device;
    {
        const GameStart run(device);
        EXPECT_EQ(run.opened, 1);
        EXPECT_TRUE(device.files.exists("/cache/init"));
        EXPECT_EQ(run.global.getCookietoString("effectBgm"), "");
        run.global.setCookieOption("effectBgm", false);
        // The quotes and the semicolon must come back as plain text and leave the table standing.
        run.global.setCookietoString("name", "O'Neil\"; drop table shareCookie; --");
        run.global.setCookietoString("count", "1");
        run.global.setCookietoString("count", "2");
        run.global.setCookieOption("gone", true);
        run.global.removeCookie("gone");
        EXPECT_EQ(run.global.getCookietoString("count"), "2");
    }  // the game ends at once
    const GameStart run(device);
    EXPECT_EQ(run.global.getCookietoString("effectBgm"), "false");
    EXPECT_EQ(run.global.getCookietoString("name"), "O'Neil\"; drop table shareCookie; --");
    EXPECT_EQ(run.global.getCookietoString("count"), "2");
    EXPECT_EQ(run.global.getCookietoString("gone"), "");
    EXPECT_EQ(storedValues(device, "count"), std::vector<std::string>{"2"});
    // Removing a setting leaves its row behind with an empty value, which reads like a setting
    // that was never made.
    EXPECT_EQ(storedValues(device, "gone"), std::vector<std::string>{""});
}

TEST(SettingsStore, TakesSettingsWhileItOpens) {
    TestWorld device;
    {
        // The temporary is a whole run: it opens the store, takes the setting and ends with the
        // statement.
        GameStart(device).global.setCookietoString("count", "1");
    }
    // A plain World is used because GameStart would advance the loop until the store is open, and
    // here the setting has to arrive earlier.
    World world(device.services);
    const WorldScope scope(world);
    auto& store = CSqlLiteCookieManager::getInstance();
    URLs::getInstance().Init();
    store.init(nullptr);
    store.setCookie("count", "2");
    device.loop.advance(1s);
    // The "1" read from the disk must not replace the newer "2".
    EXPECT_EQ(store.getCookie("count"), "2");
    EXPECT_EQ(storedValues(device, "count"), std::vector<std::string>{"2"});
}

TEST(SettingsStore, RemembersWithoutADisk) {
    TestWorld device;
    device.files.broken = true;
    const GameStart run(device);
    // The listener is called once even though the disk fails, so start-up isn't held up by it.
    EXPECT_EQ(run.opened, 1);
    run.global.setCookietoString("count", "1");
    run.loop.advance(1s);
    EXPECT_EQ(run.global.getCookietoString("count"), "1");
    EXPECT_EQ(run.opened, 1);

    device.files.broken = false;
    // Nothing is set again here: the store has to write the remembered value by itself within ten
    // seconds.
    run.loop.advance(10s);
    EXPECT_EQ(storedValues(device, "count"), std::vector<std::string>{"1"});
}

TEST(SettingsStore, ReadsLaterWhatWasLockedAtTheStart) {
    TestWorld device;
    {
        GameStart(device).global.setCookietoString("count", "1");
    }
    device.files.broken = true;
    const GameStart run(device);
    EXPECT_EQ(run.opened, 1);
    EXPECT_EQ(run.global.getCookietoString("count"), "");
    // Until the disk has been read, an empty answer may just mean not known yet; isComplete tells
    // the two apart.
    EXPECT_FALSE(run.global.gs_oCookieManager()->isComplete());
    device.files.broken = false;
    run.loop.advance(10s);
    EXPECT_EQ(run.global.getCookietoString("count"), "1");
    EXPECT_TRUE(run.global.gs_oCookieManager()->isComplete());
}

TEST(SettingsStore, WritesAgainWhatFailedBefore) {
    TestWorld device;
    const GameStart run(device);
    const auto database = device.files.database("/cache/cookielist.db");
    // With the table renamed, writing "1" fails. The second that follows lets that happen before
    // the table gets its name back.
    database->run("alter table shareCookie rename to away");
    run.global.setCookietoString("count", "1");
    run.loop.advance(1s);
    database->run("alter table away rename to shareCookie");
    // After a failed write the store must still take a newer value of the same setting and one it
    // hasn't met before.
    run.global.setCookietoString("count", "2");
    run.global.setCookietoString("other", "3");
    EXPECT_EQ(storedValues(device, "count"), std::vector<std::string>{"2"});
    EXPECT_EQ(storedValues(device, "other"), std::vector<std::string>{"3"});
}

TEST(PictureStore, LastsFromRunToRun) {
    TestWorld device;
    const std::string type(SharedObjectManager::TYPE_USERPIC), address = "../../key?a=/etc/b";
    {
        const GameStart run(device);
        auto& pictures = SharedObjectManager::GetInstance();
        EXPECT_FALSE(pictures.Get(type, address));
        pictures.Set(type, address, "picture");
        // An empty picture doesn't replace the one that is there. The next two calls, without a
        // type or an address, must store nothing that the second run could find.
        pictures.Set(type, address, "");
        pictures.Set("", "key", "picture");
        pictures.Set(type, "", "picture");
        EXPECT_EQ(pictures.Get(type, address)->body, "picture");
    }
    const GameStart run(device);
    auto& pictures = SharedObjectManager::GetInstance();
    EXPECT_FALSE(pictures.Get(type, "key"));
    EXPECT_FALSE(pictures.Get(type, ""));
    const auto found = pictures.Get(type, address);
    ASSERT_TRUE(found);
    EXPECT_EQ(found->body, "picture");
    EXPECT_EQ(pictures.Get(type, address), found);  // from memory
    pictures.Clear();
    // Clear doesn't lose the stored picture, and one set as TYPE_USERPIC is found under
    // TYPE_COOKIE too.
    EXPECT_EQ(pictures.Get(std::string(SharedObjectManager::TYPE_COOKIE), address)->body, "picture");
}

TEST(StorageRoot, IsWhereTheSystemWantsIt) {
    TestWorld device;
    CGlobalInfo& global = CGlobalInfo::getInstance();
    URLs& urls = URLs::getInstance();
    global.gs_strBundleID("com.marovell");
    urls.Init();
    EXPECT_EQ(urls.SDCARD(), "/cache/com.marovell");

    // Init is called again after each change of these facts, before the folder is read anew.
    global.gs_oMobileAppInfo().gs_bIosType = false;
    urls.Init();
    EXPECT_EQ(urls.SDCARD(), "/documents/com.marovell");
    device.device.facts.maker = "Android";
    device.device.facts.forDevelopers = true;
    urls.Init();
    EXPECT_EQ(urls.SDCARD(), "/documents/Android/data/com.marovell.debug");

    EXPECT_EQ(urls.BaseURL(), "../files/resourceAnd");
    // This switch takes effect without another Init: the base address becomes "file:/" followed by
    // the storage folder.
    global.gs_bFileDownLoad(true);
    EXPECT_EQ(urls.BaseURL(), "file://documents/Android/data/com.marovell.debug");
}

}  // namespace
}  // namespace marovell
