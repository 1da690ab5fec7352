/*
 * Lets a CFileLoaderManager fetch resources from a PracticeService and checks what ends up in the
 * player's files. The fixture holds two worlds on common ground, one for the service with its pack
 * and one for the player. A test alters the service's files with change, runs pass, and looks at
 * the player's side with kept. What one pass stored is there for the next, so the order of passes
 * within a test matters.
 */
#include <gtest/gtest.h>

#include "core/CApplicationFacade.h"
#include "display/Button.h"
#include "display/Display.h"
#include "platform/storage/ProjectFolders.h"
#include "resources/Pack.h"
#include "resources/download/CFileLoaderManager.h"
#include "resources/loading/CAssetManager.h"
#include "resources/loading/CGameDataLoading.h"
#include "service/PracticeService.h"

namespace marovell {
namespace {

struct SignInPage : IMain {
    void FacebookLogOut(bool) override { ++shown; }
    int shown = 0;
};

// A player who takes his resources from the practice service.
struct Counter : Owner {
    void add() { ++count; }
    int count = 0;
};

struct Download : testing::Test {
    PackWorld player;
    // Built from player.ground, so player has to be declared before it.
    TestWorld world{player.ground};
    std::optional<PracticeService> service;
    const Path root = "/cache/com.marovell";
    std::shared_ptr<SignInPage> signIn = std::make_shared<SignInPage>();
    std::shared_ptr<CFileLoaderManager> driver;
    Counter files;

    Download() {
        {
            // The scope ends before the settings below are made, so that they go to the player's
            // world and not to that of the service.
            const WorldScope scope(world);
            world.files.programFolder = packFolder();
            shortenPictures();
            service.emplace(PracticeService::Settings{.hosts = {"web.example"}, .webPort = 443});
        }
        CGlobalInfo& global = CGlobalInfo::getInstance();
        global.gs_strBundleID("com.marovell");
        global.gs_bFileDownLoad(true);
        global.gs_oMobileAppInfo().gs_strMobileResourceURL = "https://web.example/resources/";
        global.gs_oMobileAppInfo().gs_iMobileResourceVersion = 1;
        URLs::getInstance().Init();
        CApplicationFacade::getInstance().gs_oParentLayer(signIn);
    }

    static Path resources() { return packFolder() / "files/resourceAnd"; }
    // All but those that a test loads.
    void shortenPictures() {
        // The loop walks the pack on the disk, but the writes go through world.files. Short
        // contents leave a pass less to transfer while the number of files stays the same.
        for (const auto& file : std::filesystem::recursive_directory_iterator(resources())) {
            const Path& picture = file.path();
            if (picture.extension() == ".tex" && picture.parent_path().filename() != "blackjack") {
                world.files.write(picture, "short");
            }
        }
    }
    void change(const std::string& file, const std::string& content) { world.files.write(resources() / file, content); }
    std::string kept(const std::string& file) { return player.files.read(root / file).value_or("none"); }

    // How many files a pass downloads; -1 when it doesn't end well.
    int pass() {
        bool complete = false;
        files.count = 0;
        // A new manager has no memory of the last pass, so a file can be skipped only because of
        // what the player's world has kept.
        driver = std::make_shared<CFileLoaderManager>();
        driver->addMessageEventListener(CFileEvent::EVENT_EACH_COMPLETE, files, &Counter::add);
        driver->StartLoad({player, [&] { complete = true; }});
        player.loop.advance(60s);
        // When a pass ends well, the events for single files must add up to the manager's total.
        EXPECT_TRUE(!complete || files.count == driver->gs_iTotalFileNum());
        return complete ? files.count : -1;
    }
};

// The only button of the dialog that is shown.
Button* findButton(const Container& container) {
    for (const auto& child : container.children()) {
        if (auto* button = dynamic_cast<Button*>(child.get())) return button;
        const auto* inner = dynamic_cast<Container*>(child.get());
        if (Button* button = inner ? findButton(*inner) : nullptr) return button;
    }
    return nullptr;
}

TEST_F(Download, TakesWhatHasChanged) {
    const Content list = readXml(world.files.read(resources() / "start.xml").value());
    // A pass doesn't count start.xml itself or items marked as shared, so the query leaves them
    // out.
    const auto all = int(std::get<XmlPtr>(list)->select_nodes("//item[@id != 'start.xml'][not(@shared)]").size());
    EXPECT_EQ(pass(), all);
    EXPECT_EQ(pass(), 0);
    change("main/game/blackjack/gamedata.xml", "<new/>");
    EXPECT_EQ(pass(), 1);
    EXPECT_EQ(kept("main/game/blackjack/gamedata.xml"), "<new/>");
    EXPECT_EQ(pass(), 0);

    CGameDataLoading loader;
    // The group can be loaded only when the list is there, hence the nested call. The check below
    // shows that the game reads the changed file that was downloaded.
    loader.StartXMLLoad({player, [&] { loader.StartGroupLoad("blackjack", nullptr); }});
    player.loop.advance(10s);
    const XmlPtr data = CAssetManager::getInstance().getXml("gamedata");
    ASSERT_TRUE(data);
    EXPECT_TRUE(data->child("new"));

    // With this flag nothing counts as up to date: the files are taken again although none has
    // changed.
    CGlobalInfo::getInstance().gs_bDevPage(true);
    EXPECT_EQ(pass(), all);
}

TEST_F(Download, StaysInItsFolder) {
    // Of seven items just main/ok.xml is taken, and once, though two items name it. The others
    // lead out of the folder or to cookielist.db and its journal, one of them by a detour through
    // main.
    change("start.xml", R"(<files><group id="a"><item id="1" url="cookielist.db"/><item id="2" url="../a/secret.png"/>
        <item id="3" url="main/../cookielist.db"/><item id="4" url="/documents/key"/><item id="5" url="main/ok.xml"/>
        <item id="6" url="main/ok.xml"/><item id="7" url="cookielist.db-journal/a.xml"/></group></files>)");
    // The service does have these files, so one that the player lacks was refused and not merely
    // unavailable.
    for (const char* file : {"cookielist.db", "cookielist.db-journal/a.xml", "main/ok.xml"}) change(file, "content");
    EXPECT_EQ(pass(), 1);
    EXPECT_EQ(kept("main/ok.xml"), "content");
    EXPECT_EQ(kept("cookielist.db"), "none");
}

TEST_F(Download, DeletesMarkedFiles) {
    const std::string list = "<files><group id='a'><item id='1' url='main/a.xml' fileDel='";
    change("main/a.xml", "content");
    change("start.xml", list + "false'/></group></files>");
    EXPECT_EQ(pass(), 1);
    change("start.xml", list + "true'/></group></files>");
    EXPECT_EQ(pass(), 0);
    EXPECT_EQ(kept("main/a.xml"), "none");
}

TEST_F(Download, LeadsToTheSignInPageWhenItFails) {
    change("start.xml",
           "<files><group id='a'><item id='1' url='main/a.xml'/><item id='2' url='main/b.xml'/></group></files>");
    EXPECT_EQ(pass(), -1);
    const auto close = [this] {
        Button* button = findButton(Display::current().native());
        // Inside a lambda this leaves only the lambda, so the test still goes on to the count of
        // the page.
        ASSERT_TRUE(button);
        button->triggered()(*button);
        player.loop.advance(1s);
    };
    close();
    EXPECT_EQ(signIn->shown, 1);

    // Now the whole resource address is wrong, not just single files; that must lead to the same
    // page.
    CGlobalInfo::getInstance().gs_oMobileAppInfo().gs_strMobileResourceURL = "https://web.example/none/";
    EXPECT_EQ(pass(), -1);
    close();
    EXPECT_EQ(signIn->shown, 2);
}

}  // namespace
}  // namespace marovell
