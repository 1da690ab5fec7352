/*
 * Keeps a world's singletons by slot and in the order they were made, ends them in reverse, and
 * lets nested scopes set the current world and restore the one before.
 */
#include "platform/World.h"

#include <cassert>

#include "platform/Platform.h"

namespace marovell {

World* World::s_current = nullptr;

World::World(const Platform& platform) : m_platform(platform) {}

World::~World() {
    const WorldScope scope(*this);
    m_life.dispose();
    // A destructor may ask for a singleton that is already gone. single() then appends a new one,
    // so this runs until the list is empty and not for a fixed count.
    while (!m_inOrder.empty()) {
        auto [slot, last] = std::move(m_inOrder.back());
        m_inOrder.pop_back();
        last.reset();
        m_singles[slot] = nullptr;
    }
}

World& World::current() {
    assert(s_current && "no world is running here: enter one with a WorldScope");
    return *s_current;
}

Loop& World::loop() const {
    return m_platform.loop;
}

std::size_t World::nextSlot() {
    static std::size_t next = 0;
    return next++;
}

void World::keep(std::size_t slot, std::shared_ptr<void> object) {
    if (slot >= m_singles.size()) m_singles.resize(slot + 1);
    m_singles[slot] = object.get();
    m_inOrder.emplace_back(slot, std::move(object));
}

WorldScope::WorldScope(World& world) : m_before(std::exchange(World::s_current, &world)) {}

WorldScope::~WorldScope() {
    World::s_current = m_before;
}

}  // namespace marovell
