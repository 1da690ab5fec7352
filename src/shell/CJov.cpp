#include "shell/CJov.h"

#include "core/CApplicationFacade.h"
#include "core/CGlobalInfo.h"
#include "core/SDefine.h"
#include "core/SFacadeMessage.h"
#include "mvc/ProxyCommand.h"
#include "resources/loading/CZipManager.h"
#include "session/CJovProxy.h"
#include "shell/CJovChangeMsgProxy.h"
#include "shell/CJovMediator.h"
#include "shell/CJovView.h"
#include "shell/CSetUserLocationCommand.h"
#include "startup/CMain.h"
#include "startup/JOV.h"
#include "ui/popup/CDialogManager.h"

namespace marovell {
namespace {

using CJovCommand = ProxyCommand<CJovProxy, &CJovProxy::Start>;
using CJovChangeMsgCommand = ProxyCommand<CJovChangeMsgProxy, &CJovChangeMsgProxy::ChangeStage>;

// Above the root view, from the lowest to the highest.
constexpr Property<std::shared_ptr<Container>> CApplicationFacade::*layers[] = {
    &CApplicationFacade::gs_oGameLayer, &CApplicationFacade::gs_oFriendListLayer, &CApplicationFacade::gs_oDialogLayer,
    &CApplicationFacade::gs_oNotiLayer, &CApplicationFacade::gs_oLoadingLayer,    &CApplicationFacade::gs_oAlertLayer,
};

CApplicationFacade& facade() {
    return CApplicationFacade::getInstance();
}

}  // namespace

ShellFactory CJov::factory() {
    return {.makeRootView = [] { return std::make_shared<CJovView>(); },
            .makeShell = [] { return std::make_shared<CJov>(); }};
}

void CJov::Start(CMain& parent, Container& rootView) {
    m_view = std::static_pointer_cast<CJovView>(rootView.shared_from_this());
    for (const auto layer : layers) {
        const auto container = std::make_shared<Container>();
        rootView.parent()->add(container);
        (facade().*layer)(container);
    }
    CDialogManager::getInstance().gs_oRoot(facade().gs_oDialogLayer());
    JOV& document = parent.gs_oDocument();
    m_loader.StartLoad({*this, [this, &document] { onComplete(document); }});
}

void CJov::onComplete(JOV& document) {
    document.RemoveChild();
    m_view->loadingPicture = document.picture("CLoginBackImage");

    facade().registerCommand<CJovChangeMsgCommand>(SFacadeMessage::MAIN_CHANGEMSG);
    facade().registerCommand<CJovCommand>(SFacadeMessage::JOV_MAIN);
    facade().registerCommand<CJovChangeMsgCommand>(SFacadeMessage::GAMECOMMON_CHANGEMSG);
    facade().registerCommand<CSetUserLocationCommand>(SFacadeMessage::MAIN_SET_USER_LOCATION);
    facade().registerProxy(std::make_shared<CJovProxy>());
    facade().registerProxy(std::make_shared<CJovChangeMsgProxy>());
    facade().registerMediator(std::make_shared<CJovMediator>(m_view));
    sendNotification(SFacadeMessage::JOV_MAIN);
}

void CJov::onDispose() {
    if (const auto table = facade().gs_oCurrentGame()) table->dispose();
    facade().gs_oCurrentGame(nullptr);
    CGlobalInfo& global = CGlobalInfo::getInstance();
    global.gs_oMyInfo().gs_uiMyState = SDefine::MY_STATE_NONGAME;

    if (Mediator* const mediator = facade().retrieveMediator(CJovMediator::NAME)) mediator->dispose();
    if (Proxy* const models = facade().retrieveProxy(CJovProxy::NAME)) models->dispose();
    facade().removeMediator(CJovMediator::NAME);
    for (const char* proxy : {CJovProxy::NAME, CJovChangeMsgProxy::NAME}) facade().removeProxy(proxy);
    for (const auto command : {SFacadeMessage::MAIN_CHANGEMSG, SFacadeMessage::JOV_MAIN,
                               SFacadeMessage::GAMECOMMON_CHANGEMSG, SFacadeMessage::MAIN_SET_USER_LOCATION}) {
        facade().removeCommand(command);
    }

    // The other assets go with the engine.
    for (const char* group : {"login", "tessarro"}) CZipManager::getInstance().DeleteGroupXML(group);
    global.clear();
    m_loader.dispose();
}

}  // namespace marovell
