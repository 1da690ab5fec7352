#pragma once

#include <span>

namespace marovell {

class SimulatedPlayer;
class Simulation;

// Something that happens to a player, his device, the network or the service, at any moment.
using Mishap = void (*)(Simulation& simulation, SimulatedPlayer& player);
std::span<const Mishap> mishaps();

void changeWeather(Simulation& simulation, SimulatedPlayer& player);
void give(Simulation& simulation, SimulatedPlayer& player);  // chips and experience, to all who are signed in
void calm(Simulation& simulation, SimulatedPlayer& player);  // ends all mishaps that last

}  // namespace marovell
