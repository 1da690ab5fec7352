#pragma once

#include <algorithm>
#include <functional>
#include <memory>
#include <stdexcept>
#include <vector>

#include "platform/EventDispatcher.h"

namespace marovell {

// How a pool makes and treats its objects.
template <class Kind>
struct PoolRules {
    std::size_t initialSize = 0;
    std::size_t idleMaximum = 0;              // with one more, the pool lets go of all that are idle; 0 for any number
    std::function<void(Kind&)> reset = {};    // an object that comes back
    std::function<void(Kind&)> dispose = {};  // an idle object that the pool lets go
    bool strict = false;                      // a wrong return is an error, else it is ignored
    std::function<std::shared_ptr<Kind>()> make = [] {
        if constexpr (std::is_abstract_v<Kind>)
            return nullptr;
        else
            return std::make_shared<Kind>();
    };
};

// Why a strict pool refused an object.
class PoolError : public std::logic_error {
public:
    PoolError(int code, const char* message) : std::logic_error(message), code(code) {}
    const int code;
};

// Keeps objects for use again where many are needed and dropped: chips, cards, effects. An object is borrowed, and
// returned once.
template <class Kind>
class CLoanShark : public EventDispatcher<> {
public:
    using gs_oObjectClass = Kind;

    static constexpr std::string_view EVENT_CLEANED = "cleaned", EVENT_FLUSHED = "flushed", EVENT_DISPOSED = "disposed";
    // The third never happens: the compiler knows the types.
    static constexpr int ERROR_RECYCLE_UNUSED = 1, ERROR_NULL_CHECK_IN = 2, ERROR_CHECK_IN_TYPE = 3,
                         ERROR_MULTI_CHECK_IN = 4;

    explicit CLoanShark(PoolRules<Kind> rules = {}) { Allocate(std::move(rules)); }

    // Begins anew by other rules. Objects that are lent may still come back.
    void Allocate(PoolRules<Kind> rules) {
        flush();
        m_rules = std::move(rules);
        for (std::size_t i = 0; i < m_rules.initialSize; ++i) m_idle.push_back(m_rules.make());
    }

    // Nothing once the pool has ended.
    std::shared_ptr<Kind> borrowObject() {
        if (!m_rules.make) return nullptr;
        std::shared_ptr<Kind> object;
        if (m_idle.empty()) {
            object = m_rules.make();
        } else {
            object = std::move(m_idle.back());
            m_idle.pop_back();
        }
        m_lent.push_back(object.get());
        return object;
    }

    void returnObject(std::shared_ptr<Kind> object) {
        const auto lent = std::ranges::find(m_lent, object.get());
        if (lent == m_lent.end()) return refuse(object.get());
        m_lent.erase(lent);
        if (m_rules.reset) m_rules.reset(*object);
        m_idle.push_back(std::move(object));
        if (m_rules.idleMaximum > 0 && m_idle.size() > m_rules.idleMaximum) clean();
    }

    // Lets go of the idle objects.
    void clean() {
        disposeIdle();
        dispatchEvent(EVENT_CLEANED);
    }

    // Forgets all objects. Does nothing while any are lent, unless it is forced.
    void flush(bool force = false, bool disposesIdle = false) {
        if (!m_lent.empty() && !force) return;
        if (disposesIdle) disposeIdle();
        forgetAll();
        dispatchEvent(EVENT_FLUSHED);
    }

    // End the pool: it lends nothing any more, and ignores what comes back. The second tells nobody, not even the idle
    // objects.
    void dispose() {
        flush(true, true);
        dispatchEvent(EVENT_DISPOSED);
        Destroy();
    }
    void Destroy() {
        m_rules = {.make = nullptr};
        forgetAll();
        static_cast<EventDispatcher&>(*this) = {};
    }

    const std::vector<std::shared_ptr<Kind>>& gs_aPool() const { return m_idle; }
    std::size_t gs_iPoolCount() const { return m_idle.size() + m_lent.size(); }
    std::size_t gs_iUnUsedCount() const { return m_idle.size(); }
    std::size_t gs_iUseCount() const { return m_lent.size(); }

private:
    void forgetAll() {
        m_idle.clear();
        m_lent.clear();
    }

    void disposeIdle() {
        for (const auto& object : std::exchange(m_idle, {})) {
            if (m_rules.dispose) m_rules.dispose(*object);
        }
    }

    void refuse(const Kind* object) const {
        if (!m_rules.strict) return;
        if (m_lent.empty()) {
            throw PoolError(ERROR_RECYCLE_UNUSED,
                            "You cannot return an object to a pool with no checked-out items. The specified object did "
                            "not appear to come from this pool.");
        }
        if (!object) throw PoolError(ERROR_NULL_CHECK_IN, "You cannot return a null object reference to the pool.");
        throw PoolError(ERROR_MULTI_CHECK_IN, "You cannot return an object to the pool when it's already checked-in.");
    }

    PoolRules<Kind> m_rules;
    std::vector<std::shared_ptr<Kind>> m_idle;  // the last one is lent next
    std::vector<const Kind*> m_lent;            // only compared
};

}  // namespace marovell
