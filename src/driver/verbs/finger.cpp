// What the player does with his hands.

#include <cmath>

#include "display/Display.h"
#include "driver/verbs/Verbs.h"

namespace marovell {
namespace {

// Waits until a finger can reach something, and until that no longer slides away under it.
Point aimAt(Script& script, const std::string& name) {
    constexpr double still = 3;
    std::optional<Point> place;
    // Compares two looks in a row, so the first one can't succeed. If the name gets out of reach
    // in between, place is empty again and two new looks are needed. A shift of (2, 2) is about
    // 2.8 and counts as still, one of (3, 0) doesn't.
    const auto rests = [&] {
        const auto before = std::exchange(place, script.player().reach(name));
        return place && before && std::hypot(place->x - before->x, place->y - before->y) < still;
    };
    script.waitUntil(rests, "no finger can reach \"" + name + "\"");
    return *place;
}

// A name, or a place on the stage.
Point aim(Script& script, Words& words) {
    if (!words.hasNumber()) return aimAt(script, words.word());
    // Looks ahead on a copy: only two numbers in a row are a place, so a single number, as in "tap
    // 5", is still taken as a name.
    Words ahead = words;
    ahead.word();
    if (!ahead.hasNumber()) return aimAt(script, words.word());
    const Point place = words.point();
    const WorldScope scope(script.player().world());
    if (!Display::current().area().contains(place)) {
        throw std::runtime_error("that place is beside the stage");
    }
    return place;
}

void tap(Script& script, Words& words) {
    const Point place = aim(script, words);
    // Keeps two "tap" steps at one place from running together into what tapTwice does on purpose
    // by tapping without this wait.
    script.waitUntil([&] { return !script.player().hasJustTapped(place); }, "he can't stop tapping");
    script.player().tap(place);
}

void tapTwice(Script& script, Words& words) {
    const Point place = aim(script, words);
    script.player().tap(place);
    script.player().tap(place);
}

void drag(Script& script, Words& words) {
    // Declared in this order because both take words from the same line: "drag 100 200 0 -50"
    // starts at (100, 200) and moves by (0, -50).
    const Point from = aim(script, words), by = words.point();
    script.player().drag(from, by, words.time(300ms));
}

void type(Script& script, Words& words) {
    if (!script.player().type(words.word())) throw std::runtime_error("there is nothing to write in");
}

void back(Script& script, Words&) {
    script.player().pressBack();
}

}  // namespace

Verbs fingerVerbs() {
    static constexpr Verb verbs[] = {
        {"tap", tap}, {"double-tap", tapTwice}, {"drag", drag}, {"type", type}, {"back", back}};
    return verbs;
}

}  // namespace marovell
