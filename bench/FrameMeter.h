#pragma once

#include <SDL.h>

#include <functional>
#include <string>

#include "display/Stage.h"
#include "display/drawing/Viewport.h"

namespace marovell::bench {

// Plays scenes in a window that nobody sees, and measures their frames.
class FrameMeter {
public:
    explicit FrameMeter(int scale = 1);  // of the window to the stage

    // Prints, as medians for one frame: the time of this thread until the frame is handed over, and the time until its
    // last pixel is there. Then the mean of the picture's bytes, by which it can be compared with others.
    void measure(const std::string& name, Stage& stage, const std::function<void()>& step) const;

    // Draws the current world's display at each frame while something plays. Prints this thread's time from one frame
    // to the next, as the median and at its worst, and the most draw calls of a frame. Tells how many bytes of graphics
    // memory the pictures took.
    std::size_t follow(const std::string& name, const std::function<void()>& play) const;

private:
    const Viewport m_view;
    SDL_Window* m_window;
};

}  // namespace marovell::bench
