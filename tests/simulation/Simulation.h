#pragma once

#include <cstdint>
#include <random>
#include <string>

#include "driver/Playground.h"

namespace marovell {

// For a while all goes wrong that can (Mishaps.h), and the players do what they like (Habits.h). Then it ends, and each
// player must find his way to the home screen by what the screen offers him, and see there the chips that the service
// has for him. The seed decides everything: the same one gives the same run.
class Simulation : public Playground {
public:
    explicit Simulation(std::uint64_t seed, Story::Detail detail = Story::Detail::none);

    // What went wrong; empty when all is well.
    std::string run();

    // How many more objects are in memory after one more game, from the sign-in to the sign-out, when nothing goes
    // wrong.
    int growth();

    // For mishaps and habits.
    int random(int below);
    bool happens(double chance);
    template <class Choices>
    auto& oneOf(Choices&& choices) {
        return choices[std::size_t(random(int(std::size(choices))))];
    }
    void let(Duration time) { loop.advance(time); }
    bool pressSoon(SimulatedPlayer& player, std::string_view name, Duration atMost = 8s);  // false when it never comes
    bool meetsFate(SimulatedPlayer& player);  // now and then a mishap, or the end of all that went wrong
    void comeHome(SimulatedPlayer& player);   // throws when the screen offers him no way
    bool hadMishap() const { return m_hadMishap; }

private:
    void takeStep(SimulatedPlayer& player);
    void act(SimulatedPlayer& player);
    void pressAnything(SimulatedPlayer& player);
    void followHabit(SimulatedPlayer& player);
    void check(SimulatedPlayer& player);

    bool goOn(SimulatedPlayer& player);  // a step towards home; false when there is none
    void headHome(SimulatedPlayer& player);
    void compareChips(SimulatedPlayer& player);
    void signOut(SimulatedPlayer& player);
    std::string errors();

    std::mt19937_64 m_random;
    double m_badLuck;  // the share of mishaps among the steps
    bool m_hadMishap = false;
};

}  // namespace marovell
