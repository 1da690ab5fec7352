#pragma once

#include <deque>
#include <functional>
#include <mutex>

#include "pack/Problem.h"

namespace marovell::pack {

// Work for all processors. A job that fails leaves its message among the problems and the others go on.
class Jobs {
public:
    // May be called from within a job.
    void add(std::function<void()> job);
    void report(const std::string& problem);

    // Returns when no job is left.
    void run();

    const Problems& problems() const { return m_problems; }

private:
    void work();

    std::mutex m_mutex;
    std::deque<std::function<void()>> m_waiting;
    Problems m_problems;
};

}  // namespace marovell::pack
