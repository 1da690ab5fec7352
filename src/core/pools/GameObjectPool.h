#pragma once

#include <algorithm>
#include <memory>
#include <string_view>
#include <vector>

#include "base/CDebug.h"
#include "core/time/LocalTimer.h"

namespace marovell {

// Makes objects, and keeps those that are given back for use again. With DELAY they come back one at a time, after
// every TIMER_DELAY_TIME.
template <class Kind>
class GameObjectPool {
public:
    static constexpr std::string_view IMMEDIATELY = "immediately", DELAY = "delay";
    static constexpr Duration TIMER_DELAY_TIME = 5s;

    // Some objects are made at once, but no more than the maximum.
    explicit GameObjectPool(std::size_t createSize = 0, std::size_t maximumSize = 0,
                            std::string_view mode = IMMEDIATELY)
        : m_delays(mode == DELAY) {
        if (!m_delays && mode != IMMEDIATELY) debug("ERROR", "GameObjectPool - Request mode is undefined : ", mode);
        while (m_idle.size() < std::min(createSize, maximumSize)) m_idle.push_back(std::make_shared<Kind>());
        m_timer.onTick = {m_timer, [this] { releaseOne(); }};
    }

    // Nothing once the pool is cleared.
    std::shared_ptr<Kind> Make() {
        if (m_isCleared) return nullptr;
        if (m_idle.empty()) return std::make_shared<Kind>();
        const auto object = std::move(m_idle.back());
        m_idle.pop_back();
        return object;
    }

    // Takes an object back; one that is back already stays.
    void Destroy(std::shared_ptr<Kind> object) {
        if (!object || m_isCleared || std::ranges::count(m_idle, object) || std::ranges::count(m_held, object)) return;
        (m_delays ? m_held : m_idle).push_back(std::move(object));
        if (m_delays) m_timer.start();
    }

    // Ends the pool.
    void Clear() {
        m_isCleared = true;
        m_timer.stop();
        m_held.clear();
        m_idle.clear();
    }

    std::size_t GetSize() const { return m_idle.size(); }  // without those that are lent or still come back

private:
    void releaseOne() {
        if (m_held.empty()) return m_timer.stop();
        m_idle.push_back(std::move(m_held.back()));
        m_held.pop_back();
    }

    const bool m_delays;
    bool m_isCleared = false;
    std::vector<std::shared_ptr<Kind>> m_idle;  // the last one is lent next
    std::vector<std::shared_ptr<Kind>> m_held;  // given back, but not idle yet
    LocalTimer m_timer{TIMER_DELAY_TIME};
};

}  // namespace marovell
