#include "main/Program.h"

#include <SDL.h>

#include <iostream>

#include "base/CDebug.h"
#include "core/Credentials.h"
#include "display/Display.h"
#include "platform/Platform.h"
#include "platform/device/Device.h"
#include "platform/phone/Phone.h"
#include "platform/reader/Picture.h"
#include "shell/CJov.h"
#include "startup/JOV.h"
#include "startup/Settings.h"
#include "startup/social/WebSocialNetwork.h"
#include "startup/store/SimulatedStore.h"

namespace marovell {
namespace {

constexpr Duration timeToStartBrowser = 30s, timeForPictures = 3s;

void uncaughtErrorHandler(std::string_view message) {
    std::cerr << "UncaughtErrorEvent : " << message << '\n';
}

void tellComplaint(std::string_view line) {
    std::cerr << line << '\n';
}

}  // namespace

Program::Program(const Platform& platform, const Options& options) : m_servers(platform), m_game(platform) {
    const WorldScope scope(m_game);
    m_game.loop().onError = uncaughtErrorHandler;
    CDebug::getInstance().onError = tellComplaint;
    const Settings settings = Settings::read();
    const bool isServerReal = !settings["platformHost"].ends_with(".example");  // nobody can own such a name
    if (!options.servers.empty()) {
        m_local = LocalServers::read(platform.files, options.servers);
    } else if (!isServerReal) {
        startService(settings, options.scene);
        m_service->failed.add({m_game.untilItsEnd(), [] { Credentials::getInstance().notKept(); }});
    }
    platform.network.addresses = m_local.addresses;

    // This machine has neither of them.
    platform.phone.purchases = std::make_unique<SimulatedStore>(m_local.storeKey);
    platform.phone.social = std::make_unique<WebSocialNetwork>();

    Display::current().native().add(std::make_shared<JOV>(settings.forService(m_local.id), CJov::factory()));
    // This takes a while, in which workers read the first files.
    m_window = std::make_shared<Window>("Marovell", Records(platform.files, platform.files.documentsFolder / "window"));
    const auto icon = readPicture(platform.files.read(platform.files.programFolder / "icon/window.png").value_or(""));
    if (icon) m_window->icon(*icon);
    platform.device.launched(options.launch);
}

void Program::startService(const Settings& settings, const std::string& scene) {
    const WorldScope scope(m_servers);
    m_service = std::make_shared<PracticeService>(LocalServers::practiceFor(settings));
    m_service->play(scene);
    m_service->visited.add({*m_service, [this] { m_neededUntil = World::current().loop().now() + timeForPictures; }});
    m_local = LocalServers::of(*m_service);
}

void Program::expectBrowser() {
    if (m_service) m_neededUntil = m_game.loop().now() + timeToStartBrowser;
}

void Program::end(const Task& done) {
    Loop& loop = m_game.loop();
    if (m_service) {
        const WorldScope scope(m_servers);
        m_service->close();
    }
    const bool isAskedAgain = SDL_QuitRequested();  // by Ctrl+C or a log-out, while it waits for the browser
    if (loop.now() >= m_neededUntil || isAskedAgain) return done();
    if (m_window) {
        std::exchange(m_window, nullptr)->dispose();
        m_game.platform().device.active(false);
    }
    loop.after(1s, {m_game.untilItsEnd(), [this, done] { end(done); }});
}

}  // namespace marovell
