#include "startup/Activation.h"

#include "core/CApplicationFacade.h"
#include "core/CGlobalInfo.h"
#include "core/SFacadeMessage.h"
#include "core/time/DelayCallManager.h"
#include "display/Stage.h"
#include "display/motion/StageClock.h"
#include "platform/Platform.h"
#include "platform/device/Device.h"
#include "platform/sound/Sound.h"
#include "protocol/CommonConnector.h"
#include "resources/loading/CLoaderManager.h"

namespace marovell {
namespace {

constexpr auto suspendDelay = 150s;

const Platform& platform() {
    return World::current().platform();
}

void tellTable(std::string_view notification) {
    Proxy* table = CApplicationFacade::getInstance().retrieveProxy("blackjack_gameproxy");
    if (table) table->sendNotification(notification);
}

// Reads a flag and clears it.
bool take(Property<bool>& flag) {
    return std::exchange(flag(), false);
}

// At a table, with both servers there.
bool isPlaying() {
    const CApplicationFacade& facade = CApplicationFacade::getInstance();
    const auto isThere = [](const auto& server) { return server && server->isConnected(); };
    return CGlobalInfo::getInstance().isAtTable() && isThere(facade.gs_oGameSock()) &&
           isThere(facade.gs_oVOZConnector());
}

void dropWhatMoves() {
    DelayCallManager::GetInstance().Clear();
    StageClock::current().clear();
}

}  // namespace

// A player may also come to a table in the background, or leave it.
Activation::Activation() {
    World::current().loop().everyFrame({*this, [this](Duration) { restEngine(); }});
}

void Activation::engine(Stage& engine) {
    m_engine = engine.life();
    CGlobalInfo& global = CGlobalInfo::getInstance();
    global.gs_bAppActivated(true);
    global.gs_bAppSuspended(false);
    restEngine();
    platform().device.activated.add(*this, &Activation::activate);
    platform().device.deactivated.add(*this, &Activation::deactivate);
}

void Activation::activate() {
    CGlobalInfo& global = CGlobalInfo::getInstance();
    CApplicationFacade& facade = CApplicationFacade::getInstance();
    platform().sound.volume(1);
    CLoaderManager::getInstance().Resume();
    DelayCallManager::GetInstance().RemoveAt(std::exchange(m_nSuspendTimer, 0));
    const bool isRoundGivenUp = take(global.gs_bLoadingCancel);
    // Whoever has got over what had failed plays on, or he would lose his stake.
    if (take(global.gs_bErrorGotoLoginScene) && !isPlaying()) {
        bool askedByPlayer = false;
        return facade.sendNotification(SFacadeMessage::GOTO_FIRSTPAGE, askedByPlayer);
    }
    if (!hasEngine()) return;
    global.gs_bAppActivated(true);
    global.gs_bAppSuspended(false);
    restEngine();

    if (take(global.gs_bErrorDuplicatedLogin)) return facade.sendNotification(SFacadeMessage::GOTO_DUPLICATED);
    if (take(global.gs_bServerDisconnected)) return tellTable("system_app_ingame_disconnected");
    if (isRoundGivenUp) {
        return facade.sendNotification(SFacadeMessage::LOBBY_CHANGEMSG, nullptr, SFacadeMessage::LOBBY_GAMETOHOME);
    }
    if (platform().device.facts.isIos() && global.isInGame()) tellTable("system_app_activated");
}

void Activation::deactivate() {
    if (hasEngine()) {
        CGlobalInfo::getInstance().gs_bAppActivated(false);
        restEngine();
        if (platform().device.facts.isIos()) appDeactivated_iOS();
    }
    platform().sound.volume(0);
}

// Only a table goes on in the background, and not on an iPhone.
void Activation::restEngine() const {
    const CGlobalInfo& global = CGlobalInfo::getInstance();
    const bool goesOn = global.gs_bAppActivated() || (global.isInGame() && !platform().device.facts.isIos());
    StageClock::current().paused(hasEngine() && !goesOn);
}

void Activation::appDeactivated_iOS() {
    CLoaderManager::getInstance().Pause();
    CGlobalInfo& global = CGlobalInfo::getInstance();
    if (!global.isInGame()) return;
    if (global.gs_bRoundLoadingDlgOpen()) {
        global.gs_bReloadInGameResource(true);
        global.gs_bLoadingCancel(true);
        dropWhatMoves();  // or the matching screen would go on without a connection
        if (const auto& table = CApplicationFacade::getInstance().gs_oGameSock()) table->close();
    } else {
        dropWhatMoves();
        const auto giveUpTable = [this] {
            CGlobalInfo::getInstance().gs_bAppSuspended(true);
            dropWhatMoves();
        };
        m_nSuspendTimer = DelayCallManager::GetInstance().CallOnce({*this, giveUpTable}, suspendDelay);
        tellTable("system_app_deactivated");
    }
}

}  // namespace marovell
