#pragma once

#include <cstdint>
#include <string>

#include "simulation/Habits.h"
#include "simulation/Simulation.h"

namespace marovell {

// A new player's first two weeks. No mishap strikes her, and no scene prepares anything: what she meets is what the
// game and its service have for everybody. She plays as a guest first, then by her account of the social network, and
// from then on also on her phone.
class Newcomer {
public:
    explicit Newcomer(std::uint64_t seed, Story::Detail story = Story::Detail::none);

    // Tells what went wrong; nothing when all is well.
    std::string live();

    // The kinds of missions and letters that she has not met.
    std::string missedNews() const;

    // Prints all that happens to one. Tells whether all was well.
    static bool tellLife(std::uint64_t seed);

    // Lets so many live, from this seed on. Prints what went wrong, what each has missed, and what nobody has seen.
    static bool runMany(std::uint64_t first, std::uint64_t count);

private:
    void play(SimulatedPlayer& player, bool isSocial);
    void signInSocially(SimulatedPlayer& player);
    void readInbox(SimulatedPlayer& player);
    void lookAtMissions(SimulatedPlayer& player);
    void runErrand(SimulatedPlayer& player);
    void likeFanPage(SimulatedPlayer& player);
    void followSharedLink(SimulatedPlayer& player);
    void explore(SimulatedPlayer& player);
    void enterCashGame(SimulatedPlayer& player);
    void enterTournament(SimulatedPlayer& player);
    void playAtTable(SimulatedPlayer& player);
    void look(SimulatedPlayer& player);

    Census m_census;
    Simulation m_simulation;
    SimulatedPlayer& m_desktop = m_simulation.player("Nora");
    SimulatedPlayer& m_phone = m_simulation.player("Nora's phone");
    std::vector<const Habits::Names*> m_errands;  // that are still to be run, the next one last
};

}  // namespace marovell
