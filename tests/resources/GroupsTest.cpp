/*
 * Loads groups of resources through CGameDataLoading and CGameResourceManager and checks order,
 * progress, waiting and release. Tasks made by tell write a word into told when they run;
 * afterwards lets time pass, returns these words and empties the log. One compared string thus
 * shows which tasks ran and in which order. GameGroups adds marks for the waiting sign to the same
 * log. Groups other than login need their file list first, from loadList or AddExXML.
 */
#include <gtest/gtest.h>

#include "core/CApplicationFacade.h"
#include "core/SDefine.h"
#include "core/SFacadeMessage.h"
#include "resources/Pack.h"
#include "resources/language/CLanguageContnesManager.h"
#include "resources/loading/CAssetManager.h"
#include "resources/loading/CContensManager.h"
#include "resources/loading/CFileListManager.h"
#include "resources/loading/CGameDataLoading.h"
#include "resources/loading/CGameResourceManager.h"
#include "resources/loading/CZipManager.h"
#include "support/Overheard.h"

namespace marovell {
namespace {

struct Groups : testing::Test {
    PackWorld world;
    CGameDataLoading loader;
    CAssetManager& assets = CAssetManager::getInstance();
    std::string told;

    Task tell(const std::string& what) {
        return {world, [this, what] { told += what + " "; }};
    }
    std::string afterwards() {
        world.loop.advance(10s);
        return std::exchange(told, "");
    }
    void loadList() {
        loader.StartXMLLoad(tell("list"));
        EXPECT_EQ(afterwards(), "list ");
    }
    // Groups of one document each, beside those of the pack.
    void addGroups(std::initializer_list<std::string> groups) {
        std::string list = "<files>";
        for (const std::string& group : groups) {
            // The group bgspin gets the file test/bgspin.xml with the id testbgspin.xml, and tests
            // ask for it as the asset testbgspin. Adding a group again also writes its file anew.
            list += "<group id='" + group + "'><item id='test" + group + ".xml' url='test/" + group + ".xml'/></group>";
            world.write("test/" + group + ".xml", "<data/>");
        }
        CFileListManager::getInstance().AddExXML(std::get<XmlPtr>(readXml(list + "</files>")).get());
    }
};

TEST_F(Groups, OfTheGameLoadWithProgress) {
    loader.StartLoad(tell("login"));
    EXPECT_EQ(afterwards(), "login ");
    EXPECT_TRUE(assets.getTexture("Loading_Bar_1"));
    EXPECT_TRUE(CZipManager::getInstance().GetXML("mainloadingeffect"));

    loadList();
    std::vector<int> progress;
    loader.loader_each_complete.add({world, [&] { progress.push_back(loader.gs_iCurrentFileNum()); }});
    loader.StartHomeLoad("tessarro", tell("home"));
    // Read before time passes: the total is known as soon as the load has been started.
    const int total = loader.gs_iTotalFileNum();
    EXPECT_EQ(afterwards(), "home ");
    EXPECT_GE(total, 20);
    EXPECT_EQ(progress.size(), std::size_t(total));
    EXPECT_EQ(progress.back(), total);

    const SFileGroup& home = *CFileListManager::getInstance().getGroupList("tessarro");
    EXPECT_EQ(home.childloadgroup.size(), 19u);
    for (const std::string& group : home.childloadgroup) EXPECT_TRUE(loader.IsExsitGroup(group)) << group;
    // A new loader doesn't report a group that another one has loaded, although both use the same
    // assets.
    EXPECT_FALSE(CGameDataLoading().IsExsitGroup("tessarro"));
    EXPECT_TRUE(assets.getXml("blackjackgamedata"));
    EXPECT_EQ(CContensManager::getInstance().GetContens("buyin.500"), "20000,200000,100000");

    for (const std::string& language : loader.gs_vLanguageType()) loader.LanguageLoad(language);
    const auto& texts = CLanguageContnesManager::getInstance();
    EXPECT_EQ(texts.GetInfo("dialog_profile_string_besthand")->text, "Best Hand");
    EXPECT_EQ(texts.GetInfo("dialog_profile_string_besthand", "tai")->fontname, "tai_regular");
    EXPECT_EQ(world.alert->shown, 0);
}

TEST_F(Groups, GiveTheirMemoryBack) {
    loader.StartLoad(tell("login"));
    afterwards();
    const std::weak_ptr<Page> page = assets.getTexture("Loading_Bar_1")->page();
    const std::weak_ptr clip = CZipManager::getInstance().GetXML("mainloadingeffect");
    const std::weak_ptr layout = assets.getXml("alertpopupdata");
    // Without this check the pointers could have been empty from the start, and the checks after
    // RemoveGroup would prove nothing.
    ASSERT_FALSE(clip.expired() || layout.expired());

    CGameResourceManager::GetInstance().RemoveGroup("login");
    EXPECT_TRUE(page.expired());
    EXPECT_TRUE(clip.expired());
    EXPECT_TRUE(layout.expired());
    EXPECT_FALSE(loader.IsExsitGroup("login"));

    loader.StartLoad(tell("login"));
    afterwards();
    assets.dispose();  // the display ended
    EXPECT_FALSE(CZipManager::getInstance().GetXML("mainloadingeffect"));
}

TEST_F(Groups, ThatAreRemovedWhileTheyLoadAreThereForWhoWaits) {
    loadList();
    auto& groups = CGameResourceManager::GetInstance();
    bool isThere = false;
    groups.LoadGroup("bgspin",
                     {world, [&] { isThere = CAssetManager::getInstance().getTexture("SpinNGo_BG") != nullptr; }});
    // No time has passed yet, so the group is still loading. The removal must not take the texture
    // away before the waiting task has run, which is why the task itself looks for it.
    groups.RemoveGroup("bgspin");
    afterwards();
    EXPECT_TRUE(isThere);
}

TEST_F(Groups, WithMissingFilesDontCountAsLoaded) {
    loadList();
    // The group bad has two files that don't exist and a child that can be loaded. Its failure
    // must not keep good from loading, nor the task from running.
    world.write(
        "start.xml",
        "<files><group id='bad' childloadgroup='good'><item id='1.xml' url='1.xml'/>"
        "<item id='2.png' url='2.png'/></group><group id='good'><item id='3.xml' url='main/language/dialogeng.xml'/>"
        "</group></files>");
    loadList();
    loader.StartHomeLoad("bad", tell("home"));
    EXPECT_EQ(afterwards(), "home ");
    EXPECT_FALSE(loader.IsExsitGroup("bad"));
    EXPECT_TRUE(loader.IsExsitGroup("good"));
    EXPECT_EQ(world.alert->shown, 0);

    // StartHomeLoad stayed silent about the absent files, whereas StartGroupLoad shows one alert
    // for both. Neither a failed nor an unknown group may leave its caller waiting.
    loader.StartGroupLoad("bad", tell("group"));
    EXPECT_EQ(afterwards(), "group ");
    EXPECT_EQ(world.alert->shown, 1);  // for two files
    loader.StartGroupLoad("unknown", tell("unknown"));
    EXPECT_EQ(afterwards(), "unknown ");
}

TEST_F(Groups, NeedTheirList) {
    // The list breaks off in the middle, so it can't be read; an alert is shown and the task must
    // not run.
    world.write("start.xml", "<files><group");
    loader.StartXMLLoad(tell("list"));
    EXPECT_EQ(afterwards(), "");
    EXPECT_EQ(world.alert->shown, 1);
}

TEST_F(Groups, OfHoldemLoadOnlyWhatTheTableShows) {
    const Content list = readXml(R"(<files><group id="holdem"><item id="holdemtablecolorhalf100.xml" url="1.xml"/>
        <item id="holdemtablecolorhalf200.xml" url="2.xml"/><item id="holdemtablechairhalf5.xml" url="3.xml"/>
        <item id="holdemtablechairhalf9.xml" url="4.xml"/><item id="other.xml" url="5.xml"/></group></files>)");
    CFileListManager::getInstance().AddExXML(std::get<XmlPtr>(list).get());
    for (const char* file : {"1.xml", "2.xml", "3.xml", "4.xml", "5.xml"}) world.write(file, "<data/>");
    // These choose among the items: channel 200 keeps 2.xml, five players keep 3.xml, and 5.xml
    // depends on neither, which makes three files. They must be set before the load starts.
    CGlobalInfo::getInstance().gs_oMyInfo().gs_iChannelCodeOfEnterTables = 200;
    CGlobalInfo::getInstance().gs_uiCurrentMaxPlayer(5u);
    loader.StartHomeLoad("holdem", tell("holdem"));
    EXPECT_EQ(loader.gs_iTotalFileNum(), 3);
    afterwards();
    for (const char* name : {"holdemtablecolorhalf200", "holdemtablechairhalf5", "other"}) {
        EXPECT_TRUE(assets.getXml(name)) << name;
    }
}

struct GameGroups : Groups {
    CGameResourceManager& manager = CGameResourceManager::GetInstance();

    GameGroups() {
        // An opening bracket stands for the start of the waiting sign, a closing one for other
        // types of this message.
        Ear::open({SFacadeMessage::DIALOG_WAITINGMOVIECONTROL}, [this](const Notification& sent) {
            told += sent.type() == SFacadeMessage::TYPE_WAITINGMOVIECONTROL_START ? "[ " : "] ";
        });
        Ear::open({SFacadeMessage::DIALOG_DESTROY_TOP100}, [this](const Notification&) { told += "top100 "; });
        addGroups({"bgfreebet", "bgrtm", "bgspin", "table100", "table200", "table300", "table100000", "edge200",
                   "edge300", "edge100000", "tablenormaledge", "spinandgoingame", "tournament", "top100popup",
                   "dailybonus"});
    }
};

TEST_F(GameGroups, LoadBeforeATable) {
    const auto load = [&](std::string_view game, int channel) {
        manager.LoadInGame(game, channel, tell("go"));
        return afterwards();
    };
    // Channel 300 brings table300 but not edge300, as this game takes tablenormaledge instead.
    EXPECT_EQ(load(SDefine::GAMEID_BLACKJACK, 300), "[ go ] ");
    for (const char* name : {"testbgfreebet", "testtable300", "testtablenormaledge"}) EXPECT_TRUE(assets.getXml(name));
    EXPECT_FALSE(assets.getXml("testedge300"));

    // The channel needn't match a group exactly: 2002 uses the groups for 200, and 300000 further
    // down those for 100000.
    EXPECT_EQ(load(SDefine::GAMEID_BLACKJACK_ROUNDTOURNAMENT, 2002), "[ go ] ");
    for (const char* name : {"testbgrtm", "testtable200", "testedge200"}) EXPECT_TRUE(assets.getXml(name));

    EXPECT_EQ(load(SDefine::GAMEID_BLACKJACK_SPINGO, 300000), "[ go ] ");
    for (const char* name : {"testbgspin", "testtable100000", "testedge100000", "testspinandgoingame"}) {
        EXPECT_TRUE(assets.getXml(name));
    }

    // Called without load, which would let time pass: the task must have run before LoadInGame
    // returns.
    manager.LoadInGame(SDefine::GAMEID_BLACKJACK, 300, tell("go"));
    EXPECT_EQ(std::exchange(told, ""), "[ go ] ");  // at once: all is there
    // An unknown game and channel 0 show no waiting sign, and their task doesn't run.
    EXPECT_EQ(load("POKER", 300), "");
    EXPECT_EQ(load(SDefine::GAMEID_BLACKJACK, 0), "");

    // RemoveInGame takes the table away and leaves the background; RemoveLoading further down
    // removes the background too.
    manager.RemoveInGame();
    EXPECT_FALSE(assets.getXml("testtable300"));
    EXPECT_TRUE(assets.getXml("testbgfreebet"));
    load(SDefine::GAMEID_BLACKJACK, 300);
    EXPECT_TRUE(assets.getXml("testtable300"));
    manager.RemoveLoading();
    EXPECT_EQ(told, "top100 ");
    EXPECT_FALSE(assets.getXml("testbgfreebet"));
}

TEST_F(GameGroups, TellOnceOfMissingFilesAndAreTriedAgain) {
    for (const char* file : {"test/table300.xml", "test/bgfreebet.xml"}) world.write(file, "<broken");
    manager.LoadInGame(SDefine::GAMEID_BLACKJACK, 300, tell("go"));
    // The sign closes but go is absent: unlike StartGroupLoad, LoadInGame doesn't run its task
    // when files failed. Two broken files give one alert.
    EXPECT_EQ(afterwards(), "[ ] ");
    EXPECT_EQ(world.alert->shown, 1);

    // Writes both files whole again. The failed groups didn't count as loaded, so the next call
    // reads them anew.
    addGroups({"table300", "bgfreebet"});
    manager.LoadInGame(SDefine::GAMEID_BLACKJACK, 300, tell("go"));
    EXPECT_EQ(afterwards(), "[ go ] ");
    for (const char* name : {"testtable300", "testbgfreebet"}) EXPECT_TRUE(assets.getXml(name)) << name;
}

TEST_F(GameGroups, WaitForEachOther) {
    manager.LoadGroup("", tell("nothing"));  // holds nobody up
    EXPECT_EQ(std::exchange(told, ""), "nothing ");

    loader.StartGroupLoad("bgrtm", tell("other"));
    manager.LoadGroup("top100popup", tell("popup"));
    manager.LoadGroup("top100popup", tell("same"));
    manager.LoadInGame(SDefine::GAMEID_BLACKJACK, 100, tell("game"));
    // A second table is refused while the first one waits, so its word doesn't appear in the log
    // below.
    manager.LoadInGame(SDefine::GAMEID_BLACKJACK, 200, tell("refused"));
    const auto askForMore = [this] {
        told += "bonus ";
        // This request is made from within a running task and must still be served after it.
        manager.LoadGroup("bgspin", tell("next"));
    };
    manager.LoadGroup("dailybonus", {world, askForMore});
    // Requests are served in the order they were made. The first sign opens at once, but popup
    // waits for other, which was started on the loader directly. LoadGroup closes the sign before
    // its task runs, LoadInGame afterwards: compare "[ ] same" with "[ game ]".
    EXPECT_EQ(afterwards(), "[ other ] popup [ ] same [ game ] [ ] bonus [ ] next ");

    // For a group that is there the task runs at once and no sign is shown; after dispose the
    // group has to be loaded again.
    manager.LoadGroup("dailybonus", tell("there"));
    EXPECT_EQ(std::exchange(told, ""), "there ");
    assets.dispose();  // the display ended
    manager.LoadGroup("dailybonus", tell("again"));
    EXPECT_EQ(afterwards(), "[ ] again ");
}

TEST_F(GameGroups, StayInTheWebBuild) {
    loader.StartGroupLoad("top100popup", tell(""));
    loader.StartGroupLoad("dailybonus", tell(""));
    afterwards();
    // Set when both groups are loaded, so the flag affects just the removal: top100popup stays in
    // the web build, dailybonus goes.
    CGlobalInfo::getInstance().gs_bWeb(true);
    manager.RemoveLoading();
    EXPECT_TRUE(assets.getXml("testtop100popup"));
    EXPECT_FALSE(assets.getXml("testdailybonus"));
}

}  // namespace
}  // namespace marovell
