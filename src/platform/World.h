#pragma once

#include <cstddef>
#include <memory>
#include <vector>

#include "platform/Owner.h"

namespace marovell {

class Loop;
struct Platform;

// Everything that belongs to one running game: its platform services and its singletons. The program has one world; a
// test or a simulation makes as many as it needs, one for each player, on one loop. Code asks for the current world,
// which is the one whose callback is running.
class World {
public:
    // The services must outlive the world.
    explicit World(const Platform& platform);
    virtual ~World();  // ends the singletons, the last one made first; one that is still asked for is made anew
    World(const World&) = delete;
    World& operator=(const World&) = delete;

    static World& current();

    const Platform& platform() const { return m_platform; }
    Loop& loop() const;

    // The owner of callbacks that outlive every screen, and so use nothing of one. The world itself is no Owner, or
    // somebody would bind a screen's callback to it and find the screen gone.
    Owner& untilItsEnd() { return m_life; }

    // This world's only T, made when it is first asked for. T may keep its constructor private with World as a friend.
    template <class T>
    T& single() {
        const std::size_t slot = slotOf<T>();
        if (slot >= m_singles.size() || !m_singles[slot]) {
            keep(slot, std::shared_ptr<T>(new T, [](T* object) { delete object; }));
        }
        return *static_cast<T*>(m_singles[slot]);
    }

private:
    friend class WorldScope;

    template <class T>
    static std::size_t slotOf() {
        static const std::size_t slot = nextSlot();
        return slot;
    }
    static std::size_t nextSlot();
    void keep(std::size_t slot, std::shared_ptr<void> object);

    static World* s_current;

    const Platform& m_platform;
    Owner m_life;
    std::vector<void*> m_singles;                                          // by slot
    std::vector<std::pair<std::size_t, std::shared_ptr<void>>> m_inOrder;  // slots and singletons as they were made
};

}  // namespace marovell
