/*
 * Builds the signed-in game and takes it down again. Start stacks the display layers and begins
 * the load; when that is done, onComplete registers commands, proxies and the mediator, and then
 * sends the notifications that set the game going. onDispose undoes this, from the open table to
 * the loader. The tables of commands and proxies below are what it removes by, so they have to
 * match what onComplete registers.
 */
#include "shell/CJov.h"

#include "base/CDebug.h"
#include "core/CApplicationFacade.h"
#include "core/CGlobalInfo.h"
#include "core/SDefine.h"
#include "core/SFacadeMessage.h"
#include "mvc/ProxyCommand.h"
#include "session/CJovModel.h"
#include "session/proxies/CCommonProxy.h"
#include "session/proxies/CDialogProxy.h"
#include "session/proxies/CJovChangeMsgProxy.h"
#include "session/proxies/CJovProxy.h"
#include "session/proxies/CLobbyChangeMsgProxy.h"
#include "session/proxies/CLobbyProxy.h"
#include "shell/CJovMediator.h"
#include "shell/CJovView.h"
#include "shell/CSetUserLocationCommand.h"
#include "shell/QuitQuestion.h"
#include "startup/CMain.h"
#include "startup/JOV.h"
#include "ui/popup/CDialogManager.h"

namespace marovell {
namespace {

using CJovCommand = ProxyCommand<CJovProxy, &CJovProxy::Start>;
using CJovChangeMsgCommand = ProxyCommand<CJovChangeMsgProxy, &CJovChangeMsgProxy::ChangeStage>;
using CCommonCommand = ProxyCommand<CCommonProxy, &CCommonProxy::onRequest>;
using CLobbyCommand = ProxyCommand<CLobbyProxy, &CLobbyProxy::Init>;
using CLobbyChangeMsgCommand = ProxyCommand<CLobbyChangeMsgProxy, &CLobbyChangeMsgProxy::ChangeStage>;

// Pairs a notification with the registerCommand made for one command class. The class is a
// template argument, so a pointer to the finished member function is what lets differing commands
// stand in one array.
struct ShellCommand {
    std::string_view notification;
    void (Facade::*enrol)(std::string_view);
};
// Read by onComplete to register and by onDispose to remove, so a new entry takes effect in both.
constexpr ShellCommand commands[] = {
    {SFacadeMessage::JOV_MAIN, &Facade::registerCommand<CJovCommand>},
    {SFacadeMessage::MAIN_CHANGEMSG, &Facade::registerCommand<CJovChangeMsgCommand>},
    {SFacadeMessage::GAMECOMMON_CHANGEMSG, &Facade::registerCommand<CJovChangeMsgCommand>},  // until a table takes it
    {SFacadeMessage::MAIN_SET_USER_LOCATION, &Facade::registerCommand<CSetUserLocationCommand>},
    {SFacadeMessage::LOBBY_CHANGEMSG, &Facade::registerCommand<CLobbyChangeMsgCommand>},
    {CCommonProxy::MAINCOMMON, &Facade::registerCommand<CCommonCommand>},
    {CLobbyProxy::CLOBBY, &Facade::registerCommand<CLobbyCommand>},
};

// Used by onDispose alone. A proxy newly registered in onComplete needs its name here too, or it
// outlasts the sign-out.
constexpr const char* proxies[] = {CJovProxy::NAME,    CJovChangeMsgProxy::NAME, CCommonProxy::NAME,
                                   CDialogProxy::NAME, CLobbyProxy::NAME,        CLobbyChangeMsgProxy::NAME};

// Above the root view, from the lowest to the highest.
constexpr Property<std::shared_ptr<Container>> CApplicationFacade::* layersFromBelow[] = {
    &CApplicationFacade::gs_oGameLayer, &CApplicationFacade::gs_oFriendListLayer, &CApplicationFacade::gs_oDialogLayer,
    &CApplicationFacade::gs_oNotiLayer, &CApplicationFacade::gs_oLoadingLayer,    &CApplicationFacade::gs_oAlertLayer,
};

CApplicationFacade& facade() {
    return CApplicationFacade::getInstance();
}

// His bonus is booked by the question.
void askWhetherFan() {
    CJovModel* const model = CJovModel::current();
    // Without a current model there is no one to ask, and the return from the fan page passes
    // without effect.
    if (!model) return;
    debug("LOG6", "onFanPageCallback : GetFanPageLikeInfo_Req");
    model->onGetFanPageLikeInfo_Req();
}

}  // namespace

ShellFactory CJov::factory() {
    return {.makeRootView = [] { return std::make_shared<CJovView>(); },
            .makeShell = [] { return std::make_shared<CJov>(); }};
}

void CJov::Start(CMain& parent, Container& rootView) {
    // The cast is unchecked: rootView has to be the CJovView that factory() makes, and has to be
    // held by a shared_ptr.
    m_view = std::static_pointer_cast<CJovView>(rootView.shared_from_this());
    for (const auto layer : layersFromBelow) {
        const auto container = std::make_shared<Container>();
        // Added to the parent, not to the root view, so the layers are its siblings. Each goes on
        // top of the one before, which makes the order of the array the order on the display.
        rootView.parent()->add(container);
        (facade().*layer)(container);
    }
    // Has to follow the loop, which is what fills gs_oDialogLayer.
    CDialogManager::getInstance().gs_oRoot(facade().gs_oDialogLayer());
    JOV& document = parent.gs_oDocument();
    // The callback holds the document by reference, so the document has to outlive the load.
    m_loader.StartLoad({*this, [this, &document] { onComplete(document); }});
}

void CJov::onComplete(JOV& document) {
    document.RemoveChild();
    m_view->loadingPicture = document.picture("CLoginBackImage");
    m_view->get<QuitQuestion>();  // from now on he may have something to lose

    for (const ShellCommand& command : commands) (facade().*command.enrol)(command.notification);
    facade().registerProxy(std::make_shared<CJovProxy>());
    facade().registerProxy(std::make_shared<CJovChangeMsgProxy>());
    facade().registerProxy(std::make_shared<CLobbyChangeMsgProxy>());
    facade().registerProxy(std::make_shared<CLobbyProxy>());
    facade().registerMediator(std::make_shared<CJovMediator>(m_view));
    // Runs CJovProxy::Start through its command, so both that command and the proxy have to be
    // registered by now. The mediator is there too and can follow whatever the start sends.
    sendNotification(SFacadeMessage::JOV_MAIN);

    // The connections are there now.
    facade().registerProxy(std::make_shared<CCommonProxy>());
    facade().registerProxy(std::make_shared<CDialogProxy>());
    // Runs CLobbyProxy::Init, when all six proxies are registered.
    sendNotification(CLobbyProxy::CLOBBY);
    document.returnedFromFanPage.add({*this, askWhetherFan});
}

void CJov::onDispose() {
    // The table goes first, while the proxies, the commands and the mediator are still there for
    // whatever it sends as it closes.
    if (const auto table = facade().gs_oCurrentGame()) table->dispose();
    facade().gs_oCurrentGame(nullptr);
    // Has to go out before the mediator and the commands are removed, or nobody registered here
    // would hear it.
    sendNotification(SFacadeMessage::MAIN_RELEASE_LOBBY);
    CGlobalInfo& global = CGlobalInfo::getInstance();
    global.gs_oMyInfo().gs_uiMyState = SDefine::MY_STATE_NONGAME;

    // Disposing the mediator tells the routes of the sign-out and disposes the root view, so it
    // comes before the proxies go. It is null if the player signs out before the load is done, and
    // the same holds for the proxies below.
    if (Mediator* const mediator = facade().retrieveMediator(CJovMediator::NAME)) mediator->dispose();
    facade().removeMediator(CJovMediator::NAME);
    for (const char* name : proxies) {
        if (Proxy* const proxy = facade().retrieveProxy(name)) proxy->dispose();
        facade().removeProxy(name);
    }
    for (const ShellCommand& command : commands) facade().removeCommand(command.notification);
    // Cleared after the screens and proxies, which can thus still read the player's data while
    // they close.
    global.clear();
    m_loader.dispose();
}

}  // namespace marovell
