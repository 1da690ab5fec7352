// Friends and the inbox.

#include "core/CApplicationFacade.h"
#include "core/CGlobalInfo.h"
#include "core/Constants.h"
#include "friends/dialog/CFriendsDialogView.h"
#include "friends/inbox/CInboxDialogMediator.h"
#include "friends/inbox/CInboxDialogView.h"
#include "friends/strip/CWebBottomFriendListView.h"
#include "shell/routes/Route.h"

namespace marovell {
namespace {

using FriendStrip = CWebBottomFriendListView;

void prepareFriends(CJovView& view) {
    CFriendListManager::getInstance();  // it listens to the social network
    IInboxController::set(
        std::static_pointer_cast<CInboxDialogMediator>(view.get<CInboxDialogMediator>().shared_from_this()));
}

void showFriendStrip(CJovView& view) {
    if (!CGlobalInfo::getInstance().gs_bWeb()) return;
    if (FriendStrip* const strip = view.find<FriendStrip>()) return strip->hideWaitingWindow();
    view.showOn<FriendStrip>(*CApplicationFacade::getInstance().gs_oFriendListLayer()).y(Constants::STAGE_HEIGHT);
}

void onWebBottonFirendListViewShow(CJovView& view, bool isCovered) {
    FriendStrip* const strip = view.find<FriendStrip>();
    if (strip) isCovered ? strip->showWaitinWindow() : strip->hideWaitingWindow();
}

void refreshFreindView(CJovView& view) {
    if (CFriendsDialogView* const dialog = view.find<CFriendsDialogView>()) dialog->OnRefreshChangeList();
    if (FriendStrip* const strip = view.find<FriendStrip>()) strip->refreshState();
}

void forgetFriends() {
    IInboxController::set({});
    CInboxManager::getInstance().clearGifts();
    CFriendListManager::getInstance().disopse();
}

void showInbox(CJovView& view) {
    Popup::open<CInboxDialogView>(view.get<CInboxDialogMediator>());
}

void showFriendView(CJovView& view) {
    view.get<CFriendsDialogView>().present();
}

}  // namespace

Routes friendsRoutes() {
    return {
        {SFacadeMessage::TESSARO_INIT, prepareFriends},
        {SFacadeMessage::DIALOG_INBOXOPEN, showInbox},
        {SFacadeMessage::DIALOG_SHOW_FRIENDSVIEW, showFriendView},
        {SFacadeMessage::MAIN_REFRESH_FRIEND_INFO, refreshFreindView},

        {ShellMessage::HOME_SHOWN, showFriendStrip},
        {SFacadeMessage::TESSARO_LOADING, [](CJovView& view) { onWebBottonFirendListViewShow(view, true); }},
        {SFacadeMessage::TYPE_EVENT_WEBBOTTOMFRIENDLIST_STATEREFRESH,
         [](CJovView& view) { onWebBottonFirendListViewShow(view, false); }},

        {ShellMessage::SIGNING_OUT, forgetFriends},
    };
}

}  // namespace marovell
