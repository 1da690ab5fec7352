/*
 * Drives the loading screen with a simulated clock and reads the result back from the display
 * tree: the visible texts, the width of the bar and whether the view is still seen. The fixture
 * loads texts and assets before it builds the view, and the view's callbacks append words to one
 * log, so a test can check both that they ran and in which order. Fades and timed bars are checked
 * shortly before and shortly after their expected end. Downloads takes the place of the file
 * loader where a test has to choose the progress itself.
 */
#include <gtest/gtest.h>

#include "core/CApplicationFacade.h"
#include "core/SDefine.h"
#include "display/Display.h"
#include "resources/Pack.h"
#include "resources/download/IFileLoader.h"
#include "resources/loading/CAssetManager.h"
#include "resources/loading/CGameResourceManager.h"
#include "resources/text/LocalizedText.h"
#include "ui/loading/CLoadingView.h"

namespace marovell {
namespace {

// Has downloaded some files, and ends when it is told to.
struct Downloads : IFileLoader {
    // Keeps the completion task instead of running it, so a download lasts until the test calls
    // end().
    void StartLoad(Task complete) override { end = std::move(complete); }
    int gs_iCurrentFileNum() const override { return loaded; }
    int gs_iTotalFileNum() const override { return files; }
    std::string_view gs_strPreFix() const override { return prefix; }
    // The event is sent without numbers: the view takes them from the getters, so loaded, files
    // and prefix have to be set before this.
    void tell() { m_events.dispatchEvent(CFileEvent::EVENT_EACH_COMPLETE); }
    int loaded = 2, files = 3;
    std::string prefix = "Files DownLoading: ";
    Task end;
};

class LoadingViewTest : public testing::Test {
protected:
    // The view is made last, when texts, assets and the app version are in place. The fixed
    // version gives its label a known text, which textsIn() can leave out.
    LoadingViewTest() {
        LocalizedText::GetInstance().Load("../files/resourceAnd/main/language/LocalizedText.csv", "en");
        loader.StartLoad({});
        world.loop.advance(1s);
        CGlobalInfo::getInstance().gs_oMobileAppInfo().gs_strAppVersion = "1.2.3";
        view = std::make_shared<CLoadingView>(SLoadingShell{
            .background = {},
            .GLSConnect = note("login "),
            .IsSpinAndGo = [this] { return isSpinAndGo; },
            .home = note("home "),
        });
        Display::current().stage().add(view);
    }

    Task note(std::string text) {
        return {world, [this, text] { log += text; }};
    }
    void play(std::string_view game) { CGlobalInfo::getInstance().gs_oMyInfo().gs_strGameId = game; }
    // The log is emptied at the end, so that a test sees just what its own calls add.
    void loadCover() {
        loader.StartXMLLoad({});
        world.loop.advance(1s);
        CGameResourceManager::GetInstance().LoadGroup("bgfreebet", {});
        world.loop.advance(1s);
        log.clear();
    }

    // The texts that are seen, without that of the version.
    std::string texts() const { return view->visible() ? textsIn(*view) : ""; }
    // Goes through the tree depth first and puts a "|" after each text. A hidden container is
    // skipped with all it holds, so a text counts only if the containers above it are visible too.
    static std::string textsIn(const Container& container) {
        std::string all;
        for (const auto& child : container.children()) {
            if (!child->visible()) continue;
            const auto* text = dynamic_cast<const TextField*>(child.get());
            if (text && text->text() != "Ver. 1.2.3") all += text->text() + "|";
            if (const auto* inner = dynamic_cast<const Container*>(child.get())) all += textsIn(*inner);
        }
        return all;
    }

    // Finds the fill by position: child 0 of the view, child 1 of that, then child 1 of the bar.
    // Another order of children breaks this; the dynamic_cast throws if something other than a bar
    // is found.
    double filling() const {
        const auto& start = static_cast<const Container&>(*view->children()[0]);
        return dynamic_cast<const CLoadingBar&>(*start.children()[1]).children()[1]->width();
    }

    // Declared first and so destroyed last: the view and the loader go while the world is still
    // there.
    PackWorld world;
    std::string log;
    bool isSpinAndGo = false;
    CGameDataLoading loader;
    std::shared_ptr<CLoadingView> view;
};

constexpr const char* waiting = "Your seat is being prepared...|";

TEST_F(LoadingViewTest, LoadsTheGameAndThenSignsIn) {
    view->initialFileLoad();
    EXPECT_EQ(filling(), 0);
    EXPECT_TRUE(world.loop.advanceUntil([this] { return !log.empty(); }));
    EXPECT_GT(filling(), 600);
    EXPECT_EQ(log, "login ");
    EXPECT_NE(CAssetManager::getInstance().getXml("languagelibeng"), nullptr);
    EXPECT_EQ(texts(), "Shuffling the cards|");
    view->setDataLoadingDisplay("Opening the doors");
    EXPECT_EQ(texts(), "Opening the doors|");

    view->HideLoading();
    // The fade has to end between 490 and 510 ms after HideLoading().
    world.loop.advance(490ms);
    EXPECT_TRUE(view->visible());
    world.loop.advance(20ms);
    EXPECT_FALSE(view->visible());
}

TEST_F(LoadingViewTest, WaitsForDownloads) {
    const auto downloads = std::make_shared<Downloads>();
    CCompositClassManager::getInterface().gs_oFileLoader(downloads);
    // With this flag set the view waits for the file loader, so no login is asked for even after a
    // second.
    CGlobalInfo::getInstance().gs_bFileDownLoad(true);
    view->initialFileLoad();
    downloads->tell();
    EXPECT_EQ(texts(), "Files DownLoading: 2 / 3|");
    world.loop.advance(1s);
    EXPECT_EQ(log, "");
    CGlobalInfo::getInstance().gs_bFileDownLoad(false);  // there are none really
    downloads->end();
    EXPECT_TRUE(world.loop.advanceUntil([this] { return log == "login "; }));
}

TEST_F(LoadingViewTest, TellsItsProgressInWordsAndByTheBar) {
    const auto downloads = std::make_shared<Downloads>();
    CCompositClassManager::getInterface().gs_oFileLoader(downloads);
    CGlobalInfo::getInstance().gs_bFileDownLoad(true);
    view->initialFileLoad();
    // The width is reckoned from 654: 29 of 100 files give 0.29 * 654 = 189.66. The words change
    // at 30 percent and again above 90, so 90 of 100 still has the second ones. The last file does
    // not move the bar: 40 of 40 expects the same 637.65 as 39 of 40, which is 0.975 * 654.
    const struct {
        int loaded, files;
        const char* words;
        double filling;
    } cases[] = {
        {29, 100, "Cleaning the hall|", 189.66},   {30, 100, "Placing dealers|", 196.2},
        {1, 3, "Placing dealers|", 218},           {90, 100, "Placing dealers|", 588.6},
        {91, 100, "Shuffling the cards|", 595.14}, {39, 40, "Shuffling the cards|", 637.65},
        {40, 40, "Shuffling the cards|", 637.65},
    };
    // Without a prefix the view shows its own words in place of the count of files.
    downloads->prefix.clear();
    for (const auto& one : cases) {
        downloads->loaded = one.loaded;
        downloads->files = one.files;
        downloads->tell();
        EXPECT_EQ(texts(), one.words);
        EXPECT_NEAR(filling(), one.filling, 0.001);
    }
}

TEST_F(LoadingViewTest, FillsItsBarInATime) {
    view->ChangeLoadingBarType(500ms);
    std::string seen;
    // 40 frames of 17 ms make 680 ms, enough for the bar of 500 ms. A text is added when it
    // differs from the last one, so the words are collected in their order.
    for (int frame = 0; frame < 40; ++frame) {
        if (!seen.ends_with(texts())) seen += texts();
        world.loop.advance(17ms);
    }
    EXPECT_EQ(seen, "Cleaning the hall|Placing dealers|Shuffling the cards|");
    EXPECT_EQ(log, "home ");
    EXPECT_TRUE(view->visible());
    // The bar is already full, so the home callback runs again at once and the fade begins.
    view->gs_bTimeMoveLoadingHide(true);
    EXPECT_EQ(log, "home home ");
    world.loop.advance(510ms);
    EXPECT_FALSE(view->visible());

    view->ChangeLoadingBarType(1s);
    // Asked for while the bar still runs, the hiding waits for it: 1000 ms of filling and about
    // 500 ms of fading, so the view is seen at 1400 ms and gone at 1600.
    view->gs_bTimeMoveLoadingHide(true);
    world.loop.advance(1400ms);
    EXPECT_TRUE(view->visible());
    world.loop.advance(200ms);
    EXPECT_FALSE(view->visible());
}

TEST_F(LoadingViewTest, HasACoverForEachKindOfGame) {
    for (const std::string_view game : {std::string_view(), SDefine::GAMEID_BLACKJACK}) {
        play(game);
        view->showReloadData();
        EXPECT_EQ(texts(), waiting);
    }

    play(SDefine::GAMEID_BLACKJACK_ROUNDTOURNAMENT);
    std::map<std::string, int> seen;
    // One of two tips stands above the waiting text. Each has to come up more than 10 times in 40,
    // so neither may be a rare choice.
    for (int i = 0; i < 40; ++i) {
        view->showReloadData();
        ++seen[texts()];
    }
    ASSERT_EQ(seen.size(), 2u);
    for (const auto& [text, times] : seen) {
        EXPECT_TRUE(text.starts_with("Elimination hands|Every four") || text.starts_with("Win the round|Have"));
        EXPECT_TRUE(text.ends_with(waiting));
        EXPECT_GT(times, 10);
    }

    // The view asks through its callback when it is shown, so this counts although the view was
    // made earlier.
    isSpinAndGo = true;
    view->showReloadData();
    EXPECT_EQ(texts(), waiting);
}

TEST_F(LoadingViewTest, LoadsATableBehindItsCover) {
    loadCover();
    play(SDefine::GAMEID_BLACKJACK);
    // The true at the end keeps the full bar on the screen until HideLoading(). The next test
    // leaves it out, and there the view closes by itself.
    view->showDataload("blackjack", note("joined "), "FileLoading ", true);
    EXPECT_EQ(texts(), waiting);
    EXPECT_TRUE(world.loop.advanceUntil([this] { return log == "joined home "; }));
    EXPECT_EQ(texts(), "100%|");
    world.loop.advance(5s);
    EXPECT_TRUE(view->visible());

    view->HideLoading();
    world.loop.advance(510ms);
    EXPECT_FALSE(view->visible());
    EXPECT_EQ(CAssetManager::getInstance().getTexture("freeBet_BG"), nullptr);  // its memory is given back
}

TEST_F(LoadingViewTest, ClosesItselfWhenItMay) {
    loadCover();
    play(SDefine::GAMEID_BLACKJACK_ROUNDTOURNAMENT);
    isSpinAndGo = true;
    view->showDataload("", {}, "FileLoading ");  // nothing to load: it only fills up
    world.loop.advance(400ms);
    EXPECT_TRUE(texts().starts_with("FileLoading "));
    world.loop.advance(200ms);
    EXPECT_FALSE(view->visible());
    EXPECT_EQ(log, "home ");
}

TEST_F(LoadingViewTest, StaysWhenItIsNeededAgain) {
    play(SDefine::GAMEID_BLACKJACK);
    const std::function<void()> uses[] = {
        [this] { view->showReloadData(); },
        [this] { view->showDataload("blackjack", {}, "", true); },
        [this] { view->ChangeLoadingBarType(2s); },
    };
    for (const auto& use : uses) {
        // Each use comes 300 ms into the fade and has to call it off, or the view would be gone
        // about 200 ms later. The bar of the last use takes 2 s, so it is still filling when the
        // view is checked.
        view->HideLoading();
        world.loop.advance(300ms);
        use();
        world.loop.advance(1s);
        EXPECT_TRUE(view->visible());
    }

    view->HideLoading();
    view->dispose();
    world.loop.advance(1s);
    // Wipes what the earlier uses have logged, so that the empty log below speaks for the call on
    // the disposed view.
    log.clear();
    view->showDataload("blackjack", note("joined "), "");
    world.loop.advance(1s);
    EXPECT_EQ(log, "");
}

}  // namespace
}  // namespace marovell
