// The windows and notices that all screens share.

#include "VOZ/GDS/Tessaro/GetUserProfileInfo_Res.h"
#include "core/CApplicationFacade.h"
#include "core/records/SAlertInfo.h"
#include "dialogs/AlertCanvas.h"
#include "dialogs/CCommonNoticeDialog.h"
#include "dialogs/CNotificationView.h"
#include "dialogs/CWaitDialogView.h"
#include "dialogs/options/COptionView.h"
#include "dialogs/profile/CProfilePopupView.h"
#include "dialogs/profile/CProfileView.h"
#include "dialogs/support/CSupportView.h"
#include "platform/Platform.h"
#include "platform/device/Device.h"
#include "resources/text/LocalizedText.h"
#include "session/CJovModel.h"
#include "shell/routes/Route.h"
#include "state/bodies/SUserProfileRequest.h"

namespace marovell {
namespace {

CApplicationFacade& layers() {
    return CApplicationFacade::getInstance();
}

// Without a body the window has its last look.
void showAlretDialog(CJovView& view, const Notification& request) {
    const auto* const alert = request.body().as<SAlertInfo>();
    view.showOn<AlertCanvas>(*layers().gs_oAlertLayer()).show(alert ? *alert : SAlertInfo());
}

void ShowServerNotification(CJovView& view, const std::string& notice) {
    view.get<CNotificationView>().Show(*layers().gs_oAlertLayer(), notice);
}

void tellOfMissingBrowser(CJovView& view) {
    constexpr int noBrowser = 1641;
    const auto tell = [] {
        layers().sendNotification(
            SFacadeMessage::DIALOG_SHOW_ALERTDIALOG,
            SAlertInfo{.strType = SAlertInfo::ALERT_TYPE_ONEBTN, .strMessage = localized(noBrowser)});
    };
    World::current().platform().device.notOpened.add({view, tell});
}

void ShowTicketAquired(CJovView& view) {
    view.showOn<CCommonNoticeDialog>(*layers().gs_oNotiLayer()).ShowTicketAquired();
}

// Starts and stops are not counted.
void showWaitingView(CJovView& view) {
    CWaitDialogView& waiting = view.get<CWaitDialogView>();
    if (!waiting.parent()) view.showOn<CWaitDialogView>(*layers().gs_oNotiLayer()).startMovie();
}

void hideWaitingView(CJovView& view) {
    CWaitDialogView* const waiting = view.find<CWaitDialogView>();
    if (!waiting) return;
    waiting->endMovie();
    waiting->removeFromParent();
}

void controlWaitingView(CJovView& view, const Notification& control) {
    if (control.type() == SFacadeMessage::TYPE_WAITINGMOVIECONTROL_START) showWaitingView(view);
    if (control.type() == SFacadeMessage::TYPE_WAITINGMOVIECONTROL_STOP) hideWaitingView(view);
}

void onChangeFullscreen(bool on) {
    if (const auto options = Popup::find<COptionView>()) options->changeFullscreen(on);
}

// The answer comes as DIALOG_SHOW_PROFILE.
void askForProfile(const SUserProfileRequest& user) {
    CJovModel::current()->sendGetGameUserInfoReq(user.uid, user.avataid);
}

void showProfileView(const VOZ::GDS::Tessaro::GetUserProfileInfo_Res& answer) {
    Popup::open<CProfileView>()->OnRefresh(answer);
}

void showProfilePopupView(const SProfilePopupRequest& request) {
    Popup::open<CProfilePopupView>()->OnRefresh(request);
}

// While the player's profile is open.
template <class Change>
Route toProfile(std::string_view notification, Change change) {
    const auto ifOpen = [change] {
        if (const auto profile = CJovView::gs_oProfileView()) ((*profile).*change)();
    };
    return {notification, ifOpen};
}

void showOptionView() {
    Popup::open<COptionView>();
}

void showSupport() {
    Popup::open<CSupportView>();
}

}  // namespace

Routes dialogsRoutes() {
    return {
        {SFacadeMessage::TESSARO_INIT, tellOfMissingBrowser},
        {SFacadeMessage::DIALOG_SHOW_ALERTDIALOG, showAlretDialog},
        {SFacadeMessage::DIALOG_SHOW_NOTIFICATION, ShowServerNotification},
        {SFacadeMessage::DIALOG_SHOW_TICKET_AQUIRED, ShowTicketAquired},
        {SFacadeMessage::DIALOG_WAITINGMOVIECONTROL, controlWaitingView},
        {SFacadeMessage::DIALOG_SHOW_OPTIONVIEW, showOptionView},
        {SFacadeMessage::TYPE_EVENT_FULLSCREEN, onChangeFullscreen},
        {SFacadeMessage::DIALOG_SHOW_SUPPORT, showSupport},
        {SFacadeMessage::DIALOG_SHOW_USER_PROFILE, askForProfile},
        {SFacadeMessage::DIALOG_SHOW_PROFILE, showProfileView},
        {SFacadeMessage::DIALOG_SHOW_PROFILEPOPUP, showProfilePopupView},
        toProfile(SFacadeMessage::TYPE_EVENT_AVATARCHANGE, &CProfileView::onRefreshAvata),
        toProfile(ShellMessage::MONEY_CHANGED, &CProfileView::followPlayer),
        toProfile(SFacadeMessage::MAIN_MYINFOUPDATE_USING_GLOBALINFO, &CProfileView::followPlayer),
    };
}

}  // namespace marovell
