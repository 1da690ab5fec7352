// The league with its ranking bar, and the weekly top 100.

#include "VOZ/GDS/Tessaro/LeaderBoard/GetLeaderBoardRankingInfo_Res.h"
#include "home/CTopUIView.h"
#include "league/CLeagueChangeView.h"
#include "league/CLeagueResultView.h"
#include "league/bar/CLeagueUserView.h"
#include "league/top100/CTop100PictureManager.h"
#include "league/top100/CTop100View.h"
#include "session/CLeagueManager.h"
#include "shell/routes/Route.h"

namespace marovell {
namespace {

void RefreshLeagueUserView(CJovView& view) {
    CLeagueUserView* const bar = view.find<CLeagueUserView>();
    if (!bar) return;
    bar->OnRefresh();
    bar->visible(true);
}

// They may lie under the store or the profile, where he chooses it.
void showNewAvatar(CJovView& view) {
    if (CLeagueUserView* const bar = view.find<CLeagueUserView>()) bar->refreshPhoto();
    if (CLeagueResultView* const result = view.find<CLeagueResultView>()) result->refreshPhoto();
    CTop100PictureManager::GetInstance().renew();
}

void ShowLeagueUserView(CJovView& view) {
    CLeagueUserView& bar = view.get<CLeagueUserView>();
    if (bar.parent() != &view) view.add(bar.node());
    CLeagueManager::GetInstance().SetUserView(std::static_pointer_cast<CLeagueUserView>(bar.node()));
    RefreshLeagueUserView(view);
}

void HideLeagueUserView(CJovView& view) {
    CLeagueUserView* const bar = view.find<CLeagueUserView>();
    if (!bar) return;
    bar->visible(false);
    if (bar->parent() == &view) bar->removeFromParent();
}

// Above all else that lies on the root view.
void bringBarHome(CJovView& view) {
    if (CLeagueUserView* const bar = view.find<CLeagueUserView>()) view.add(bar->node());
    CLeagueManager::GetInstance().CancelHideUserView();
    CLeagueManager::GetInstance().ShowNewLeague();
}

void ShowLeagueChangeView(CJovView& view) {
    view.release<CLeagueChangeView>();
    CLeagueChangeView& change = view.show<CLeagueChangeView>();
    change.OnRefresh(view);
}

void ShowLeagueResultView(CJovView& view) {
    view.release<CLeagueResultView>();
    CLeagueResultView& result = view.show<CLeagueResultView>();
    result.OnRefresh();
    if (CTopUIView* const bar = view.gs_oTopView()) bar->showLeague();
}

void DestroyLeagueView(CJovView& view) {
    view.release<CLeagueUserView>();
    view.release<CLeagueResultView>();
    view.release<CLeagueChangeView>();
}

void ShowTop100View(CJovView& view, const STop100Request& request) {
    view.get<CTop100View::Opener>().open(request);
}

void RefreshTop100UserList(const Top100Paging::Page& page) {
    if (const auto popup = Popup::find<CTop100View>()) popup->ReceiveUserList(page);
}

void DestroyTop100View() {
    if (const auto popup = Popup::find<CTop100View>()) popup->close();
}

void forgetLeague() {
    CLeagueManager::GetInstance().Clear();
    CTop100PictureManager::GetInstance().Clear();
}

void CloseLeagueChangeView(CJovView& view) {
    view.release<CLeagueChangeView>();
}

}  // namespace

Routes leagueRoutes() {
    return {
        {SFacadeMessage::DIALOG_SHOW_LEAGUE_USER_LIST, ShowLeagueUserView},
        {SFacadeMessage::DIALOG_REFRESH_LEAGUE_USER_LIST, RefreshLeagueUserView},
        {SFacadeMessage::TYPE_EVENT_AVATARCHANGE, showNewAvatar},
        {SFacadeMessage::DIALOG_HIDE_LEAGUE_USER_LIST, HideLeagueUserView},
        {SFacadeMessage::DIALOG_SHOW_LEAGUE_CHANGE, ShowLeagueChangeView},
        {SFacadeMessage::DIALOG_HIDE_LEAGUE_CHANGE, CloseLeagueChangeView},
        {SFacadeMessage::DIALOG_SHOW_LEAGUE_RESULT, ShowLeagueResultView},
        {SFacadeMessage::DIALOG_DESTROY_LEAGUE, DestroyLeagueView},
        {SFacadeMessage::DIALOG_SHOW_TOP100, ShowTop100View},
        {SFacadeMessage::TYPE_EVENT_REFRESH_TOP100_USERLIST, RefreshTop100UserList},
        {SFacadeMessage::DIALOG_DESTROY_TOP100, DestroyTop100View},
        {ShellMessage::HOME_SHOWN, bringBarHome},
        {ShellMessage::SIGNING_OUT, forgetLeague},
    };
}

}  // namespace marovell
