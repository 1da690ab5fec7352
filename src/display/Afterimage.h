#pragma once

#include "display/Container.h"

namespace marovell {

// Shows what a node and all that is in it look like now, after they have left the stage. It takes no touches.
class Afterimage : public Container {
public:
    explicit Afterimage(const Node& original);

private:
    void paint(std::vector<Patch>& patches) const override { m_original->paint(patches); }

    std::shared_ptr<const Node> m_original;  // a disposed one still knows what it showed
};

}  // namespace marovell
