/*
 * Makes the sample pages of the loading screen. The pages hold functions that set the global state
 * they need just before they build a view, since all of them share CGlobalInfo. loadWebLook is a
 * separate step that loads the pictures of the web look beforehand.
 */
#include "tools/screens/LoadingPages.h"

#include "core/CGlobalInfo.h"
#include "core/Constants.h"
#include "core/SDefine.h"
#include "display/Display.h"
#include "display/Image.h"
#include "resources/loading/CAssetManager.h"
#include "ui/loading/CLoadingView.h"

namespace marovell::gallery {

static std::shared_ptr<CLoadingView> loadingView(bool isSpinAndGo = false) {
    CGlobalInfo::getInstance().gs_oMobileAppInfo().gs_strAppVersion = "1.0.0";
    // The flag is captured by value because the view may ask for it after this function has
    // returned.
    return std::make_shared<CLoadingView>(SLoadingShell{
        .background = Display::current().builtIn().find("CLoginBackImage"),
        .GLSConnect = {},
        .IsSpinAndGo = [isSpinAndGo] { return isSpinAndGo; },
    });
}

static std::shared_ptr<CLoadingView> barOf(Duration time) {
    const auto view = loadingView();
    view->ChangeLoadingBarType(time);
    return view;
}

static Page cover(const char* name, std::string_view game, bool isSpinAndGo = false) {
    const auto make = [game, isSpinAndGo] {
        // Set when the page is made, not when it is listed; otherwise the last cover's game would
        // stand for them all.
        CGlobalInfo::getInstance().gs_oMyInfo().gs_strGameId = game;
        const auto view = loadingView(isSpinAndGo);
        view->showReloadData();
        return view;
    };
    return {name, make};
}

void loadWebLook(TestWorld& world) {
    CGlobalInfo& global = CGlobalInfo::getInstance();
    const auto list = std::make_shared<pugi::xml_document>();
    // Works on a copy and then swaps it in, so the list that others may hold isn't changed.
    list->reset(*global.gs_oFirstLoadXML());
    for (const pugi::xpath_node url : list->select_nodes("//item/@url")) {
        const std::string address = url.attribute().value();
        // Drops the host: HOST/files/a.png becomes /files/a.png.
        url.attribute() = address.substr(address.find("/files/")).c_str();
    }
    global.gs_oFirstLoadXML(list);
    global.gs_bWeb(true);
    CGameDataLoading loader;
    loader.StartLoad({});
    // The loader is local, so its work has to be done while the loop advances, with the web flag
    // still on.
    world.loop.advance(1s);
    global.gs_bWeb(false);
}

// The whole web page, which is taller than the stage.
static std::shared_ptr<Container> webPage() {
    CGlobalInfo::getInstance().gs_bWeb(true);
    const auto view = barOf(1s);
    CGlobalInfo::getInstance().gs_bWeb(false);
    // Fits the height to the stage, with the same scale for the width: a picture twice as tall as
    // the stage gets one half.
    view->scaleX(Constants::STAGE_HEIGHT / Image(CAssetManager::getInstance().getTexture("Loading_Web_BG")).height());
    view->scaleY(view->scaleX());
    return view;
}

std::vector<Page> loadingPages() {
    return {{"loading", [] { return barOf(1s); }},
            {"loading-start", [] { return barOf(20s); }},
            {"loading-web", webPage},
            cover("loading-freebet", SDefine::GAMEID_BLACKJACK),
            cover("loading-tournament", SDefine::GAMEID_BLACKJACK_ROUNDTOURNAMENT),
            cover("loading-spinandgo", SDefine::GAMEID_BLACKJACK_ROUNDTOURNAMENT, true)};
}

}  // namespace marovell::gallery
