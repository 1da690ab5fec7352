#include "shell/CJovMediator.h"

#include <algorithm>

#include "base/CDebug.h"
#include "core/CApplicationFacade.h"
#include "core/CGlobalInfo.h"
#include "core/SFacadeMessage.h"
#include "core/records/SAlertInfo.h"
#include "core/records/SLoadingRequest.h"
#include "core/records/SMoneyUpdate.h"
#include "display/StageClock.h"
#include "session/FirstPageAlert.h"
#include "shell/CJovView.h"
#include "startup/social/CFBAPI.h"

namespace marovell {

struct CJovMediator::Route {
    std::string_view notification;
    void (CJovMediator::*handle)(const Notification&);
};

constexpr CJovMediator::Route CJovMediator::routes[] = {
    {SFacadeMessage::TESSARO_INIT, &CJovMediator::Init},
    {SFacadeMessage::TESSARO_LOADING, &CJovMediator::onLoading},
    {SFacadeMessage::MAIN_LOADINGCLOSE, &CJovMediator::onLoadingClose},
    {SFacadeMessage::DIALOG_LOADING_DATAUPDATE, &CJovMediator::onLoadingText},
    {SFacadeMessage::TESSARO_HOME, &CJovMediator::onHome},
    {SFacadeMessage::DIALOG_SHOW_ALERTDIALOG, &CJovMediator::onAlert},
    {SFacadeMessage::MAIN_REFRESH_MYMONEY, &CJovMediator::onMoneyChange},
    {SFacadeMessage::MAIN_SET_MYMONEY, &CJovMediator::onMoneySet},
    {SFacadeMessage::GOTO_FIRSTPAGE, &CJovMediator::onFirstPage},
    {SFacadeMessage::GOTO_DUPLICATED, &CJovMediator::onSignedInElsewhere},
    {SFacadeMessage::MAIN_ERROR_MESSAGE_ALERT, &CJovMediator::onError},
    {SFacadeMessage::MAIN_SOCKET_CLOSE_MESSAGE, &CJovMediator::onConnectionLost},
};

CJovMediator::CJovMediator(std::shared_ptr<CJovView> view) : Mediator(NAME), m_view(std::move(view)) {}

void CJovMediator::onDispose() {
    CFBAPI::getInstance()->clearFBAPI();
}

std::vector<std::string_view> CJovMediator::listNotificationInterests() const {
    std::vector<std::string_view> names;
    for (const Route& route : routes) names.push_back(route.notification);
    return names;
}

void CJovMediator::handleNotification(const Notification& notification) {
    const auto route = std::ranges::find(routes, notification.name(), &Route::notification);
    (this->*route->handle)(notification);
}

void CJovMediator::Init(const Notification&) {
    m_view->Init();
}

void CJovMediator::onLoading(const Notification& notification) {
    const auto* const request = notification.body().as<SLoadingRequest>();
    if (!request) return m_view->showLoading();
    if (request->id == SLoadingRequest::GAMETOHOME) return;
    if (request->id == SLoadingRequest::DATADOWNLOAD) return m_view->showReloadLoading();
    StageClock::current().clear();
    m_view->showHomeLoading(request->id, request->listener, true);
}

void CJovMediator::onLoadingClose(const Notification&) {
    m_view->hideLoading();
}

void CJovMediator::onLoadingText(const Notification& notification) {
    m_view->showDataLoading(notification.body<std::string>());
}

void CJovMediator::onHome(const Notification&) {
    m_view->ShowHome();
}

void CJovMediator::onAlert(const Notification& notification) {
    m_view->showAlretDialog(notification.body().as<SAlertInfo>());
}

void CJovMediator::onMoneyChange(const Notification& notification) {
    CGlobalInfo::getInstance().gs_oMyInfo().gs_llTotalMoney += notification.body<SMoneyUpdate>().updatemoney;
    setMyInfoByGlobalInfo();
}

void CJovMediator::onMoneySet(const Notification&) {
    setMyInfoByGlobalInfo();
}

void CJovMediator::setMyInfoByGlobalInfo() {
    m_view->showPlayer();
}

void CJovMediator::onFirstPage(const Notification& notification) {
    CApplicationFacade::getInstance().gs_oParentLayer()->FacebookLogOut(notification.body<bool>());
}

void CJovMediator::onSignedInElsewhere(const Notification&) {
    FirstPageAlert::show(std::string(SFacadeMessage::MAIN_ERROR_MESSAGE_DUPLICATE_CONNECT), "Warning");
}

// The player signs in anew when he comes back from the background.
void CJovMediator::onError(const Notification&) {
    CGlobalInfo::getInstance().gs_bErrorGotoLoginScene(true);
}

void CJovMediator::onConnectionLost(const Notification& notification) {
    const std::string& server = notification.type();
    debug("COMMAND", server);
    CGlobalInfo& global = CGlobalInfo::getInstance();
    global.gs_bErrorGotoLoginScene(true);
    if (!global.gs_bAppActivated()) return global.gs_bServerDisconnected(true);
    if (server == SFacadeMessage::MAIN_SOCKET_CLOSE_GAMESERVER) return;  // the table tells the player
    const std::string name = server == SFacadeMessage::MAIN_SOCKET_CLOSE_VOZ   ? "VOZ"
                             : server == SFacadeMessage::MAIN_SOCKET_CLOSE_GLS ? "GLS"
                                                                               : "Unknown Game";
    const std::string message = "Disconnected " + name + " Server";
    FirstPageAlert::show(message, message);
}

}  // namespace marovell
