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

// A route that is followed once the root view holds such a screen.
template <class Screen>
Route toFriendScreen(std::string_view notification, void (Screen::*action)()) {
    const auto ifThere = [action](CJovView& view) {
        if (Screen* const screen = view.find<Screen>()) (screen->*action)();
    };
    return {notification, ifThere};
}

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
        toFriendScreen(SFacadeMessage::MAIN_REFRESH_FRIEND_INFO, &CFriendsDialogView::OnRefreshChangeList),

        {ShellMessage::HOME_SHOWN, showFriendStrip},
        toFriendScreen(SFacadeMessage::TESSARO_LOADING, &FriendStrip::showWaitinWindow),
        toFriendScreen(SFacadeMessage::TYPE_EVENT_WEBBOTTOMFRIENDLIST_STATEREFRESH, &FriendStrip::hideWaitingWindow),
        toFriendScreen(SFacadeMessage::MAIN_REFRESH_FRIEND_INFO, &FriendStrip::refreshState),

        {ShellMessage::SIGNING_OUT, forgetFriends},
    };
}

}  // namespace marovell
