#pragma once

#include <cstdint>
#include <map>
#include <random>
#include <span>
#include <string>

#include "driver/Playground.h"
#include "simulation/BrightButtons.h"
#include "simulation/Census.h"
#include "simulation/Troubles.h"
#include "simulation/Truths.h"

namespace marovell {

// Some days in the life of one or two players. On each, all goes wrong that can (Mishaps.h), and the players do what
// they like (Habits.h). Then that ends, and each player must find his way to the home screen by what the screen offers
// him, and see there the chips that the service has for him. The seed decides everything: the same one gives the same
// run.
class Simulation : public Playground {
public:
    Simulation(Settings settings, Census& census);

    // What went wrong; empty when all is well.
    std::string run();

    // For mishaps and habits.
    int random(int below);
    bool happens(double chance);
    template <class Choices>
    auto& oneOf(Choices&& choices) {
        return choices[std::size_t(random(int(std::size(choices))))];
    }
    void let(Duration time);
    bool pressSoon(SimulatedPlayer& player, std::string_view name, Duration atMost = 8s);  // false when it never comes
    bool pressOneOf(SimulatedPlayer& player, std::span<const std::string_view> names);     // that he can reach
    void pressAnything(SimulatedPlayer& player);
    void fumble(SimulatedPlayer& player);     // as nobody should touch a screen
    bool meetsFate(SimulatedPlayer& player);  // now and then a mishap, or the end of all that went wrong
    void temptFate(SimulatedPlayer& player);  // with each move at a table; seldom, unless STORM is set
    void headHome(SimulatedPlayer& player);   // as far as he gets without waiting long
    void comeHome(SimulatedPlayer& player);   // throws when the screen offers him no way
    void signOut(SimulatedPlayer& player);
    void restartService(Duration pause);
    void check(SimulatedPlayer& player);  // throws where something doesn't hold that always must
    void report(Error error) override;
    bool isCalm() const { return !m_needsCalm && troubles.areNone(); }  // nothing has gone wrong today
    bool isAtRest(SimulatedPlayer& player);                             // at home, without a popup or an open stake

    Census& census;
    Troubles troubles;
    std::map<std::int64_t, Duration> lastPayments;  // to each player, beside those of his hands
    Duration lastHoldUp = -1h;  // when a tunnel last kept messages back, which then came all at once

private:
    void playDay();
    void playMarathon();
    void beginDay();
    void endDay();
    void takeStep(SimulatedPlayer& player);
    void act(SimulatedPlayer& player);
    void followHabit(SimulatedPlayer& player);
    void notePayments();
    void beforeTap(SimulatedPlayer& player, Point place);
    void lookAround();

    Point anyPlace(SimulatedPlayer& player);  // mostly on a button
    bool goOn(SimulatedPlayer& player);       // a step towards home; false when there is none
    bool isOnTwoDevices(SimulatedPlayer& player);
    void compareChips(SimulatedPlayer& player);
    void openDoor(SimulatedPlayer& player);
    void playHand(SimulatedPlayer& player);
    std::string paymentOf(std::int64_t owned, std::int64_t amount);
    std::string unexplainedErrors();

    std::mt19937_64 m_random;
    const bool m_isStormy;
    const bool m_endsInMarathon;
    double m_badLuck = 0;  // the share of mishaps among today's steps
    bool m_needsCalm = false;
    bool m_isCalm = false;                       // nothing has gone wrong since all were last at home
    std::vector<BrightButtons> m_brightButtons;  // of each player
    bool m_failsTap = false;                     // what the last tap asks for goes wrong
    Duration m_nextLook{0};
    Truths m_truths;
};

}  // namespace marovell
