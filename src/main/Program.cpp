/*
 * Puts a game together with its window, its doorbell and, if need be, a practice service, and
 * takes them down again. The constructor first settles which servers to use, since m_local then
 * decides the network's addresses, the store's key and the game's settings. callOpenGame is to be
 * asked before a Program is made, whose own doorbell would stand at the same pipe. At the end the
 * service may outlive the window, until a browser has its page.
 */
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

Path doorbellIn(const Files& files) {
    return files.documentsFolder / "doorbell";
}

// For whoever couldn't be shown the open game. No texts are loaded yet.
std::string isOpenText(std::string_view locale) {
    constexpr std::pair<std::string_view, const char*> translations[] = {
        {"ko", "Marovell이 이미 열려 있어요. 먼저 닫아 주세요."},
        {"fr", "Marovell est déjà ouvert. Fermez-le d’abord."},
        {"de", "Marovell ist schon geöffnet. Schließe es bitte zuerst."},
        {"it", "Marovell è già aperto. Chiudilo prima."}};
    for (const auto& [language, text] : translations) {
        // Only the start must match, so "fr_CA" gets the French text; a language that isn't listed
        // gets the English one.
        if (locale.starts_with(language)) return text;
    }
    return "Marovell is open already. Please close it first.";
}

void uncaughtErrorHandler(std::string_view message) {
    std::cerr << "UncaughtErrorEvent : " << message << '\n';
}

void tellComplaint(std::string_view line) {
    std::cerr << line << '\n';
}

}  // namespace

bool Program::callOpenGame(const Files& files, const Options& options) {
    // With --servers it doesn't ring, just as such a game has no doorbell. Only the first launch
    // word is handed over.
    return options.servers.empty() &&
           Doorbell::ring(doorbellIn(files), options.launch.empty() ? "" : options.launch.front());
}

Program::Program(const Platform& platform, const Options& options) : m_servers(platform), m_game(platform) {
    const WorldScope scope(m_game);
    m_game.loop().onError = uncaughtErrorHandler;
    CDebug::getInstance().onError = tellComplaint;
    // The pipe is opened early, but onRing is set only at the end of the constructor, as the
    // answer needs the window.
    if (options.servers.empty()) m_doorbell = std::make_shared<Doorbell>(doorbellIn(platform.files));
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

    const auto comeForward = [this](const std::string& link) {
        m_window->comeToFront();
        if (!link.empty()) m_game.platform().device.launched({link});
    };
    if (m_doorbell) m_doorbell->onRing = {m_game.untilItsEnd(), comeForward};
}

void Program::startService(const Settings& settings, const std::string& scene) {
    // The service is made in m_servers, not in the game's world, whose scope the constructor has
    // open around this call.
    const WorldScope scope(m_servers);
    try {
        m_service = std::make_shared<PracticeService>(LocalServers::practiceFor(settings));
    } catch (const PracticeService::BooksInUse&) {
        throw std::runtime_error(isOpenText(m_game.platform().device.facts.locale));
    }
    m_service->play(scene);
    // A visit replaces the deadline, even by an earlier one: a browser sent at 100 s is awaited
    // until 130 s, but a visit at 104 s moves that to 107 s.
    m_service->visited.add({*m_service, [this] { m_neededUntil = World::current().loop().now() + timeForPictures; }});
    m_local = LocalServers::of(*m_service);
}

void Program::expectBrowser() {
    if (m_service) m_neededUntil = m_game.loop().now() + timeToStartBrowser;
}

// Comes back once a second until m_neededUntil has passed, so each step must bear being repeated.
// If no browser was sent and no page visited, the deadline is still zero and done comes at once.
void Program::end(const Task& done) {
    Loop& loop = m_game.loop();
    // Goes before the window, which onRing uses and which is null from the first wait on.
    if (m_doorbell) m_doorbell->dispose();
    if (m_service) {
        const WorldScope scope(m_servers);
        m_service->close();
    }
    const bool isAskedAgain = SDL_QuitRequested();  // by Ctrl+C or a log-out, while it waits for the browser
    if (loop.now() >= m_neededUntil || isAskedAgain) return done();
    if (m_window) {
        // The exchange leaves null, so later rounds skip this block.
        std::exchange(m_window, nullptr)->dispose();
        m_game.platform().device.active(false);
    }
    loop.after(1s, {m_game.untilItsEnd(), [this, done] { end(done); }});
}

}  // namespace marovell
