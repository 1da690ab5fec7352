#pragma once

#include <memory>
#include <vector>

#include "platform/World.h"

namespace marovell {

class Node;

// What lies over the screens for a moment and is to be seen whole, such as popups and a table's great banners. The
// house's notices wait until it has gone.
class Foreground {
public:
    static Foreground& current() { return World::current().single<Foreground>(); }

    void add(Node& part);  // it counts whenever it is seen
    void addWindow(Node& part);
    bool isEmpty();
    bool hasWindow();  // whose buttons a notice above it had better hide

private:
    friend class World;
    Foreground() = default;

    using Parts = std::vector<std::weak_ptr<Node>>;

    static bool areSeen(const Parts& parts);

    Parts m_parts, m_windows;
};

}  // namespace marovell
