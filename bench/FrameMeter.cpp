/*
 * Times how long frames take to draw into an SDL window. The constructor makes the window and its
 * OpenGL context, which both measuring methods draw into. One of them runs the frames itself, a
 * step and a drawing at a time; the other hangs a callback on the current world's loop and lets
 * the played code bring the frames. Both collect times per frame and print medians at the end.
 */
#include "bench/FrameMeter.h"

#include <GLES2/gl2.h>
#include <time.h>

#include <algorithm>
#include <cstdio>
#include <cstdlib>
#include <vector>

#include "display/Display.h"
#include "display/drawing/Renderer.h"
#include "platform/Loop.h"

namespace marovell::bench {

static double milliseconds(clockid_t clock) {
    timespec time;
    clock_gettime(clock, &time);
    return double(time.tv_sec) * 1e3 + double(time.tv_nsec) * 1e-6;
}

// Takes a copy, so the caller's list keeps its order. The list must not be empty; of an even count
// it gives the upper of the two middle values, so index 150 of 300.
static double median(std::vector<double> values) {
    std::sort(values.begin(), values.end());
    return values[values.size() / 2];
}

FrameMeter::FrameMeter(int scale) : m_view(scale * Stage::stageWidth, scale * Stage::stageHeight) {
    // The last argument 0 keeps a driver already set in the environment. SDL reads the variable in
    // SDL_Init, so it has to be set before.
    setenv("SDL_VIDEODRIVER", "offscreen", 0);
    SDL_Init(SDL_INIT_VIDEO);
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_PROFILE_MASK, SDL_GL_CONTEXT_PROFILE_ES);
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_MAJOR_VERSION, 2);
    m_window = SDL_CreateWindow("", 0, 0, int(m_view.windowWidth), int(m_view.windowHeight), SDL_WINDOW_OPENGL);
    SDL_GL_CreateContext(m_window);
    // Without this, a swap could wait for the screen's refresh, and the wait would be in the
    // measured time.
    SDL_GL_SetSwapInterval(0);
}

void FrameMeter::measure(const std::string& name, Stage& stage, const std::function<void()>& step) const {
    constexpr int warmUp = 30, frames = 300;
    Renderer renderer;
    std::vector<double> cpu, wall;
    for (int frame = 0; frame < warmUp + frames; ++frame) {
        const double cpuStart = milliseconds(CLOCK_THREAD_CPUTIME_ID), wallStart = milliseconds(CLOCK_MONOTONIC);
        step();
        renderer.begin(m_view);
        renderer.draw(stage);
        SDL_GL_SwapWindow(m_window);
        glFlush();
        // Read before glFinish, so that what this thread spends there counts for the wall time
        // alone.
        const double cpuEnd = milliseconds(CLOCK_THREAD_CPUTIME_ID);
        glFinish();
        if (frame < warmUp) continue;
        cpu.push_back(cpuEnd - cpuStart);
        wall.push_back(milliseconds(CLOCK_MONOTONIC) - wallStart);
    }
    const auto print = [&name](const char* metric, double value, const char* unit) {
        std::printf("%s mine %s %.3f %s\n", name.c_str(), metric, value, unit);
    };
    print("cpu", median(cpu), "ms");
    print("wall", median(wall), "ms");

    double sum = 0;
    const Pixels picture = renderer.picture();
    // Every fourth byte is alpha and is left out, hence the divisor of three per pixel: one pixel
    // of 10, 20, 30, 255 has the mean 20.
    for (std::size_t i = 0; i < picture.bytes.size(); ++i) sum += i % 4 == 3 ? 0 : picture.bytes[i];
    print("picture", sum / double(3 * picture.area()), "mean");
    print("draws", double(stage.drawList().batches().size()), "calls");
}

std::size_t FrameMeter::follow(const std::string& name, const std::function<void()>& play) const {
    Display& display = Display::current();
    display.density(m_view.density);
    Renderer renderer;

    std::vector<double> times;
    std::size_t calls = 0;
    double begin = milliseconds(CLOCK_THREAD_CPUTIME_ID);
    const auto draw = [&](Duration) {
        renderer.begin(m_view);
        renderer.draw(display.stage());
        renderer.draw(display.native());
        glFlush();
        // Begin was set at the end of the previous frame, so this spans what the played code did
        // since then as well as the drawing, but not the glFinish below.
        times.push_back(milliseconds(CLOCK_THREAD_CPUTIME_ID) - begin);
        // The first frame counts here too, though its time is dropped below.
        calls =
            std::max(calls, display.stage().drawList().batches().size() + display.native().drawList().batches().size());
        glFinish();
        begin = milliseconds(CLOCK_THREAD_CPUTIME_ID);
    };
    // The callback refers to the locals above; declared after them, this owner is destroyed before
    // them.
    Owner watching;
    World::current().loop().everyFrame({watching, draw});
    // Has to bring at least two frames: the first is erased below, and the median and the maximum
    // need one that is left.
    play();

    times.erase(times.begin());  // the first one paints all that is there
    std::printf("%s mine frame %.3f ms\n", name.c_str(), median(times));
    std::printf("%s mine worst %.3f ms\n", name.c_str(), std::ranges::max(times));
    std::printf("%s mine calls %zu calls\n", name.c_str(), calls);
    return std::size_t(4 * renderer.tiles().width() * renderer.tiles().height());
}

}  // namespace marovell::bench
