#pragma once

#include <cstdint>
#include <functional>
#include <optional>
#include <span>
#include <string>
#include <vector>

#include "display/Touches.h"
#include "platform/MemoryServices.h"
#include "platform/World.h"
#include "platform/network/MemoryNetwork.h"

namespace marovell {

class Button;
class Node;
class Playground;

// Somebody with a device on which the game is installed. He knows no more of the game than what he sees on the screen
// (Sight.h tells how things are named), and does nothing but touch it. What the device keeps lasts while the program
// is ended and started again.
class SimulatedPlayer {
public:
    static constexpr std::string_view chipsField = "chips";  // where the home screen shows his money

    SimulatedPlayer(std::string name, Playground& playground, Sound* speakers = nullptr);

    const std::string& name() const { return m_name; }
    MemoryServices& device() { return m_device; }
    MemoryNetwork& network() { return m_network; }

    void start(const std::vector<std::string>& link = {});  // the program, anew if it runs
    void end();
    bool isRunning() const { return m_world.has_value(); }
    bool wantsEnd() const { return m_wantsEnd; }  // the game has asked for it
    World& world() { return m_world.value(); }    // of the running program, for a WorldScope

    // From the next start on he has the testers' build, or the one for browsers.
    void installTestBuild();
    void installWebBuild();

    bool sees(std::string_view name);
    std::optional<std::string> read(std::string_view name);                     // nothing when he doesn't see it
    std::optional<std::int64_t> readChips(std::string_view name = chipsField);  // in whole chips
    std::string screen();                                                       // all buttons and texts

    // Where his finger can reach it now.
    std::optional<Point> reach(std::string_view name);
    std::vector<Button*> buttons();
    std::vector<Node*> seesOf(std::span<const std::string_view> names);  // in one look

    // Each of these lets the time pass that it takes. A press tells whether there was anything to press.
    bool press(std::string_view name);
    bool press(const Node& node);
    void tap(Point place) { hold({place}, 80ms); }
    bool hasJustTapped(Point place) const;                       // so that another tap there would double it
    void hold(const std::vector<Point>& places, Duration time);  // a finger on each, at once
    void drag(Point from, Point by, Duration time = 300ms);
    void turnWheel(Point place, double steps);
    void pressBack();
    void pressEscape();
    void pressReturn();
    void signOut();                    // from wherever he is in the game, without the way through the options
    void setOutFor(int channel);       // from the home screen, without the way through a lobby
    bool type(std::string_view text);  // false when nothing takes it

    std::int64_t uid();  // of his account; 0 before he has signed in

    std::function<void(Point)> beforeTap;  // and before a drag; in his world

private:
    void press(const std::string& name, Point place);
    void tell(const std::string& what);
    void listenToLog();
    void act(std::function<void()> action, Duration takes);

    const std::string m_name;
    Playground& m_playground;
    MemoryServices m_device;
    MemoryNetwork m_network;
    const Platform m_platform;
    std::optional<World> m_world;
    bool m_wantsEnd = false;
    Tap m_lastTap;           // or the begin of a drag
    std::string m_lastSeen;  // on the screen, as far as the story tells
};

}  // namespace marovell
