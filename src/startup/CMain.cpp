#include "startup/CMain.h"

#include "base/CDebug.h"
#include "base/CSocketManager.h"
#include "core/CApplicationFacade.h"
#include "core/CGlobalInfo.h"
#include "core/SFacadeMessage.h"
#include "core/time/DelayCallManager.h"
#include "display/Button.h"
#include "display/Display.h"
#include "display/FullScreen.h"
#include "platform/Platform.h"
#include "platform/sound/Sound.h"
#include "resources/loading/CAssetManager.h"
#include "startup/ILogin.h"
#include "startup/JOV.h"

namespace marovell {

constexpr double clickVolume = 0.2;

void CMain::DebugLogInit() {
    const CGlobalInfo& global = CGlobalInfo::getInstance();
    if (global.gs_bWeb()) {
        CDebug::getInstance().password = global.gs_strDebugPassword();
    } else {
        CSocketManager::getInstance().connect(global.gs_strDebugIp(), std::uint16_t(global.gs_iDebugPort()));
    }
    CDebug::getInstance().s_bLogUsed = true;
    debug("LOG1", "DebugLogInit");
}

void CMain::OnInit() {
    debug("LOG6", "CMain:OnInit In");
    CApplicationFacade& facade = CApplicationFacade::getInstance();
    facade.gs_oParentLayer(std::static_pointer_cast<CMain>(shared_from_this()));

    const std::shared_ptr<Container> rootView = m_document.gs_oShellFactory().makeRootView();
    Display::current().stage().add(rootView);
    facade.gs_oHomeLayer(rootView);
    Button::clickSoundOfAll({*this, [] { World::current().platform().sound.playEffect("fx_click", clickVolume); }});
    FullScreen::current().changed.add(
        {*this, [&facade](bool on) { facade.sendNotification(SFacadeMessage::TYPE_EVENT_FULLSCREEN, on); }});
    m_shell = m_document.gs_oShellFactory().makeShell();
    m_shell->Start(*this, *rootView);
    m_login.onNaitveApplicationActivate(Display::current().stage(), *this);
}

void CMain::FacebookLogOut(bool logOutButton) {
    if (!disposed()) m_login.OnFacebookLogOut(logOutButton);
}

void CMain::onDispose() {
    debug("LOG6", "CMain:dispose In");
    if (m_shell) m_shell->dispose();
    DelayCallManager::GetInstance().Clear();
    CAssetManager::getInstance().dispose();
    Display::current().restart();
    CApplicationFacade::getInstance().gs_oHomeLayer(nullptr);
}

}  // namespace marovell
