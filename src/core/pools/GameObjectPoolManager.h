#pragma once

#include <any>
#include <map>
#include <string>

#include "core/pools/GameObjectPool.h"
#include "platform/World.h"

namespace marovell {

// Pools that outlive the screen that made them, by name.
class GameObjectPoolManager {
public:
    static GameObjectPoolManager& GetInstance() { return World::current().single<GameObjectPoolManager>(); }

    // Nothing when there is no such pool of this kind.
    template <class Kind>
    std::shared_ptr<GameObjectPool<Kind>> GetManager(const std::string& name) const {
        const auto found = m_pools.find(name);
        const auto* pool = found == m_pools.end()
                               ? nullptr
                               : std::any_cast<std::shared_ptr<GameObjectPool<Kind>>>(&found->second.pool);
        return pool ? *pool : nullptr;
    }

    // The first pool of a name stays.
    template <class Kind>
    void AddManager(const std::string& name, std::shared_ptr<GameObjectPool<Kind>> pool) {
        m_pools.emplace(name, Entry{pool, [pool] { pool->Clear(); }});
    }

    // Ends the pools, too.
    void Clear() {
        for (const auto& [name, entry] : std::exchange(m_pools, {})) entry.clear();
    }

private:
    friend class World;
    GameObjectPoolManager() = default;

    struct Entry {
        std::any pool;
        std::function<void()> clear;
    };
    std::map<std::string, Entry> m_pools;
};

}  // namespace marovell
