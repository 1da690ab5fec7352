#pragma once

#include <cstdint>
#include <map>
#include <random>
#include <span>
#include <stdexcept>
#include <string>

#include "service/PracticeService.h"
#include "service/economy/Economy.h"
#include "simulation/SimulatedPlayer.h"
#include "simulation/Story.h"

namespace marovell {

// Players and the practice service together in one program, on a clock turned by hand and a network in memory. For a
// while all goes wrong that can, and the players press what they like. Then it ends, and each player must find his way
// into the game again by what the screen offers him, and see there the chips that the service has for him.
//
// The seed decides everything: the same one gives the same run. What a new area of the game brings into play is a line
// in the table of `mishaps`; how a player gets on from its screens is one in that of `waysOn`.
class Simulation {
public:
    explicit Simulation(std::uint64_t seed, Story::Detail detail = Story::Detail::none);

    // What went wrong; empty when all is well.
    std::string run();

    // How many more objects are in memory after one more game, from the sign-in to the sign-out, when nothing goes
    // wrong.
    int growth();

    const std::string& story() const { return m_story.text(); }

private:
    // Things that happen.
    using Step = void (Simulation::*)(SimulatedPlayer&);
    static const Step mishaps[];
    void press(SimulatedPlayer& player);
    void goOn(SimulatedPlayer& player);  // into the game
    void calm(SimulatedPlayer& player);
    void minimise(SimulatedPlayer& player);
    void kill(SimulatedPlayer& player);
    void changeNetwork(SimulatedPlayer& player);
    void cutConnections(SimulatedPlayer& player);
    void changeWeather(SimulatedPlayer& player);
    void enterTunnel(SimulatedPlayer& player);
    void breakDisk(SimulatedPlayer& player);
    void changeScene(SimulatedPlayer& player);
    void restartService(SimulatedPlayer& player);
    void give(SimulatedPlayer& player);

    void startService();
    void stopService();
    void comeHome(SimulatedPlayer& player);
    static bool isStuck(SimulatedPlayer& player);
    void waitForWayOn(SimulatedPlayer& player);
    void compareChips(SimulatedPlayer& player);
    void signOut(SimulatedPlayer& player);

    int random(int below);
    bool happens(double chance);
    template <class Choices>
    const auto& oneOf(const Choices& choices) {
        return std::data(choices)[random(static_cast<int>(std::size(choices)))];
    }
    void let(Duration time) { m_ground->loop.advance(time); }

    std::mt19937_64 m_random;
    std::shared_ptr<TestGround> m_ground;
    Story m_story;
    std::string m_errors;  // that the program's handlers raised
    TestServices m_server{m_ground};
    std::optional<World> m_servers;
    std::shared_ptr<PracticeService> m_service;
    std::vector<std::unique_ptr<SimulatedPlayer>> m_players;
    std::map<std::int64_t, std::int64_t> m_paid;  // to whom, and how much in all
};

}  // namespace marovell
