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
    bool isEmpty();

private:
    friend class World;
    Foreground() = default;

    std::vector<std::weak_ptr<Node>> m_parts;
};

}  // namespace marovell
