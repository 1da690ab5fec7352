// From the sign-in to the sign-out: the loading screen, the player's chips and settings, and what ends the session.

#include "base/CDebug.h"
#include "core/CApplicationFacade.h"
#include "core/CGlobalInfo.h"
#include "core/GameSound.h"
#include "core/records/SAlertInfo.h"
#include "core/records/SLoadingRequest.h"
#include "core/records/SMoneyUpdate.h"
#include "dialogs/options/COptionView.h"
#include "display/motion/StageClock.h"
#include "platform/Platform.h"
#include "platform/sound/Sound.h"
#include "resources/loading/CGameResourceManager.h"
#include "resources/text/LocalizedText.h"
#include "session/CLogInModel.h"
#include "session/FirstPageAlert.h"
#include "session/proxies/CJovProxy.h"
#include "shell/QuitQuestion.h"
#include "shell/routes/Route.h"
#include "startup/push/CLocalPushManager.h"
#include "startup/push/CPushManager.h"
#include "startup/social/CFBAPI.h"
#include "state/CChannelListManager.h"
#include "state/CPromotionManager.h"
#include "state/PlayerFacts.h"
#include "ui/loading/CLoadingView.h"
#include "ui/popup/CDialogManager.h"

namespace marovell {
namespace {

void Init(CJovView& view) {
    view.sendNotification(SFacadeMessage::TESSARO_LOADING);
    CGlobalInfo& global = CGlobalInfo::getInstance();
    global.gs_bOptionEmoticonAndChat(global.getCookieOption(COptionView::EMOTICON_AND_CHAT));
}

void signIn() {
    CApplicationFacade::getInstance().retrieveProxy<CJovProxy>(CJovProxy::NAME)->gs_oLoginModel()->GLSConnect();
}

bool isSpinAndGoChosen() {
    return CChannelListManager::getInstance().isSpinAndGoChosen();
}

// Loads the game, then signs in.
void showLoading(CJovView& view) {
    const SLoadingShell shell{.background = view.loadingPicture,
                              .GLSConnect = {view, signIn},
                              .IsSpinAndGo = isSpinAndGoChosen,
                              .isHalloween = CPromotionManager::GetInstance().GetStatus(CPromotionManager::HALLOWEEN)};
    auto& loading = view.showOn<CLoadingView>(*CApplicationFacade::getInstance().gs_oLoadingLayer(), shell);
    loading.initialFileLoad();
    GameSound::followOptions();
    World::current().platform().sound.playEffect("bgm_loading");
}

CLoadingView& loading(CJovView& view) {
    return *view.find<CLoadingView>();
}

// The cover stays until the table takes it away.
void showHomeLoading(CJovView& view, const SLoadingRequest& request) {
    constexpr bool staysOpen = true;
    if (request.timeMove) return loading(view).ChangeLoadingBarType();
    loading(view).showDataload(request.id, request.listener, "FileLoading ", staysOpen);
}

void showReloadLoading(CJovView& view) {
    loading(view).showReloadData();
}

void onLoading(CJovView& view, const Notification& notification) {
    const auto* const request = notification.body().as<SLoadingRequest>();
    if (!request) return showLoading(view);
    if (request->id == SLoadingRequest::GAMETOHOME) return;
    if (request->id == SLoadingRequest::DATADOWNLOAD) return showReloadLoading(view);
    StageClock::current().clear();
    showHomeLoading(view, *request);
}

// What is shown is always the total in the player's record.
void setMyMoney(CJovView& view) {
    view.sendNotification(ShellMessage::MONEY_CHANGED);
}

void addMoney(CJovView& view, const SMoneyUpdate& update) {
    CGlobalInfo::getInstance().gs_oMyInfo().gs_llTotalMoney += update.updatemoney;
    setMyMoney(view);
}

void switchPushNotifications(bool on) {
    const CGlobalInfo& global = CGlobalInfo::getInstance();
    if (on) {
        global.gs_oPushManager()->Enable();
        global.gs_oLocalPushManager()->Enable();
    } else {
        global.gs_oLocalPushManager()->Disable();
        global.gs_oPushManager()->Disable();
    }
}

void KeyupBack(CJovView& view) {
    const bool isPlaying =
        CGlobalInfo::getInstance().isAtTable() && CDialogManager::getInstance().s_iReferenceCount <= 0;
    if (!isPlaying) view.get<QuitQuestion>().ask();
}

// Who would lose the entry of a tournament is asked first, and signs out only if he says yes.
void gotoFirstPage(CJovView& view, bool askedByPlayer) {
    const bool signsOut = std::exchange(CGlobalInfo::getInstance().gs_bLogout(), false);
    const auto leave = [=] {
        CGlobalInfo::getInstance().gs_bLogout(signsOut);
        CApplicationFacade::getInstance().gs_oParentLayer()->FacebookLogOut(askedByPlayer);
    };
    if (!askedByPlayer || !hasEntryAtStake()) return leave();
    view.sendNotification(SFacadeMessage::DIALOG_SHOW_ALERTDIALOG,
                          SAlertInfo{.strType = SAlertInfo::ALERT_TYPE_TWOBTN,
                                     .strMessage = localized(QuitQuestion::losesEntry),
                                     .oOkCallBackFunc = {view, leave}});
}

void tellOfOtherSignIn() {
    FirstPageAlert::show(std::string(SFacadeMessage::MAIN_ERROR_MESSAGE_DUPLICATE_CONNECT), "Warning");
}

void signInAnewAfterBackground() {
    CGlobalInfo::getInstance().gs_bErrorGotoLoginScene(true);
}

// The table's routes tell of the game server.
void onConnectionLost(const Notification& notification) {
    const std::string& server = notification.type();
    debug("COMMAND", server);
    signInAnewAfterBackground();
    CGlobalInfo& global = CGlobalInfo::getInstance();
    if (!global.gs_bAppActivated()) {
        debug("COMMAND", "the application is deactivated");
        return global.gs_bServerDisconnected(true);
    }
    if (server == SFacadeMessage::MAIN_SOCKET_CLOSE_GAMESERVER) return;
    const std::string name = server == SFacadeMessage::MAIN_SOCKET_CLOSE_VOZ   ? "VOZ"
                             : server == SFacadeMessage::MAIN_SOCKET_CLOSE_GLS ? "GLS"
                                                                               : "Unknown Game";
    const std::string message = "Disconnected " + name + " Server";
    FirstPageAlert::show(message, message);
}

void onSigningOut() {
    CFBAPI::getInstance()->clearFBAPI();
    CGameResourceManager::GetInstance().RemoveOutGame();
}

void hideLoading(CJovView& view) {
    loading(view).HideLoading();
}

void showDataLoading(CJovView& view, const std::string& text) {
    loading(view).setDataLoadingDisplay(text);
}

void onRefreshLoadingData(CJovView& view, const std::string& percentage) {
    loading(view).setDataLoading(percentage);
}

}  // namespace

Routes sessionRoutes() {
    return {
        {SFacadeMessage::TESSARO_INIT, Init},
        {SFacadeMessage::TESSARO_LOADING, onLoading},
        {SFacadeMessage::MAIN_LOADINGCLOSE, hideLoading},
        {SFacadeMessage::DIALOG_LOADING_DATAUPDATE, showDataLoading},
        {SFacadeMessage::TYPE_EVENT_LODINGDATAREFRESH, onRefreshLoadingData},

        {SFacadeMessage::MAIN_REFRESH_MYMONEY, addMoney},
        {SFacadeMessage::MAIN_SET_MYMONEY, setMyMoney},
        {SFacadeMessage::TYPE_EVENT_PUSHNOTIFICATION_CHANGE, switchPushNotifications},
        {SFacadeMessage::KEYUP_BACK, KeyupBack},

        {SFacadeMessage::GOTO_FIRSTPAGE, gotoFirstPage},
        {SFacadeMessage::GOTO_DUPLICATED, tellOfOtherSignIn},
        {SFacadeMessage::MAIN_ERROR_MESSAGE_ALERT, signInAnewAfterBackground},
        {SFacadeMessage::MAIN_SOCKET_CLOSE_MESSAGE, onConnectionLost},
        {ShellMessage::SIGNING_OUT, onSigningOut},
    };
}

}  // namespace marovell
