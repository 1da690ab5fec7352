#pragma once

#include <chrono>
#include <functional>
#include <map>
#include <memory>
#include <optional>
#include <random>
#include <string_view>
#include <vector>

#include "platform/Owner.h"

namespace marovell {

using namespace std::chrono_literals;
using Duration = std::chrono::microseconds;

// The one thread of the game and its only source of time. It runs in turns: what arrived from sockets and workers, then
// timers, then touches, then a frame. Every call from here into the game is guarded: an error ends only the handler in
// which it was raised, is written to the console, and the program goes on.
//
// SystemLoop follows the machine's clock; HandLoop is turned by a test.
class Loop {
public:
    static constexpr int framesPerSecond = 60;

    virtual ~Loop();

    // Time since the loop was made. It stands still during a turn.
    Duration now() const { return m_now; }

    // The date in UTC since 1970, and what the local time zone adds to it at that moment.
    virtual Duration date() const = 0;
    virtual Duration zoneOffset(Duration date) const = 0;

    // Runs a task once: in the next turn, or after a delay. Tasks that are due together run in the order asked for.
    void post(Task task) { after(0s, std::move(task)); }
    void after(Duration delay, Task task);

    // Runs a job on a worker thread, where it must touch nothing of the game, then the task in a turn of the loop.
    // The job is done even if the task's owner has gone by then. On HandLoop it is done at once.
    virtual void work(std::function<void()> job, Task done) = 0;

    // Calls back sixty times a second, whatever the monitor does; frames missed in a stall are left out. The callback
    // receives the time since its frame before.
    void everyFrame(Callback<void(Duration)> frame) { m_frames.push_back(std::move(frame)); }

    // Seeded on HandLoop, so that a test repeats exactly.
    std::mt19937_64& random() { return m_random; }

    // Keeps an object until the end of the running turn.
    void releaseLater(std::shared_ptr<void> object) { m_released.push_back(std::move(object)); }

    // Runs one entry into the game; an error that it raises is reported and goes no further.
    void guard(const std::function<void()>& entry) noexcept;

    // Takes the errors of guarded entries in place of the console.
    std::function<void(std::string_view message)> onError;

protected:
    explicit Loop(std::uint64_t seed) : m_random(seed) {}

    // Runs everything that is due at a time; `nextTurn` tells when something will be.
    void turn(Duration now);
    std::optional<Duration> nextTurn() const;

    // Lets go of everything that still waits for a turn.
    void clear();

private:
    void releaseObjects();
    void runTasks();
    void runFrame();
    Duration frameTime(std::int64_t frame) const { return Duration(frame * 1'000'000 / framesPerSecond); }

    Duration m_now{0};
    std::multimap<Duration, Task> m_tasks;  // by the time when they are due
    std::vector<Callback<void(Duration)>> m_frames;
    std::int64_t m_frame = 0;  // number of the last frame that was due
    Duration m_lastFrame{0};
    std::vector<std::shared_ptr<void>> m_released;
    std::mt19937_64 m_random;
};

}  // namespace marovell
