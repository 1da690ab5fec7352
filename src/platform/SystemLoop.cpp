#include "platform/SystemLoop.h"

#include <boost/asio/io_context.hpp>
#include <boost/asio/post.hpp>
#include <boost/asio/thread_pool.hpp>
#include <ctime>
#include <exception>

namespace marovell {
namespace {

constexpr std::size_t workers = 4;

std::uint64_t trueRandom() {
    std::random_device device;
    return std::uint64_t(device()) << 32 | device();
}

}  // namespace

SystemLoop::SystemLoop()
    : Loop(trueRandom()),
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
    if (!next) {
        m_events->run_one();
    } else if (m_events->run_one_until(m_start + *next) == 0) {
        m_events->poll_one();
    }
}

void SystemLoop::stop() {
    m_stopped = true;
    boost::asio::post(*m_events, [] {});
}

void SystemLoop::work(std::function<void()> job, Task done) {
    // The task returns to this thread even when the job fails, and goes down nowhere else.
    boost::asio::post(*m_workers,
                      [this, job = std::move(job), done = std::make_shared<Task>(std::move(done))]() mutable {
                          std::exception_ptr error;
                          try {
                              job();
                          } catch (...) {
                              error = std::current_exception();
                          }
                          boost::asio::post(*m_events, [this, error, done = std::move(done)] {
                              if (error) guard([&] { std::rethrow_exception(error); });
                              post(*done);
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
