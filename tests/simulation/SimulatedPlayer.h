#pragma once

#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "display/Button.h"
#include "simulation/Story.h"
#include "support/TestWorld.h"

namespace marovell {

// Somebody with a device on which the game is installed. He knows no more of the game than what he sees on the screen,
// and does nothing but touch it. What the device keeps lasts while the program is ended and started again.
class SimulatedPlayer {
public:
    SimulatedPlayer(std::string name, std::shared_ptr<TestGround> ground, Story& story);

    const std::string& name() const { return m_name; }
    TestServices& device() { return m_device; }

    void start();  // the program, anew if it runs
    void end();
    bool wantsEnd() const { return m_wantsEnd; }  // the game has asked for it

    // The buttons that a finger can reach now, the lowest first.
    std::vector<Button*> buttons();
    Button* find(std::string_view button);
    void press(Button& button);

    bool sees(std::string_view node);

    // The text of a field of that name, as far as the player sees it.
    std::optional<std::string> read(std::string_view field);

    std::int64_t uid();  // of his account

    // All buttons and texts that he sees, for the story.
    std::string screen();

private:
    void tap(Point place);

    const std::string m_name;
    Story& m_story;
    TestServices m_device;
    std::optional<World> m_world;
    bool m_wantsEnd = false;
    std::string m_lastSeen;  // on the screen, as far as the story tells
};

}  // namespace marovell
