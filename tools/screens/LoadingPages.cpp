#include "tools/screens/LoadingPages.h"

#include "core/CGlobalInfo.h"
#include "core/SDefine.h"
#include "resources/loading/CAssetManager.h"
#include "ui/loading/CLoadingView.h"

namespace marovell::gallery {

static std::shared_ptr<CLoadingView> loadingView(bool isSpinAndGo = false) {
    CGlobalInfo::getInstance().gs_oMobileAppInfo().gs_strAppVersion = "1.0.0";
    return std::make_shared<CLoadingView>(SLoadingShell{
        .background = CAssetManager::getInstance().getTexture("CLoginBackImage"),
        .GLSConnect = {},
        .IsSpinAndGo = [isSpinAndGo] { return isSpinAndGo; },
    });
}

static Page cover(const char* name, std::string_view game, bool isSpinAndGo = false) {
    return {name, [game, isSpinAndGo] {
                CGlobalInfo::getInstance().gs_oMyInfo().gs_strGameId = game;
                const auto view = loadingView(isSpinAndGo);
                view->showReloadData();
                return view;
            }};
}

std::vector<Page> loadingPages() {
    return {{"loading",
             [] {
                 const auto view = loadingView();
                 view->ChangeLoadingBarType(1);
                 return view;
             }},
            {"loading-start",
             [] {
                 const auto view = loadingView();
                 view->ChangeLoadingBarType(20);
                 return view;
             }},
            cover("loading-freebet", SDefine::GAMEID_BLACKJACK),
            cover("loading-tournament", SDefine::GAMEID_BLACKJACK_ROUNDTOURNAMENT),
            cover("loading-spinandgo", SDefine::GAMEID_BLACKJACK_ROUNDTOURNAMENT, true)};
}

}  // namespace marovell::gallery
