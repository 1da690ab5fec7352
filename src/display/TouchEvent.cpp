/*
 * Judges an event's place by how the nodes lie at the call.
 */
#include "display/TouchEvent.h"

#include "display/Stage.h"

namespace marovell {

Point TouchEvent::in(const Node& node) const {
    return node.fromStage(place);
}

// False for a node without a stage.
bool TouchEvent::on(const Node& node) const {
    const Node* under = node.stage() ? node.stage()->hitTest(place) : nullptr;
    return under && under->isIn(node);
}

}  // namespace marovell
