#pragma once

#include <memory>

#include "display/window/Window.h"
#include "main/Doorbell.h"
#include "main/LocalServers.h"
#include "main/Options.h"
#include "platform/World.h"

namespace marovell {

class Settings;

// All that runs when somebody plays: the game in its window and, where neither settings nor options name
// a server, a practice service in a world of its own, which the game finds under the names that the settings have.
class Program {
public:
    // Throws std::runtime_error when there can be no window or no service.
    Program(const Platform& platform, const Options& options);

    // Lets the game that this player has open already come to the front, with the link that this start was to open.
    // False when there is none, or when it plays elsewhere than this one would.
    static bool callOpenGame(const Files& files, const Options& options);

    World& game() { return m_game; }
    Window& window() { return *m_window; }
    const std::string& authority() const { return m_local.authority; }  // for the network to trust; may be empty

    // A browser that is on its way to a page of the service gets it, even if the game ends at once, as it does at the
    // notice of an update. The window goes then, and `done` comes when the service is no longer needed.
    void expectBrowser();
    void end(const Task& done);

private:
    void startService(const Settings& settings, const std::string& scene);

    World m_servers;
    World m_game;
    std::shared_ptr<Doorbell> m_doorbell;
    std::shared_ptr<PracticeService> m_service;
    LocalServers m_local;
    std::shared_ptr<Window> m_window;
    Duration m_neededUntil{};  // by a browser
};

}  // namespace marovell
