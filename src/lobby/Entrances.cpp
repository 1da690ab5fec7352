/*
 * Holds the movements, captions and sounds that the lobby views share. Each movement first stops
 * what still runs on its node, so that an entrance and an exit in quick succession don't pull it
 * two ways.
 */
#include "lobby/Entrances.h"

#include "display/motion/Ticker.h"
#include "platform/Platform.h"
#include "platform/sound/Sound.h"
#include "resources/text/LocalizedText.h"
#include "state/PlayerFacts.h"

namespace marovell {

void slideIn(Node& node, double fromX) {
    Ticker::current().stop(node);
    node.x(fromX);
    // Opacity starts from whatever the node has, such as the 0.1 that a finished slideOut leaves.
    Ticker::current().tween(node, entranceTime).x(0).alpha(1);

    // It may come in under the finger that has opened the lobby: who taps there twice doesn't want to buy in.
    node.touchable(false);
    Ticker::current().tween(node, 2 * entranceTime).onEnd({node, [&node] { node.touchable(true); }});
}

void slideOut(Node& node, double toX) {
    constexpr double faint = 0.1;
    Ticker::current().stop(node);
    Ticker::current().tween(node, entranceTime).x(toX).alpha(faint);
}

void popIn(Node& node, Duration delay) {
    Ticker::current().stop(node);
    // Set at once, so the node stays invisible through the delay as well.
    node.scaleX(0);
    node.scaleY(0);
    node.alpha(0);
    Ticker::current().tween(node, entranceTime).delay(delay).scale(1).alpha(1).ease("easeInOutBack");
}

std::string prizeCaption(int place) {
    constexpr int firstText = 312, secondText = 332, prizeText = 77;
    // Any place but 1 gets the second text.
    return localized(place == 1 ? firstText : secondText) + " " + localized(prizeText);
}

bool isBeginner() {
    constexpr int lastLevel = 2;
    return playerLevel() <= lastLevel;
}

void soundJoining(const TouchEvent& touch) {
    if (touch.phase == TouchPhase::began) World::current().platform().sound.playEffect("button_table_join");
}

void soundsLikeJoining(Button& button) {
    button.clickSound(false);
    button.touched().add({button, soundJoining});
}

}  // namespace marovell
