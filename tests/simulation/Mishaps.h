#pragma once

#include <cstdint>
#include <span>
#include <string>
#include <string_view>

namespace marovell {

class SimulatedPlayer;
class Simulation;

// Something that happens to a player, his device, the network or the service, at any moment.
struct Mishap {
    std::string_view name;
    void (*strike)(Simulation& simulation, SimulatedPlayer& player);
};
std::span<const Mishap> mishaps();

void play(Simulation& simulation, const std::string& scene);
void failRequests(Simulation& simulation, const std::string& which = {});  // all, or those of "Auth_Req:"
void give(Simulation& simulation, std::int64_t uid, std::int64_t money);
void give(Simulation& simulation, SimulatedPlayer& player);      // chips and experience, to all who are signed in
void takeCall(Simulation& simulation, SimulatedPlayer& player);  // for seconds or minutes
void restore(Simulation& simulation, SimulatedPlayer& player);   // his window
void calm(Simulation& simulation, SimulatedPlayer& player);      // ends all mishaps that last

}  // namespace marovell
