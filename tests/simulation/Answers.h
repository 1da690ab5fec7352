#pragma once

#include <map>
#include <memory>
#include <string>
#include <vector>

#include "display/Geometry.h"
#include "platform/Loop.h"

namespace marovell {

class Button;
class Node;
class SimulatedPlayer;
class Simulation;
struct Life;

// Whether buttons do what they promise. A press is answered when other names or texts are shown: a popup or a screen
// has come or gone, he has a seat, or he reads something else. A button that scrolls is answered when its row moves.
// Sounds, a pressed look, and what moves or counts by itself are no answer. And a button that looks bright can be
// touched.
class Answers {
public:
    Answers(Simulation& simulation, SimulatedPlayer& player) : m_simulation(simulation), m_player(player) {}

    // Around a press. It throws when no answer comes in time.
    void notePress(Point place);
    void await();

    // Throws when he has seen a button for a while that takes no touch, though it looks as if it would.
    bool checkLooks();  // true while it has to look again soon

private:
    struct Sight {
        void add(const Node& node);

        std::size_t words = 0;             // of all names and texts, without their amounts
        std::vector<std::string> amounts;  // the texts that have some
    };
    struct Pressed {
        std::string name;  // empty when nothing is to answer
        Button* button = nullptr;
        std::shared_ptr<const Life> life;
        Point place;
        double scale = 1;
        std::string_view row;  // that it scrolls, if it does
        double rowPlace = 0;
    };
    struct Suspect {
        std::shared_ptr<const Life> life;
        Duration since;
    };

    Sight look();
    bool hasMoved() const;  // the button, under his finger
    bool isAnswered();

    Simulation& m_simulation;
    SimulatedPlayer& m_player;
    Pressed m_pressed;
    Sight m_before, m_last;
    std::vector<Duration> m_restsSince;  // each amount
    std::map<const Node*, Suspect> m_suspects;
    Duration m_lastLook{0};  // at these
};

}  // namespace marovell
