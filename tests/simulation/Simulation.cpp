#include "simulation/Simulation.h"

#include <filesystem>

#include "core/CGlobalInfo.h"
#include "platform/reader/Picture.h"
#include "simulation/LiveMemory.h"

namespace marovell {
namespace {

constexpr Duration patience = 90s;  // until the screen offers something to press

// What a player presses to get into the game, the best first.
constexpr std::string_view waysOn[] = {"alert-ok", "OK", "notice-button", "100000000000001"};
constexpr std::string_view signIns[] = {"guest-button", "sign-in-button"};

constexpr std::string_view pages[] = {"checkVersion", "joinMobile", "authMobile"};
constexpr std::string_view requests[] = {"GMS_ServerListEx_Req", "InitSession_Req", "Auth_Req", "GetGameUserMaster_Req",
                                         "GetGameUserAssetInfo_Req"};
constexpr std::string_view failures[] = {"refused", "slow", "error", "malformed", "lost"};
constexpr std::string_view otherScenes[] = {"normal",   "maintenance", "update", "message",
                                            "messages", "restricted",  "slow",   "connected"};

std::string text(Duration time) {
    return std::to_string(std::chrono::duration_cast<std::chrono::milliseconds>(time).count()) + " ms";
}

// Nobody looks or listens here. The game measures pictures by their descriptions.
void leaveOutPicturesAndSounds(MemoryFiles& files) {
    static const std::map<Path, std::string> blank = {{".png", writePng(Pixels(1, 1))}, {".mp3", "silence"}};
    for (const auto& file : std::filesystem::recursive_directory_iterator(files.programFolder)) {
        const auto content = blank.find(file.path().extension());
        if (content != blank.end()) files.write(file.path(), content->second);
    }
}

}  // namespace

// All that may happen to a player besides what he presses himself.
constexpr Simulation::Step Simulation::mishaps[] = {
    &Simulation::minimise,       &Simulation::kill,        &Simulation::changeNetwork, &Simulation::cutConnections,
    &Simulation::changeWeather,  &Simulation::enterTunnel, &Simulation::breakDisk,     &Simulation::changeScene,
    &Simulation::restartService, &Simulation::give,
};

Simulation::Simulation(std::uint64_t seed, Story::Detail detail)
    : m_random(seed), m_ground(std::make_shared<TestGround>(seed)), m_story(m_ground->loop, detail) {
    m_ground->loop.onError = [this](std::string_view message) {
        m_story.tell("ERROR", message);
        m_errors.append("an error was raised: ").append(message).append("\n");
    };
    startService();
    for (const char* name : {"Ann", "Ben"}) {
        m_players.push_back(std::make_unique<SimulatedPlayer>(name, m_ground, m_story));
        changeWeather(*m_players.back());
        TestServices& device = m_players.back()->device();
        device.files.programFolder = MAROVELL_PACK;
        leaveOutPicturesAndSounds(device.files);
        constexpr const char* makers[] = {"Linux", "Android", "iOS"};
        device.device.facts.maker = oneOf(makers);
        if (happens(0.7)) break;
    }
}

std::string Simulation::run() {
    try {
        for (const auto& player : m_players) player->start();
        for (int count = random(40); count > 0; --count) {
            constexpr Duration pauses[] = {0s, 30ms, 300ms, 1s, 3s, 10s, 100s};
            let(oneOf(pauses) * random(100) / 100);
            SimulatedPlayer& player = *oneOf(m_players);
            const Step steps[] = {&Simulation::goOn, &Simulation::goOn, &Simulation::press,
                                  &Simulation::calm, oneOf(mishaps),    oneOf(mishaps)};
            (this->*oneOf(steps))(player);
            if (player.wantsEnd()) player.start();
        }
        for (const auto& player : m_players) calm(*player);
        for (const auto& player : m_players) waitForWayOn(*player);
        for (const auto& player : m_players) {
            comeHome(*player);
            give(*player);
            compareChips(*player);
            signOut(*player);
            player->end();
        }
        let(1s);
        const bool isAnyLeft = !m_service->serverList().sessions().empty() || !m_service->platform().sessions().empty();
        return isAnyLeft ? m_errors + "a connection to the service is still open" : m_errors;
    } catch (const std::exception& error) {
        return m_errors + error.what();
    }
}

int Simulation::growth() {
    SimulatedPlayer& player = *m_players.front();
    player.start();
    int growth = 0;
    for (int game = 0; game < 3; ++game) {
        const auto before = liveObjects();
        comeHome(player);
        signOut(player);
        let(60s);  // the last connections close
        growth = static_cast<int>(liveObjects() - before);
    }
    return growth;
}

void Simulation::press(SimulatedPlayer& player) {
    const auto buttons = player.buttons();
    if (!buttons.empty()) player.press(*oneOf(buttons));
}

void Simulation::minimise(SimulatedPlayer& player) {
    ScriptedDevice& device = player.device().device;
    m_story.tell(player.name(), device.active() ? "minimises the window" : "restores the window");
    device.active(!device.active());
}

void Simulation::kill(SimulatedPlayer& player) {
    player.start();
}

void Simulation::changeNetwork(SimulatedPlayer& player) {
    NetworkKind& kind = player.device().device.networkKind;
    kind = kind == NetworkKind::none ? NetworkKind::wifi : NetworkKind::none;
    m_story.tell(player.name(), kind == NetworkKind::none ? "has no network" : "has a network");
    if (kind == NetworkKind::none) player.device().network.cut();
    player.device().network.weather().refusals = kind == NetworkKind::none ? 1 : 0;
}

void Simulation::cutConnections(SimulatedPlayer& player) {
    const std::uint16_t ports[] = {0, 443, m_service->serverList().port(), m_service->platform().port()};
    const std::uint16_t port = oneOf(ports);
    m_story.tell(player.name(), "loses the connections to " + (port ? "port " + std::to_string(port) : "all ports"));
    player.device().network.cut(port);
}

void Simulation::changeWeather(SimulatedPlayer& player) {
    Weather weather;
    weather.delay = 1ms * random(300);
    weather.moreDelay = 1ms * random(1000);
    weather.splits = random(2) * 0.5;
    weather.losses = random(2) * 0.02;
    weather.refusals = random(2) * 0.1;
    player.device().network.weather() = weather;
    m_story.tell(player.name(), "has a network with delays of " + text(weather.delay) + " and up to " +
                                    text(weather.moreDelay) + (weather.splits > 0 ? ", splits" : "") +
                                    (weather.losses > 0 ? ", losses" : "") +
                                    (weather.refusals > 0 ? ", refusals" : ""));
}

void Simulation::enterTunnel(SimulatedPlayer& player) {
    bool& silent = player.device().network.weather().silent;
    silent = !silent;
    m_story.tell(player.name(), silent ? "enters a tunnel" : "leaves the tunnel");
}

void Simulation::breakDisk(SimulatedPlayer& player) {
    m_story.tell(player.name(), "has a device that can't keep anything");
    player.device().files.broken = true;
}

void Simulation::changeScene(SimulatedPlayer&) {
    std::string scene(oneOf(otherScenes));
    if (happens(0.2)) scene = std::string(oneOf(pages)) + ":" + std::string(oneOf(failures));
    if (happens(0.6)) scene = std::string(oneOf(requests)) + ":" + std::string(oneOf(failures));
    m_story.tell("service", "plays " + scene);
    m_service->play(scene);
}

void Simulation::restartService(SimulatedPlayer&) {
    stopService();
    let(1ms * random(2000));
    startService();
}

void Simulation::give(SimulatedPlayer&) {
    const WorldScope scope(*m_servers);
    for (const auto& session : m_service->platform().sessions()) {
        const std::int64_t uid = session->uid;
        if (uid == 0) continue;
        const int chips = random(100'000);
        m_story.tell("service", "gives " + std::to_string(chips) + " hundredths, a key and experience to player " +
                                    std::to_string(uid));
        m_service->economy().wallets.pay(uid, chips, "CF1121000003");
        m_service->economy().levels.gain(uid, random(5), economy::Play::tournament);
        m_service->economy().belongings.giveKey(uid);
        m_paid[uid] += chips;
    }
}

void Simulation::startService() {
    m_story.tell("service", "starts");
    const WorldScope scope(m_servers.emplace(m_server.services));
    m_service = std::make_shared<PracticeService>(PracticeService::Settings{
        .webPort = 443, .log = [this](const std::string& line) { m_story.tell("service", line); }});
}

void Simulation::stopService() {
    m_story.tell("service", "stops");
    const WorldScope scope(*m_servers);
    m_service.reset();
    m_servers.reset();
}

void Simulation::calm(SimulatedPlayer& player) {
    m_story.tell(player.name(), "has a fine network and device, an open window and a service without faults");
    player.device().network.weather() = {};
    player.device().device.networkKind = NetworkKind::wifi;
    player.device().device.active(true);
    player.device().files.broken = false;
    m_service->play("normal");
}

// Whatever has happened, the game leads back into it, and from now on has no reason for another alert.
void Simulation::comeHome(SimulatedPlayer& player) {
    for (int steps = 0; steps < 10; ++steps) {
        waitForWayOn(player);
        if (player.find("sign-out-button")) return;
        if (steps > 0 && player.find("alert-ok")) {
            throw std::runtime_error(player.name() + " is alerted without a reason: " + player.screen());
        }
        goOn(player);
        let(1s);
        if (player.wantsEnd() || isStuck(player)) player.start();
    }
    throw std::runtime_error(player.name() + " doesn't get into the game, but sees " + player.screen());
}

// On a notice that leaves him nothing but to end the program.
bool Simulation::isStuck(SimulatedPlayer& player) {
    return player.sees("restriction-notice") || player.sees("update-notice") || player.sees("server-notice");
}

void Simulation::waitForWayOn(SimulatedPlayer& player) {
    const Duration end = m_ground->loop.now() + patience;
    while (let(500ms), player.buttons().empty() && !isStuck(player)) {
        if (m_ground->loop.now() < end) continue;
        throw std::runtime_error(player.name() + " waits for ever, and sees " + player.screen());
    }
}

void Simulation::goOn(SimulatedPlayer& player) {
    for (const std::string_view way : waysOn) {
        if (Button* const button = player.find(way)) return player.press(*button);
    }
    if (Button* const button = player.find(oneOf(signIns))) player.press(*button);
}

void Simulation::compareChips(SimulatedPlayer& player) {
    let(1s);
    const std::int64_t uid = player.uid();
    std::string seen = player.read("chips").value_or("none");
    std::erase(seen, ',');
    const std::int64_t owned = m_service->economy().wallets.money(uid);
    const std::int64_t given = economy::Economy::firstMoney + m_paid[uid];
    if (seen == std::to_string(owned / 100) && owned == given) return;
    throw std::runtime_error(player.name() + " sees " + seen + " chips, the service has " + std::to_string(owned) +
                             " hundredths for him, and was given " + std::to_string(given));
}

void Simulation::signOut(SimulatedPlayer& player) {
    player.press(*player.find("sign-out-button"));
    waitForWayOn(player);
}

int Simulation::random(int below) {
    return static_cast<int>(m_random() % static_cast<std::uint64_t>(below));
}

bool Simulation::happens(double chance) {
    return random(1000) < chance * 1000;
}

}  // namespace marovell
