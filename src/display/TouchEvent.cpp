#include "display/TouchEvent.h"

#include "display/Node.h"

namespace marovell {

Point TouchEvent::in(const Node& node) const {
    return node.fromStage(place);
}

bool TouchEvent::on(const Node& node, double margin) const {
    const Rect area = node.content();
    return Rect{area.x - margin, area.y - margin, area.width + 2 * margin, area.height + 2 * margin}.contains(in(node));
}

}  // namespace marovell
