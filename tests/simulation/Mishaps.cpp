#include "simulation/Mishaps.h"

#include "service/PracticeService.h"
#include "service/economy/Economy.h"
#include "simulation/Simulation.h"

namespace marovell {
namespace {

constexpr std::string_view pages[] = {"checkVersion", "joinMobile", "authMobile"};
constexpr std::string_view requests[] = {"GMS_ServerListEx_Req",
                                         "InitSession_Req",
                                         "Auth_Req",
                                         "GetGameUserMaster_Req",
                                         "GetGameUserAssetInfo_Req",
                                         "GetUserIdFromFBIdList_Req",
                                         "GetFriendGameInfo_Req",
                                         "GetChannelInfoListAll2_Req",
                                         "GetUTCTime_Req",
                                         "GetPromotionInfoList_Req",
                                         "GetSpecialBonusInfo_Req",
                                         "GetUserTutorialInfo_Req",
                                         "GetUserConfigEntry_Req",
                                         "GetReverseTaggedList_Req",
                                         "GetTaggedList_Req",
                                         "GetGameUserInfoEx_Req",
                                         "GetCoinMessageList_Req"};
constexpr std::string_view failures[] = {"refused", "slow", "error", "malformed", "lost"};
constexpr std::string_view otherScenes[] = {"normal",   "maintenance", "update", "message",
                                            "messages", "restricted",  "slow",   "connected"};

std::string text(Duration time) {
    return std::to_string(std::chrono::duration_cast<std::chrono::milliseconds>(time).count()) + " ms";
}

void minimise(Simulation& simulation, SimulatedPlayer& player) {
    ScriptedDevice& device = player.device().device;
    simulation.story.tell(player.name(), device.active() ? "minimises the window" : "restores the window");
    device.active(!device.active());
}

void kill(Simulation&, SimulatedPlayer& player) {
    player.start();
}

void changeNetwork(Simulation& simulation, SimulatedPlayer& player) {
    NetworkKind& kind = player.device().device.networkKind;
    kind = kind == NetworkKind::none ? NetworkKind::wifi : NetworkKind::none;
    simulation.story.tell(player.name(), kind == NetworkKind::none ? "has no network" : "has a network");
    if (kind == NetworkKind::none) player.network().cut();
    player.network().weather().refusals = kind == NetworkKind::none ? 1 : 0;
}

void cutConnections(Simulation& simulation, SimulatedPlayer& player) {
    std::vector<std::uint16_t> ports = {0};
    for (const auto& [port, accept] : simulation.ports) ports.push_back(port);
    const std::uint16_t port = simulation.oneOf(ports);
    simulation.story.tell(player.name(),
                          "loses the connections to " + (port ? "port " + std::to_string(port) : "all ports"));
    player.network().cut(port);
}

void enterTunnel(Simulation& simulation, SimulatedPlayer& player) {
    bool& silent = player.network().weather().silent;
    silent = !silent;
    simulation.story.tell(player.name(), silent ? "enters a tunnel" : "leaves the tunnel");
}

void breakDisk(Simulation& simulation, SimulatedPlayer& player) {
    simulation.story.tell(player.name(), "has a device that can't keep anything");
    player.device().files.broken = true;
}

void changeScene(Simulation& simulation, SimulatedPlayer&) {
    const auto failing = [&](std::string_view request) {
        return std::string(request) + ":" + std::string(simulation.oneOf(failures));
    };
    std::string scene(simulation.oneOf(otherScenes));
    if (simulation.happens(0.2)) scene = failing(simulation.oneOf(pages));
    if (simulation.happens(0.6)) scene = failing(simulation.oneOf(requests));
    simulation.story.tell("service", "plays " + scene);
    simulation.service().play(scene);
}

void restartService(Simulation& simulation, SimulatedPlayer&) {
    simulation.stopService();
    simulation.let(1ms * simulation.random(2000));
    simulation.startService();
}

// With all programs ended, as over night.
void letDaysPass(Simulation& simulation, SimulatedPlayer&) {
    const int hours = 1 + simulation.random(60);
    simulation.story.tell("the date", "is " + std::to_string(hours) + " hours later");
    for (SimulatedPlayer& player : simulation.players()) player.end();
    simulation.loop.startDate += 1h * hours;
    for (SimulatedPlayer& player : simulation.players()) player.start();
}

}  // namespace

std::span<const Mishap> mishaps() {
    static constexpr Mishap all[] = {minimise,  kill,        changeNetwork,  cutConnections, changeWeather, enterTunnel,
                                     breakDisk, changeScene, restartService, letDaysPass,    give};
    return all;
}

void changeWeather(Simulation& simulation, SimulatedPlayer& player) {
    Weather weather;
    weather.delay = 1ms * simulation.random(300);
    weather.moreDelay = 1ms * simulation.random(1000);
    weather.splits = simulation.random(2) * 0.5;
    weather.losses = simulation.random(2) * 0.02;
    weather.refusals = simulation.random(2) * 0.1;
    player.network().weather() = weather;
    simulation.story.tell(player.name(), "has a network with delays of " + text(weather.delay) + " and up to " +
                                             text(weather.moreDelay) + (weather.splits > 0 ? ", splits" : "") +
                                             (weather.losses > 0 ? ", losses" : "") +
                                             (weather.refusals > 0 ? ", refusals" : ""));
}

void give(Simulation& simulation, SimulatedPlayer&) {
    const WorldScope scope(simulation.serviceWorld());
    economy::Economy& records = simulation.service().economy();
    for (const auto& session : simulation.service().platform().sessions()) {
        const std::int64_t uid = session->uid;
        if (uid == 0) continue;
        const int money = simulation.random(100'000);
        simulation.story.tell("service", "gives " + std::to_string(money) +
                                             " hundredths, a key and experience to player " + std::to_string(uid));
        records.payBesideTable(uid, money, "CF1121000003");
        records.levels.gain(uid, simulation.random(5), economy::Play::cash, false);
        records.belongings.giveKey(uid);
    }
}

void calm(Simulation& simulation, SimulatedPlayer& player) {
    simulation.story.tell(player.name(), "has a fine network and device, an open window and a service without faults");
    player.network().weather() = Playground::fineWeather;
    player.device().device.networkKind = NetworkKind::wifi;
    player.device().device.active(true);
    player.device().files.broken = false;
    simulation.service().play("normal");
}

}  // namespace marovell
