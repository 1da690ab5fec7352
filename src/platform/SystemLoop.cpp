#include "platform/SystemLoop.h"

#include <boost/asio/io_context.hpp>
#include <boost/asio/post.hpp>
#include <boost/asio/thread_pool.hpp>
#include <ctime>
#include <exception>

namespace marovell {
namespace {

constexpr std::size_t workers = 4;
constexpr int arrivalsPerTurn = 64;

std::uint64_t trueRandom() {
    std::random_device device;
    return std::uint64_t(device()) << 32 | device();
}

}  // namespace

SystemLoop::SystemLoop(Duration longestDelay)
    : Loop(trueRandom()),
      m_longestDelay(longestDelay),
      m_events(std::make_unique<boost::asio::io_context>()),
      m_workers(std::make_unique<boost::asio::thread_pool>(workers)) {}

SystemLoop::~SystemLoop() {
    m_workers->join();
    clear();  // while sockets in there can still be closed
}

void SystemLoop::run() {
    m_events->restart();  // it stopped if nothing was left to wait for
    const auto open = boost::asio::make_work_guard(*m_events);
    while (!m_stopped.exchange(false)) {
        sleep();
        turn(elapsed());
    }
}

void SystemLoop::sleep() {
    const auto next = nextTurn();
    next ? m_events->run_one_until(m_start + *next) : m_events->run_one();
    // Slow frames must not hold back what arrives, nor a flood the frames.
    for (int taken = 0; taken < arrivalsPerTurn && m_events->poll_one();) ++taken;
    if (next) leaveOutStandstill(*next);
}

void SystemLoop::leaveOutStandstill(Duration due) {
    const Duration late = elapsed() - std::max(due, now());
    if (late > m_longestDelay) m_start += late;
}

void SystemLoop::stop() {
    m_stopped = true;
    boost::asio::post(*m_events, [] {});
}

void SystemLoop::work(std::function<void()> job, Task done) {
    // Job and task return to this thread even when the job fails: what they hold goes down nowhere else.
    boost::asio::post(*m_workers, [this, job = std::move(job), done = std::move(done)]() mutable {
        std::exception_ptr error;
        try {
            job();
        } catch (...) {
            error = std::current_exception();
        }
        boost::asio::post(*m_events, [this, error, job = std::exchange(job, nullptr), done = std::move(done)] {
            if (error) guard([&] { std::rethrow_exception(error); });
            post(done);
        });
    });
}

Duration SystemLoop::elapsed() const {
    return std::chrono::duration_cast<Duration>(std::chrono::steady_clock::now() - m_start);
}

Duration SystemLoop::date() const {
    return std::chrono::duration_cast<Duration>(std::chrono::system_clock::now().time_since_epoch());
}

Duration SystemLoop::zoneOffset(Duration date) const {
    const std::time_t time = std::chrono::floor<std::chrono::seconds>(date).count();
    std::tm local{};
    localtime_r(&time, &local);
    return std::chrono::seconds(local.tm_gmtoff);
}

}  // namespace marovell
