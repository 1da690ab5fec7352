#include "pack/Jobs.h"

#include <thread>

namespace marovell::pack {

void Jobs::add(std::function<void()> job) {
    const std::lock_guard lock(m_mutex);
    m_waiting.push_back(std::move(job));
}

void Jobs::report(const std::string& problem) {
    const std::lock_guard lock(m_mutex);
    m_problems.insert(problem);
}

// A worker that finds nothing may leave: whoever adds a job takes part in doing it.
void Jobs::run() {
    std::vector<std::jthread> workers;
    for (unsigned i = 1; i < std::thread::hardware_concurrency(); ++i) workers.emplace_back([this] { work(); });
    work();
}

void Jobs::work() {
    for (;;) {
        std::function<void()> job;
        {
            const std::lock_guard lock(m_mutex);
            if (m_waiting.empty()) return;
            job = std::move(m_waiting.front());
            m_waiting.pop_front();
        }
        try {
            job();
        } catch (const std::exception& error) {
            report(error.what());
        }
    }
}

}  // namespace marovell::pack
