#pragma once

#include <cstdint>
#include <map>
#include <memory>

#include "core/time/LocalTimer.h"
#include "platform/World.h"

namespace marovell {

// Calls functions later: once after a delay, or again after every delay. Each call has an id, by which it is ended; ids
// are never given twice, and 0 is none. What is ended doesn't run any more, not even in the same turn. Calls go on
// while the display rests.
//
//     m_hint = DelayCallManager::GetInstance().CallOnce({*this, [this] { showHint(); }}, 1.5s);
class DelayCallManager {
public:
    using Delay = std::chrono::duration<double>;

    static DelayCallManager& GetInstance() { return World::current().single<DelayCallManager>(); }

    // A repeat count of 0 has no end. Without a function nothing is scheduled, and the id is 0.
    std::uint32_t CallOnce(Task function, Delay delay);
    std::uint32_t CallLoop(Task function, Delay delay, int repeatCount = 0);

    // Clear() spares these.
    std::uint32_t ProtectCallOnce(Task function, Delay delay);

    void RemoveAt(std::uint32_t id);
    void Clear();

    // Nobody here calls these.
    std::uint32_t ProtectCallLoop(Task function, Delay delay, int repeatCount = 0);
    // The same as without New: every call has a new timer.
    std::uint32_t NewCallOnce(Task function, Delay delay) { return CallOnce(std::move(function), delay); }
    std::uint32_t NewCallLoop(Task function, Delay delay, int repeatCount = 0) {
        return CallLoop(std::move(function), delay, repeatCount);
    }
    // The timer of a call that is still to come: reset and started, it begins its delay anew.
    LocalTimer* getTimer(std::uint32_t id);
    bool Contains(const Timer& timer) const;  // whether it is that of such a call

private:
    struct Call;

    friend class World;
    DelayCallManager() = default;

    std::uint32_t schedule(Task function, Delay delay, int repeatCount, bool isProtected);
    void run(std::uint32_t id);

    std::map<std::uint32_t, std::shared_ptr<Call>> m_calls;
    std::uint32_t m_lastId = 0;
};

}  // namespace marovell
