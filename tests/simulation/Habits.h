#pragma once

#include <functional>
#include <string>
#include <utility>
#include <vector>

#include "driver/SimulatedPlayer.h"

namespace marovell {

class Simulation;

// How the simulated players deal with an area of the game, beyond pressing at random. Each file of habits/ has one:
//
//     const Habits store({.area = "store", .errands = {{"store-button", "buy"}}, .waysHome = {"store/close"}});
class Habits {
public:
    using Names = std::vector<std::string_view>;

    struct OfArea {
        std::string_view area;

        // Each is a row of things to press, from the home screen on. He gives up at one that doesn't come.
        std::vector<Names> errands = {};

        // Buttons of the home screen, and what each must open at the end of any day.
        std::vector<std::pair<std::string_view, std::string_view>> doors = {};

        // What else he may do at any time, such as a gesture or playing a few hands.
        std::vector<std::function<void(Simulation&, SimulatedPlayer&)>> pastimes = {};

        // What he presses to get back to the home screen, the best first.
        Names waysHome = {};

        // What keeps him from going home for a while, by right: he waits as long as he sees it.
        Names detains = {};

        // Tells what is wrong after any step, whatever has happened; nothing when all is well.
        std::function<std::string(Simulation&, SimulatedPlayer&)> check = {};
    };

    explicit Habits(OfArea habits);

    static const std::vector<OfArea>& all() { return list(); }  // by the names of their areas
    static const OfArea& of(std::string_view area);

private:
    static std::vector<OfArea>& list();
};

}  // namespace marovell
