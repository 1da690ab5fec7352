/*
 * Runs tasks after a delay, once or repeatedly, and hands out ids to cancel them by. schedule()
 * keeps each call in m_calls under its id and starts its timer; every tick goes through run(),
 * which looks the call up and drops it when it was the last. Protected calls differ only in that
 * Clear() passes them over.
 */
#include "core/time/DelayCallManager.h"

#include <algorithm>

namespace marovell {

struct DelayCallManager::Call {
    Call(Task task, Delay delay, int repeatCount)
        : function(std::move(task)), timer(std::chrono::round<Duration>(delay), repeatCount) {}

    Task function;
    LocalTimer timer;
};

std::uint32_t DelayCallManager::CallOnce(Task function, Delay delay) {
    return schedule(std::move(function), delay, 1, false);
}

std::uint32_t DelayCallManager::CallLoop(Task function, Delay delay, int repeatCount) {
    return schedule(std::move(function), delay, repeatCount, false);
}

std::uint32_t DelayCallManager::ProtectCallOnce(Task function, Delay delay) {
    return schedule(std::move(function), delay, 1, true);
}

std::uint32_t DelayCallManager::ProtectCallLoop(Task function, Delay delay, int repeatCount) {
    return schedule(std::move(function), delay, repeatCount, true);
}

std::uint32_t DelayCallManager::schedule(Task function, Delay delay, int repeatCount, bool isProtected) {
    // 0 stands for nothing scheduled; real ids begin at 1 because the counter is raised first.
    if (!function) return 0;
    const std::uint32_t id = ++m_lastId;
    const auto call = std::make_shared<Call>(std::move(function), delay, repeatCount);
    call->timer.Index = id;
    call->timer.Protedted = isProtected;
    m_calls[id] = call;
    // Captures the id rather than the call, which would otherwise hold a shared pointer to itself
    // and never be freed.
    call->timer.onTick = {call->timer, [this, id] { run(id); }};
    call->timer.start();
    return id;
}

void DelayCallManager::run(std::uint32_t id) {
    // This copy of the pointer keeps the call alive while its function runs, even if that function
    // removes it.
    const auto call = m_calls.at(id);
    const bool last = !call->timer.Started() || !call->function;  // or its owner has gone
    // Removed before the function runs, so the function already finds its own id gone.
    if (last) RemoveAt(id);
    call->function();
}

void DelayCallManager::RemoveAt(std::uint32_t id) {
    const auto found = m_calls.find(id);
    if (found == m_calls.end()) return;
    found->second->timer.stop();
    // Moves the pointer out before the entry is erased, so the timer outlives its place in the
    // map.
    World::current().loop().releaseLater(std::move(found->second));  // it may be running
    m_calls.erase(found);
}

void DelayCallManager::Clear() {
    for (auto next = m_calls.begin(); next != m_calls.end();) {
        // Steps on before RemoveAt() erases the entry, as an iterator to an erased entry cannot be
        // advanced.
        const auto& [id, call] = *next++;
        if (!call->timer.Protedted) RemoveAt(id);
    }
}

bool DelayCallManager::Contains(const Timer& timer) const {
    return std::ranges::any_of(m_calls, [&](const auto& entry) { return &entry.second->timer == &timer; });
}

LocalTimer* DelayCallManager::getTimer(std::uint32_t id) {
    const auto found = m_calls.find(id);
    // The manager keeps ownership: the pointer must not be held beyond the call's removal, which
    // the last tick also brings.
    return found == m_calls.end() ? nullptr : &found->second->timer;
}

}  // namespace marovell
