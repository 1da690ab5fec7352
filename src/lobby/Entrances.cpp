#include "lobby/Entrances.h"

#include "display/Ticker.h"
#include "platform/Platform.h"
#include "platform/sound/Sound.h"
#include "state/PlayerFacts.h"

namespace marovell {

void slideIn(Node& node, double fromX) {
    Ticker::current().stop(node);
    node.x(fromX);
    Ticker::current().tween(node, entranceTime).x(0).alpha(1);
}

void popIn(Node& node, Duration delay) {
    Ticker::current().stop(node);
    node.scaleX(0);
    node.scaleY(0);
    node.alpha(0);
    Ticker::current().tween(node, entranceTime).delay(delay).scale(1).alpha(1).ease("easeInOutBack");
}

bool isBeginner() {
    return playerLevel() <= 2;
}

void soundsLikeJoining(Button& button) {
    const auto sound = [](const TouchEvent& touch) {
        if (touch.phase == TouchPhase::began) World::current().platform().sound.playEffect("button_table_join");
    };
    button.clickSound(false);
    button.touched().add({button, sound});
}

}  // namespace marovell
