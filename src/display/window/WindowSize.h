#pragma once

#include <optional>
#include <string>

#include "display/Geometry.h"

namespace marovell {

// How large a window is, in the desktop's units, and whether it fills the screen instead. A record of it lasts from one
// run to the next.
struct WindowSize {
    static constexpr int leastWidth = 400, leastHeight = 225;  // no finger hits a button in a smaller one

    // As large as the stage, smaller where the display has less room, and larger where the stage would be lost on it.
    static WindowSize suiting(const Rect& room, const Rect& stage, bool mayGrow);

    static std::optional<WindowSize> read(const std::string& record);
    std::string record() const;

    bool fits(const Rect& room) const { return width <= room.width && height <= room.height; }
    bool operator==(const WindowSize&) const = default;

    int width = 0, height = 0;
    bool isFull = false;
};

}  // namespace marovell
