/*
 * Runs the game in turns: turn() sets the time, runs the tasks that are due, then at most one
 * frame, and last drops what releaseLater() kept. Tasks wait sorted by due time, so nextTurn()
 * needs only the first of them and the time of the next frame. Tasks and frame callbacks go
 * through guard(), so one that throws doesn't stop the rest.
 */
#include "platform/Loop.h"

#include <cstdio>
#include <exception>

namespace marovell {

Loop::~Loop() {
    clear();
}

void Loop::clear() {
    m_frames.clear();
    // What goes down with a task may still ask for another.
    while (!m_tasks.empty()) std::exchange(m_tasks, {}).clear();
    releaseObjects();
}

void Loop::releaseObjects() {
    while (!m_released.empty()) std::exchange(m_released, {}).clear();
}

void Loop::after(Duration delay, Task task) {
    // Equal keys keep their order of insertion; a negative delay counts as none.
    m_tasks.emplace(m_now + std::max(delay, Duration(0)), std::move(task));
}

void Loop::guard(const std::function<void()>& entry) noexcept {
    std::string message;
    try {
        entry();
        return;
    } catch (const std::exception& error) {
        message = error.what();
    } catch (...) {
        message = "an error without a message";
    }
    if (onError) {
        onError(message);
    } else {
        std::fprintf(stderr, "error: %s\n", message.c_str());
    }
}

void Loop::turn(Duration now) {
    m_now = std::max(m_now, now);
    runTasks();
    runFrame();
    releaseObjects();
}

std::optional<Duration> Loop::nextTurn() const {
    std::optional<Duration> next;
    if (!m_tasks.empty()) next = m_tasks.begin()->first;
    if (!m_frames.empty()) next = std::min(next.value_or(Duration::max()), frameTime(m_frame + 1));
    return next;
}

void Loop::runTasks() {
    // What a task asks for runs in a later turn, also when it is due at once.
    std::vector<Task> due;
    const auto end = m_tasks.upper_bound(m_now);
    for (auto task = m_tasks.begin(); task != end; ++task) due.push_back(std::move(task->second));
    m_tasks.erase(m_tasks.begin(), end);
    for (const Task& task : due) guard([&] { task(); });
}

void Loop::runFrame() {
    const std::int64_t frame = m_now.count() * framesPerSecond / 1'000'000;
    if (frameTime(m_frame + 1) > m_now) return;
    // Rounding can leave the quotient one short: frame 1 is due at 16666 µs, yet 16666 * 60 /
    // 1'000'000 gives 0, and the frame would run twice.
    m_frame = std::max(frame, m_frame + 1);
    const Duration passed = m_now - std::exchange(m_lastFrame, m_now);
    std::erase_if(m_frames, [](const auto& callback) { return !callback; });
    // A callback may call everyFrame(), which can reallocate m_frames, so a copy is walked.
    const auto frames = m_frames;
    for (const auto& callback : frames) guard([&] { callback(passed); });
}

}  // namespace marovell
