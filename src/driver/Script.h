#pragma once

#include <functional>
#include <map>
#include <memory>
#include <string>
#include <vector>

#include "display/Geometry.h"
#include "driver/Playground.h"
#include "driver/Words.h"

namespace marovell {

class SoundRecorder;
class Window;

// Plays what a script tells, one step a line; docs/scripts.md has the verbs. A step that can't be done, an unmet
// expectation and any error that the script doesn't expect throw std::runtime_error, with the place in the script and
// what the player saw. A test mixes steps with code of its own:
//
//     Script game;
//     game.play("player level 20 \n do sign-in \n tap store");
//     const WorldScope scope(game.player().world());
class Script {
public:
    struct Settings {
        std::string pictures = {};     // their folder; without one nothing is drawn
        std::string sound = {};        // the WAV file of what the first player hears
        std::string language = {};     // in place of the script's own; texts with letters are then not compared
        double scale = 1;              // of the pictures
        bool tellsStory = false;       // on the console, with the games' logs
        Duration betweenLooks = 50ms;  // for what a step waits for
    };

    static constexpr Duration patience = 20s;  // with what is still to come

    Script() : Script(Settings()) {}
    explicit Script(Settings settings);
    ~Script();

    void play(std::string_view steps, const std::string& name = "line");
    void playFile(const std::string& name);  // scripts/NAME.txt, which must have met all errors that it expects

    // For the verbs.
    const Settings& settings() const { return m_settings; }
    Playground& playground() { return m_playground; }
    SimulatedPlayer& person() { return *m_person; }  // whose turn it is
    SimulatedPlayer& player();                       // the same, with the game running
    void turnTo(const std::string& name);
    void step(Words& words);
    void playSteps(const std::string& name, Words& values);  // scripts/steps/NAME.txt, with $1, $2, ... filled in
    void takePicture(const std::string& name);
    void expectError(std::string part) { m_expectedErrors.push_back({std::move(part), m_place}); }
    void checkExpectedErrors() const;  // each must have come by now

    // Lets time pass until a condition holds; else the step fails with the complaint.
    void waitUntil(const std::function<bool()>& condition, const std::string& complaint, Duration atMost = patience);

    // Changes the service's records of the person: now, or as soon as he has an account, before the game reads them.
    void changeRecords(std::function<void(std::int64_t uid)> change);
    bool hasChangedRecords() const { return m_changes.contains(m_person); }

private:
    struct ExpectedError {
        std::string part;
        std::string place;  // of the step that expects it
        bool hasCome = false;
    };

    void applyChanges();
    void checkErrors();

    const Settings m_settings;
    const std::unique_ptr<SoundRecorder> m_recorder;
    std::unique_ptr<Window> m_window;
    Rect m_pictured;  // the area of the stage for which it was made
    Playground m_playground;
    SimulatedPlayer* m_person = nullptr;
    std::map<SimulatedPlayer*, std::vector<std::function<void(std::int64_t)>>> m_changes;  // that wait for an account
    std::vector<ExpectedError> m_expectedErrors;
    std::string m_place;  // of the step that is played: "name:line: "
    MemoryServices m_machine;
    MemoryNetwork m_network{m_playground.loop, m_playground.ports};
    const Platform m_platform = m_machine.on(m_playground.loop, m_network);
    World m_world{m_platform};  // in which it looks out for new accounts
};

}  // namespace marovell
