#pragma once

#include <atomic>
#include <memory>

#include "platform/Loop.h"

namespace boost::asio {
class io_context;
class thread_pool;
}  // namespace boost::asio

namespace marovell {

// The loop on the machine's clock. It sleeps while nothing is due. Input that must be fetched, such as the window's, is
// fetched by a frame callback, which runs sixty times a second.
//
// A program may stand still: the machine sleeps, or somebody has stopped it. Only the date goes on then. So nobody
// is taken for silent who could say nothing, and no time-out has run off.
class SystemLoop : public Loop {
public:
    // What comes later than that after it was due comes after a standstill.
    explicit SystemLoop(Duration longestDelay = 5s);
    ~SystemLoop() override;  // finishes the jobs that are still at work

    void run();   // until stop() is called, which may have happened before
    void stop();  // from any thread

    Duration date() const override;
    Duration zoneOffset(Duration date) const override;
    void work(std::function<void()> job, Task done) override;

    // Where sockets wait. Their handlers run between turns, so they post what they have to tell.
    boost::asio::io_context& events() { return *m_events; }

private:
    void sleep();
    void leaveOutStandstill(Duration due);
    Duration elapsed() const;

    const Duration m_longestDelay;
    std::chrono::steady_clock::time_point m_start = std::chrono::steady_clock::now();  // later by each standstill
    std::atomic<bool> m_stopped = false;
    std::unique_ptr<boost::asio::io_context> m_events;
    std::unique_ptr<boost::asio::thread_pool> m_workers;
};

}  // namespace marovell
