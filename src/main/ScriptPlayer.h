#pragma once

#include <istream>
#include <string>
#include <vector>

#include "main/Program.h"
#include "platform/HandLoop.h"
#include "platform/MemoryNetwork.h"
#include "platform/MemoryServices.h"

namespace marovell {

// The program as a script plays it: without a screen, on a clock turned by hand, new on its device, and the same each
// time. A script tells what a player does, one step a line; '#' begins a comment.
//
//     wait 2s
//     tap 660 650         a place on the stage
//     tap guest-button    the node of that name, as soon as it is seen
//     picture sign-in     saves what the window shows as sign-in.png
//     start maintenance   starts the program again on this device, with a scene of the practice service or without
//     offline             the device is a phone, and has no network
class ScriptPlayer {
public:
    ScriptPlayer(const Options& options, const Path& pack);

    // Throws std::runtime_error, with the number of the line, when a step can't be done.
    void play(std::istream& script);

private:
    using Words = std::vector<std::string>;  // those behind the first one
    void step(const std::string& verb, const Words& words);
    void start(const std::string& scene);
    void goOffline();
    void wait(const Words& words);
    void tap(const Words& words);
    void picture(const Words& words);

    Options m_options;
    HandLoop m_loop;
    MemoryPorts m_ports;
    MemoryNetwork m_network{m_loop, m_ports};
    MemoryServices m_services;
    const Platform m_platform = m_services.on(m_loop, m_network);
    std::unique_ptr<Program> m_program;
};

}  // namespace marovell
