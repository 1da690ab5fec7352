/*
 * Chooses a window's first size and turns sizes into one line of text and back.
 */
#include "display/window/WindowSize.h"

#include <sstream>

namespace marovell {

// A stage of 1334 by 750 fits twice into 2668 by 1500, so it grows by 1.5 to 2001 by 1125, or
// stays as it is if it may not grow.
WindowSize WindowSize::suiting(const Rect& room, const Rect& stage, bool mayGrow) {
    const double stages = std::min(room.width / stage.width, room.height / stage.height);
    const double larger = !mayGrow ? 1 : stages >= 2.5 ? 2 : stages >= 1.75 ? 1.5 : 1;
    const double scale = std::min(stages, larger);
    return {int(scale * stage.width), int(scale * stage.height)};
}

std::optional<WindowSize> WindowSize::read(const std::string& record) {
    std::istringstream words(record);
    WindowSize size;
    words >> size.width >> size.height >> size.isFull;
    // An empty or broken record fails the stream and gives nothing, as does too small a size.
    return words && size.width >= leastWidth && size.height >= leastHeight ? std::optional(size) : std::nullopt;
}

std::string WindowSize::record() const {
    std::ostringstream words;
    words << width << ' ' << height << ' ' << isFull << '\n';
    return words.str();
}

}  // namespace marovell
