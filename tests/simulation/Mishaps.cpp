/*
 * Holds the table of mishaps that can strike a simulated player, and the calls that they share
 * with the rest of the simulation. Many of them tell the story what happens and add to the
 * simulation's troubles, by which errors are explained later, along with what they do to a device,
 * a network, the service or the date. Some end by themselves, such as a phone call; others, such
 * as a tunnel or a broken disk, last until a later mishap or calm() undoes them. Scenes and
 * changes of the date concern everybody, whichever player is passed in.
 */
#include "simulation/Mishaps.h"

#include <algorithm>

#include "service/PracticeService.h"
#include "service/economy/Economy.h"
#include "simulation/Simulation.h"

namespace marovell {
namespace {

constexpr std::string_view pages[] = {"checkVersion",
                                      "joinMobile",
                                      "authMobile",
                                      "getShopInfo",
                                      "purchaseProduct",
                                      "sendSupport",
                                      "PlayStore_PurchaseItem_ULK",
                                      "IOS_PurchaseItem"};
constexpr std::string_view failures[] = {"refused", "slow", "late", "error", "malformed", "lost", "unheard"};
// A popup tells the server with these that it hands out a reward.
constexpr std::string_view reports[] = {"StartUserTutorialInfo_Req:", "SetUserMissionInfo_dlv:"};
constexpr std::string_view otherScenes[] = {"normal",     "maintenance", "update",    "message",      "messages",
                                            "restricted", "slow",        "connected", "card-commands"};

std::string text(Duration time) {
    return std::to_string(std::chrono::duration_cast<std::chrono::milliseconds>(time).count()) + " ms";
}

// Replaces the whole weather at once. The exchange hands back the old one: if that was silent, a
// tunnel ends here, and the moment is noted as the last hold-up, just as when he leaves it in
// enterTunnel().
void setWeather(Simulation& simulation, SimulatedPlayer& player, const Weather& weather) {
    if (std::exchange(player.network().weather(), weather).silent) simulation.lastHoldUp = simulation.loop.now();
}

void minimise(Simulation& simulation, SimulatedPlayer& player) {
    ScriptedDevice& device = player.device().device;
    // A window that is minimised already stays so, without a second line in the story or another
    // trouble.
    if (!device.active()) return;
    simulation.story.tell(player.name(), "minimises the window");
    if (device.facts.isIos()) simulation.troubles.add(Trouble::stoppedScreen);
    device.active(false);
}

void kill(Simulation&, SimulatedPlayer& player) {
    player.start();
}

void changeNetwork(Simulation& simulation, SimulatedPlayer& player) {
    NetworkKind& kind = player.device().device.networkKind;
    // Any kind of network goes to none, and none comes back as wifi, whatever it was before.
    kind = kind == NetworkKind::none ? NetworkKind::wifi : NetworkKind::none;
    simulation.story.tell(player.name(), kind == NetworkKind::none ? "has no network" : "has a network");
    simulation.troubles.add(Trouble::lostConnection);
    if (kind == NetworkKind::none) player.network().cut();
    // Cutting ends the connections that are open; the refusals are for those he tries next. Once
    // the network is back they are 0, even if changeWeather() had set some.
    player.network().weather().refusals = kind == NetworkKind::none ? 1 : 0;
}

void cutConnections(Simulation& simulation, SimulatedPlayer& player) {
    // Port 0 stands for all ports. It is one entry among the others: with three ports in the
    // simulation, he draws from four entries.
    std::vector<std::uint16_t> ports = {0};
    for (const auto& [port, accept] : simulation.ports) ports.push_back(port);
    const std::uint16_t port = simulation.oneOf(ports);
    simulation.story.tell(player.name(),
                          "loses the connections to " + (port ? "port " + std::to_string(port) : "all ports"));
    simulation.troubles.add(Trouble::lostConnection);
    player.network().cut(port);
}

void enterTunnel(Simulation& simulation, SimulatedPlayer& player) {
    bool& silent = player.network().weather().silent;
    // The exchange returns the old value, so the hold-up is noted on the way out of the tunnel,
    // not on the way in.
    if (std::exchange(silent, !silent)) simulation.lastHoldUp = simulation.loop.now();
    simulation.troubles.add(Trouble::tunnel);
    simulation.troubles.add(Trouble::lostConnection);  // if it is a long one
    simulation.story.tell(player.name(), silent ? "enters a tunnel" : "leaves the tunnel");
}

void breakDisk(Simulation& simulation, SimulatedPlayer& player) {
    simulation.story.tell(player.name(), "has a device that can't keep anything");
    simulation.troubles.add(Trouble::brokenDisk);
    // Lasts until calm() mends it.
    player.device().files.broken = true;
}

void changeWeather(Simulation& simulation, SimulatedPlayer& player) {
    Weather weather;
    // random(n) stays below n, so random(2) is 0 or 1 and works as a coin: splits are 0 or 0.5,
    // losses 0 or 0.02, refusals 0 or 0.1. Draws of 120 and 450 for the first two give "delays of
    // 120 ms and up to 450 ms".
    weather.delay = 1ms * simulation.random(300);
    weather.moreDelay = 1ms * simulation.random(1000);
    weather.splits = simulation.random(2) * 0.5;
    weather.losses = simulation.random(2) * 0.02;
    weather.refusals = simulation.random(2) * 0.1;
    setWeather(simulation, player, weather);
    // Delays and splits alone are no excuse for a lost connection.
    if (weather.losses > 0 || weather.refusals > 0) simulation.troubles.add(Trouble::lostConnection);
    simulation.story.tell(player.name(), "has a network with delays of " + text(weather.delay) + " and up to " +
                                             text(weather.moreDelay) + (weather.splits > 0 ? ", splits" : "") +
                                             (weather.losses > 0 ? ", losses" : "") +
                                             (weather.refusals > 0 ? ", refusals" : ""));
}

// Of the sign-in, or of anything else that the game asks.
std::string anyRequest(Simulation& simulation) {
    PracticeService& service = simulation.service();
    // One time in five it is one of the pages. Of the remaining 80 %, a twentieth goes to the
    // server list, which is 4 % of all, and 76 % to the platform.
    if (simulation.happens(0.2)) return std::string(simulation.oneOf(pages));
    const MessageServer& server = simulation.happens(0.05) ? service.serverList() : service.platform();
    const auto handler = std::next(server.handlers().begin(), simulation.random(int(server.handlers().size())));
    const std::string_view name = handler->second.message().GetMessageName();
    // Cuts off the namespaces: "a::b::Auth_Req" becomes "Auth_Req". Without a colon rfind() gives
    // npos, and npos + 1 is 0, so the whole name stays.
    return std::string(name.substr(name.rfind(':') + 1));
}

void failRequest(Simulation& simulation, SimulatedPlayer&) {
    // The colon parts the request from its failure in the name of the scene, as in
    // "Auth_Req:refused".
    failRequests(simulation, anyRequest(simulation) + ":");
}

void changeScene(Simulation& simulation, SimulatedPlayer&) {
    const std::string scene(simulation.oneOf(otherScenes));
    simulation.troubles.add(Trouble::failingService);
    play(simulation, scene);
}

// He goes on meanwhile.
void slowDown(Simulation& simulation, SimulatedPlayer&) {
    // Adds no trouble, unlike changeScene(), so a busy service excuses no error.
    play(simulation, "busy");
}

void restartService(Simulation& simulation, SimulatedPlayer&) {
    simulation.troubles.add(Trouble::lostConnection);
    simulation.restartService(1ms * simulation.random(2000));
}

// The devices sleep with the game open. No connection lasts so long.
void sleep(Simulation& simulation, SimulatedPlayer&) {
    const int hours = 1 + simulation.random(30);
    simulation.story.tell("all devices", "sleep for " + std::to_string(hours) + " hours");
    simulation.troubles.add(Trouble::lostConnection);
    for (SimulatedPlayer& player : simulation.players()) {
        minimise(simulation, player);
        player.network().cut();
    }
    // The programs get two seconds with their windows minimised and connections cut before the
    // date jumps.
    simulation.let(2s);
    simulation.loop.startDate += 1h * hours;
    // Restores every window, also one that had been minimised before the sleep.
    for (SimulatedPlayer& player : simulation.players()) restore(simulation, player);
}

// As by a debugger, or the sleep of a machine whose connections outlive it: wherever they are, the date runs ahead.
void standStill(Simulation& simulation, SimulatedPlayer&) {
    constexpr Duration most[] = {30s, 10min, 12h, 240h};
    // Draws a limit first and then whole seconds below it, here below 30, 600, 43,200 or 864,000.
    // A single draw up to 240 hours would hardly ever give a short stop.
    const Duration time = 1s * simulation.random(int(simulation.oneOf(most) / 1s));
    simulation.story.tell("all programs", "stand still for " + text(time));
    simulation.loop.startDate += time;
}

void setClocksBack(Simulation& simulation, SimulatedPlayer& player) {
    simulation.check(player);  // what is too old by now wouldn't be afterwards
    const int hours = 1 + simulation.random(30);
    simulation.story.tell("all clocks", "are set back by " + std::to_string(hours) + " hours");
    simulation.loop.startDate -= 1h * hours;
}

}  // namespace

std::span<const Mishap> mishaps() {
    // Static, because the span that is returned points into it. A mishap that stands here twice
    // has double the weight when one is drawn evenly. Of the two overloads of give(), the type of
    // strike picks the one that takes a player.
    static constexpr Mishap all[] = {
        {"minimised windows", minimise},
        {"phone calls", takeCall},
        {"killed programs", kill},
        {"changes of network", changeNetwork},
        {"cut connections", cutConnections},
        {"changes of weather", changeWeather},
        {"tunnels", enterTunnel},
        {"broken disks", breakDisk},
        {"failing requests", failRequest},
        {"failing requests", failRequest},
        {"scenes", changeScene},
        {"busy services", slowDown},
        {"restarts of the service", restartService},
        {"sleeps", sleep},
        {"standstills", standStill},
        {"standstills", standStill},
        {"clocks set back", setClocksBack},
        {"presents", give},
    };
    return all;
}

void takeCall(Simulation& simulation, SimulatedPlayer& player) {
    minimise(simulation, player);
    // Seven calls in ten last less than 20 seconds, the others less than 4 minutes. The window is
    // open afterwards even if it was minimised before the call.
    simulation.let(100ms * simulation.random(simulation.happens(0.7) ? 200 : 2400));
    restore(simulation, player);
}

void play(Simulation& simulation, const std::string& scene) {
    simulation.story.tell("service", "plays " + scene);
    simulation.service().play(scene);
}

void failRequests(Simulation& simulation, const std::string& which) {
    simulation.troubles.add(Trouble::failingService);
    simulation.troubles.add(Trouble::lostConnection);
    // The reports end with a colon, so this matches only a request that is passed with its own.
    if (std::ranges::count(reports, which) > 0) simulation.troubles.add(Trouble::unbookedReward);
    // With an empty name the scene is the bare failure, such as "refused", which stands for all
    // requests.
    play(simulation, which + std::string(simulation.oneOf(failures)));
}

void give(Simulation& simulation, std::int64_t uid, std::int64_t money) {
    simulation.story.tell("service", "gives " + std::to_string(money) + " hundredths to player " + std::to_string(uid));
    // The service's records belong to its own world, which has to be the current one while they
    // change.
    const WorldScope scope(simulation.serviceWorld());
    simulation.service().economy().wallets.pay(uid, money, "CF1121000003");
}

void give(Simulation& simulation, SimulatedPlayer&) {
    const WorldScope scope(simulation.serviceWorld());
    economy::Economy& records = simulation.service().economy();
    for (const auto& session : simulation.service().platform().sessions()) {
        const std::int64_t uid = session->uid;
        // Nobody has signed in on this session yet, so there is no player to give to.
        if (uid == 0) continue;
        give(simulation, uid, simulation.random(100'000));
        records.levels.gain(uid, simulation.random(5), false);
        records.belongings.giveKey(uid);
    }
}

void restore(Simulation& simulation, SimulatedPlayer& player) {
    // Lets callers restore without asking first, and keeps needless lines out of the story.
    if (player.device().device.active()) return;
    simulation.story.tell(player.name(), "restores the window");
    player.device().device.active(true);
}

void calm(Simulation& simulation, SimulatedPlayer& player) {
    simulation.story.tell(player.name(), "has a fine network and device, an open window and a service without faults");
    // This also ends a tunnel, and takes back the refusals that changeNetwork() set when it took
    // the network away; the kind of network has to be put right beside it.
    setWeather(simulation, player, Playground::fineWeather);
    player.device().device.networkKind = NetworkKind::wifi;
    restore(simulation, player);
    player.device().files.broken = false;
    // Goes to the service directly, since the line above has told the story already. The scene
    // ends for every player, not just for this one.
    simulation.service().play("normal");
}

}  // namespace marovell
