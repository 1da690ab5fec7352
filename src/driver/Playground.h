#pragma once

#include <deque>
#include <memory>
#include <string>
#include <vector>

#include "driver/SimulatedPlayer.h"
#include "driver/Story.h"
#include "platform/HandLoop.h"

namespace marovell {

class PracticeService;

// Players and the practice service together in one program, on a clock turned by hand and a network in memory. The
// same seed and the same steps give the same run. Scripts, the simulation and the tests of screens all play here.
class Playground {
public:
    struct Settings {
        std::uint64_t seed = 1;
        Story::Detail story = Story::Detail::none;
        bool hasPictures = false;    // else the game loads blank ones, which is much faster and measures the same
        bool keepsDocuments = true;  // from one start of the game to the next, which is faster too
        Sound* speakers = nullptr;   // of the first player; nobody hears the others
    };

    // What a handler has raised, or a game has written into its log as an error.
    struct Error {
        std::string text;
        enum Kind { raised, logged } kind;
    };

    static constexpr Weather fineWeather{.delay = 20ms};

    explicit Playground(Settings settings);
    virtual ~Playground();

    // He comes when he is first asked for, with a device on which the game has never run.
    SimulatedPlayer& player(const std::string& name);
    std::deque<SimulatedPlayer>& players() { return m_players; }

    // What the service does for a test, it does in its own world: enter that with a WorldScope.
    PracticeService& service() { return *m_service; }
    World& serviceWorld() { return m_serviceWorld.value(); }
    const std::string& serviceId() const { return m_serviceId; }
    bool hasService() const { return m_service != nullptr; }
    void stopService();
    void startService();  // with the records that it had

    std::int64_t wallet(SimulatedPlayer& player);  // in hundredths, as the service has it

    virtual void report(Error error);
    std::vector<Error> takeErrors() { return std::exchange(m_errors, {}); }

    MemoryPorts ports;
    HandLoop loop;
    Story story;

private:
    void install(MemoryFiles& files) const;

    const bool m_hasPictures;
    Sound* const m_speakers;
    std::vector<Error> m_errors;
    MemoryServices m_machine;  // on which the service runs
    MemoryNetwork m_network{loop, ports};
    const Platform m_platform = m_machine.on(loop, m_network);
    std::optional<World> m_serviceWorld;
    std::shared_ptr<PracticeService> m_service;
    std::string m_serviceId;
    std::deque<SimulatedPlayer> m_players;
};

}  // namespace marovell
